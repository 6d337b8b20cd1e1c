namespace Sproutmere;

/// <summary>Whether the game was started for developers. Only then are there cheats.</summary>
public sealed class DeveloperSwitch
{
    public bool IsOn { get; set; }
}
