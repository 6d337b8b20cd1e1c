namespace TobHelper;

/// <summary>
/// Tells for each change of the player's possessions where it came from or what it was spent on. For reports only.
/// </summary>
/// <param name="sourceId">The id of the specific source or purchase.</param>
public readonly record struct ResourceInfo(ResourceFrom from, ResourceSink sink, string sourceId, string reference = "")
{
    public static readonly ResourceInfo Undefined = new(ResourceFrom.Undefined, ResourceSink.Undefined, "");

    public bool IsUndefined => !IsSource && !IsSink;
    public bool IsSource => from != ResourceFrom.Undefined;
    public bool IsSink => sink != ResourceSink.Undefined;

    public static ResourceInfo Source(ResourceFrom from, string sourceId, string reference = "") =>
        new(from, ResourceSink.Undefined, sourceId, reference);

    public static ResourceInfo Sink(ResourceSink sink, string sourceId, string reference = "") =>
        new(ResourceFrom.Undefined, sink, sourceId, reference);

    public static ResourceInfo Create(ResourceFrom from, string sourceId, string reference = "") => Source(from, sourceId, reference);

    public static ResourceInfo Create(ResourceSink sink, string sourceId, string reference = "") => Sink(sink, sourceId, reference);
}

/// <summary>What it was spent on. The numbers stand in the reports of the game.</summary>
public enum ResourceSink
{
    Undefined = -1,
    Other = 0,
    Progression = 1,
    RewardedVideoAd = 2,
    InterstitialAd = 3,
    InAppPurchase = 4,
    CharacterUnlock = 5,
    CharacterUpgrade = 6,
    SprinklerUnlock = 7,
    SprinklerUpgrade = 8,
    Reroll = 9,
    PlantPlacement = 10,
    Blocker = 11,
    Shop = 12,
    PerkReroll = 13,
    Revive = 14,
    GameMode = 20,
    Main = 21,
    ArtifactPull = 30,
    ArtifactUpgrade = 31,
    RunePull = 32,
    RuneUpgrade = 33,
    Zengarden = 40,
    Conversion = 50,
    RuneMerge = 51,
    LuckyRoll = 60,
    Pinball = 61,
    Farm = 70,
    LuckyDefense = 71,
}
