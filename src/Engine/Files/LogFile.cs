namespace Sproutmere.Engine;

/// <summary>
/// A file that only grows by lines, and not without end: when it is full, it becomes the one older file that is kept.
/// Can be used on any thread. If the file can't be written, the lines are lost and nothing else happens.
/// </summary>
public sealed class LogFile(string path) : IDisposable
{
    private const int FullAt = 1_000_000; // bytes

    private readonly Lock _lock = new();
    private StreamWriter? _file;
    private bool _isOutOfReach;

    public void Write(string line)
    {
        lock (_lock)
        {
            if (_isOutOfReach)
                return;

            try
            {
                _file ??= Open();
                if (_file.BaseStream.Length > FullAt)
                    StartAfresh();
                _file.WriteLine(line);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                _isOutOfReach = true;
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            // What could not be written would fail once more.
            if (!_isOutOfReach)
                _file?.Dispose();
            _isOutOfReach = true;
        }
    }

    private void StartAfresh()
    {
        _file!.Dispose();
        File.Move(path, $"{Path.ChangeExtension(path, null)}.old{Path.GetExtension(path)}", overwrite: true);
        _file = Open();
    }

    private StreamWriter Open() => new(new FileStream(
        path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0)) { AutoFlush = true };
}
