namespace LevelEditor;

/// <summary>The field of a level: where its farms lie and what stands on them at the start.</summary>
/// <param name="background">A world of content/art/board/world.json: "orchard".</param>
public sealed record LevelLayout(string background, IReadOnlyList<FarmData> farms);

/// <param name="position">World units.</param>
/// <param name="ring">The farm's outermost ring.</param>
/// <param name="slots">All eight of each ring, because other code relies on their order.</param>
public sealed record FarmData(
    Vector2 position, RingType ring, IReadOnlyList<SprinklerData> sprinklers, IReadOnlyList<SlotData> slots);

/// <param name="index">The number of the farm's sprinkler slot.</param>
/// <param name="fromDeck">Any sprinkler of the player's deck, whatever the type says.</param>
/// <param name="level">Rings that its pipes reach.</param>
public readonly record struct SprinklerData(int index, bool fromDeck, SprinklerType type, int level)
{
    /// <summary>"Basic:1", or "deck:2".</summary>
    public static SprinklerData Parse(string text)
    {
        var (name, level) = text.SplitIn(':');
        return name == "deck"
            ? new(0, true, SprinklerType.Undefined, ShortForm.Number(level))
            : new(0, false, Written.Kind<SprinklerType>(name), ShortForm.Number(level));
    }

    public override string ToString() => $"{(fromDeck ? "deck" : type)}:{level}";
}

public sealed record SlotData
{
    public RingType ring { get; init; }
    public int index { get; init; }
    public SoilData soil { get; init; }
    public BlockerData blocker { get; init; }
    public PrePlantData prePlant { get; init; }
}

/// <param name="upgradeLevel">Merge levels that upgrade soil adds to its first plant.</param>
public readonly record struct SoilData(SoilType type, int upgradeLevel = 0) : IShortForm<SoilData>
{
    /// <summary>"Water", or "Upgrade2".</summary>
    public static SoilData Parse(string text)
    {
        var (name, level) = text.SplitNumber();
        return new(Written.Kind<SoilType>(name), level);
    }

    public override string ToString() => ShortForm.Name(type, upgradeLevel);
}

/// <param name="surpriseData">Only for surprises.</param>
public readonly record struct BlockerData(BlockerType type, int level, SurpriseBlockerData surpriseData = default)
    : IShortForm<BlockerData>
{
    /// <summary>"Standard2", or with what a surprise hides: "Surprise3>Corn", "Surprise3>Golden2", "Surprise3>Golden2>Corn".</summary>
    public static BlockerData Parse(string text)
    {
        var (blocker, hidden) = text.SplitIn('>');
        var (name, level) = blocker.SplitNumber();
        return new(Written.Kind<BlockerType>(name), level, ParseHidden(hidden));
    }

    public override string ToString() => ShortForm.Name(type, level)
        + (surpriseData.blocker == BlockerType.Undefined ? "" : $">{ShortForm.Name(surpriseData.blocker, surpriseData.level)}")
        + (surpriseData.soldier == SoldierType.Undefined ? "" : $">{new PrePlantData(surpriseData.soldier, surpriseData.useDeckIfNotExists, 0)}");

    private static SurpriseBlockerData ParseHidden(string text)
    {
        var (first, below) = text.SplitIn('>');
        var (name, level) = first.SplitNumber();
        if (!Enum.TryParse(name, out BlockerType blocker))
            (level, below) = (0, text);

        var plant = below == "" ? default : PrePlantData.Parse(below);
        return plant.level == 0 && blocker != BlockerType.Surprise
            ? new(level, blocker, plant.type, plant.useDeckIfNotExists)
            : throw new FormatException($"A surprise hides neither merged plants nor other surprises: '{text}'.");
    }
}

/// <summary>What a surprise hides: another blocker, a plant, or both.</summary>
/// <param name="useDeckIfNotExists">A player without this hero in the deck gets any hero of the deck instead.</param>
public readonly record struct SurpriseBlockerData(int level, BlockerType blocker, SoldierType soldier, bool useDeckIfNotExists);

/// <summary>A plant that stands on the field from the start.</summary>
/// <param name="level">Merge level.</param>
/// <inheritdoc cref="SurpriseBlockerData" path="/param[@name='useDeckIfNotExists']"/>
public readonly record struct PrePlantData(SoldierType type, bool useDeckIfNotExists, int level) : IShortForm<PrePlantData>
{
    /// <summary>"Tomato1", or "Tomato1*" if any hero of the deck may replace a missing one.</summary>
    public static PrePlantData Parse(string text)
    {
        var (name, level) = text.TrimEnd('*').SplitNumber();
        return new(Written.Kind<SoldierType>(name), text.EndsWith('*'), level);
    }

    public override string ToString() => ShortForm.Name(type, level) + (useDeckIfNotExists ? "*" : "");
}
