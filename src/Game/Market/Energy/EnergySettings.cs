namespace Sproutmere;

/// <summary>How energy grows back and what refills cost.</summary>
public sealed record EnergySettings
{
    public EnergyRepository Main { get; init; } = new();
    public EnergyRepository GameModes { get; init; } = new();

    public static EnergySettings Read() => Settings.Read<EnergySettings>("energy");
}

public sealed record EnergyRepository
{
    [AtLeast(0.1)] public float EnergyGainIntervalMin { get; init; } = 10; // minutes for one
    [AtLeast(0)] public int EnergyToPlay { get; init; } = 5; // for a level; side modes say themselves what they cost
    [AtLeast(1)] public int DefaultEnergyCap { get; init; } = 30; // no more grows back; gifts and refills go beyond

    [AtLeast(0)] public int PopupGemCost { get; init; } = 20; // of the first refill of a day; later ones cost up to five times as much
    [AtLeast(1)] public int PurchaseEnergyGainAmount { get; init; } = 20;
    [AtLeast(0)] public int MaxEnergyPurchaseAmount { get; init; } = 10; // a day

    [AtLeast(1)] public int AdEnergyGainAmount { get; init; } = 5;
    [AtLeast(0)] public int MaxEnergyAdClaimAmount { get; init; } = 5; // a day
}
