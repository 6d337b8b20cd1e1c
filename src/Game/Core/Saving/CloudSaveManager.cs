using Newtonsoft.Json;
using Pelico.Sdk.Accounts;

namespace TobHelper;

/// <summary>
/// Keeps a copy of the farm in the player's account, where his other devices find it. Which farm goes on where they differ is decided by
/// <see cref="Succession"/>; until then nothing is sent.
/// </summary>
public sealed class CloudSaveManager(JsonStorage storage)
{
    public const string CLOUD_SAVE_PROVIDER_KEY = "CloudSaveProvider";
    public const string CLOUD_SAVE_USER_ID_KEY = "CloudSaveUserId";

    private const string SAVE_FILENAME = "game_save_data";
    private const float SendDelaySeconds = 0.5f;
    private static readonly TimeSpan LongestLogin = TimeSpan.FromSeconds(10);

    private PlatformAccount _platform; // as soon as there is an account
    private Task<Data> _startupLoad = Task.FromResult<Data>(null);
    private string _pending;
    private bool _isUnreadable;
    private bool _mayReplaceUnreadable;
    private CancellationTokenSource _delayCts;
    private bool _isHeld;

    public enum Provider
    {
        None = 0,
        Google = 1, // the account of the platform
        Apple = 2,
    }

    /// <summary>Done when the account has answered at the start, or will not.</summary>
    public Task StartupLoad => _startupLoad;

    /// <summary>A farm of an account that isn't part of the present one, or null.</summary>
    public Data Rival { get; private set; }

    /// <summary>Whose farm the rival is.</summary>
    public string RivalOwner { get; private set; }

    /// <summary>Whether the player is just signing in: then the present farm stays on this device even if he takes its rival.</summary>
    public bool IsSigningIn => RivalOwner != storage.UserId;

    /// <summary>The farm that the next start plays in place of the present one, or null.</summary>
    public Data NextFarm { get; private set; }

    /// <summary>Whose farm that is. Empty if it has no account.</summary>
    public string NextOwner { get; private set; }

    /// <summary>Whether the account has a copy that nobody can read. It stays there unless the player lets it go.</summary>
    public bool HasUnreadableCopy => _isUnreadable && !_mayReplaceUnreadable;

    /// <summary>How long the game stays for the last upload when the player has closed it.</summary>
    public TimeSpan LongestFarewell { get; set; } = TimeSpan.FromSeconds(2);

    /// <summary>The last upload.</summary>
    public Task Sending { get; private set; } = Task.CompletedTask;

    /// <summary>Whether the present farm has a copy in an account, though the platform may not answer now.</summary>
    public bool HasAccount => storage.UserId != "";

    public bool IsLoggedIn => HasAccount && Platform.UserId == storage.UserId;

    private PlatformAccount Platform => _platform ??= PlatformAccount.Current;

    /// <summary>Begins to ask the account for its copy, while the game starts.</summary>
    public void LoadFromCloudAsync()
    {
        var (platform, userId, here, now) = (Platform, storage.UserId, storage.Data.account, GameLoop.Current.Clock.UtcNow);
        _startupLoad = Task.Run(async () =>
        {
            try
            {
                if (userId == "")
                {
                    await DeleteFarmLeftBehind(platform, now);
                    return null;
                }

                var (text, copy) = await Read(platform, userId);
                return Succession.IsDeletionDue(here, copy?.account, now) && await TryDelete(platform, userId, text, here, copy, now) is { } mark
                    ? mark
                    : copy;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The game starts without the copy in the account: {exception.Message}");
                return null;
            }
        });
    }

    /// <summary>Takes the copy if it is here by now and goes on. A later one is compared before the next upload.</summary>
    /// <returns>Whether another farm is played now.</returns>
    public bool SetStartupLoadCompleted()
    {
        if (!_startupLoad.IsCompletedSuccessfully || _startupLoad.Result is not { } copy)
            return false;

        switch (Succession.Choose(storage.Data.account, copy.account))
        {
            case Heir.There:
                storage.Continue(copy);
                return true;
            case Heir.Nobody:
                storage.DeleteFarm();
                storage.Read();
                return true;
            case Heir.Player:
                Compare(storage.UserId, copy);
                break;
        }

        return false;
    }

    public void OnStorageSaved(string saveData)
    {
        if (!HasAccount)
            return;

        _pending = saveData;
        SendLater(Async.RefreshToken(ref _delayCts)).Forget();
    }

    /// <summary>During a stage, uploads wait for its end.</summary>
    public void OnGameState(GameState state)
    {
        _isHeld = state == GameState.Playing;
        Send();
    }

    public void OnStageEnded()
    {
        _isHeld = false;
        Send();
    }

    /// <summary>Sends what is still waiting, when the game ends.</summary>
    public void Finish()
    {
        Async.DestroyToken(ref _delayCts);
        if (_pending is not { } saveData || Rival != null)
            return;

        var platform = Platform;
        using var limit = new CancellationTokenSource(LongestFarewell);
        try
        {
            Task.Run(() => TrySend(platform, saveData, limit.Token)).Wait();
        }
        catch (AggregateException exception)
        {
            Log.Warning($"The account hasn't got the latest farm: {exception.InnerException.Message}");
        }
    }

    /// <summary>Signs the player in. If his account has no farm yet, it gets the present one.</summary>
    public async Task<LoginResult> Login()
    {
        ForgetLogin();
        var platform = Platform;
        string userId;
        Data copy;
        try
        {
            if (await platform.SignIn().WaitAsync(LongestLogin) is not SignInStatus.Success and var status)
            {
                Log.Warning($"The platform doesn't sign in: {status}");
                return LoginResult.Refused;
            }

            userId = platform.UserId;
            (var text, copy) = await Task.Run(() => Read(platform, userId)).WaitAsync(LongestLogin);
            if (IsUnreadable(text, copy))
                return LoginResult.UnreadableFarm;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or TimeoutException)
        {
            Log.Warning($"There was no way into the account: {exception.Message}");
            return exception is NewerFarmException ? LoginResult.NewerFarm : LoginResult.NoConnection;
        }

        try
        {
            return Enter(userId, copy);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The farm of the account can't be kept on this device.", exception);
            return LoginResult.NotSaved;
        }
    }

    /// <summary>
    /// Signs the player out. His farm goes on without an account, unless this device has another one; that comes with the next start. The
    /// platform keeps its own sign-in, as other games may need it.
    /// </summary>
    /// <returns>Whether another farm comes.</returns>
    public bool Logout()
    {
        storage.Save(false);
        Finish();
        var other = storage.ReadFarmOf("");
        if (other == null || storage.Data.account.GrewOutOf(other.account))
        {
            if (storage.TryUnlink())
                (Rival, _pending, _isUnreadable) = (null, null, false);
            return false;
        }

        storage.PlayNext("");
        (NextFarm, NextOwner) = (other, "");
        return true;
    }

    /// <summary>Settles without a question what can be settled so. To be called where the game can begin anew at once.</summary>
    /// <returns>Whose farm goes on. Unless it is the present one or the player has to choose, the game has to begin anew.</returns>
    public Heir Settle()
    {
        if (Rival == null || IsSigningIn)
            return Rival == null ? Heir.Here : Heir.Player;

        storage.Save(false); // what was played a moment ago counts too
        var heir = Succession.Choose(storage.Data.account, Rival.account);
        if (heir == Heir.There)
            TakeRival();
        else if (heir == Heir.Nobody)
            storage.DeleteFarm();
        else if (heir == Heir.Here)
            Rival = null;
        return heir;
    }

    /// <summary>Goes on with the present farm in place of its rival.</summary>
    /// <returns>False if it can't be saved.</returns>
    public bool KeepFarm()
    {
        var isSigningIn = IsSigningIn;
        if (isSigningIn ? !TryLink(RivalOwner, Rival) : !storage.IsLoaded)
            return false;

        if (!isSigningIn)
        {
            Follow(Rival);
            storage.Save(false);
        }

        Rival = null;
        Send();
        return true;
    }

    /// <summary>The next start plays the rival.</summary>
    public void TakeRival()
    {
        storage.Replace(RivalOwner, Rival);
        storage.PlayNext(RivalOwner);
        if (!IsSigningIn)
            _pending = null;
        (NextFarm, NextOwner, Rival) = (Rival, RivalOwner, null);
    }

    /// <summary>The player, who was about to sign in, doesn't want to choose.</summary>
    public void ForgetLogin()
    {
        if (IsSigningIn)
            Rival = null;
    }

    /// <summary>Lets the farm take the place of the copy that nobody can read.</summary>
    public void ReplaceUnreadableCopy()
    {
        _mayReplaceUnreadable = true;
        storage.Save(false);
        Send();
    }

    /// <summary>From this moment on, the next start deletes the farm on all devices. The zero date keeps it.</summary>
    public void SetDeletion(DateTime date)
    {
        var account = storage.Data.account;
        account.DeleteEndDate = date;
        account.Grow(account.SavedAt);
        if (account.IsDeletionPending)
            account.DeletionWish = account.SaveId;
        storage.Save(false);
        Send();
    }

    /// <summary>For trying out: changes the farm in the account, as if another device had played.</summary>
    /// <returns>False if the account has none.</returns>
    public async Task<bool> SaveElsewhere(Action<Data> play)
    {
        var (platform, userId, now) = (Platform, storage.UserId, GameLoop.Current.Clock.UtcNow);
        var (before, farm) = await Task.Run(() => Read(platform, userId));
        if (farm == null)
            return false;

        play(farm);
        farm.account.Grow(now);
        return await Task.Run(() => platform.TryReplaceSavedGame(userId, SAVE_FILENAME, before, JsonStorage.ToText(farm)));
    }

    /// <summary>Holds uploads back until it is clear which farm goes on.</summary>
    public void Compare(string owner, Data rival) => (RivalOwner, Rival) = (owner, rival);

    private static bool IsUnreadable(string text, Data farm) => farm == null && !string.IsNullOrEmpty(text);

    private static async Task<(string Text, Data Farm)> Read(PlatformAccount platform, string userId, CancellationToken cancellation = default)
    {
        if (!platform.IsSignedIn)
            await platform.SignInSilently(cancellation);
        var text = await platform.ReadSavedGame(userId, SAVE_FILENAME, cancellation);
        try
        {
            var farm = string.IsNullOrEmpty(text) ? null : JsonStorage.Parse(text);
            if (Version.TryParse(farm?.lastVersion, out var version) && version > Version.Parse(AppVersion.Running.Text))
                throw new NewerFarmException(version);
            return (text, farm);
        }
        catch (JsonException exception)
        {
            Log.Warning($"The copy in the account can't be read: {exception.Message}");
            return (text, null);
        }
    }

    /// <summary>Replaces the farm by a mark, so that no device sends it again.</summary>
    private static async Task<Data> TryDelete(
        PlatformAccount platform, string userId, string text, AccountStorage here, Data copy, DateTime now)
    {
        var wish = Succession.Choose(here, copy?.account) == Heir.There ? copy.account : here;
        var mark = new Data { account = new() { CloudSaveUserId = userId, IsDeleted = true, DeletionWish = wish.DeletionWish } };
        mark.account.Follow(here);
        if (copy != null)
            mark.account.Follow(copy.account);
        mark.account.Grow(now);
        return await platform.TryReplaceSavedGame(userId, SAVE_FILENAME, text, JsonStorage.ToText(mark)) ? mark : null;
    }

    /// <summary>Who asks for deletion and signs out doesn't call it off.</summary>
    private async Task DeleteFarmLeftBehind(PlatformAccount platform, DateTime now)
    {
        await platform.SignInSilently();
        var userId = platform.UserId;
        if (userId == "" || storage.ReadFarmOf(userId) is not { account: { IsDeletionPending: true } here })
            return;

        var (text, copy) = await Read(platform, userId);
        if (Succession.IsDeletionDue(here, copy?.account, now) && await TryDelete(platform, userId, text, here, copy, now) != null)
            storage.Delete(userId);
    }

    private LoginResult Enter(string userId, Data copy)
    {
        if (userId == storage.UserId)
        {
            storage.PlayNext(userId);
            Send();
            return LoginResult.LoggedIn;
        }

        var here = storage.Data.account;
        var (heir, there) = Succession.ChooseAtLogin(here, userId, storage.ReadFarmOf(userId), copy, GameLoop.Current.Clock.UtcNow);
        switch (heir)
        {
            case Heir.Here:
                return TryLink(userId, there) ? LoginResult.LoggedIn : LoginResult.NotSaved;
            case Heir.There:
                Compare(userId, there);
                TakeRival();
                return there.account.GrewOutOf(here) ? LoginResult.FarmGoesOn : LoginResult.FarmChanged;
            default:
                Compare(userId, there);
                return LoginResult.FarmsDiffer;
        }
    }

    private bool TryLink(string userId, Data before)
    {
        Follow(before);
        var account = storage.Data.account;
        if (account.IsDeletionDue(GameLoop.Current.Clock.UtcNow))
            account.DeleteEndDate = default; // it was played on without its account
        return storage.TryLink(userId);
    }

    private void Follow(Data other)
    {
        var account = storage.Data.account;
        account.Follow(other.account);
        if (!account.IsUnplayed) // or it would count as more than a new farm
            account.Grow(account.SavedAt);
    }

    private async Task SendLater(CancellationToken cancellation)
    {
        await GameLoop.Current.Waits.UnscaledSeconds(SendDelaySeconds, null, cancellation);
        Send();
    }

    private void Send()
    {
        if (Sending.IsCompleted) // or it goes on with the latest save by itself
            Sending = SendAll();
    }

    private async Task SendAll()
    {
        try
        {
            while (HasAccount && _pending is { } saveData && !_isHeld && Rival == null && await TrySend(Platform, saveData))
            {
                if (_pending == saveData)
                    _pending = null;
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The account will get the farm with the next save: {exception.Message}");
        }
    }

    private async Task<bool> TrySend(PlatformAccount platform, string saveData, CancellationToken cancellation = default)
    {
        var userId = storage.UserId;
        while (true)
        {
            var (before, copy) = await Task.Run(() => Read(platform, userId, cancellation), cancellation);
            if (storage.UserId != userId)
                return false; // he has signed out

            _isUnreadable = IsUnreadable(before, copy);
            if (HasUnreadableCopy)
                return false;

            if (Succession.Choose(storage.Data.account, copy?.account) != Heir.Here)
            {
                Compare(userId, copy);
                return false;
            }

            if (await Task.Run(() => platform.TryReplaceSavedGame(userId, SAVE_FILENAME, before, saveData, cancellation), cancellation))
                return true;
        }
    }

    private sealed class NewerFarmException(Version version)
        : IOException($"The farm was played with version {version}, of which this one would lose what is new.");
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
