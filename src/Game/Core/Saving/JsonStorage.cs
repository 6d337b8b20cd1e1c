namespace TobHelper;

/// <summary>
/// Keeps the saved game as one JSON file. Whatever happens while it is written, a whole copy stays readable. Each account whose farm is
/// played on this device has a file of its own, beside the one of players without an account.
/// </summary>
public sealed class JsonStorage : IStorage
{
    private const string FILENAME_DATA = "data_storage.dat";
    private const float SaveDelaySeconds = 1;

    private static readonly TypedJson<Data> Format = new();

    private readonly string _folder;
    private readonly Lock _file = new();
    private CancellationTokenSource _saveCts;
    private bool _isLoaded;
    private bool _isUnsaved;
    private bool _isReplaced; // by another farm, which the next start will find
    private int _latestWrite; // what is older need not be written any more

    public JsonStorage(string folder)
    {
        _folder = folder;
        Preferences = new(folder);
        CloudSaveManager = new(this);
    }

    public Preferences Preferences { get; }
    public CloudSaveManager CloudSaveManager { get; }

    /// <summary>Whose farm is being played. Empty without an account.</summary>
    public string UserId { get; private set; } = "";

    /// <summary>Whether there was no saved game.</summary>
    public bool IsNew { get; private set; }

    /// <summary>The last write that no frame has waited for.</summary>
    public Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Warms up, so that reading the saved game takes less time. Can run on any thread.</summary>
    public static void Prepare() => Format.Read(Format.Write(new Data()));

    /// <summary>Throws if the text is no saved game.</summary>
    public static Data Parse(string text) => Format.Read(text);

    public static string ToText(Data farm) => Format.Write(farm);

    public override void Load()
    {
        Read();
        OnLoaded?.Invoke();
    }

    public override void Save(bool isWait)
    {
        Async.DestroyToken(ref _saveCts);
        if (isWait)
            WriteLater(Async.RefreshToken(ref _saveCts)).Forget();
        else
            Write(isInBackground: false);
    }

    public override void Clear()
    {
        Delete(UserId);
        Data = new Data();
    }

    public override void Dispose()
    {
        Save(false);
        CloudSaveManager.Finish();
        Preferences.Save();
    }

    /// <summary>Goes on with a newer farm of the same account.</summary>
    internal void Continue(Data farm)
    {
        Data = farm;
        Data.account.ContinueHere();
        Save(false);
    }

    /// <summary>The farm belongs to this account from now on.</summary>
    internal void Link(string userId)
    {
        (Data.account.CloudSaveProvider, Data.account.CloudSaveUserId) = (CloudSaveManager.Provider.Google, userId);
        Save(false); // the file without an account knows it too
        UserId = userId;
        Save(false);
        PlayNext(userId);
    }

    /// <summary>The next start plays the farm of this account. Until then, everything stays as it is.</summary>
    internal void PlayNext(string userId)
    {
        var provider = userId == "" ? CloudSaveManager.Provider.None : CloudSaveManager.Provider.Google;
        Preferences.Set(CloudSaveManager.CLOUD_SAVE_PROVIDER_KEY, (int)provider);
        Preferences.Set(CloudSaveManager.CLOUD_SAVE_USER_ID_KEY, userId);
        Preferences.Save();
    }

    /// <summary>Puts another farm in the place of what this device has of an account.</summary>
    internal void Replace(string userId, Data farm)
    {
        farm.account.ContinueHere();
        lock (_file)
        {
            SafeFile.Write(PathOf(userId), ToText(farm));
            _latestWrite++;
            _isReplaced |= userId == UserId;
        }
    }

    /// <summary>What this device has of an account, or null.</summary>
    internal Data ReadFarmOf(string userId) => SafeFile.TryRead(PathOf(userId), Parse, out var farm) ? farm : null;

    /// <summary>Deletes all that this device has of an account.</summary>
    internal void DeleteFarmOf(string userId)
    {
        Delete(userId);
        if (ReadFarmOf("")?.account.CloudSaveUserId == userId)
            Delete("");
        if (userId != UserId)
            return;

        PlayNext("");
        Read();
    }

    private string PathOf(string userId) => Path.Combine(_folder, userId == "" ? FILENAME_DATA : SafeFile.NameFor(userId) + ".dat");

    private void Delete(string userId)
    {
        lock (_file)
        {
            _latestWrite++;
            SafeFile.Delete(PathOf(userId));
        }
    }

    private void Read()
    {
        UserId = Preferences.GetText(CloudSaveManager.CLOUD_SAVE_USER_ID_KEY);
        var path = PathOf(UserId);
        var (isDamaged, isIncomplete) = (false, false);
        try
        {
            var isRead = SafeFile.TryRead(path, Parse, out var data, () => isDamaged = true);
            Data = isRead ? data : new Data();
            Data.account.ContinueSave();
            (_isLoaded, IsNew) = (true, !isRead);
            if (isIncomplete)
                KeepDamaged(path);
            if (isDamaged || isIncomplete)
                Trouble = !isRead ? SaveTrouble.Lost : isDamaged ? SaveTrouble.OlderCopy : SaveTrouble.PartLost;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game can be played, but never overwrites a file that may still be rescued.
            Data = new Data();
            Trouble = SaveTrouble.Lost;
            Log.Error("The saved game can be neither read nor set aside.", exception);
        }

        if (UserId != "")
            (Data.account.CloudSaveProvider, Data.account.CloudSaveUserId) = (CloudSaveManager.Provider.Google, UserId);

        Data Parse(string text) => Format.Read(text, whenLeftOut: () => isIncomplete = true);
    }

    private static void KeepDamaged(string path)
    {
        try
        {
            SafeFile.KeepDamaged(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("The damaged game can't be copied.", exception);
        }
    }

    private async Task WriteLater(CancellationToken cancellation)
    {
        // A popup that stops the game doesn't stop the player: what he changes there must last too.
        await GameLoop.Current.Waits.UnscaledSeconds(SaveDelaySeconds, null, cancellation);
        Write(isInBackground: true);
    }

    private void Write(bool isInBackground)
    {
        if (_isReplaced)
            return;

        if (UserId != "")
            Data.account.BeginSave(GameLoop.Current.Clock.UtcNow);
        var (text, path, number) = (ToText(Data), PathOf(UserId), ++_latestWrite);
        if (isInBackground)
            Writing = Task.Run(() => Write(text, path, number)); // a disk may take longer than a frame
        else
            Write(text, path, number);
        if (_isLoaded)
            CloudSaveManager.OnStorageSaved(text);
    }

    private void Write(string text, string path, int number)
    {
        lock (_file)
        {
            if (number != _latestWrite)
                return;

            // Before the saved game has been read, writing could only destroy it.
            var isWritten = _isLoaded && TryWrite(path, text);
            if (!isWritten && !_isUnsaved)
                Trouble = SaveTrouble.NotWritten;
            _isUnsaved = !isWritten;
        }
    }

    private bool TryWrite(string path, string text)
    {
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            try
            {
                SafeFile.Write(path, text);
                return true;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The saved game can't be written (attempt {attempt}).", exception);

                // The disk may be full.
                Art.MakeRoom();
                SoundLibrary.MakeRoom();
            }
        }

        return false;
    }
}
