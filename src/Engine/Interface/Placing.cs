using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>What can be written into a tree of objects: an object, or the component that matters on it.</summary>
public interface IPart
{
    SceneObject Object { get; }
}

/// <summary>
/// Where a part of a screen stands and how large it is, written behind the part. Numbers are measured like in a picture of the
/// screen: from the edges inwards. A row, column or grid gives the places itself.
/// </summary>
public static class Placing
{
    /// <summary>
    /// Places a part at these distances from the edges of its parent. Between two opposite edges it stretches,
    /// without either it stands in the middle.
    /// </summary>
    public static T At<T>(this T part, float? left = null, float? top = null, float? right = null, float? bottom = null)
        where T : IPart
    {
        var rect = part.Rect();
        Span(rect, 0, left, right);
        Span(rect, 1, bottom, top);
        return part;
    }

    /// <summary>Places the middle of a part at this distance to the right of and below the upper left corner of its parent.</summary>
    public static T CentreAt<T>(this T part, float x, float y) where T : IPart
    {
        part.Rect().Anchor = new(0, 1);
        part.Rect().AnchoredPosition = new Vector2(x, -y) + (part.Rect().Pivot - new Vector2(0.5f)) * part.Rect().SizeDelta;
        part.Rect().Hold = new(0.5f);
        return part;
    }

    public static T Fill<T>(this T part, float margin = 0) where T : IPart => part.At(margin, margin, margin, margin);

    public static T Size<T>(this T part, float width, float height) where T : IPart => part.Width(width).Height(height);

    public static T Size<T>(this T part, float both) where T : IPart => part.Size(both, both);

    public static T Width<T>(this T part, float width) where T : IPart
    {
        SetSize(part.Rect(), 0, width);
        return part;
    }

    public static T Height<T>(this T part, float height) where T : IPart
    {
        SetSize(part.Rect(), 1, height);
        return part;
    }

    /// <summary>Lets a part take the room that is left in its row or column, or its share of it.</summary>
    public static T Grow<T>(this T part, float share = 1) where T : IPart
    {
        part.Rect().Growth = share;
        return part;
    }

    /// <summary>Keeps a part as large as it is in a row or column that stretches its children.</summary>
    public static T Unstretched<T>(this T part) where T : IPart
    {
        part.Rect().IsUnstretched = true;
        return part;
    }

    /// <summary>Lets a part stand by its own place among the children of a row, column or grid: a badge on a list.</summary>
    public static T Free<T>(this T part) where T : IPart
    {
        part.Rect().IsFree = true;
        return part;
    }

    /// <summary>Tilts a part, counter-clockwise.</summary>
    public static T Turn<T>(this T part, float degrees) where T : IPart
    {
        part.Object.Transform.LocalRotation = degrees;
        return part;
    }

    /// <summary>Puts further parts onto this one; the last one is in front. Null stands for a part that is left out.</summary>
    public static T With<T>(this T part, params ReadOnlySpan<SceneObject?> children) where T : IPart
    {
        foreach (var child in children)
        {
            if (child != null)
                part.Object.Add(child);
        }

        return part;
    }

    /// <summary>Leaves a part switched off until it is needed.</summary>
    public static T Hidden<T>(this T part) where T : IPart
    {
        part.Object.Active = false;
        return part;
    }

    /// <summary>Gives the object of a part a further component.</summary>
    public static T Also<T>(this T part, Component component) where T : IPart
    {
        part.Object.Add(component);
        return part;
    }

    /// <summary>Lays a picture behind a text, row, column or grid, with padding between the two.</summary>
    public static T On<T>(this T content, string picture, Padding padding = default, float cornerScale = 1) where T : Content
    {
        content.Object.AddBehind(new Image { Picture = Art.Get(picture), CornerScale = cornerScale });
        content.Padding = padding;
        return content;
    }

    /// <summary>Keeps the pointer away from what lies behind.</summary>
    public static T Solid<T>(this T part) where T : IPart => part.Also(new PointerArea());

    private static UiRect Rect<T>(this T part) where T : IPart => (UiRect)part.Object.Transform;

    private static void Span(UiRect rect, int axis, float? low, float? high)
    {
        var size = rect.SizeDelta[axis];
        var pivot = rect.Pivot[axis];
        if (low != null && high != null)
        {
            SetFits(rect, axis, false);
            Set(rect, axis, 0, 1, -low.Value - high.Value, low.Value * (1 - pivot) - high.Value * pivot);
        }
        else if (low != null)
            Set(rect, axis, 0, 0, size, low.Value + size * pivot);
        else if (high != null)
            Set(rect, axis, 1, 1, size, size * (pivot - 1) - high.Value);
    }

    private static void SetSize(UiRect rect, int axis, float size)
    {
        SetFits(rect, axis, false);
        if (rect.AnchorMin[axis] != rect.AnchorMax[axis])
            Set(rect, axis, 0.5f, 0.5f, 0, 0);
        rect.Resize(axis, size);
    }

    private static void SetFits(UiRect rect, int axis, bool fits)
    {
        if (axis == 0)
            rect.FitsWidth = fits;
        else
            rect.FitsHeight = fits;
    }

    private static void Set(UiRect rect, int axis, float anchorMin, float anchorMax, float size, float position)
    {
        rect.AnchorMin = With(rect.AnchorMin, axis, anchorMin);
        rect.AnchorMax = With(rect.AnchorMax, axis, anchorMax);
        rect.SizeDelta = With(rect.SizeDelta, axis, size);
        rect.AnchoredPosition = With(rect.AnchoredPosition, axis, position);
        rect.Hold = With(rect.Hold, axis, anchorMin == anchorMax ? anchorMin : 0.5f);
    }

    private static Vector2 With(Vector2 vector, int axis, float value)
    {
        vector[axis] = value;
        return vector;
    }
}
