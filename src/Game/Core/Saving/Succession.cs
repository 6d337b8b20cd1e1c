namespace Sproutmere;

/// <summary>
/// Decides which farm goes on where there are two. One that grew out of the other does, without a question, and so does one whose player
/// has won a level where the other's hasn't. The player is only asked if each of them holds something that the other never had.
/// </summary>
public static class Succession
{
    /// <summary>Between the farm that is being played and the copy in its account.</summary>
    /// <param name="there">Null if the account has none.</param>
    public static Heir Choose(Data here, Data there)
    {
        if (there == null || here.account.GrewOutOf(there.account))
            return Heir.Here;
        if (there.account.IsDeleted)
            return IsMeant(here.account, there.account) ? Heir.Nobody : Heir.Here;
        if (!here.HasWonLevel || there.account.GrewOutOf(here.account))
            return Heir.There;
        return there.HasWonLevel ? Heir.Player : Heir.Here;
    }

    /// <summary>Whether the day has come on which the farm that goes on is to be deleted.</summary>
    public static bool IsDeletionDue(Data here, Data there, DateTime now) => Choose(here, there) switch
    {
        Heir.Here => here.account.IsDeletionDue(now),
        Heir.There => there.account.IsDeletionDue(now),
        _ => false,
    };

    /// <summary>Between the present farm and that of an account into which the player signs in.</summary>
    /// <param name="kept">What this device has of the account, where some may never have been sent. Null if there is nothing.</param>
    /// <param name="copy">What the account has, or null.</param>
    /// <returns>Also the account's farm: a new one if it has none.</returns>
    public static (Heir Heir, Data There) ChooseAtLogin(Data here, string userId, Data kept, Data copy, DateTime now)
    {
        var isOwn = here.account.CloudSaveUserId == "" || here.account.CloudSaveUserId == userId;
        if (kept != null && isOwn && here.account.GrewOutOf(kept.account))
            kept = null; // the present farm has all of it

        // If both were played on, the next start asks about the copy.
        var there = kept != null && Choose(kept, copy) is Heir.Here or Heir.Player ? kept : copy;
        if (there == null || there.account.IsDeleted || there.account.IsDeletionDue(now))
            there = NewFarmAfter(there);

        // A farm moves into the account of somebody else only if the player wants that.
        return (isOwn ? Choose(here, there) : there.account.IsUnplayed ? Heir.Player : Heir.There, there);
    }

    /// <summary>Whether the farm is the one that was deleted. That may have been called off here, or the account had another one.</summary>
    private static bool IsMeant(AccountStorage farm, AccountStorage deleted) =>
        farm.SharesPastWith(deleted)
            ? farm.IsDeletionPending || !farm.HasBeen(deleted.DeletionWish)
            : farm.IsUnplayed; // as a game that was killed while it deleted finds it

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
