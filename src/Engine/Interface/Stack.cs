using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Children side by side, the first one at the left. What is too wide for the row makes its texts shrink or break.</summary>
public sealed class Row() : Stack(along: 0);

/// <summary>Children one below the other, the first one at the top.</summary>
public sealed class Column() : Stack(along: 1);

/// <summary>Children one after another, each as large as it is or as its <see cref="UiRect.Growth"/> makes it.</summary>
public abstract class Stack : Layout
{
    private readonly int _along;
    private readonly int _across;

    private protected Stack(int along)
    {
        _along = along;
        _across = 1 - along;
    }

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>For a row that is read like a line of text: in Arabic, the first child stands at the right.</summary>
    public bool IsText { get; set => Set(ref field, value); }

    private float Gaps => Spacing * Math.Max(0, Items.Length - 1);

    protected override Vector2 Plan(Vector2 room)
    {
        var growth = 0f;
        var used = Gaps;
        foreach (ref var item in Items)
        {
            item.Measure(_along == 1 ? room.X : float.PositiveInfinity);
            if (item.Rect.Growth > 0 && float.IsFinite(room[_along]))
                growth += item.Rect.Growth;
            else
                used += item.Size[_along];
        }

        if (growth > 0)
            Share(Math.Max(0, room[_along] - used), growth);
        if (_along == 0 && used > room.X)
            Shrink(used - room.X);

        var needed = Vector2.Zero;
        needed[_along] = Gaps;
        foreach (ref var item in Items)
        {
            if (Stretches && !item.Rect.IsUnstretched && float.IsFinite(room[_across]))
                item.Size[_across] = room[_across];
            needed[_along] += item.Size[_along];
            needed[_across] = Math.Max(needed[_across], item.Size[_across]);
        }

        return needed;
    }

    protected override void Place(Vector2 room, Vector2 needed)
    {
        var isMirrored = IsText && Fonts.IsReadFromRight(Fonts.Language);
        var corner = Shares * (room - needed);
        if (_along == 1)
            corner.Y += needed.Y;

        foreach (ref var item in Items)
        {
            if (_along == 1)
                corner.Y -= item.Size.Y;
            corner[_across] = Shares[_across] * (room[_across] - item.Size[_across]);
            Put(item, isMirrored ? corner with { X = room.X - corner.X - item.Size.X + Padding.Right - Padding.Left } : corner);
            corner[_along] += _along == 0 ? item.Size.X + Spacing : -Spacing;
        }
    }

    private void Share(float rest, float growth)
    {
        foreach (ref var item in Items)
        {
            if (item.Rect.Growth <= 0)
                continue;

            var part = rest * item.Rect.Growth / growth;
            if (_along == 0)
                item.Measure(part);
            item.Size[_along] = part;
        }
    }

    private void Shrink(float excess)
    {
        var flexible = 0f;
        foreach (ref var item in Items)
            flexible += item.Rect.FitsWidth ? item.Size.X : 0;

        foreach (ref var item in Items)
        {
            if (item.Rect.FitsWidth && item.Size.X > 0)
                item.Measure(item.Size.X * Math.Max(0, 1 - excess / flexible));
        }
    }
}
