namespace Sproutmere.Garden;

/// <summary>Says what a growing plant needs, or that it is happy.</summary>
public sealed class CareBubble : Component
{
    private const float SecondsAfterBonus = 0.55f; // until a new one may appear
    private const float JumpHeight = 12;
    private const float JumpSeconds = 0.85f;

    private readonly Image _icon = Ui.Image("icons/garden/water").Size(78);
    private readonly PointerArea _touchArea = new();
    private VaseBubble _bubble;
    private double _blockedUntil;

    public event Action Clicked { add => _touchArea.Clicked += value; remove => _touchArea.Clicked -= value; }

    public static CareBubble Template()
    {
        var care = new CareBubble();
        care._bubble = VaseBubble.Template(care._icon).Also(care._touchArea);
        return care._bubble.Object.Add(care);
    }

    /// <summary>Lets the player first see what the plant got.</summary>
    public void Wait() => _blockedUntil = Loop.Time.Seconds + SecondsAfterBonus;

    /// <param name="icon">As in "icons/garden/water"; null for nothing.</param>
    /// <param name="top">How high the plant reaches.</param>
    public void Show(string icon, float top)
    {
        var isNew = !Object.Active;
        if (icon == null || isNew && Loop.Time.Seconds < _blockedUntil)
        {
            _bubble.Hide();
            return;
        }

        _bubble.Show(top);
        if (!isNew && _icon.Picture.Name == icon)
            return;

        _icon.Picture = Art.Get(icon);
        Jump();
    }

    // The icon pops up and then hops, so that the eye finds who needs help.
    private void Jump()
    {
        this.KillTweens();
        var icon = _icon.Rect;
        (icon.AnchoredPosition, icon.LocalScale) = (Vector2.Zero, Vector2.Zero);
        this.Sequence().Append(icon.ScaleTo(1, 0.35f).Ease(Ease.OutBack)).Append(() => this.Sequence()
            .Append(icon.MoveAnchoredYTo(JumpHeight, 0.5f * JumpSeconds).Ease(Ease.OutSine))
            .Join(icon.ScaleTo(new Vector2(1.08f, 0.92f), 0.5f * JumpSeconds).Ease(Ease.OutSine))
            .Append(icon.MoveAnchoredYTo(0, 0.35f * JumpSeconds).Ease(Ease.InSine))
            .Join(icon.ScaleTo(new Vector2(0.94f, 1.08f), 0.35f * JumpSeconds).Ease(Ease.InSine))
            .Append(icon.ScaleTo(1, 0.15f * JumpSeconds).Ease(Ease.InOutSine))
            .Loops(-1));
    }
}
