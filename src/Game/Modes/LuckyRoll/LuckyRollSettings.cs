namespace Sproutmere.LuckyRoll;

/// <summary>What lies on the dice board and what surrounds it: "data/lucky-roll.json".</summary>
public sealed record LuckyRollSettings
{
    /// <summary>In the order of the road.</summary>
    public IReadOnlyList<TileData> Tiles { get; init; } = [];

    /// <summary>Dice to begin with.</summary>
    public Rewards InitialDice { get; init; } = [];

    /// <summary>For the first visit of every other day.</summary>
    public Rewards DailyDice { get; init; } = [];

    /// <summary>On top of them, for the first visit in a <see cref="LuckyRollWeek"/>.</summary>
    public Rewards WeeklyDice { get; init; } = [];

    /// <summary>Days of a <see cref="LuckyRollWeek"/>.</summary>
    [AtLeast(1)] public int RewardResetDay { get; init; } = 7;

    public IReadOnlyList<DiceProgressRewardData> Milestones { get; init; } = [];

    public IReadOnlyList<ShopItemData> Shop { get; init; } = [];

    public static LuckyRollSettings Read() => Settings.Read<LuckyRollSettings>("lucky-roll");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/lucky-roll.json";
        var (settings, map) = (Read(), LuckyRollMap.Read());
        if (settings.Tiles.Count != map.Tiles.Count)
            yield return new(file, nameof(Tiles), $"The board has room for {map.Tiles.Count} tiles, not {settings.Tiles.Count}.");
        foreach (var (i, tile) in settings.Tiles.Index())
        {
            foreach (var fault in tile.FindFaults())
                yield return new(file, $"{nameof(Tiles)}[{i}]", fault);
        }

        foreach (var i in BoardController.FindBlindDirections(settings, map))
            yield return new(file, $"{nameof(Tiles)}[{i}]", "It leads up, but no tile lies above it.");
        if (settings.Milestones.Count == 0)
            yield return new(file, nameof(Milestones), "The bar of the rolls needs one at least.");
        if (settings.Milestones.Zip(settings.Milestones.Skip(1)).Any(pair => pair.First.requiredAmount >= pair.Second.requiredAmount))
            yield return new(file, nameof(Milestones), "Each needs more rolls than the one before.");
        if (settings.Milestones.Any(milestone => milestone.reward.type != RewardType.Dice))
            yield return new(file, nameof(Milestones), "Each brings dice.");
        if (settings.InitialDice.Any(reward => reward.type != RewardType.Dice))
            yield return new(file, nameof(InitialDice), "The player begins with nothing but dice.");
        if (settings.Shop.Select(item => item.type).Distinct().Count() < settings.Shop.Count)
            yield return new(file, nameof(Shop), "Each type can stand there once.");
    }
}
