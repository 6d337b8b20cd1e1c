namespace Sproutmere;

/// <summary>
/// Where things are on a board. It is a circle that is drawn flattened; angles and distances are those of the circle.
/// Sector 0 lies to the right, the others follow clockwise.
/// </summary>
public static class BoardShape
{
    public const int Sectors = 8;
    public const float SectorDegrees = 360f / Sectors;

    /// <summary>Units of the board's pictures in one unit of the world.</summary>
    public const float ArtUnits = 72;

    /// <summary>World units of one unit in these pictures.</summary>
    public const float Scale = 1 / ArtUnits;

    /// <summary>
    /// World units of one unit in the pictures of things around and on the board, which were drawn for a slightly smaller board.
    /// </summary>
    public const float StandingScale = Scale / 0.93f;

    /// <summary>How far the edge of a board reaches beyond its last ring, in world units.</summary>
    public const float Rim = 36 * Scale;

    /// <summary>The height of a flat circle as it is drawn, as a share of its width.</summary>
    public const float Flatness = 0.86f;

    // A sprinkler turned by 0 looks along the edge between the last sector and the first.
    private const float FirstEdge = SectorDegrees / 2;

    // Of each ring, in units of the pictures
    private static readonly float[] Middles = [142, 261, 388];
    private static readonly float[] Ends = [199, 323, 453];

    private const float Hub = 85; // the green in the middle, where the sprinkler stands

    /// <summary>The middle of a slot as seen from the middle of its board, in world units.</summary>
    public static Vector2 SlotPoint(RingType ring, int sector) =>
        Seen(Transform.Direction(SectorAngle(sector)) * Middles[(int)ring] * Scale);

    /// <summary>Degrees on the flat board from the right, counter-clockwise.</summary>
    public static float SectorAngle(int sector) => -sector * SectorDegrees;

    /// <summary>The direction of a sprinkler that is turned by these degrees.</summary>
    public static float SprinklerAngle(float rotation) => rotation + FirstEdge;

    /// <summary>The length of pipes that reach this many rings, in world units on the circle.</summary>
    public static float Reach(int rings) => rings == 0 ? Hub * Scale : Ends[rings - 1] * Scale;

    /// <summary>Turns a way on the circle into the one that is drawn.</summary>
    public static Vector2 Seen(Vector2 flat) => flat with { Y = flat.Y * Flatness };

    /// <summary>Turns a drawn way into the one on the circle.</summary>
    public static Vector2 Flat(Vector2 seen) => seen with { Y = seen.Y / Flatness };

    /// <summary>The slot to which a way on the circle leads from the middle, or null outside the rings.</summary>
    public static (RingType Ring, int Sector)? SlotAt(Vector2 way)
    {
        var distance = way.Length();
        if (distance < Reach(0))
            return null;

        var ring = Array.FindIndex(Ends, end => distance <= end * Scale);
        var sector = (int)MathF.Round(-Transform.Angle(way) / SectorDegrees);
        return ring < 0 ? null : ((RingType)ring, (sector + Sectors) % Sectors);
    }

    /// <summary>The shorter way from one direction to another, from -180 to 180 degrees.</summary>
    public static float Turn(float from, float to) => MathF.IEEERemainder(to - from, 360);
}
