namespace Sproutmere.LuckyRoll;

/// <summary>
/// Where everything stands on the dice board: "board" in content/art/dice/dice.json. Points count from the upper left corner of the
/// screen, those of the treasury from its own.
/// </summary>
public sealed record LuckyRollMap
{
    /// <summary>The middle of each tile, in the order of the road.</summary>
    public IReadOnlyList<Vector2> Tiles { get; init; } = [];

    public TreasuryMap Treasury { get; init; } = new();

    /// <summary>The middle of the button of each kind of dice.</summary>
    public IReadOnlyDictionary<DiceType, Vector2> Pads { get; init; } = new Dictionary<DiceType, Vector2>();

    public static LuckyRollMap Read() => Settings.ReadArt<LuckyRollMap>("dice/dice.json", "board");
}

public sealed record TreasuryMap
{
    public Vector2 Place { get; init; }
    public IReadOnlyList<Vector2> Slots { get; init; } = [];
    public IReadOnlyList<Vector2> Lights { get; init; } = [];
}
