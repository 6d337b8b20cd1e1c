namespace TobHelper;

/// <summary>Lists all that helps the player in battle.</summary>
public sealed class LoadoutCollector
{
    public LoadoutInfo GetInfo() => new([], []);
}
