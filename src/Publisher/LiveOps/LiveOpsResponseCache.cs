using Newtonsoft.Json;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.LiveOps;

/// <summary>Keeps the last answer of the live-ops service for the next start. Works on any thread.</summary>
public sealed class LiveOpsResponseCache(string dataFolder)
{
    private const string FileName = "remote-config-cache.json";

    private static readonly Logger Logger = new("LiveOps");

    private readonly Lock _fileLock = new();
    private readonly string _path = Path.Combine(dataFolder, "LiveOps", FileName);
    private readonly string _previousPath = Path.Combine(dataFolder, "zor-vex", FileName);

    /// <summary>Null when there is none that can be read.</summary>
    public LiveOpsResponseData? Load()
    {
        lock (_fileLock)
        {
            try
            {
                if (File.Exists(_previousPath))
                    MoveToPresentPlace();
                return SafeFile.TryRead(_path, Json.Read<LiveOpsResponseData>, out var data) ? data : null;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Logger.LogError($"Failed to read LiveOpsConfig  cache. {fault.Message}");
                return null;
            }
        }
    }

    /// <summary>If it fails, the data is still good for this run.</summary>
    public void Save(LiveOpsResponseData data)
    {
        lock (_fileLock)
        {
            try
            {
                SafeFile.Write(_path, Json.Write(data));
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
            {
                Logger.LogError($"Failed to save LiveOpsConfig to cache. {fault.Message}");
            }
        }
    }

    private void MoveToPresentPlace()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        if (File.Exists(_path))
            File.Delete(_previousPath);
        else
            File.Move(_previousPath, _path);
    }
}
