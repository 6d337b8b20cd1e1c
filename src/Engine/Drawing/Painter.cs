using System.Numerics;

namespace Sproutmere.Engine;

public sealed class Painter
{
    public Matrix3x2 View { get; set; }
}
