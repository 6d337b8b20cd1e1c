namespace Sproutmere.Engine;

/// <summary>Notices when the computer runs short of memory. The runtime measures that whenever it tidies up thoroughly.</summary>
internal sealed class MemoryWatch
{
    private const int Rest = 60_000; // milliseconds; what answers may tidy up itself

    private int _collections;
    private long _restsUntil;

    /// <summary>True once for each shortage.</summary>
    public bool HasBecomeLow()
    {
        var collections = GC.CollectionCount(GC.MaxGeneration);
        if (collections == _collections || Environment.TickCount64 < _restsUntil)
            return false;

        _collections = collections;
        var memory = GC.GetGCMemoryInfo();
        if (memory.MemoryLoadBytes < memory.HighMemoryLoadThresholdBytes)
            return false;

        _restsUntil = Environment.TickCount64 + Rest;
        return true;
    }
}
