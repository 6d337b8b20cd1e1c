using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace TobHelper;

/// <summary>
/// Keeps the saved game as one JSON file. Whatever happens while it is written, a whole copy stays readable. Each account whose farm is
/// played on this device has a file of its own, beside the one of players without an account.
/// </summary>
public sealed class JsonStorage : IStorage
{
    private const string FilenameData = "data_storage.dat";
    private const string FarmDeletedKey = "FarmDeleted";
    private const float SaveDelaySeconds = 1;
    private const double LongestFreeze = 0.2; // seconds that a frame waits for another program to let go of the file
    private const double LongestHold = 10; // seconds. Whatever holds it longer is no scanner or backup

    private static readonly TypedJson<Data> Format = new();

    private readonly GameLoop _game = GameLoop.Find(); // a farm can be read without one, but not played
    private readonly string _folder;
    private readonly Lock _file = new();
    private readonly Stopwatch _held = new(); // runs while another program keeps the game from writing
    private CancellationTokenSource _saveCts; // of the save that waits
    private (string All, string Lasting) _progress; // in the last save
    private bool _isUnsaved;
    private bool _isInTrouble; // of which the player has heard
    private double _patience = LongestFreeze;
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

    /// <summary>False if the saved game is out of reach. Then the player has a new one, of which nothing is ever written.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Whether another farm has taken its place on the disk, which the next start will find.</summary>
    internal bool IsReplaced { get; private set; }

    /// <summary>The last write that no frame has waited for.</summary>
    public Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Warms up, so that reading the saved game takes less time. Can run on any thread.</summary>
    public static void Prepare() => Format.Read(Format.Write(new Data()));

    /// <summary>Throws if the text is no saved game.</summary>
    public static Data Parse(string text) => Parse(text, null);

    public static string ToText(Data farm) => Format.Write(farm);

    public override void Load()
    {
        Read();
        OnLoaded?.Invoke();
    }

    public override void Save(bool isWait)
    {
        if (!isWait)
        {
            Async.DestroyToken(ref _saveCts);
            WriteNow(isInBackground: false);
        }
        else if (_saveCts == null) // or the save that waits brings this too
        {
            WriteLater(Async.RefreshToken(ref _saveCts)).Forget();
        }
    }

    public override void Clear()
    {
        Delete(UserId);
        Data = new Data();
    }

    public override void Dispose()
    {
        _patience = LongestHold - _held.Elapsed.TotalSeconds; // nobody will try again
        SaveNow();
        CloudSaveManager.Finish();
        Preferences.Save();
    }

    internal void Read()
    {
        var (isDamaged, isIncomplete) = (false, false);
        try
        {
            UserId = Preferences.IsLoaded ? FindPlayer() : throw new IOException("Nobody knows who plays.");
            var path = PathOf(UserId);
            var isRead = SafeFile.TryRead(path, text => Parse(text, () => isIncomplete = true), out var data, () => isDamaged = true);
            NewerFarmException.ThrowIfNewer(data);
            Data = isRead ? data : new Data { account = new() { SaveId = AccountStorage.Unplayed } };
            (IsLoaded, IsReplaced, _progress) = (true, false, default);
            if (isIncomplete)
                KeepDamaged(path);
            if (isDamaged || isIncomplete)
                Trouble = !isRead ? SaveTrouble.Lost : isDamaged ? SaveTrouble.OlderCopy : SaveTrouble.PartLost;
            if (Preferences.Has(FarmDeletedKey))
            {
                Trouble = SaveTrouble.Deleted;
                Preferences.Delete(FarmDeletedKey);
                Preferences.Save(); // or a game that is killed would tell him again
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another user may own the file, or its disk may be away for a moment. What is played now must not take its place.
            (Data, UserId) = (new Data(), "");
            (Trouble, _isUnsaved) = (exception is NewerFarmException ? SaveTrouble.NewerGame : SaveTrouble.OutOfReach, true);
            Log.Error("The saved game is out of reach.", exception);
        }

        if (UserId != "")
            TellOwner();
    }

    /// <summary>Goes on with a newer farm of the same account.</summary>
    internal void Continue(Data farm)
    {
        (Data, _progress) = (farm, default);
        if (Trouble == SaveTrouble.Lost)
            Trouble = SaveTrouble.OlderCopy; // that of the account
        SaveNow();
    }

    /// <summary>The farm moves into this account.</summary>
    /// <returns>False if it couldn't be written there. Then everything stays as it was.</returns>
    internal bool TryLink(string userId)
    {
        var before = UserId;
        if (!TryMove(userId))
            return false;

        if (before == "") // or another farm is there, which comes back when he signs out
            Delete("");
        return true;
    }

    /// <summary>The farm goes on without its account, which keeps what it has.</summary>
    internal bool TryUnlink() => TryMove("");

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
        lock (_file)
        {
            SafeFile.Write(PathOf(userId), ToText(farm));
            IsReplaced |= userId == UserId;
        }
    }

    /// <summary>What this device has of an account, or null.</summary>
    internal Data ReadFarmOf(string userId) => SafeFile.TryRead(PathOf(userId), Parse, out var farm) ? farm : null;

    /// <summary>Deletes what this device has of an account.</summary>
    internal void Delete(string userId)
    {
        lock (_file)
        {
            if (userId == UserId)
                _latestWrite++; // or one that waits would bring the farm back
            SafeFile.Delete(PathOf(userId));
        }
    }

    /// <summary>Deletes all that this device has of the present account. The next start plays without one.</summary>
    internal void DeleteFarm()
    {
        // The present farm goes last: should the game end in between, the next start finds it and goes on.
        if (ReadFarmOf("")?.account is { } left && Data.account.GrewOutOf(left)) // any other comes back, as the player was promised
            Delete("");
        Delete(UserId);
        IsReplaced = true;
        Preferences.Set(FarmDeletedKey, 1); // whoever plays next here is told
        PlayNext("");
    }

    private static Data Parse(string text, Action whenLeftOut)
    {
        var farm = Format.Read(text, whenLeftOut);
        if (farm?.account is { SaveId: "" } account) // of an older version. Its copy in the account must count as the same farm
            account.SaveId = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
        return farm;
    }

    private string PathOf(string userId) => Path.Combine(_folder, userId == "" ? FilenameData : SafeFile.NameFor(userId) + ".dat");

    private bool TryMove(string userId)
    {
        var (before, owner) = (UserId, Data.account.CloudSaveUserId);
        UserId = userId;
        if (userId != "")
            TellOwner();
        SaveNow();
        if (_isUnsaved)
        {
            _latestWrite++; // or it would be tried again
            (UserId, Data.account.CloudSaveUserId) = (before, owner);
            SaveSoon(); // what was new goes to where it was
            return false;
        }

        PlayNext(userId);
        return true;
    }

    private void TellOwner() =>
        (Data.account.CloudSaveProvider, Data.account.CloudSaveUserId) = (CloudSaveManager.Provider.Google, UserId);

    /// <summary>Who was to play next. If that has been lost with the preferences, a single farm tells whose it is.</summary>
    private string FindPlayer()
    {
        var isKnown = Preferences.Has(CloudSaveManager.CLOUD_SAVE_USER_ID_KEY) || !Directory.Exists(_folder);
        return !isKnown && Directory.GetFiles(_folder, "*.dat") is [var farm] && farm != PathOf("") && SafeFile.TryRead(farm, Parse, out var data)
            ? data.account.CloudSaveUserId
            : Preferences.GetText(CloudSaveManager.CLOUD_SAVE_USER_ID_KEY);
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
        await _game.Waits.UnscaledSeconds(SaveDelaySeconds, null, cancellation);
        Async.DestroyToken(ref _saveCts);
        WriteNow(isInBackground: true);
    }

    private void WriteNow(bool isInBackground)
    {
        if (IsReplaced || Data == null)
            return;

        var (text, path, number) = (WriteDown(), PathOf(UserId), ++_latestWrite);
        if (isInBackground)
            Writing = Task.Run(() => Write(text, path, number)); // a disk may take longer than a frame
        else
            Write(text, path, number);
        GoOnTrying(text, path, number).Forget();
        if (IsLoaded && TypedJson<Data>.Takes(text))
            CloudSaveManager.OnStorageSaved(text);
    }

    private string WriteDown()
    {
        if (IsPlayed())
            Data.account.Grow(_game.Clock.UtcNow);
        return ToText(Data);
    }

    /// <summary>
    /// Whether somebody has played since the last save. A game that stands open changes too, as any other does on another device. So a while
    /// after the last press only that counts which time alone never brings, such as the end of a fight that the player has only watched.
    /// Opening and closing the game isn't playing either: what changes before he presses anything would have changed everywhere.
    /// </summary>
    private bool IsPlayed()
    {
        var before = _progress;
        _progress = (ToText(Data.PlayedPart()), ToText(Data.LastingPart()));
        return _game is { Input.IsInUse: true } game && (game.Input.IsInHand ? _progress.All != before.All : _progress.Lasting != before.Lasting);
    }

    private async Task GoOnTrying(string text, string path, int number)
    {
        await Writing;
        while (_isUnsaved && IsLoaded && !IsReplaced && number == _latestWrite && _game != null)
        {
            await _game.Waits.UnscaledSeconds(SaveDelaySeconds);
            await (Writing = Task.Run(() => Write(text, path, number)));
        }
    }

    private void Write(string text, string path, int number)
    {
        lock (_file)
        {
            if (!IsLoaded || IsReplaced || number != _latestWrite)
                return;

            var fault = TryWrite(path, text);
            if (SafeFile.IsFull(fault))
            {
                Art.MakeRoom();
                SoundLibrary.MakeRoom();
                _game?.Folders?.EmptyCache();
                fault = TryWrite(path, text);
            }

            _isUnsaved = fault != null;
            if (SafeFile.IsHeld(fault))
                _held.Start();
            else
                _held.Reset();

            var isInTrouble = _isUnsaved && (!_held.IsRunning || _held.Elapsed.TotalSeconds > LongestHold);
            if (isInTrouble && !_isInTrouble)
            {
                Log.Error("The saved game can't be written.", fault);
                Trouble = SaveTrouble.NotWritten;
            }

            _isInTrouble = isInTrouble;
        }
    }

    /// <returns>Why it failed, or null.</returns>
    private Exception TryWrite(string path, string text)
    {
        try
        {
            if (!TypedJson<Data>.Takes(text))
                throw new IOException("Nobody could read it.");

            SafeFile.Write(path, text, patience: _patience);
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception;
        }
    }
}
