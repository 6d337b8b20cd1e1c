namespace Sproutmere.Engine;

/// <summary>
/// One kind of particle of an effect, as designers describe it. Lengths are those of the pictures, times are seconds,
/// angles degrees: 0 flies to the right, 90 up.
/// </summary>
public sealed record EffectLayer
{
    // What is to be seen

    /// <summary>The path below content/art. Of several, parted by commas or found by a star, each particle shows one.</summary>
    public string? Picture { get; init; }

    /// <summary>Pictures that follow each other: once in a life, or so many a second if there is a <see cref="Pace"/>.</summary>
    public string? Frames { get; init; }

    [AtLeast(0)]
    public float Pace { get; init; }

    /// <summary>Adds light to what lies behind. On our bright ground it hardly shows, on the dark of a popup it glows.</summary>
    public bool Additive { get; init; }

    /// <summary>Lies on the ground, under all figures.</summary>
    public bool Ground { get; init; }

    // When they are born

    /// <summary>This many at once, <see cref="At"/> seconds after the start.</summary>
    [AtLeast(0)]
    public int Burst { get; init; } = 1;

    [AtLeast(0)]
    public float At { get; init; }

    /// <summary>Seconds between the particles of a burst.</summary>
    [AtLeast(0)]
    public float Apart { get; init; }

    /// <summary>Seconds after which the burst comes again, until the effect is stopped.</summary>
    [AtLeast(0)]
    public float Every { get; init; }

    /// <summary>Instead of a burst: this many per second, for the seconds of <see cref="For"/> or until the effect is stopped.</summary>
    [AtLeast(0)]
    public float Rate { get; init; }

    [AtLeast(0)]
    public float For { get; init; }

    /// <summary>They live until the effect is stopped, and go through their courses once in each <see cref="Life"/>.</summary>
    public bool Stay { get; init; }

    public Scatter Life { get; init; } = 0.5f;

    // Where they go

    public BirthArea Area { get; init; } = new();

    /// <summary>Units a second at birth. Below 0 they fly to the middle.</summary>
    public Scatter Speed { get; init; }

    /// <summary>Without one they fly away from the middle of their area, to all sides.</summary>
    public Scatter? Direction { get; init; }

    /// <summary>Units a second that they fall faster with each second. Below 0 they rise.</summary>
    public float Gravity { get; init; }

    /// <summary>How fast the air stops them: at 1 little is left after three seconds, at 5 after half a second.</summary>
    [AtLeast(0)]
    public float Drag { get; init; }

    /// <summary>Units that they swing to either side.</summary>
    public float Sway { get; init; }

    /// <summary>They stay where they are when the object of the effect moves on.</summary>
    public bool Loose { get; init; }

    /// <summary>They fly to the effect's attractor for this many seconds, and live until they arrive.</summary>
    [AtLeast(0)]
    public float Flight { get; init; }

    /// <summary>The effect that each leaves where it ends.</summary>
    public string? Then { get; init; }

    // How they look on the way

    /// <summary>Against the picture as it was drawn.</summary>
    public Scatter Size { get; init; } = 1;

    /// <summary>Multiplies the size in the course of the life.</summary>
    public Course? Grow { get; init; }

    public Course? Alpha { get; init; }

    /// <summary>Multiplies the colours of the picture.</summary>
    public Tones? Color { get; init; }

    public Scatter Turn { get; init; }

    /// <summary>Degrees a second.</summary>
    public Scatter Spin { get; init; }

    /// <summary>The top of the picture looks where the particle flies.</summary>
    public bool Aim { get; init; }

    /// <summary>With <see cref="Aim"/>: stretched by this factor at first, and shorter as it slows down.</summary>
    [AtLeast(0)]
    public float Stretch { get; init; } = 1;

    /// <summary>A picture drawn from the particle back along its way, as wide as it is: "fx/trail".</summary>
    public string? Trail { get; init; }

    /// <summary>When the last particle is born: never, where they come until the effect is stopped.</summary>
    internal float LastBirth =>
        Every > 0 || Rate > 0 && For == 0 ? float.PositiveInfinity : At + (Rate > 0 ? For : Apart * (Burst - 1));

    internal Picture[] Pictures => field ??= [.. FindPictures(Frames ?? Picture ?? "").Select(Art.Get)];

    internal Picture TrailPicture => field ??= Art.Get(Trail!);

    internal static IEnumerable<string> FindPictures(string names) =>
        names.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .SelectMany(name => Art.Find(name).Order(StringComparer.Ordinal));

    /// <summary>How many bursts have come until a moment.</summary>
    internal int BurstsUntil(double moment) =>
        moment < At || Rate > 0 ? 0 : Every == 0 ? 1 : (int)((moment - At) / Every) + 1;

    /// <summary>How many particles of the steady stream have come until a moment.</summary>
    internal int StreamedUntil(double moment) =>
        moment < At || Rate == 0 ? 0 : (int)((For > 0 ? Math.Min(moment - At, For) : moment - At) * Rate) + 1;
}
