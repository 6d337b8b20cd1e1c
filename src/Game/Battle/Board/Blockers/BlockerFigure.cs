namespace Sproutmere;

/// <summary>The look of a blocker: its picture, a tag below it, and above it the levels that a merge would remove.</summary>
internal sealed class BlockerFigure : Component
{
    // Of each ring
    private static readonly float[] Scales = [0.56f, 0.66f, 0.74f];
    private static readonly float[] TagScales = [0.5f, 0.57f, 0.62f];

    // As seen from the middle of the slot, in units of the board's pictures
    private const float Place = -18;
    private const float TagPlace = -12;

    private const float CountSeconds = 0.4f;
    private const float LessPlace = 92; // above the foot of the blocker, in its own units
    private const float TextWidth = 66;

    private Sprite _thing;
    private Sprite _tag;
    private Sprite _less;
    private readonly Label _tagText = Ui.Label("", 30).Size(TextWidth, 40);
    private readonly Label _lessText = Ui.Label("", 34).Size(84, 40);
    private int? _tagNumber; // null until one has been shown

    private BlockerFigure()
    {
    }

    /// <summary>The player has pressed it.</summary>
    public event Action Clicked;

    public Picture Picture { set => _thing.Picture = value; }

    public static BlockerFigure Template(PlantSlot slot)
    {
        var (figure, ring) = (new BlockerFigure(), slot.Ring);
        figure._less = new Sprite { Picture = Art.Get("board/tag-less") }.Put(0, LessPlace, scale: 0).With(figure._lessText.Put(0, 32));
        figure._tag = new Sprite().Put(0, TagPlace - Place, TagScales[(int)ring]).With(figure._tagText.Put(12)).Hidden();

        var touch = new TouchArea(figure, slot);
        touch.Clicked += () => figure.Clicked?.Invoke();
        var touched = new SceneObject("Touch", new UiRect { SizeDelta = new(130, 130), AnchoredPosition = new(0, 20) }).Also(touch);

        return figure.Put(0, Place * BoardShape.StandingScale, BoardShape.StandingScale)
            .With(
                (figure._thing = new Sprite().Put(scale: Scales[(int)ring])).With(figure._less),
                new Canvas { InWorld = true, Order = 1, Lifted = true }.Put().With(figure._tag), // no plant in front hides the price
                touched)
            .Also(new Canvas { InWorld = true });
    }

    /// <summary>Hangs a tag with a number on it, or takes it off. From the last number it counts to the new one.</summary>
    public void ShowTag(string picture, int? number)
    {
        _tag.Object.Active = number != null;
        if (number is not { } value)
            return;

        _tag.Picture = Art.Get(picture);
        if (_tagNumber == null)
            _tagText.Number = value;
        else if (_tagNumber != value)
        {
            _tag.Transform.KillTweens(complete: true);
            _tag.Transform.PunchScale(0.3f, CountSeconds, vibrato: 3);
            _tagText.KillTweens(complete: true);
            _tagText.CountTo(value, CountSeconds);
            _tagText.TintTo(Color.Parse("#00FF00"), CountSeconds / 2).Loops(2, LoopType.Yoyo);
        }

        _tagNumber = value;
    }

    /// <summary>Shows what a merge nearby would take off, or nothing.</summary>
    public void ShowLess(string text)
    {
        _lessText.Text = text ?? _lessText.Text;
        _less.Transform.KillTweens();
        _less.Transform.ScaleTo(text == null ? 0 : 1, 0.1f).Ease(text == null ? Ease.InBack : Ease.OutBack);
    }

    public void Shake()
    {
        _thing.Transform.KillTweens(complete: true);
        _thing.Transform.PunchRotation(10, 0.35f);
        _thing.KillTweens();
        _thing.Look = _thing.Look with { Flash = default }; // the last flash may not be over
        _thing.FlashTo(Color.White.WithAlpha(0.7f), 0.08f).Loops(2, LoopType.Yoyo);
    }

    public void ShakeHead() => _thing.Transform.PunchPosition(new(8, 0), 0.3f);

    /// <summary>How far a point of the world is from the middle of the blocker: 0 wherever it is painted, 1 a little beside it.</summary>
    public float DistanceTo(Vector2 point) =>
        _thing.IsSeenAt(point) ? 0 : ((_thing.Transform.FromWorld(point) - new Vector2(0, 57)) / new Vector2(66, 60)).Length();

    /// <summary>Larger than the blocker, but what else is seen there answers for itself. Only the tag is in front.</summary>
    private sealed class TouchArea(BlockerFigure figure, PlantSlot slot) : PointerArea
    {
        protected override bool Covers(Vector2 worldPoint) => base.Covers(worldPoint)
            && (figure._tag.IsActive && figure._tag.IsSeenAt(worldPoint) || slot.SlotsManager.FindSeenSlot(worldPoint) == slot);
    }
}
