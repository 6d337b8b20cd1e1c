namespace TobHelper;

/// <summary>Keeps the saved game as one JSON file. Whatever happens while it is written, a whole copy stays readable.</summary>
public sealed class JsonStorage(string folder) : IStorage
{
    private const string FILENAME_DATA = "data_storage.dat";
    private const float SaveDelaySeconds = 1;

    private static readonly TypedJson<Data> Format = new();

    private readonly string _path = Path.Combine(folder, FILENAME_DATA);
    private readonly Lock _file = new();
    private CancellationTokenSource _saveCts;
    private bool _isLoaded;
    private bool _isUnsaved;
    private int _latestWrite; // what is older need not be written any more

    /// <summary>The last write that no frame has waited for.</summary>
    public Task Writing { get; private set; } = Task.CompletedTask;

    /// <summary>Warms up, so that reading the saved game takes less time. Can run on any thread.</summary>
    public static void Prepare() => Format.Read(Format.Write(new Data()));

    public override void Load()
    {
        var (isDamaged, isIncomplete) = (false, false);
        try
        {
            var isRead = SafeFile.TryRead(_path, Read, out var data, () => isDamaged = true);
            Data = isRead ? data : new Data();
            _isLoaded = true;
            if (isIncomplete)
                KeepDamaged();
            if (isDamaged || isIncomplete)
                Trouble = !isRead ? LocalizationKey.save_lost : isDamaged ? LocalizationKey.save_read_failed : LocalizationKey.save_part_lost;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game can be played, but never overwrites a file that may still be rescued.
            Data = new Data();
            Trouble = LocalizationKey.save_lost;
            Log.Error("The saved game can be neither read nor set aside.", exception);
        }

        OnLoaded?.Invoke();

        Data Read(string text) => Format.Read(text, whenLeftOut: () => isIncomplete = true);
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
        lock (_file)
        {
            _latestWrite++;
            SafeFile.Delete(_path);
        }

        Data = new Data();
    }

    private void KeepDamaged()
    {
        try
        {
            SafeFile.KeepDamaged(_path);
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
        var (text, number) = (Format.Write(Data), ++_latestWrite);
        if (isInBackground)
            Writing = Task.Run(() => Write(text, number)); // a disk may take longer than a frame
        else
            Write(text, number);
    }

    private void Write(string text, int number)
    {
        lock (_file)
        {
            if (number != _latestWrite)
                return;

            // Before the saved game has been read, writing could only destroy it.
            var isWritten = _isLoaded && TryWrite(text);
            if (!isWritten && !_isUnsaved)
                Trouble = LocalizationKey.save_write_failed;
            _isUnsaved = !isWritten;
        }
    }

    private bool TryWrite(string text)
    {
        for (var attempt = 1; attempt <= 2; attempt++)
        {
            try
            {
                SafeFile.Write(_path, text);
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
