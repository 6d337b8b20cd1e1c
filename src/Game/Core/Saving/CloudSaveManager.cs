using Newtonsoft.Json;
using Pelico.Sdk.Accounts;

namespace TobHelper;

/// <summary>
/// Keeps a copy of the farm in the player's account, where his other devices find it. A copy is only replaced by a farm that grew out
/// of it. Where both were played, the player chooses, and until then nothing is sent.
/// </summary>
public sealed class CloudSaveManager(JsonStorage storage)
{
    public const string CLOUD_SAVE_PROVIDER_KEY = "CloudSaveProvider";
    public const string CLOUD_SAVE_USER_ID_KEY = "CloudSaveUserId";

    private const string SAVE_FILENAME = "game_save_data";
    private const float SendDelaySeconds = 0.5f;
    private static readonly TimeSpan LongestLogin = TimeSpan.FromSeconds(10);

    private readonly List<Data> _rivals = []; // of the present farm
    private string _rivalsOwner;
    private PlatformAccount _platform; // as soon as there is an account
    private Task<Data> _startupLoad = Task.FromResult<Data>(null);
    private (string Text, string SaveId)? _pending;
    private CancellationTokenSource _delayCts;
    private bool _isHeld;
    private bool _isDeleted;

    public enum Provider
    {
        None = 0,
        Google = 1, // the account of the platform
        Apple = 2,
    }

    /// <summary>Done when the account has answered at the start, or will not.</summary>
    public Task StartupLoad => _startupLoad;

    /// <summary>The farm to compare with the present one, or null.</summary>
    public Data Rival => _rivals.FirstOrDefault();

    /// <summary>Whether the player is just signing in: then the present farm stays on this device even if he takes its rival.</summary>
    public bool IsSigningIn => _rivalsOwner != storage.UserId;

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
        if (!HasAccount)
            return;

        var (platform, userId, here, now) = (Platform, storage.UserId, storage.Data.account, GameLoop.Current.Clock.UtcNow);
        _startupLoad = Task.Run(async () =>
        {
            try
            {
                var (text, farm) = await Read(platform, userId);
                return farm != null && await TryDelete(platform, userId, text, farm, here, now) is { } mark ? mark : farm;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The game starts without the copy in the account: {exception.Message}");
                return null;
            }
        });
    }

    /// <summary>Takes the copy if it is here by now and newer. A later one is compared before the next upload.</summary>
    /// <returns>Whether another farm is played now.</returns>
    public bool SetStartupLoadCompleted()
    {
        if (!_startupLoad.IsCompletedSuccessfully || _startupLoad.Result is not { } copy || storage.Data.account.GrewOutOf(copy.account))
            return false;

        if (copy.account.IsDeleted)
            storage.DeleteFarmOf(storage.UserId);
        else if (storage.IsNew || copy.account.GrewOutOf(storage.Data.account))
            storage.Continue(copy);
        else
            Compare(storage.UserId, [copy]);
        return Rival == null;
    }

    public void OnStorageSaved(string saveData)
    {
        if (!HasAccount)
            return;

        _pending = (saveData, storage.Data.account.SaveId);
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
        if (_pending is not { } save || Rival != null || _isDeleted)
            return;

        var platform = Platform;
        using var limit = new CancellationTokenSource(LongestFarewell);
        try
        {
            Task.Run(() => TrySend(platform, save.Text, save.SaveId, limit.Token)).Wait();
        }
        catch (AggregateException exception)
        {
            Log.Warning($"The account hasn't got the latest farm: {exception.InnerException.Message}");
        }
    }

    /// <summary>Signs the player in. If his account has no farm yet, it gets the present one.</summary>
    public async Task<LoginResult> Login()
    {
        var platform = Platform;
        try
        {
            if (await platform.SignIn().WaitAsync(LongestLogin) is not SignInStatus.Success and var status)
            {
                Log.Warning($"The platform doesn't sign in: {status}");
                return LoginResult.Refused;
            }

            var userId = platform.UserId;
            var (_, farm) = await Task.Run(() => Read(platform, userId)).WaitAsync(LongestLogin);
            return Enter(userId, farm);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or TimeoutException)
        {
            Log.Warning($"There was no way into the account: {exception.Message}");
            return exception is NewerFarmException ? LoginResult.NewerFarm : LoginResult.NoConnection;
        }
    }

    /// <summary>The next start plays the farm without an account. The platform keeps its own sign-in, as other games may need it.</summary>
    public void Logout() => storage.PlayNext("");

    /// <summary>Goes on with the present farm in place of its rival.</summary>
    public void KeepFarm()
    {
        storage.Data.account.Follow(Rival.account);
        _rivals.RemoveAt(0);
        if (Rival != null)
            return;

        if (IsSigningIn)
            storage.Link(_rivalsOwner);
        else
            storage.Save(false);
        Send();
    }

    /// <summary>The next start plays the rival.</summary>
    public void TakeRival()
    {
        // Where this device and the account both have a farm, the next start lets the player choose between these two.
        if (_rivals.Count == 1)
            storage.Replace(_rivalsOwner, Rival);
        storage.PlayNext(_rivalsOwner);
        if (_rivalsOwner == storage.UserId)
            _pending = null;
        _rivals.Clear();
    }

    /// <summary>The player, who was about to sign in, doesn't want to choose.</summary>
    public void ForgetLogin()
    {
        if (IsSigningIn)
            _rivals.Clear();
    }

    /// <summary>From this moment on, the next start deletes the farm on all devices. The zero date keeps it.</summary>
    public void SetDeletion(DateTime date)
    {
        storage.Data.account.DeleteEndDate = date;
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
        farm.account.ContinueHere();
        farm.account.BeginSave(now);
        return await Task.Run(() => platform.TryReplaceSavedGame(userId, SAVE_FILENAME, before, JsonStorage.ToText(farm)));
    }

    private static async Task<(string Text, Data Farm)> Read(PlatformAccount platform, string userId, CancellationToken cancellation = default)
    {
        if (!platform.IsSignedIn)
            await platform.SignInSilently(cancellation);
        var text = await platform.ReadSavedGame(userId, SAVE_FILENAME, cancellation);
        try
        {
            var farm = text == null ? null : JsonStorage.Parse(text);
            if (Version.TryParse(farm?.lastVersion, out var version) && version > Version.Parse(AppVersion.Running.Text))
                throw new NewerFarmException(version);
            return (text, farm);
        }
        catch (JsonException exception)
        {
            Log.Warning($"The account keeps no farm, but rubbish: {exception.Message}");
            return (text, null);
        }
    }

    /// <summary>
    /// When its day has come, replaces the farm by a mark, so that no device sends it again. The account's copy decides, because another
    /// device may have called it off.
    /// </summary>
    private static async Task<Data> TryDelete(
        PlatformAccount platform, string userId, string text, Data farm, AccountStorage here, DateTime now)
    {
        var there = farm.account;
        if (there.IsDeleted || !there.IsDeletionDue(now) || !here.IsDeletionDue(now) && !there.GrewOutOf(here))
            return null;

        var mark = new Data { account = new() { CloudSaveUserId = userId, IsDeleted = true } };
        mark.account.Follow(there);
        mark.account.BeginSave(now);
        return await platform.TryReplaceSavedGame(userId, SAVE_FILENAME, text, JsonStorage.ToText(mark)) ? mark : null;
    }

    private LoginResult Enter(string userId, Data copy)
    {
        var here = storage.Data.account;
        if (userId == storage.UserId)
        {
            storage.PlayNext(userId);
            Send();
            return LoginResult.LoggedIn;
        }

        if (copy is { account.IsDeleted: true })
        {
            storage.DeleteFarmOf(userId);
            here.Follow(copy.account);
            copy = null;
        }

        // This device may have played the account's farm before, without being able to send all of it.
        var kept = storage.ReadFarmOf(userId);
        Data[] farms =
            kept == null || copy != null && copy.account.GrewOutOf(kept.account) ? [copy]
            : copy == null || kept.account.GrewOutOf(copy.account) ? [kept]
            : [copy, kept];

        if (here.CloudSaveUserId != "" && here.CloudSaveUserId != userId)
        {
            if (farms is [{ } farm])
                storage.Replace(userId, farm);
            storage.PlayNext(userId);
            return LoginResult.FarmChanged;
        }

        Compare(userId, farms.Where(farm => farm != null && !here.GrewOutOf(farm.account)));
        if (Rival != null)
            return LoginResult.FarmsDiffer;

        storage.Link(userId);
        return LoginResult.LoggedIn;
    }

    /// <summary>Lets the player choose between the present farm and others of the same account.</summary>
    public void Compare(string owner, IEnumerable<Data> rivals)
    {
        _rivalsOwner = owner;
        _rivals.Clear();
        _rivals.AddRange(rivals);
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
            while (_pending is { } save && !_isHeld && Rival == null && !_isDeleted && await TrySend(Platform, save.Text, save.SaveId))
            {
                if (_pending == save)
                    _pending = null;
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The account will get the farm with the next save: {exception.Message}");
        }
    }

    private async Task<bool> TrySend(PlatformAccount platform, string saveData, string saveId, CancellationToken cancellation = default)
    {
        // All that is saved from now on may grow out of this copy, even if the game ends before the answer.
        var userId = storage.UserId;
        if (!storage.Data.account.Uploads.Contains(saveId))
            storage.Data.account.Uploads.Add(saveId);
        while (true)
        {
            var (before, copy) = await Task.Run(() => Read(platform, userId, cancellation), cancellation);
            var here = storage.Data.account;
            if (copy != null && !here.GrewOutOf(copy.account))
            {
                _isDeleted = copy.account.IsDeleted; // the next start does the same here
                if (!_isDeleted)
                    Compare(userId, [copy]);
                return false;
            }

            if (await Task.Run(() => platform.TryReplaceSavedGame(userId, SAVE_FILENAME, before, saveData, cancellation), cancellation))
            {
                here.Uploads.RemoveAll(upload => upload != saveId);
                return true;
            }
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

    /// <summary>The next start plays the farm of another account.</summary>
    FarmChanged,
    Refused,
    NoConnection,

    /// <summary>The account's farm needs a newer version of the game.</summary>
    NewerFarm,
}
