namespace Sproutmere;

/// <summary>
/// Where things are on a board. It is a true circle, seen flattened: angles and distances count on the flat board.
/// Sector 0 lies to the right, the others follow clockwise.
/// </summary>
public static class BoardShape
{
    public const int Sectors = 8;
    public const float SectorDegrees = 360f / Sectors;

    /// <summary>Units of the art in one unit of the world.</summary>
    public const float ArtUnits = 72;

    /// <summary>How high a flat thing looks that is as deep as wide.</summary>
    public const float Flatness = 0.86f;

    // A sprinkler turned by 0 looks along the edge between the last sector and the first.
    private const float FirstEdge = SectorDegrees / 2;

    private static readonly float[] Radii = [142, 261, 388]; // of the slots' middles, in art units

    /// <summary>The middle of a slot as seen from the middle of its board, in world units.</summary>
    public static Vector2 SlotPoint(RingType ring, int sector) =>
        Seen(Transform.Direction(SectorAngle(sector)) * Radii[(int)ring] / ArtUnits);

    /// <summary>Degrees on the flat board from the right, counter-clockwise.</summary>
    public static float SectorAngle(int sector) => -sector * SectorDegrees;

    /// <summary>Where a sprinkler looks that is turned by so many degrees.</summary>
    public static float SprinklerAngle(float rotation) => rotation + FirstEdge;

    /// <summary>A way on the flat board, as it looks.</summary>
    public static Vector2 Seen(Vector2 flat) => flat with { Y = flat.Y * Flatness };

    /// <summary>The way on the flat board that looks like this one.</summary>
    public static Vector2 Flat(Vector2 seen) => seen with { Y = seen.Y / Flatness };
}
