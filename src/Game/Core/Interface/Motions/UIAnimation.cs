namespace Sproutmere;

/// <summary>One step in the entrance of a panel, which may lead to the next.</summary>
public abstract class UIAnimation : Component
{
    private Tween _tween;

    /// <summary>Seconds.</summary>
    public float Duration { get; init; } = 0.3f;
    public float Delay { get; init; }
    public Ease Ease { get; init; } = Ease.OutBack;

    /// <summary>A negative number repeats for ever; the next animation then begins at once.</summary>
    public int Loops { get; init; } = 1;
    public LoopType LoopType { get; init; }

    /// <summary>Begins when this one is done. The callback for the end runs after the last of them.</summary>
    public UIAnimation Next { get; init; }

    /// <summary>Begins by itself whenever its object appears.</summary>
    public bool AutoPlay { get; init; }

    /// <summary>Puts the object at its start value as soon as it appears.</summary>
    public bool StartsAtFrom { get; init; }

    public void Animate(Action onComplete = null)
    {
        Stop();
        _tween = Start().Delay(Delay).Ease(Ease).Loops(Loops, LoopType).Then(() => GoOn(onComplete));
        if (Loops < 0)
            GoOn(onComplete);
    }

    public void Stop() => _tween?.Kill();

    public abstract void ResetToFrom();

    protected abstract ValueTween Start();

    protected override void OnEnabled()
    {
        if (StartsAtFrom)
            ResetToFrom();
        if (AutoPlay)
            Animate();
    }

    protected override void OnDisabled() => Stop();

    private void GoOn(Action onComplete)
    {
        if (Next != null)
            Next.Animate(onComplete);
        else
            onComplete?.Invoke();
    }
}

/// <summary>Moves the anchored position, from wherever it is.</summary>
public sealed class UIMoveAnimation(Vector2 from, Vector2 to) : UIAnimation
{
    public override void ResetToFrom() => Rect.AnchoredPosition = from;

    protected override ValueTween Start() => Rect.MoveAnchoredTo(to, Duration);
}

public sealed class UIScaleAnimation(float from, float to) : UIAnimation
{
    public bool PlaySound { get; init; }

    public override void ResetToFrom() => Transform.LocalScale = new(from);

    protected override ValueTween Start()
    {
        ResetToFrom();
        if (PlaySound)
            AudioManager.Instance.PlaySound(AudioType.MenuElementAppearance);
        return Transform.ScaleTo(to, Duration);
    }
}

/// <summary>Turns in the shorter direction.</summary>
public sealed class UIRotationAnimation(float from, float to) : UIAnimation
{
    public override void ResetToFrom() => Transform.LocalRotation = from;

    protected override ValueTween Start()
    {
        ResetToFrom();
        return Transform.RotateTo(to, Duration);
    }
}
