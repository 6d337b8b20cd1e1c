namespace Sproutmere;

/// <summary>A burst of pictures that spread in all directions and then fly to a target, where they vanish.</summary>
public sealed class UIMoveSpriteAnimation(Func<SceneObject> spriteTemplate, SceneObject target) : Component
{
    private const float SpreadSeconds = 0.75f;
    private const float FlightSeconds = 0.5f;
    private const float ShrinkSeconds = 0.35f;

    /// <summary>The last picture has spread, and all are on their way to the target.</summary>
    public event Action OnMoneyTransitionComplete;

    public int CreateCount { get; init; } = 4;

    /// <summary>Of the flight.</summary>
    public Ease Curve { get; init; } = Ease.InOutSine;

    /// <summary>Plays where they come from. May be null.</summary>
    public Engine.Effect StartParticle { get; init; }

    public void PlayAnimation()
    {
        StartParticle?.Play();
        for (var i = 1; i <= CreateCount; i++)
            Fly(Transform.Direction(i * 360f / CreateCount), isLast: i == CreateCount);
    }

    private void Fly(Vector2 direction, bool isLast)
    {
        var sprite = spriteTemplate();
        Object.With(sprite.CentreAt(Rect.Size.X / 2, Rect.Size.Y / 2));
        this.Sequence()
            .Append(((UiRect)sprite.Transform).MoveTo(sprite.Transform.Point + direction * Loop.Random.Range(100, 200), SpreadSeconds).Ease(Ease.OutQuart))
            .Append(() =>
            {
                if (isLast)
                    OnMoneyTransitionComplete?.Invoke();
            })
            .Append(sprite.Transform.MoveTo(target.Transform.Point, FlightSeconds).Ease(Curve))
            .Append(sprite.Transform.ScaleTo(0, ShrinkSeconds))
            .Append(sprite.Destroy);
    }
}
