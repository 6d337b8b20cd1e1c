namespace TobHelper;

/// <summary>Makes room when the computer runs short of memory, rather than let it slow down.</summary>
public sealed class MemoryCleanupManager(GameLoop loop) : IInitializable
{
    public void Initialize() => loop.WindowChanged += news =>
    {
        if (news == WindowNews.MemoryLow)
            OnLowMemory();
    };

    public void OnLowMemory()
    {
        TobLogger.LogAlways("The computer runs short of memory.");
        Art.DropUnused();
    }
}
