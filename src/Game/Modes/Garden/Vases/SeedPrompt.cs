namespace Sproutmere.Garden;

/// <summary>Invites to plant something in an empty vase.</summary>
public sealed class SeedPrompt : Component
{
    private const float RevealSeconds = 0.6f;
    private const float HideSeconds = 0.18f;
    private const float PulseSeconds = 1.6f;
    private const float LeastPulse = 0.96f;
    private const float MostPulse = 1.08f;

    private bool _isShown;

    public static SeedPrompt Template() => Ui.Area(
        Ui.Rays(300, Color.Parse("#FFF3A0").WithAlpha(0.75f)),
        Ui.Image("icons/garden/seedling").Size(150),
        Ui.Image("fx/heal-plus").Size(76).CentreAt(48, 38)).Size(0).Hidden().Add(new SeedPrompt());

    public void Show()
    {
        if (_isShown)
            return;

        _isShown = Object.Active = true;
        Transform.KillTweens();
        Transform.LocalScale = Vector2.Zero;
        this.Sequence()
            .Append(Transform.ScaleTo(LeastPulse, RevealSeconds).Ease(Ease.OutBack))
            .Append(() => Transform.ScaleTo(MostPulse, PulseSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo));
    }

    public void Hide()
    {
        if (!_isShown)
            return;

        _isShown = false;
        this.KillTweens();
        Transform.KillTweens();
        Transform.ScaleTo(0, HideSeconds).Ease(Ease.InQuad).Then(() => Object.Active = false);
    }
}
