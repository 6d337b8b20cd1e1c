using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// A rectangle of the interface. Its anchors are shares of the parent's rectangle (0,0 lower left, 1,1 upper right);
/// its size is what lies between the anchors plus <see cref="SizeDelta"/>, its pivot stands <see cref="AnchoredPosition"/>
/// away from the anchors.
/// </summary>
public sealed class UiRect : Transform
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta;
    private Vector2 _size;
    private bool _sizeKnown;

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value)
                return;

            _anchoredPosition = value;
            PlaceChanged();
        }
    }

    /// <summary>Whether the width is what the content needs: a text, a row.</summary>
    public bool FitsWidth { get; set => Set(ref field, value); }

    /// <summary>Whether the height is what the content needs at the width it has.</summary>
    public bool FitsHeight { get; set => Set(ref field, value); }

    /// <summary>The point of the rectangle, from 0 to 1, that stays where it is when the content changes the size.</summary>
    public Vector2 Hold { get; set; } = new(0.5f);

    /// <summary>The share it takes of the room that is left in its row or column.</summary>
    public float Growth { get; set => Set(ref field, value); }

    /// <summary>Keeps its size where its row or column stretches the others.</summary>
    public bool IsUnstretched { get; set => Set(ref field, value); }

    /// <summary>Left alone by the row, column or grid above.</summary>
    public bool IsFree { get; set => Set(ref field, value); }

    /// <summary>Both anchors at once.</summary>
    public Vector2 Anchor
    {
        set
        {
            AnchorMin = value;
            AnchorMax = value;
        }
    }

    public Vector2 Size
    {
        get
        {
            if (!_sizeKnown)
            {
                _size = (_anchorMax - _anchorMin) * ParentBox.Size + _sizeDelta;
                _sizeKnown = true;
            }

            return _size;
        }
        set => SizeDelta = value - (_anchorMax - _anchorMin) * ParentBox.Size;
    }

    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The rectangle as seen from its own pivot.</summary>
    public Box Box => new(-_pivot.X * Size.X, -_pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The upright rectangle around the four corners in the world.</summary>
    public Box WorldBox => Surround(Box, ToWorld);

    public override Vector2 LocalPoint
    {
        get => AnchorPoint + _anchoredPosition;
        set => AnchoredPosition = value - AnchorPoint;
    }

    private Box ParentBox => ParentTransform is UiRect parent ? parent.Box : default;

    private Vector2 AnchorPoint
    {
        get
        {
            var box = ParentBox;
            return new Vector2(box.X, box.Y) + (_anchorMin + (_anchorMax - _anchorMin) * _pivot) * box.Size;
        }
    }

    /// <summary>Fills the parent but for the given margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new(-left - right, -top - bottom);
        AnchoredPosition = new Vector2(left, bottom) + SizeDelta * _pivot;
    }

    /// <summary>Changes the width (axis 0) or height (axis 1) about the point of <see cref="Hold"/>.</summary>
    internal void Resize(int axis, float size)
    {
        var growth = size - Size[axis];
        if (growth == 0)
            return;

        var (delta, position) = (_sizeDelta, _anchoredPosition);
        delta[axis] += growth;
        position[axis] += growth * (_pivot[axis] - Hold[axis]);
        SizeDelta = delta;
        AnchoredPosition = position;
    }

    /// <summary>What has shrunk to nothing contains no point.</summary>
    public bool Contains(Vector2 worldPoint) => Contains(Box, worldPoint);

    internal bool Contains(Box box, Vector2 worldPoint) => ToWorld.GetDeterminant() != 0 && box.Contains(FromWorld(worldPoint));

    public static Box Surround(Box box, in Matrix3x2 place)
    {
        var a = Vector2.Transform(new(box.X, box.Y), place);
        var b = Vector2.Transform(new(box.Right, box.Y), place);
        var c = Vector2.Transform(new(box.X, box.Top), place);
        var d = Vector2.Transform(new(box.Right, box.Top), place);
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    internal override void RoomChanged()
    {
        base.RoomChanged();
        Object?.ArrangeAgain();
        if (!_sizeKnown) // then nobody below knows his place either, as that takes this size
            return;

        _sizeKnown = false;
        var children = Object!.Branches;
        for (var i = 0; i < children.Count; i++)
            children[i].Transform.RoomChanged();
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        RoomChanged();
    }
}
