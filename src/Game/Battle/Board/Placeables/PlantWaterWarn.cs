namespace Sproutmere;

/// <summary>A bubble over a plant that no pipe reaches. It shows itself for a while whenever it is switched on.</summary>
public sealed class PlantWaterWarn : Component
{
    // Seconds
    private const float Delay = 0.25f;
    private const float PopSeconds = 0.25f;
    private const float JiggleSeconds = 0.35f;
    private const float ViewSeconds = 3;
    private const float HideSeconds = 0.4f;

    private Sequence _animation;
    private bool _isHiding;

    public static PlantWaterWarn Template()
    {
        var bubble = new PlantWaterWarn().Put().Hidden();
        bubble.Object.Add(new Sprite { Picture = Art.Get("board/water-warning") });
        return bubble;
    }

    /// <summary>Hides it early, because water has come.</summary>
    public void HideView()
    {
        if (Object.Active && !_isHiding)
            Shrink();
    }

    protected override void OnEnabled()
    {
        _isHiding = false;
        Transform.LocalScale = Vector2.Zero;
        _animation = this.Sequence()
            .Wait(Delay)
            .Append(Transform.ScaleTo(1.1f, PopSeconds).Ease(Ease.OutBack))
            .Append(Transform.ScaleTo(0.95f, 0.3f * JiggleSeconds).Ease(Ease.OutSine))
            .Append(Transform.ScaleTo(1.02f, 0.4f * JiggleSeconds))
            .Append(Transform.ScaleTo(1, 0.3f * JiggleSeconds).Ease(Ease.InOutSine))
            .Wait(ViewSeconds)
            .Append(Shrink);
    }

    protected override void OnDisabled() => _animation.Kill();

    private void Shrink()
    {
        _isHiding = true;
        _animation.Kill();
        _animation = this.Sequence()
            .Append(Transform.ScaleTo(0, HideSeconds).Ease(Ease.InBack))
            .Append(() => Object.Active = false);
    }
}
