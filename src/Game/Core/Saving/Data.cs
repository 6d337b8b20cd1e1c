namespace TobHelper;

/// <summary>
/// The whole saved game. Every feature adds its record as a field of its own, in a part of this class that lies in its folder;
/// the field's name is its name in the file, so neither changes once players have it.
/// </summary>
public sealed partial class Data
{
    public bool firstLaunch = true;

    /// <summary>The game's version of the last run, and the one before its last update.</summary>
    public string lastVersion = "";
    public string previousVersion = "";

    /// <summary>The last start.</summary>
    public DateTime lastLoginTime;

    public TimeStorage times = new();

    /// <summary>Until then, the farm holds nothing but the beginning of the first lesson.</summary>
    internal partial bool HasWonLevel { get; }

    /// <summary>
    /// What only changes while somebody plays. Opening and closing the game isn't playing: what changes before the player presses anything
    /// would have changed on every device.
    /// </summary>
    internal Data PlayedPart()
    {
        var progress = (Data)MemberwiseClone();
        (progress.account, progress.times) = (null, null);
        return progress;
    }
}
