using System.Reflection;

namespace TobHelper;

/// <summary>
/// The whole saved game. Every feature adds its record as a field of its own, in a part of this class that lies in its folder;
/// the field's name is its name in the file, so neither changes once players have it.
/// </summary>
public sealed partial class Data
{
    private static readonly FieldInfo[] ChangingWithTime =
        [.. typeof(Data).GetFields().Where(field => field.IsDefined(typeof(ChangesWithTimeAttribute)))];

    public bool firstLaunch = true;

    /// <summary>The game's version of the last run, and the one before its last update.</summary>
    public string lastVersion = "";
    public string previousVersion = "";

    /// <summary>The last start.</summary>
    public DateTime lastLoginTime;

    public TimeStorage times = new();

    /// <summary>Until then, the farm holds nothing but the beginning of the first lesson.</summary>
    internal partial bool HasWonLevel { get; }

    /// <summary>What changes while somebody plays.</summary>
    internal Data PlayedPart()
    {
        var progress = (Data)MemberwiseClone();
        (progress.account, progress.times) = (null, null);
        return progress;
    }

    /// <summary>What changes only then, such as money, cards and levels.</summary>
    internal Data LastingPart()
    {
        var progress = PlayedPart();
        foreach (var field in ChangingWithTime)
            field.SetValue(progress, (field.GetValue(this) as IPartlyLasting)?.LastingPart);
        return progress;
    }
}

/// <summary>
/// For a part of the saved game that also changes where a game only stands open: with time, things there grow, end or begin anew. Whatever
/// the player gains in it he also gains elsewhere, or he has just pressed something. If in doubt, leave it out: then he is at worst asked
/// without need which of two farms goes on, and never loses anything.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class ChangesWithTimeAttribute : Attribute;

/// <summary>For such a part that also holds what time alone never brings.</summary>
internal interface IPartlyLasting
{
    object LastingPart { get; }
}
