namespace Sproutmere;

/// <summary>What holds for all blows in all battles.</summary>
public sealed record CombatSettings
{
    /// <summary>A critical hit deals so many times the damage of another. Runes, perks and artifacts add to it.</summary>
    [AtLeast(1)] public float CritDamageMultiplier { get; init; } = 1.5f;

    public static CombatSettings OfTheGame => field ??= Read();

    public static CombatSettings Read() => Settings.Read<CombatSettings>("combat");
}
