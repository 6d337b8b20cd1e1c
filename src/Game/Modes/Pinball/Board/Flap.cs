namespace Sproutmere.Pinball;

/// <summary>The flap over the lane of the launcher. Balls push it open from below, and bounce off it from above.</summary>
public sealed class Flap(Vector2 hinge) : Component
{
    private const float OpenAngle = 40;

    private readonly Sprite _picture = PinballBoard.Picture("pinball/flap", hinge);
    private Tween _swing;

    protected override void OnCreated()
    {
        this.With(_picture);
        Object.Get<Collider>().Entered += other => Swing(other.Object.Get<Ball>()?.Body.Velocity.Y > 0 && other.Transform.Point.Y < hinge.Y + 1);
    }

    private void Swing(bool isOpening)
    {
        _swing?.Kill();
        _swing = this.Sequence()
            .Append(_picture.Transform.RotateTo(isOpening ? OpenAngle : -4, 0.05f).Ease(Ease.OutQuad))
            .Wait(isOpening ? 0.06f : 0)
            .Append(_picture.Transform.RotateTo(0, 0.3f).Ease(Ease.OutBounce));
    }
}
