namespace Sproutmere;

/// <summary>
/// The farm of an account that isn't part of the present one. Until <see cref="Succession"/> or the player has decided which of them goes on,
/// the account keeps what it has.
/// </summary>
public sealed class FarmRivalry(JsonStorage storage)
{
    /// <summary>Null while there is none.</summary>
    public Data Rival { get; private set; }

    /// <summary>Whose farm the rival is.</summary>
    public string Owner { get; private set; }

    /// <summary>Whether the player is just signing in: then the present farm stays on this device even if he takes its rival.</summary>
    public bool IsSigningIn => Owner != storage.UserId;

    /// <summary>The farm that the next start plays in place of the present one, or null.</summary>
    public Data NextFarm { get; private set; }

    /// <summary>Whose farm that is. Empty if it has no account.</summary>
    public string NextOwner { get; private set; }

    public void Compare(string owner, Data rival) => (Owner, Rival) = (owner, rival);

    /// <summary>Settles without a question what can be settled so. To be called where the game can begin anew at once.</summary>
    /// <returns>Whose farm goes on. Unless it is the present one or the player has to choose, the game has to begin anew.</returns>
    public Heir Settle()
    {
        if (Rival == null || IsSigningIn)
            return Rival == null ? Heir.Here : Heir.Player;

        storage.SaveNow(); // what was played a moment ago counts too
        var heir = Succession.Choose(storage.Data, Rival);
        try
        {
            if (heir == Heir.There)
                GoOnThere();
            else if (heir == Heir.Nobody)
                storage.DeleteFarm();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The farm on this device can't give way yet.", exception);
            return Heir.Here;
        }

        if (heir != Heir.Player)
            Rival = null;
        return heir;
    }

    /// <summary>
    /// The player chooses the present farm. If he wanted it to be deleted, that is called off if the day has come, or if he takes it into
    /// another account. Before, the menu reminds him.
    /// </summary>
    /// <returns>False if it can't be saved.</returns>
    public bool KeepFarm() => GoOnHere(isChosen: true);

    /// <summary>The player chooses the rival, and the next start plays it.</summary>
    public void TakeRival()
    {
        if (Rival.account.IsDeletionDue(GameLoop.Current.Clock.UtcNow)) // before, the menu reminds him
            Rival.account.CallOffDeletion();
        GoOnThere();
    }

    /// <summary>Goes on with the present farm in place of its rival.</summary>
    /// <returns>False if it can't be saved.</returns>
    internal bool GoOnHere(bool isChosen = false)
    {
        if (!storage.IsLoaded)
            return false;

        var before = storage.Data.account;
        storage.Data.account = before.Copy();
        TakeItsPlace(isChosen);
        if (!IsSigningIn)
        {
            storage.SaveNow();
        }
        else if (!storage.TryLink(Owner))
        {
            storage.Data.account = before; // or the next login would take the rival for a part of it
            return false;
        }

        Rival = null;
        return true;
    }

    /// <summary>The next start plays the rival.</summary>
    internal void GoOnThere()
    {
        storage.Replace(Owner, Rival);
        PlayNext(Owner, Rival);
        Rival = null;
    }

    /// <summary>The next start plays this farm.</summary>
    internal void PlayNext(string owner, Data farm)
    {
        storage.PlayNext(owner);
        (NextFarm, NextOwner) = (farm, owner);
    }

    /// <summary>The player, who was about to sign in, doesn't want to choose.</summary>
    public void ForgetLogin()
    {
        if (IsSigningIn)
            Rival = null;
    }

    private void TakeItsPlace(bool isChosen)
    {
        var account = storage.Data.account;
        if ((isChosen && IsSigningIn) || account.IsDeletionDue(GameLoop.Current.Clock.UtcNow)) // or it has outlived its account
            account.CallOffDeletion();
        if (account.HasBeen(Rival.account.SaveId))
            return; // it already had, and nothing is new

        account.Follow(Rival.account);
        if (!account.IsUnplayed) // or it would count as more than a new farm
            account.Grow(account.SavedAt);
    }
}
