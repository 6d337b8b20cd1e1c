using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Where an object is, how it is turned and how large it is, as seen from its parent and from the world.</summary>
public class Transform
{
    private Vector2 _point;
    private Vector2 _tilt;
    private float _rotation;
    private Vector2 _scale = Vector2.One;
    private Matrix3x2 _toParent = Matrix3x2.Identity;
    private Matrix3x2 _toWorld = Matrix3x2.Identity;
    private bool _hasChanged = true; // against the parent
    private bool _hasMoved = true; // in the world

    public SceneObject Object { get; internal set; } = null!; // the one that takes it; before, only its properties may be set

    public virtual Vector2 LocalPoint
    {
        get => _point;
        set
        {
            if (_point == value)
                return;
            _point = value;
            PlaceChanged();
        }
    }

    /// <summary>Degrees about the screen's axis, counter-clockwise.</summary>
    public float LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            PlaceChanged();
        }
    }

    /// <summary>Degrees about the object's own sideways (X) and upright (Y) axis: a card turns over with Y from 0 to 180.</summary>
    public Vector2 Tilt
    {
        get => _tilt;
        set
        {
            _tilt = value;
            PlaceChanged();
        }
    }

    /// <summary>A negative part mirrors.</summary>
    public Vector2 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            PlaceChanged();
        }
    }

    /// <summary>Where it is in the world.</summary>
    public Vector2 Point
    {
        get => ToWorld.Translation;
        set => LocalPoint = ParentTransform?.FromWorld(value) ?? value;
    }

    public float Rotation
    {
        get => _rotation + (ParentTransform?.Rotation ?? 0);
        set => LocalRotation = value - (ParentTransform?.Rotation ?? 0);
    }

    /// <summary>Size against the world, exact as long as nothing above is turned and stretched at once.</summary>
    public Vector2 Scale
    {
        get => _scale * (ParentTransform?.Scale ?? Vector2.One);
        set
        {
            var above = ParentTransform?.Scale ?? Vector2.One;
            LocalScale = new(above.X == 0 ? value.X : value.X / above.X, above.Y == 0 ? value.Y : value.Y / above.Y);
        }
    }

    /// <summary>The object's upright axis in the world. Setting it turns the object.</summary>
    public Vector2 Up
    {
        get => Direction(Rotation + 90);
        set => Rotation = Angle(value) - 90;
    }

    /// <summary>Turns local points into world points.</summary>
    public ref readonly Matrix3x2 ToWorld
    {
        get
        {
            Settle();
            return ref _toWorld;
        }
    }

    internal (float Rotation, Vector2 Scale, Vector2 Point) WorldPlace
    {
        get => (Rotation, Scale, Point);
        set => (Rotation, Scale, Point) = value;
    }

    protected Transform? ParentTransform => Object?.Parent?.Transform;

    public Vector2 FromWorld(Vector2 point) =>
        Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    public static Vector2 Direction(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(cos, sin);
    }

    public static float Angle(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;

    /// <summary>The parent, or the room that it gives, is another.</summary>
    internal virtual void RoomChanged() => PlaceChanged();

    private protected void PlaceChanged()
    {
        _hasChanged = true;
        Moved();
    }

    private protected void Settle()
    {
        if (!_hasMoved)
            return;

        var parent = ParentTransform;
        parent?.Settle();
        if (_hasChanged)
            _toParent = FindPlace();
        _toWorld = parent != null ? _toParent * parent._toWorld : _toParent;
        _hasChanged = _hasMoved = false;
    }

    // What is marked has only marked objects below it: reading a child cleans its parents first.
    private void Moved()
    {
        if (_hasMoved)
            return;

        _hasMoved = true;
        var children = Object.Branches;
        for (var i = 0; i < children.Count; i++)
            children[i].Transform.Moved();
    }

    private Matrix3x2 FindPlace()
    {
        var (sin, cos) = MathF.SinCos(_rotation * MathF.PI / 180);
        var matrix = new Matrix3x2(cos, sin, -sin, cos, 0, 0);
        if (_tilt != Vector2.Zero)
        {
            var (sinX, cosX) = MathF.SinCos(_tilt.X * MathF.PI / 180);
            var (sinY, cosY) = MathF.SinCos(_tilt.Y * MathF.PI / 180);
            matrix = new Matrix3x2(cosY, sinX * sinY, 0, cosX, 0, 0) * matrix;
        }

        matrix = Matrix3x2.CreateScale(_scale) * matrix;
        matrix.Translation = LocalPoint;
        return matrix;
    }
}
