using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;

namespace Sproutmere.Engine;

/// <summary>
/// Makes an object fall, roll and be pushed about, as one piece with all colliders on it and below it. While it is switched off,
/// the object stays where it is put and nothing touches it.
/// </summary>
public sealed class Body : Component
{
    private Twin? _twin;
    private Vector2 _velocity;
    private float _spin;

    /// <summary>Moves as it is told and is pushed by nothing: a lift, a flipper.</summary>
    public bool IsKinematic { get; init; }

    /// <summary>How much of the gravity it feels.</summary>
    public float GravityShare { get; init; } = 1;

    /// <summary>How fast the air stops it: at 1 it loses two thirds of its speed in a second.</summary>
    public float Drag { get; init; }

    public float Mass { get; init; } = 1;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity
    {
        get => _twin?.Body.LinearVelocity.ToVector2() ?? _velocity;
        set
        {
            _velocity = value;
            _twin?.Body.LinearVelocity = value.ToAether();
        }
    }

    /// <summary>Degrees a second.</summary>
    public float Spin
    {
        get => _twin?.Body.AngularVelocity * 180 / MathF.PI ?? _spin;
        set
        {
            _spin = value;
            _twin?.Body.AngularVelocity = value * MathF.PI / 180;
        }
    }

    internal Twin? Twin => _twin;

    /// <summary>Pushes it during the next step.</summary>
    public void AddForce(Vector2 force) => _twin?.Body.ApplyForce(force.ToAether());

    // It weighs what it says, whatever its shapes are.
    internal void KeepMass()
    {
        if (!IsKinematic)
            _twin!.Body.Mass = Mass;
    }

    protected override void OnEnabled()
    {
        _twin = Loop.Physics.AddTwin(Object, IsKinematic ? BodyType.Kinematic : BodyType.Dynamic, leads: true);
        foreach (var collider in Object.FindAll<Collider>())
        {
            collider.Detach(); // until now it stood alone
            collider.Attach();
        }

        var body = _twin.Body;
        body.IgnoreGravity = GravityShare == 0;
        body.LinearDamping = body.AngularDamping = Drag;
        (Velocity, Spin) = (_velocity, _spin);
    }

    protected override void OnPhysicsStep()
    {
        if (GravityShare is not (0 or 1))
            AddForce(Loop.Physics.Gravity * (GravityShare - 1) * Mass);
    }

    protected override void OnDisabled()
    {
        foreach (var collider in Object.FindAll<Collider>())
            collider.Detach();
        Loop.Physics.RemoveTwin(_twin!);
        _twin = null;
        (_velocity, _spin) = (Vector2.Zero, 0);
    }
}
