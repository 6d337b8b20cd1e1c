namespace Sproutmere;

/// <summary>The numbers of all boards.</summary>
public sealed record SlotSettings
{
    /// <summary>Coins.</summary>
    [AtLeast(0)] public float costPerBlockerLevel { get; init; } = 15;

    /// <summary>Coins that golden blockers hold.</summary>
    [AtLeast(0)] public int goldenBlockerGoldPerLevel { get; init; } = 8;

    /// <summary>The factors for water on the kinds of soil.</summary>
    [AtLeast(0)] public IReadOnlyDictionary<SoilType, float> waterModifiers { get; init; } = new Dictionary<SoilType, float>
    {
        [SoilType.Water] = 1.5f,
        [SoilType.Dry] = 0.6f,
    };

    public float GetWaterModifier(SoilType soil) => waterModifiers.GetValueOrDefault(soil, 1);

    public static SlotSettings Read() => Settings.Read<SlotSettings>("slots");
}
