using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Vector2 = System.Numerics.Vector2;

namespace Sproutmere.Engine;

public sealed class CircleCollider : Collider
{
    /// <summary>May change at any time.</summary>
    public float Radius
    {
        get;
        set
        {
            field = value;
            Renew();
        }
    } = 0.5f;

    public override float DistanceTo(Vector2 worldPoint) =>
        Math.Max(0, Vector2.Distance(worldPoint, Vector2.Transform(Offset, Transform.ToWorld)) - RadiusIn(Transform.ToWorld));

    private protected override Shape CreateShape(Matrix3x2 toBody) =>
        new CircleShape(RadiusIn(toBody), 1) { Position = toBody.Translation.ToAether() };

    private float RadiusIn(in Matrix3x2 place) => Radius * MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
}

public sealed class BoxCollider : Collider
{
    /// <summary>May change at any time.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            Renew();
        }
    } = Vector2.One;

    public override float DistanceTo(Vector2 worldPoint)
    {
        var place = Transform.ToWorld;
        if (Box.Around(Offset, Size).Contains(Transform.FromWorld(worldPoint)))
            return 0;

        var distance = float.PositiveInfinity;
        for (var i = 0; i < 4; i++)
            distance = Math.Min(distance, DistanceToLine(worldPoint, Corner(i, Offset, place), Corner(i + 1, Offset, place)));
        return distance;
    }

    private protected override Shape CreateShape(Matrix3x2 toBody) =>
        new PolygonShape([.. Enumerable.Range(0, 4).Select(i => Corner(i, Vector2.Zero, toBody).ToAether())], 1);

    private Vector2 Corner(int number, Vector2 middle, in Matrix3x2 place) =>
        Vector2.Transform(middle + Size / 2 * new Vector2(number % 4 is 0 or 3 ? -1 : 1, number % 4 < 2 ? -1 : 1), place);
}

/// <summary>A wall along some points. It has no inside.</summary>
public sealed class PathCollider(params Vector2[] points) : Collider
{
    /// <summary>May change at any time.</summary>
    public Vector2[] Points
    {
        get;
        set
        {
            field = value;
            Renew();
        }
    } = points;

    /// <summary>The last point leads back to the first.</summary>
    public bool IsClosed { get; init; }

    /// <summary>How far it reaches to both sides of its line, and around its ends: up to 0.1.</summary>
    public float HalfWidth { get; init; }

    public override float DistanceTo(Vector2 worldPoint)
    {
        var place = Matrix3x2.CreateTranslation(Offset) * Transform.ToWorld;
        var distance = float.PositiveInfinity;
        for (var i = IsClosed ? 0 : 1; i < Points.Length; i++)
        {
            var from = Vector2.Transform(Points[i == 0 ? ^1 : i - 1], place);
            distance = Math.Min(distance, DistanceToLine(worldPoint, from, Vector2.Transform(Points[i], place)));
        }

        return Math.Max(0, distance - HalfWidth);
    }

    private protected override Shape CreateShape(Matrix3x2 toBody)
    {
        var line = new ChainShape(new Vertices(Points.Select(point => Vector2.Transform(point, toBody).ToAether())), IsClosed);
        if (HalfWidth > 0)
            line.Radius = HalfWidth;
        return line;
    }
}
