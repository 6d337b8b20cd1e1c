namespace Sproutmere;

/// <summary>Where a battle takes place, and how close fighters come to each other. World units, from the middle of the field.</summary>
public sealed record BattleFieldSettings
{
    /// <summary>The area in which enemies fight and can be knocked back.</summary>
    public Box PlayArea { get; init; } = new(-8, -9.5f, 16, 25.5f);

    /// <summary>
    /// The same where the player builds all the time: his cards cover the lower end of the screen. The upper end is so low that even a
    /// boss stands below the display when his fight begins.
    /// </summary>
    public Box PlayAreaAboveCards { get; init; } = new(-7.2f, -8, 14.4f, 18.8f);

    /// <summary>Where enemies come from, along the upper edge of the screen. No two of a group come from the same point.</summary>
    public IReadOnlyList<Vector2> EntryPoints { get; init; } =
        [new(0, 18.1f), new(-2.6f, 18.4f), new(2.6f, 18.4f), new(-5.2f, 18.1f), new(5.2f, 18.1f), new(-1.4f, 19.3f), new(1.4f, 19.3f)];

    /// <summary>Where a farm lies that has the field for itself, by its rings: so low that there is room for the fight.</summary>
    public IReadOnlyList<float> BoardHeights { get; init; } = [-2.5f, -2.5f, -1.6f];

    /// <summary>The height down to which enemies hurry, if nobody is there to meet them.</summary>
    public float Front { get; init; } = 11.5f;

    /// <summary>The height around which heroes who shoot fall back.</summary>
    public float Middle { get; init; } = 6;

    /// <summary>How large fighters are drawn. Their bodies and their reach stay the same.</summary>
    [AtLeast(0.1)] public float FighterSize { get; init; } = 0.85f;

    /// <summary>The distance that heroes keep from each other, as a share of both radii: figures are wider than their feet.</summary>
    [AtLeast(0)] public float HeroRoom { get; init; } = 1.3f;

    /// <summary>Less than for heroes, so that attacks on an area still hit several.</summary>
    [AtLeast(0)] public float EnemyRoom { get; init; } = 1.15f;

    /// <summary>Between foes. Less still, so that attacks can reach.</summary>
    [AtLeast(0)] public float FoeRoom { get; init; } = 0.7f;

    public static BattleFieldSettings Read() => Settings.Read<BattleFieldSettings>("field");
}
