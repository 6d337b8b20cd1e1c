namespace Sproutmere.LuckyRoll;

/// <summary>Bounces over the pawn while it waits for the player.</summary>
public sealed class PawnArrow : Component
{
    private const float BounceHeight = 26; // units
    private const float Duration = 0.7f;

    private Vector2 _place;

    public static PawnArrow Template() => Ui.Image("dice/pawn-arrow").Object.Add(new PawnArrow());

    public void SetState(bool isVisible) => Object.Active = isVisible;

    protected override void OnCreated() => _place = Rect.AnchoredPosition;

    protected override void OnEnabled()
    {
        (Rect.AnchoredPosition, Transform.LocalScale) = (_place, Vector2.One);
        var y = _place.Y;
        this.Sequence()
            .Append(Rect.MoveAnchoredYTo(y + BounceHeight, 0.35f * Duration).Ease(Ease.OutQuad))
            .Join(Transform.ScaleTo(new Vector2(0.9f, 1.15f), 0.35f * Duration).Ease(Ease.OutQuad))
            .Append(Rect.MoveAnchoredYTo(y - 0.3f * BounceHeight, 0.25f * Duration).Ease(Ease.InQuad))
            .Join(Transform.ScaleTo(new Vector2(1.1f, 0.85f), 0.25f * Duration).Ease(Ease.InQuad))
            .Append(Rect.MoveAnchoredYTo(y, 0.4f * Duration).Ease(Ease.OutBack))
            .Join(Transform.ScaleTo(1, 0.4f * Duration).Ease(Ease.OutBack))
            .Loops(-1)
            .WhileActive();
    }
}
