using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// What knows how much room it needs: a text, a row. Its rectangle follows where <see cref="UiRect.FitsWidth"/> and
/// <see cref="UiRect.FitsHeight"/> say so.
/// </summary>
public abstract class Content : Visual
{
    /// <summary>Room kept free between the edges and what it shows.</summary>
    public Padding Padding { get; set => Set(ref field, value); }

    /// <summary>The size it needs with this width, which may be infinite.</summary>
    public abstract Vector2 Measure(float width);

    /// <summary>Gives the parts within their places, once the own size is settled.</summary>
    protected virtual void Arrange() { }

    /// <summary>For everything on which the own size or the places of the parts depend.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Object?.ArrangeAgain();
    }

    internal void Settle()
    {
        // In a row, column or grid, that one gives the size.
        if ((Rect.FitsWidth || Rect.FitsHeight) && (Rect.IsFree || Object.Parent?.Get<Layout>() is not { Enabled: true }))
        {
            var needed = Measure(Rect.FitsWidth ? float.PositiveInfinity : Rect.Width);
            if (Rect.FitsWidth)
                Rect.Resize(0, needed.X);
            if (Rect.FitsHeight)
                Rect.Resize(1, needed.Y);
        }

        Arrange();
    }
}

public static class Arranging
{
    /// <summary>Settles all sizes and places at once. Otherwise that happens once a frame, before it is drawn.</summary>
    public static void ArrangeNow(this IPart part)
    {
        var thing = part.Object;
        while (thing.Parent != null)
            thing = thing.Parent;
        Settle(thing);
    }

    /// <summary>Sizes come from above, so parents settle first.</summary>
    internal static void Settle(SceneObject thing)
    {
        if (thing.IsArranged)
            return;

        thing.BeginArranging();
        var visuals = thing.Visuals;
        for (var i = 0; i < visuals.Count; i++)
        {
            if (visuals[i] is Content { Enabled: true } content)
                content.Settle();
        }

        var children = thing.Branches;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Active)
                Settle(children[i]);
        }
    }
}
