namespace TobHelper;

/// <summary>Lets light run over a button from time to time. It rests in between, and leaves a button alone that is of no use now.</summary>
public sealed class UIGlareLoop : Component
{
    private const float GlareSeconds = 1.2f;
    private const float LongestStart = 2; // seconds; several buttons shine one after another

    private Sequence _loopTween;
    private Tween _glare;

    /// <summary>Seconds between two lights.</summary>
    public float LoopDelay { get; init; } = 5;

    public void Play()
    {
        Stop();
        _loopTween = this.Sequence().Append(Shine).Wait(GlareSeconds + LoopDelay)
            .Delay(Loop.Random.Range(0f, LongestStart)).Loops(-1).Unscaled();
    }

    public void Stop()
    {
        _loopTween?.Kill();
        _glare?.Kill();
    }

    protected override void OnEnabled() => Play();

    protected override void OnDisabled() => Stop();

    private void Shine()
    {
        if (Object.Get<Button>() is { IsGrey: true })
            return;

        var image = Object.Get<Image>();
        _glare = image.Glint(GlareSeconds).Ease(Ease.InOutSine).Unscaled().OnKill(() => image.Shine = 0);
    }
}
