namespace Sproutmere;

/// <summary>How the camera looks at a battle.</summary>
/// <param name="Middle">Screen units from the upper edge down to the middle of the world.</param>
/// <param name="Zoom">Screen units of a unit of the art.</param>
public readonly record struct Framing(float Middle, float Zoom)
{
    /// <summary>Where the camera stands.</summary>
    public Vector2 Point => new(0, (Middle - Screen.Height / 2) / (Zoom * BoardShape.ArtUnits));

    /// <summary>Half the height of what it sees, in world units.</summary>
    public float Size => Screen.Height / 2 / (Zoom * BoardShape.ArtUnits);

    /// <summary>Looks in the same way at what lies this much higher, in world units.</summary>
    public Framing At(float height) => this with { Middle = Middle + height * Zoom * BoardShape.ArtUnits };
}

/// <summary>The framings of the battles, and how strongly hits shake them.</summary>
public sealed record CameraSettings
{
    public Framing StandBy { get; init; } = new(858, 1.02f);

    /// <summary>By the number of rings, with the first board in the middle: a smaller one is shown larger while the player builds.</summary>
    public IReadOnlyList<Framing> Constructing { get; init; } = [new(790, 1.5f), new(830, 1.34f), new(858, 1.02f)];

    /// <summary>For two farms side by side, and for a third below them.</summary>
    public IReadOnlyList<Framing> ConstructingSeveralFarms { get; init; } = [new(820, 1.02f), new(640, 1.02f)];

    public Framing Playing { get; init; } = new(1323, 0.93f); // the whole width of the field

    public float GlideSeconds { get; init; } = 0.5f;

    /// <summary>When the foremost hero is above this height, the fight would vanish behind the display, so the camera looks up. World units.</summary>
    public float HighFront { get; init; } = 12.5f;

    public float MostLift { get; init; } = 1.6f; // world units; higher, the farm would leave the picture
    public float LiftSeconds { get; init; } = 3; // slowly, so that nobody notices

    public float ShakeDistance { get; init; } = 0.08f; // world units at an amplitude of 1
    public float ShakesPerSecond { get; init; } = 180; // at a frequency of 1

    /// <summary>Null for a phase that keeps the camera where it is.</summary>
    /// <param name="farms">How many there are.</param>
    /// <param name="rings">Of the first board.</param>
    /// <param name="height">Where that board lies, in world units.</param>
    public Framing? Get(WaveState state, int farms, int rings, float height) => state switch
    {
        WaveState.Constructing => (farms > 1 ? ConstructingSeveralFarms.GetClamped(farms - 2) : Constructing.GetClamped(rings - 1)).At(height),
        WaveState.Playing => Playing,
        _ => null,
    };

    public static CameraSettings Read() => Settings.Read<CameraSettings>("camera");
}
