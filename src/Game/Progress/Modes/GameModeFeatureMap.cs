namespace Sproutmere;

/// <summary>Which feature opens which mode.</summary>
public static class GameModeFeatureMap
{
    private static readonly (GameMode Mode, GameFeature Feature)[] Pairs =
    [
        (GameMode.PvP, GameFeature.PvP),
        (GameMode.Endless, GameFeature.Endless),
        (GameMode.SprinklerScramble, GameFeature.SprinklerScramble),
        (GameMode.ZenGarden, GameFeature.Farm),
        (GameMode.LuckyRoll, GameFeature.LuckyRoll),
        (GameMode.Pinball, GameFeature.Pinball),
        (GameMode.LuckyDefense, GameFeature.LuckyDefense),
    ];

    /// <summary>The feature of the first mode among the given ones.</summary>
    public static GameFeature ToFeature(GameMode mode) => Array.Find(Pairs, pair => mode.HasFlag(pair.Mode)).Feature;

    /// <summary>Whether it opens a battle that has a card among the modes.</summary>
    public static bool IsGameMode(GameFeature feature) =>
        feature is GameFeature.PvP or GameFeature.Endless or GameFeature.SprinklerScramble or GameFeature.LuckyDefense;

    public static GameMode ToGameMode(GameFeature feature) =>
        IsGameMode(feature) ? Array.Find(Pairs, pair => pair.Feature == feature).Mode : GameMode.None;
}
