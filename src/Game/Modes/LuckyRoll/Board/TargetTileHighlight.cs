namespace Sproutmere.LuckyRoll;

/// <summary>Marks the tile on which the pawn will land.</summary>
public sealed class TargetTileHighlight : Component
{
    private const float Seconds = 0.25f;
    private const float BreathSeconds = 0.45f;
    private const float ShrinkScale = 0.85f;

    private readonly Image _arrow = Ui.Image("dice/target-arrow");

    public static TargetTileHighlight Template() => Ui.View<TargetTileHighlight>(mark =>
        Ui.Area(new Sprite { Picture = Art.Get("dice/target") }.Put(), mark._arrow.At(bottom: 30)).Size(0).CentreAt(0, 0).Hidden());

    public void Activate(Vector2 place)
    {
        this.CentreAt(place.X, place.Y);
        Object.Active = true;
        Transform.KillTweens();
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, Seconds).Ease(Ease.OutBack);
        _arrow.Transform.LocalScale = Vector2.One;
        _arrow.Transform.ScaleTo(ShrinkScale, BreathSeconds).Ease(Ease.InOutQuad).Loops(-1, LoopType.Yoyo).WhileActive();
    }

    public void Deactivate()
    {
        Transform.KillTweens();
        Transform.ScaleTo(0, Seconds).Ease(Ease.InBack).Then(() => Object.Active = false);
    }
}
