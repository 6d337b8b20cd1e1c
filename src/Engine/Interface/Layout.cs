using System.Numerics;
using System.Runtime.InteropServices;

namespace Sproutmere.Engine;

/// <summary>
/// Gives its children places and sizes. It speaks through their anchors alone: the anchored position of a child is how far it
/// stands away from its place, so a child can be moved and animated at any time.
/// </summary>
public abstract class Layout : Content
{
    private const int FewChildren = 6; // are drawn faster than it is found out whether they are seen
    private const float Overhang = 120; // units that a child may reach out of its place

    private readonly List<Item> _items = [];
    private Box? _view;

    /// <summary>Where the children stand in the room that is left.</summary>
    public Align Align { get; set => Set(ref field, value); }

    protected Span<Item> Items => CollectionsMarshal.AsSpan(_items);

    public override void Draw(Painter painter) =>
        _view = Object.Children.Count > FewChildren ? Object.Parent?.FindAbove<Clip>()?.Rect.WorldBox : null;

    internal override bool Shows(SceneObject child) =>
        _view is not { } view || child.Transform is not UiRect rect || rect.WorldBox.Grown(Overhang).Overlaps(view);

    public override Vector2 Measure(float width)
    {
        Collect();
        return Plan(new(width - Padding.Width, float.PositiveInfinity)) + Padding.Size;
    }

    protected override void Arrange()
    {
        Collect();
        var room = Rect.Size - Padding.Size;
        Place(room, Plan(room));
    }

    /// <summary>Gives each item its size and returns what all need together. The room may be infinite.</summary>
    protected abstract Vector2 Plan(Vector2 room);

    /// <summary>Puts each item at its place in the room.</summary>
    protected abstract void Place(Vector2 room, Vector2 needed);

    /// <summary>Places an item with its lower left corner at this point.</summary>
    protected void Put(Item item, Vector2 corner)
    {
        corner += new Vector2(Padding.Left, Padding.Bottom);
        var size = Rect.Size;
        var own = item.Rect.SizeDelta;
        var low = (corner + item.Rect.Pivot * own) / size;
        var high = low + (item.Size - own) / size;

        // A rectangle without width or height has no shares to give.
        item.Rect.AnchorMin = new(size.X > 0 ? low.X : 0.5f, size.Y > 0 ? low.Y : 0.5f);
        item.Rect.AnchorMax = new(size.X > 0 ? high.X : 0.5f, size.Y > 0 ? high.Y : 0.5f);
    }

    /// <summary>The shares of the free room that lie to the left of and below the children.</summary>
    protected Vector2 Shares => new(
        (Align & Align.Left) != 0 ? 0 : (Align & Align.Right) != 0 ? 1 : 0.5f,
        (Align & Align.Bottom) != 0 ? 0 : (Align & Align.Top) != 0 ? 1 : 0.5f);

    protected bool Stretches => (Align & Align.Stretch) != 0;

    private void Collect()
    {
        _items.Clear();
        var children = Object.Branches;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { Active: true, IsDestroyed: false, Transform: UiRect { IsFree: false } rect })
                _items.Add(new() { Rect = rect });
        }
    }

    protected struct Item
    {
        public UiRect Rect;
        public Vector2 Size;

        /// <summary>Takes the part's own size, or the size that its content needs with this width.</summary>
        public void Measure(float width)
        {
            Size = Vector2.Max(Rect.SizeDelta, Vector2.Zero);
            if (!Rect.FitsWidth && !Rect.FitsHeight || Rect.Object.Get<Content>() is not { } content)
                return;

            var needed = content.Measure(Rect.FitsWidth ? width : Size.X);
            Size = new(Rect.FitsWidth ? needed.X : Size.X, Rect.FitsHeight ? needed.Y : Size.Y);
        }
    }
}

/// <summary>Sides can be joined: <c>Align.Left | Align.Top</c>.</summary>
[Flags]
public enum Align
{
    Centre = 0,
    Left = 1,
    Right = 2,
    Top = 4,
    Bottom = 8,

    /// <summary>Children become as high as their row, or as wide as their column or the cells that fill a grid.</summary>
    Stretch = 16,
}

/// <summary>Room along the four sides of a rectangle.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public float Width => Left + Right;
    public float Height => Top + Bottom;
    public Vector2 Size => new(Width, Height);

    public static implicit operator Padding(float all) => new(all, all, all, all);
}
