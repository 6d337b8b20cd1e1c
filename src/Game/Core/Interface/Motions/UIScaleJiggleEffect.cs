namespace Sproutmere;

/// <summary>Lets something pop up shortly after its screen, with a random delay so that not everything pops up at once.</summary>
public sealed class UIScaleJiggleEffect : Component
{
    /// <summary>0 for what isn't there before.</summary>
    public float InitialScale { get; init; }

    protected override void OnEnabled()
    {
        Transform.LocalScale = new(InitialScale);
        this.Sequence()
            .Append(Transform.ScaleTo(1.1f, 0.25f).Ease(Ease.OutBack))
            .Append(Transform.ScaleTo(0.95f, 0.1f).Ease(Ease.OutSine))
            .Append(Transform.ScaleTo(1.02f, 0.14f))
            .Append(Transform.ScaleTo(1, 0.1f).Ease(Ease.InOutSine))
            .Delay(Loop.Random.Range(0.1f, 0.3f)).Unscaled().WhileActive();
    }
}
