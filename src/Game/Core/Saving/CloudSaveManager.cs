using Pelico.Sdk.Accounts;

namespace TobHelper;

/// <summary>
/// Keeps a copy of the farm in the player's account, where his other devices find it. Where they differ, nothing is sent until it is clear
/// which farm goes on.
/// </summary>
public sealed class CloudSaveManager(JsonStorage storage)
{
    public const string CLOUD_SAVE_PROVIDER_KEY = "CloudSaveProvider";
    public const string CLOUD_SAVE_USER_ID_KEY = "CloudSaveUserId";

    private const double SendDelaySeconds = 0.5;
    private const double LongestRetrySeconds = 300;

    private PlatformAccount _platform; // as soon as there is an account
    private Task<Data> _startupLoad = Task.FromResult<Data>(null);
    private string _pending; // empty if there is nothing to send, but the account is to be asked
    private string _unreadable = ""; // the account whose copy nobody can read
    private bool _mayReplaceUnreadable;
    private CancellationTokenSource _delayCts;
    private bool _isInStage;
    private double _retrySeconds = SendDelaySeconds; // more with each time that the account doesn't answer

    public enum Provider
    {
        None = 0,
        Google = 1, // the account of the platform
        Apple = 2,
    }

    public FarmRivalry Rivalry { get; } = new(storage);
    public FarmDeletion Deletion { get; } = new(storage);

    /// <summary>Done when the account has answered at the start, or will not.</summary>
    public Task StartupLoad => _startupLoad;

    /// <summary>Whether the account has a copy that nobody can read. It stays there unless the player lets it go.</summary>
    public bool HasUnreadableCopy => HasAccount && _unreadable == storage.UserId && !_mayReplaceUnreadable;

    /// <summary>How long the game stays for the last upload when the player has closed it.</summary>
    public TimeSpan LongestFarewell { get; set; } = TimeSpan.FromSeconds(2);

    /// <summary>The last upload.</summary>
    public Task Sending { get; private set; } = Task.CompletedTask;

    /// <summary>Whether the present farm has a copy in an account, though the platform may not answer now.</summary>
    public bool HasAccount => storage.UserId != "";

    public bool IsLoggedIn => HasAccount && Platform.UserId == storage.UserId;

    private PlatformAccount Platform => _platform ??= PlatformAccount.Current;

    // A farm that nobody has played yet would only hide that the one before it was deleted.
    private bool HasNews => _pending != null && HasAccount && Rivalry.Rival == null && !storage.IsReplaced && !storage.Data.account.IsUnplayed;

    // A stage that the player has left standing isn't played.
    private bool IsHeld => _isInStage && GameLoop.Current.Input.IsInHand;

    /// <summary>Begins to ask the account for its copy, while the game starts.</summary>
    public void LoadFromCloudAsync()
    {
        var (platform, userId, here, now) = (Platform, storage.UserId, storage.Data, GameLoop.Current.Clock.UtcNow);
        _startupLoad = Task.Run(async () =>
        {
            try
            {
                if (userId == "")
                {
                    await Deletion.CarryOutAfterLogout(platform, now);
                    return null;
                }

                var copy = await AccountCopy.Read(platform, userId);
                return await FarmDeletion.CarryOut(copy, here, now) ?? copy.Farm;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The game starts without the copy in the account: {exception.Message}");
                _retrySeconds *= 2;
                if (exception is NewerFarmException && userId != "" && storage.Trouble == SaveTrouble.None)
                    storage.Trouble = SaveTrouble.NewerCopy;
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

        switch (Succession.Choose(storage.Data, copy))
        {
            case Heir.There:
                storage.Continue(copy);
                return true;
            case Heir.Nobody:
                Rivalry.Compare(storage.UserId, copy);
                if (Rivalry.Settle() != Heir.Nobody)
                    break; // the menu tries again

                storage.Read();
                return true;
            case Heir.Player:
                Rivalry.Compare(storage.UserId, copy);
                break;
        }

        return false;
    }

    public void OnStorageSaved(string saveData)
    {
        if (!HasAccount)
            return;

        _pending = saveData;
        SendLater(SendDelaySeconds, Async.RefreshToken(ref _delayCts)).Forget();
    }

    /// <summary>Looks whether another device has played on.</summary>
    public void Look()
    {
        _pending ??= "";
        Send();
    }

    /// <summary>During a stage, uploads wait for its end, or until the player has left it standing.</summary>
    public void OnGameState(GameState state)
    {
        _isInStage = state == GameState.Playing;
        Send();
    }

    public void OnStageEnded()
    {
        _isInStage = false;
        Send();
    }

    /// <summary>Sends what is still waiting, when the game ends.</summary>
    public void Finish()
    {
        Async.DestroyToken(ref _delayCts);
        if (!HasNews || _pending == "")
            return;

        var (platform, saveData) = (Platform, _pending);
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

    /// <summary>Lets the farm take the place of the copy that nobody can read.</summary>
    public void ReplaceUnreadableCopy()
    {
        _mayReplaceUnreadable = true;
        storage.SaveNow();
        Send();
    }

    /// <summary>For trying out: changes the farm in the account, as if another device had played.</summary>
    /// <returns>False if the account has none.</returns>
    public async Task<bool> SaveElsewhere(Action<Data> play)
    {
        var (platform, userId, now) = (Platform, storage.UserId, GameLoop.Current.Clock.UtcNow);
        var copy = await Task.Run(() => AccountCopy.Read(platform, userId));
        if (copy.Farm == null)
            return false;

        play(copy.Farm);
        copy.Farm.account.Grow(now);
        return await Task.Run(() => copy.TryReplace(JsonStorage.ToText(copy.Farm)));
    }

    internal void Send()
    {
        if (Sending.IsCompleted) // or it goes on with the latest save by itself
            Sending = SendAll();
    }

    private async Task SendLater(double seconds, CancellationToken cancellation)
    {
        await GameLoop.Current.Waits.UnscaledSeconds(seconds, null, cancellation);
        await GameLoop.Current.Waits.While(() => IsHeld, null, cancellation);
        Send();
    }

    private async Task SendAll()
    {
        try
        {
            while (HasNews && !IsHeld && _pending is var saveData && await TrySend(Platform, saveData))
            {
                _retrySeconds = SendDelaySeconds;
                if (_pending == saveData)
                    _pending = null;
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (_retrySeconds == SendDelaySeconds) // or it has been said
                Log.Warning($"The account will get the farm as soon as it answers: {exception.Message}");
            _retrySeconds = Math.Min(2 * _retrySeconds, LongestRetrySeconds);
            SendLater(_retrySeconds, Async.RefreshToken(ref _delayCts)).Forget();
        }
    }

    private async Task<bool> TrySend(PlatformAccount platform, string saveData, CancellationToken cancellation = default)
    {
        var userId = storage.UserId;
        while (true)
        {
            var copy = await Task.Run(() => AccountCopy.Read(platform, userId, cancellation), cancellation);
            if (storage.UserId != userId)
                return false; // he has signed out

            _unreadable = copy.IsUnreadable ? userId : "";
            if (HasUnreadableCopy)
                return false;

            if (Succession.Choose(storage.Data, copy.Farm) != Heir.Here)
            {
                Rivalry.Compare(userId, copy.Farm);
                return false;
            }

            if (saveData == "" || await Task.Run(() => copy.TryReplace(saveData, cancellation), cancellation))
                return true;
        }
    }
}
