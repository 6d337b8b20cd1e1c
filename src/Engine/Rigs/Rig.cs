using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Shows a character where its object is. An <see cref="Animator"/> on the same object moves it.</summary>
public sealed class Rig : Visual, IHasLook
{
    // For the first rank, and then for each merge in the colour of its badge.
    private static readonly Picture[] Rings =
        [.. Enumerable.Range(0, 6).Select(merges => Cast.PictureNamed($"shared/ring-{merges}"))];

    private const int LargestRank = 5; // the later ones are as large
    private const float LowestAim = -80; // degrees
    private const float HighestAim = 50; // higher, the weapon would hide the face

    private readonly Dictionary<string, bool> _shown = [];
    private readonly Dictionary<string, string> _swapped = [];
    private Pose _pose = null!; // that of the character
    private Picture?[] _pictures = []; // null for a part that is not to be seen
    private Motion? _dressedMotion;
    private string? _dressedMood;
    private bool _isDressed;

    /// <summary>Until it is set, there is nothing to be seen.</summary>
    public Character Character
    {
        get;
        set
        {
            if (field == value)
                return;

            var animator = Object?.Get<Animator>();
            animator?.Stop();
            field = value;
            _pose = new(value);
            _pictures = new Picture[value.Parts.Count];
            _isDressed = false;
            if (animator is { IsActive: true })
                animator.StartEase();
        }
    } = null!;

    /// <summary>The face: "calm", "happy", "sleep" and what else was drawn. Motions may change it for a while.</summary>
    public string? Mood { get; set; }

    /// <summary>From 1 on, the figure stands in a ring of its rank and grows a little with it.</summary>
    public int Rank { get; set; }

    /// <summary>Heroes of the highest levels wear diamond.</summary>
    public bool IsDiamond
    {
        get;
        set
        {
            field = value;
            _isDressed = false;
        }
    }

    /// <summary>
    /// Holds for the figure as a whole: it fades as one picture and has one outline. A flash of full strength makes a silhouette.
    /// The shadow only fades.
    /// </summary>
    public Look Look { get; set; }

    /// <summary>Nothing is drawn below this height, in the figure's own units: a plant grows out of the ground.</summary>
    public float? CutBelow { get; set; }

    /// <summary>How high it flies above its shadow, in its own units.</summary>
    public float Height { get; set; }

    /// <summary>A point of the world at which it points its barrel, if it has one, as far as <see cref="AimShare"/> says.</summary>
    public Vector2 Aim { get; set; }

    /// <summary>From 0 for a weapon at rest to 1 for one that looks where the shot will go.</summary>
    public float AimShare { get; set; }

    /// <summary>Where shots leave, in the world.</summary>
    public Vector2 Muzzle => PlaceOf("muzzle").Translation;

    /// <summary>The point above the head, in the world.</summary>
    public Vector2 Top => Vector2.Transform(new(0, Character.Height), Figure);

    /// <summary>Around everything that is to be seen, in the world.</summary>
    public Box Box
    {
        get
        {
            Settle();
            Dress();
            return FindBox(withRing: false);
        }
    }

    internal override IEnumerable<Picture> Pictures
    {
        get
        {
            Dress();
            return _pictures.OfType<Picture>();
        }
    }

    private Animator? Animator => field ??= Object.Get<Animator>();

    private Matrix3x2 Figure => Matrix3x2.CreateScale(1 + 0.05f * (Math.Clamp(Rank, 1, LargestRank) - 1)) * Transform.ToWorld;

    /// <summary>Shows or hides a part and all that hangs on it, whatever motions say.</summary>
    public void Show(string slot, bool isShown)
    {
        _shown[slot] = isShown;
        _isDressed = false;
    }

    /// <summary>Puts another part into a slot, such as "face/mouth-sad" into "mouth".</summary>
    public void Swap(string slot, string part)
    {
        _swapped[slot] = part;
        _isDressed = false;
    }

    /// <summary>Takes back what was shown, hidden and swapped.</summary>
    public void ResetParts()
    {
        _shown.Clear();
        _swapped.Clear();
        _isDressed = false;
    }

    /// <summary>
    /// Where "muzzle" or another spot of the character is in the world, or the part in a slot.
    /// A figure without a muzzle shoots from the hand.
    /// </summary>
    public Matrix3x2 PlaceOf(string spotOrSlot)
    {
        Settle();
        if (Character.Spots.TryGetValue(spotOrSlot, out var spot))
            return spot.Place * _pose[Character.PartAt(spot.Slot)];

        var part = Character.PartAt(spotOrSlot == "muzzle" ? "handFront" : spotOrSlot);
        return _pose[part < 0 ? Character.PartAt("body") : part];
    }

    /// <summary>Whether a part is painted there. The shadow and the ring lie on the ground and don't count.</summary>
    public override bool IsSeenAt(Vector2 worldPoint)
    {
        Settle();
        Dress();
        if (CutBelow is { } height && Matrix3x2.Invert(Figure, out var toFigure) && Vector2.Transform(worldPoint, toFigure).Y < height)
            return false;

        for (var i = 0; i < _pictures.Length; i++)
        {
            if (i != Character.Shadow && _pictures[i] is { } picture && Matrix3x2.Invert(_pose[i], out var toPart)
                && picture.IsPaintedAt((Vector2.Transform(worldPoint, toPart) + picture.Pivot) / picture.Size))
                return true;
        }

        return false;
    }

    public override void Draw(Painter painter)
    {
        var before = painter.Alpha;
        if (Character == null || before * Look.Alpha == 0)
            return;

        Settle();
        Dress();
        painter.Alpha *= Look.Alpha;
        var isFading = painter.Alpha < 1;
        if (isFading)
            painter.BeginLayer(FindBox(withRing: true), Matrix3x2.Identity);
        if (CutBelow is { } height)
            painter.BeginClip(new(-1000, height, 2000, 2000), Figure);

        DrawFigure(painter);

        if (CutBelow != null)
            painter.EndClip();
        if (isFading)
            painter.EndLayer();
        painter.Alpha = before;
    }

    /// <summary>Draws the figure without its shadow and ring, whatever its look.</summary>
    public void DrawBody(Painter painter)
    {
        Settle();
        Dress();
        DrawBody(painter, default);
    }

    /// <summary>Keeps the present pose, for the next motion to begin with.</summary>
    internal void KeepPose()
    {
        Stand();
        _pose.Keep();
    }

    private void Stand() => _pose.Stand(Animator?.Motion, Animator?.Seconds ?? 0, Animator?.Blend ?? 1);

    private void Settle()
    {
        Stand();
        if (Animator?.Reaction is { } reaction)
            _pose.Add(reaction, Animator.ReactionSeconds);
        if (AimShare > 0 && Character.Spots.TryGetValue("muzzle", out var muzzle) && muzzle.Barrel is { } barrel)
            PointWeapon(Character.PartAt(muzzle.Slot), barrel);
        _pose.Lift(Height);
        _pose.Place(Figure);
    }

    // The hand turns and takes the weapon along.
    private void PointWeapon(int weapon, float barrel)
    {
        var hand = Character.Parts[weapon].Parent;
        if (!Matrix3x2.Invert(Figure, out var toFigure))
            return;

        var (rest, way) = (Character.Parts[hand].Rest, Vector2.Transform(Aim, toFigure));
        var wanted = Math.Clamp(Transform.Angle(way - new Vector2(rest[0], rest[1])), LowestAim, HighestAim);
        _pose.Turn(hand, MathF.IEEERemainder(wanted - barrel - Character.Parts[weapon].Rest[2] - rest[2], 360) * AimShare);
    }

    // Chooses the pictures. Little changes them, so most frames have nothing to do here.
    private void Dress()
    {
        var motion = Animator?.Motion;
        var mood = Animator?.Reaction?.Mood ?? motion?.Mood ?? Mood;
        if (_isDressed && _dressedMotion == motion && _dressedMood == mood)
            return;

        (_isDressed, _dressedMotion, _dressedMood) = (true, motion, mood);
        foreach (var i in Character.Order)
        {
            var part = Character.Parts[i];
            var isShown = _shown.TryGetValue(part.Slot, out var shown) ? shown : motion?.Shows(i) ?? !part.IsHidden;
            var hangs = part.Parent >= 0 && part.Parent < _pictures.Length;
            _pictures[i] = isShown && (!hangs || _pictures[part.Parent] != null)
                ? Character.Cast.PictureOf(_swapped.GetValueOrDefault(part.Slot, part.Picture), mood, IsDiamond)
                : null;
        }
    }

    private void DrawFigure(Painter painter)
    {
        var shadow = Character.Shadow;
        if (shadow >= 0 && IsVisible(shadow))
            painter.Draw(_pictures[shadow]!, _pose[shadow]);
        if (Rank > 0)
        {
            var growth = shadow >= 0 ? _pose.GrowthOf(shadow) : Vector2.One; // a figure that jumps or falls takes it along
            painter.Draw(
                IsDiamond ? Character.Cast.Diamond.Ring : Rings[Math.Min(Rank, Rings.Length) - 1], Matrix3x2.CreateScale(growth) * Figure);
        }

        for (var i = 0; Look.Outline.A > 0 && i < _pictures.Length; i++)
        {
            if (i != shadow && IsVisible(i))
                painter.DrawOutline(_pictures[i]!, _pose[i], Look.Outline);
        }

        var look = Look with { Alpha = 1, Outline = default };
        DrawBody(painter, look);
        if (IsDiamond)
            Character.Cast.Diamond.Draw(painter, Character, _pictures, _pose, Figure, look, Animator?.Age ?? 0);
    }

    private void DrawBody(Painter painter, Look look)
    {
        for (var i = 0; i < _pictures.Length; i++)
        {
            if (i != Character.Shadow && IsVisible(i))
                painter.Draw(_pictures[i]!, _pose[i], look);
        }
    }

    private bool IsVisible(int part) => _pictures[part] != null && _pose[part].GetDeterminant() != 0;

    private Box FindBox(bool withRing)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        if (withRing)
            Include(new(-120, -45), new(240, Character.Height + 45), Figure); // and what sparkles around the figure
        for (var i = 0; i < _pictures.Length; i++)
        {
            if (_pictures[i] is { } picture)
                Include(-picture.Pivot, picture.Size, _pose[i]);
        }

        return new(least.X, least.Y, most.X - least.X, most.Y - least.Y);

        void Include(Vector2 corner, Vector2 size, in Matrix3x2 place)
        {
            for (var i = 0; i < 4; i++)
            {
                var point = Vector2.Transform(corner + size * new Vector2(i & 1, i >> 1), place);
                (least, most) = (Vector2.Min(least, point), Vector2.Max(most, point));
            }
        }
    }
}
