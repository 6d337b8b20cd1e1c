using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Dynamics;

namespace Sproutmere.Engine;

/// <summary>
/// The shape with which an object touches others. Without a <see cref="Body"/> on the object or above it, it stands still or goes
/// where code moves it. It is as large as its object was when it was switched on.
/// </summary>
public abstract class Collider : Component
{
    private Twin? _twin;
    private Fixture? _fixture;

    /// <summary>Where its middle lies, as seen from the object.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>Notices others, but lets them through. Two triggers don't notice each other.</summary>
    public bool IsTrigger { get; init; }

    /// <summary>A bit for each layer it stands in.</summary>
    public int Layer { get; init; } = 1;

    /// <summary>The layers that it touches. Both sides have to agree.</summary>
    public int TouchedLayers { get; init; } = Physics.AllLayers;

    /// <summary>How much speed is left after a bounce. The higher value of the two counts; above 1 it throws back.</summary>
    public float Bounce { get; init; }

    public float Friction { get; init; } = 0.2f;

    /// <summary>What comes this way gets through, such as up through a flap. Without it, nothing does.</summary>
    public Vector2 OpenWay { get; init; }

    /// <summary>The body that it belongs to.</summary>
    public Body? Body => Object.FindAbove<Body>();

    /// <summary>Something began to touch it, also if that was there when this was switched on.</summary>
    public event Action<Collider>? Entered;

    /// <summary>It touches no more, perhaps because it is gone.</summary>
    public event Action<Collider>? Exited;

    /// <summary>How far a point of the world is from it; 0 within.</summary>
    public abstract float DistanceTo(Vector2 worldPoint);

    internal bool IsThere => IsActive && !IsDestroyed;

    internal void OnEntered(Collider other) => Entered?.Invoke(other);

    internal void OnExited(Collider other) => Exited?.Invoke(other);

    /// <summary>Takes part from now on, if it is switched on and its body is there.</summary>
    internal void Attach()
    {
        if (_fixture != null || !IsActive || Body is { IsActive: false })
            return;

        // Two things only notice each other if the physics could move one of them. A trigger is never pushed, so it is the one.
        var twin = Body?.Twin ?? (_twin = Loop.Physics.AddTwin(Object, IsTrigger ? BodyType.Dynamic : BodyType.Static));
        if (_twin != null)
            _twin.Body.IgnoreGravity = true;

        var shape = CreateShape(Matrix3x2.CreateTranslation(Offset) * Transform.ToWorld * twin.FromWorld);
        _fixture = new Fixture(shape) { Tag = this, Restitution = Bounce, Friction = Friction };
        twin.Body.Add(_fixture);
        _fixture.IsSensor = IsTrigger;
        (_fixture.CollisionCategories, _fixture.CollidesWith) = ((Category)Layer, (Category)TouchedLayers);
        Body?.KeepMass();
    }

    internal void Detach()
    {
        if (_fixture?.Body.World != null) // or the body went first and took it along
            _fixture.Body.Remove(_fixture);
        _fixture = null;
        if (_twin != null)
            Loop.Physics.RemoveTwin(_twin);
        _twin = null;
    }

    protected override void OnEnabled() => Attach();

    protected override void OnDisabled() => Detach();

    private protected abstract Shape CreateShape(Matrix3x2 toBody);

    /// <summary>Makes the shape anew after a change.</summary>
    private protected void Renew()
    {
        if (_fixture == null)
            return;

        Detach();
        Attach();
    }

    private protected static float DistanceToLine(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + share * way);
    }
}
