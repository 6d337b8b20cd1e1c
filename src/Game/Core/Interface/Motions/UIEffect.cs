namespace Sproutmere;

/// <summary>A motion that catches the eye while its object is shown. Afterwards the object is as it was before.</summary>
public abstract class UIEffect : Component
{
    private readonly List<Tween> _tweens = [];
    private Vector2 _scale;

    protected float Rotation { get; private set; }

    protected abstract IEnumerable<Tween> Play();

    protected override void OnEnabled()
    {
        (_scale, Rotation) = (Transform.LocalScale, Transform.LocalRotation);
        _tweens.AddRange(Play());
    }

    protected override void OnDisabled()
    {
        foreach (var tween in _tweens)
            tween.Kill();
        _tweens.Clear();
        (Transform.LocalScale, Transform.LocalRotation) = (_scale, Rotation);
    }
}

/// <summary>Squashes something every few seconds and lets it spring back.</summary>
public sealed class UIBounceScaleAnimation : UIEffect
{
    protected override IEnumerable<Tween> Play()
    {
        var bounce = this.Sequence()
            .Append(Transform.ScaleTo(new Vector2(1.1f, 0.7f), 0.6f).Ease(Ease.InQuad))
            .Append(Transform.ScaleTo(1, 0.9f).Ease(Ease.OutElastic))
            .Wait(5);
        yield return bounce.Delay(1).Loops(-1);
    }
}

/// <summary>Lets something wide swell for a moment, again and again.</summary>
public sealed class UIBounceEffect : UIEffect
{
    protected override IEnumerable<Tween> Play()
    {
        yield return this.Sequence()
            .Append(Transform.ScaleTo(1.04f, 0.2f).Ease(Ease.OutBack))
            .Append(Transform.ScaleTo(1, 0.2f).Ease(Ease.InOutSine))
            .Wait(1.5f).Loops(-1);
    }
}

/// <summary>Lets something swell and shrink slowly.</summary>
public sealed class UIBreathEffect : UIEffect
{
    public float Amount { get; init; } = 0.1f;

    protected override IEnumerable<Tween> Play()
    {
        yield return Transform.DOBreath(Amount, 1.2f);
    }
}

/// <summary>Lets an arrow dip towards what it points at.</summary>
public sealed class UIArrowAnimation : UIEffect
{
    private const float Dip = 18;

    protected override IEnumerable<Tween> Play()
    {
        var place = Rect.AnchoredPosition;
        yield return Rect.MoveAnchoredYTo(place.Y - Dip, 0.4f).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo)
            .OnKill(() => Rect.AnchoredPosition = place);
    }
}

/// <summary>Lets the sign of something that can be upgraded hop.</summary>
public sealed class UIHopAnimation : UIEffect
{
    public float Height { get; init; } = 15;

    protected override IEnumerable<Tween> Play()
    {
        var place = Rect.AnchoredPosition;
        yield return Rect.MoveAnchoredYTo(place.Y + Height, 0.4f).Ease(Ease.OutQuad).Loops(-1, LoopType.Yoyo)
            .OnKill(() => Rect.AnchoredPosition = place);
    }
}

/// <summary>Lets a tag twitch.</summary>
public sealed class UINewTagAnimation : UIEffect
{
    protected override IEnumerable<Tween> Play() =>
    [
        Transform.PunchScale(0.1f, 1, vibrato: 1, elasticity: 0.4f).Loops(-1),
        Transform.PunchRotation(10, 1, vibrato: 1, elasticity: 0.45f).Loops(-1),
    ];
}

/// <summary>Rings something like a bell.</summary>
public sealed class UINotificationAnimation : UIEffect
{
    protected override IEnumerable<Tween> Play() =>
    [
        Transform.PunchScale(0.1f, 1, vibrato: 1, elasticity: 0.4f).Loops(-1),
        Transform.PunchRotation(30, 1, vibrato: 1, elasticity: 0.45f).Loops(-1),
    ];
}

/// <summary>Rocks a button that can be used: three swings, each smaller than the last, and a rest.</summary>
public sealed class UIRotationWobbleEffect : UIEffect
{
    private static readonly float[] Angles = [6, 3.75f, 1.5f];

    private const float SwingSeconds = 0.6f / 7; // two for each angle and one back to rest
    private const float PauseSeconds = 0.1f;

    protected override IEnumerable<Tween> Play()
    {
        var swings = this.Sequence();
        foreach (var angle in Angles)
            swings.Append(Swing(angle)).Append(Swing(-angle));
        yield return swings.Append(Swing(0)).Wait(PauseSeconds).Delay(Loop.Random.Range(0.05f, 0.2f)).Loops(-1).Unscaled();
    }

    private ValueTween Swing(float angle) => Transform.RotateTo(Rotation + angle, SwingSeconds).Ease(Ease.InOutSine);
}
