namespace Sproutmere;

/// <summary>
/// Decides which farm goes on where there are two. One that grew out of the other does, without a question. The player is only asked if
/// each of them holds something that the other never had.
/// </summary>
public static class Succession
{
    /// <summary>Between the farm that is being played and the copy in its account.</summary>
    /// <param name="there">Null if the account has none.</param>
    public static Heir Choose(AccountStorage here, AccountStorage there)
    {
        if (there == null || here.GrewOutOf(there))
            return Heir.Here;
        if (there.IsDeleted)
            return !here.IsDeletionPending && here.HasBeen(there.DeletionWish) ? Heir.Here : Heir.Nobody; // it may have been called off
        return there.GrewOutOf(here) ? Heir.There : Heir.Player;
    }

    /// <summary>Whether the day has come on which the farm that goes on is to be deleted.</summary>
    public static bool IsDeletionDue(AccountStorage here, AccountStorage there, DateTime now) => Choose(here, there) switch
    {
        Heir.Here => here.IsDeletionDue(now),
        Heir.There => there.IsDeletionDue(now),
        _ => false,
    };

    /// <summary>Between the present farm and that of an account into which the player signs in.</summary>
    /// <param name="kept">What this device has of the account, where some may never have been sent. Null if there is nothing.</param>
    /// <param name="copy">What the account has, or null.</param>
    /// <returns>Also the account's farm: a new one if it has none.</returns>
    public static (Heir Heir, Data There) ChooseAtLogin(AccountStorage here, string userId, Data kept, Data copy, DateTime now)
    {
        var isOwn = here.CloudSaveUserId == "" || here.CloudSaveUserId == userId;
        if (kept != null && isOwn && here.GrewOutOf(kept.account))
            kept = null; // the present farm has all of it

        // If both were played on, the next start asks about the copy.
        var there = kept != null && Choose(kept.account, copy?.account) is Heir.Here or Heir.Player ? kept : copy;
        if (there == null || there.account.IsDeleted || there.account.IsDeletionDue(now))
            there = NewFarmAfter(there);

        // A farm moves into the account of somebody else only if the player wants that.
        return (isOwn ? Choose(here, there.account) : there.account.IsUnplayed ? Heir.Player : Heir.There, there);
    }

    private static Data NewFarmAfter(Data deleted)
    {
        var farm = new Data { account = new() { SaveId = AccountStorage.Unplayed } };
        if (deleted != null)
            farm.account.Follow(deleted.account);
        return farm;
    }
}

/// <summary>Whose farm goes on.</summary>
public enum Heir
{
    Here,
    There,

    /// <summary>It was deleted, as the player wanted.</summary>
    Nobody,

    /// <summary>He has to choose.</summary>
    Player,
}
