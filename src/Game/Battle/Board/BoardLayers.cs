namespace Sproutmere;

/// <summary>The layers of flat things on the ground of the world. Everything that stands there has layer 0.</summary>
public static class BoardLayers
{
    public const int Field = -20;
    public const int Yard = -11;
    public const int Disc = -10;
    public const int Slots = -9;
    public const int Water = -8;
    public const int Pipes = -7;

    /// <summary>Behind all who come through it: its beam would hide the face of a boss.</summary>
    public const int Gate = -1;

    /// <summary>A dark sheet over everything. Slots that should stay visible are above it.</summary>
    public const int Sheet = 20;

    public const int OverSheet = Sheet + 20;

    /// <summary>A tool at work.</summary>
    public const int Tool = OverSheet + 20;
}
