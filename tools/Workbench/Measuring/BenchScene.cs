namespace Sproutmere.Workbench;

/// <summary>A game at its busiest moment, for the command <c>bench</c>.</summary>
internal sealed record BenchScene(string Name, Func<SilentGame> Open)
{
    public static IReadOnlyList<BenchScene> All { get; } =
    [
        new(nameof(Crowd), Crowd.Open),
        new(nameof(Skirmish), CombatShowcase.OpenCrowded),
        new("Battle", StageShowcase.OpenFight),
        new("Match", MatchShowcase.OpenFight),
        new("Tower", LuckyDefenseShowcase.OpenLastWave),
        new("Pinball", PinballShowcase.OpenFull),
        new("Shop", ShopShowcase.OpenScrolling),
    ];
}
