using System.Numerics;
using AetherBody = nkast.Aether.Physics2D.Dynamics.Body;
using AetherVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Sproutmere.Engine;

/// <summary>An object as the physics sees it. Each follows the other, whichever was moved.</summary>
internal sealed class Twin
{
    private const float Radians = MathF.PI / 180;

    private readonly Transform _transform;
    private Vector2 _shownPoint;
    private float _shownRotation;
    private (Vector2 Point, float Rotation) _before, _now;

    public Twin(Transform transform, AetherBody body)
    {
        _transform = transform;
        Body = body;
        Body.SleepingAllowed = false; // who sleeps doesn't notice that code moved something
        MoveBody();
    }

    public AetherBody Body { get; }

    /// <summary>Whether the physics moves the object.</summary>
    public bool Leads { get; init; }

    /// <summary>From places beside the object to places beside its body, which has no size.</summary>
    public Matrix3x2 FromWorld
    {
        get
        {
            Matrix3x2.Invert(Matrix3x2.CreateRotation(_transform.Rotation * Radians) * Matrix3x2.CreateTranslation(_transform.Point), out var back);
            return back;
        }
    }

    /// <summary>Takes the body along if code has moved the object.</summary>
    public void FollowObject()
    {
        if (_transform.Point != _shownPoint || _transform.Rotation != _shownRotation)
            MoveBody();
    }

    public void FollowBody()
    {
        if (!Leads)
            return;

        _before = _now;
        _now = (Body.Position.ToVector2(), Body.Rotation / Radians);
        Show(1);
    }

    public void Show(float share)
    {
        if (!Leads || _transform.Point != _shownPoint)
            return;

        _transform.Point = Vector2.Lerp(_before.Point, _now.Point, share);
        _transform.Rotation = float.Lerp(_before.Rotation, _now.Rotation, share);
        Remember();
    }

    private void MoveBody()
    {
        Remember();
        _before = _now = (_shownPoint, _shownRotation);
        Body.SetTransform(_shownPoint.ToAether(), _shownRotation * Radians);
    }

    // Reads back what was written: parents may have rounded it.
    private void Remember() => (_shownPoint, _shownRotation) = (_transform.Point, _transform.Rotation);
}

internal static class AetherVectors
{
    public static AetherVector ToAether(this Vector2 vector) => new(vector.X, vector.Y);

    public static Vector2 ToVector2(this AetherVector vector) => new(vector.X, vector.Y);
}
