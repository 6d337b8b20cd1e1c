using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>Signs the player in, so that his account keeps a copy of the farm, and out again.</summary>
public sealed class AccountLogin(JsonStorage storage)
{
    private static readonly TimeSpan LongestLogin = TimeSpan.FromSeconds(10);

    private readonly CloudSaveManager _cloud = storage.CloudSaveManager;
    private readonly FarmRivalry _rivalry = storage.CloudSaveManager.Rivalry;

    /// <summary>If the account has no farm yet, it gets the present one.</summary>
    public async Task<LoginResult> Login()
    {
        _rivalry.ForgetLogin();
        var platform = PlatformAccount.Current;
        AccountCopy copy;
        try
        {
            await _cloud.StartupLoad.WaitAsync(LongestLogin); // it may still be deleting the farm that was here before
            if (await platform.SignIn().WaitAsync(LongestLogin) is not SignInStatus.Success and var status)
            {
                Log.Warning($"The platform doesn't sign in: {status}");
                return LoginResult.Refused;
            }

            var userId = platform.UserId;
            copy = await Task.Run(() => AccountCopy.Read(platform, userId)).WaitAsync(LongestLogin);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or TimeoutException)
        {
            Log.Warning($"There was no way into the account: {exception.Message}");
            return exception is NewerFarmException ? LoginResult.NewerFarm : LoginResult.NoConnection;
        }

        try
        {
            return copy.IsUnreadable ? LoginResult.UnreadableFarm : Enter(copy.UserId, copy.Farm);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The farm of the account can't be kept on this device.", exception);
            return exception is NewerFarmException ? LoginResult.NewerFarm : LoginResult.NotSaved;
        }
    }

    /// <summary>
    /// His farm goes on without an account, unless this device has another one; that comes with the next start. The platform keeps its own
    /// sign-in, as other games may need it.
    /// </summary>
    /// <returns>Whether another farm comes.</returns>
    public bool Logout()
    {
        storage.SaveNow();
        _cloud.Finish();
        var other = storage.ReadFarmOf("");
        if (other == null || storage.Data.account.GrewOutOf(other.account))
        {
            if (storage.TryUnlink())
                _rivalry.ForgetLogin();
            return false;
        }

        _rivalry.PlayNext("", other);
        return true;
    }

    private LoginResult Enter(string userId, Data copy)
    {
        if (userId == storage.UserId)
        {
            storage.PlayNext(userId);
            _cloud.Send();
            return LoginResult.LoggedIn;
        }

        var kept = storage.ReadFarmOf(userId);
        NewerFarmException.ThrowIfNewer(kept);
        var account = storage.Data.account;
        if (!_cloud.HasAccount && copy?.account.FollowsDeletionOf(account) == true)
        {
            account.Grow(account.SavedAt); // he took it along when he signed out, and nothing replaces it without a question
            storage.SaveNow();
        }

        var (heir, there) = Succession.ChooseAtLogin(storage.Data, userId, kept, copy, GameLoop.Current.Clock.UtcNow);
        _rivalry.Compare(userId, there);
        switch (heir)
        {
            case Heir.Here:
                if (_rivalry.GoOnHere())
                    return LoginResult.LoggedIn;
                _rivalry.ForgetLogin();
                return LoginResult.NotSaved;
            case Heir.There:
                _rivalry.GoOnThere();
                return there.account.GrewOutOf(storage.Data.account) ? LoginResult.FarmGoesOn : LoginResult.FarmChanged;
            default:
                return LoginResult.FarmsDiffer;
        }
    }
}

public enum LoginResult
{
    LoggedIn,

    /// <summary>The player has to compare two farms.</summary>
    FarmsDiffer,

    /// <summary>His farm was played on elsewhere, and the next start goes on from there.</summary>
    FarmGoesOn,

    /// <summary>The next start plays the farm of another account.</summary>
    FarmChanged,
    Refused,
    NoConnection,

    /// <summary>The account's farm needs a newer version of the game.</summary>
    NewerFarm,

    /// <summary>The account has a copy that can't be read. It stays as it is.</summary>
    UnreadableFarm,

    /// <summary>This device can't keep a farm now.</summary>
    NotSaved,
}
