namespace Sproutmere.Pinball;

/// <summary>Something that balls bounce off. It jumps at every hit, and pays nothing.</summary>
public sealed class Pin(string picture) : Component
{
    private const float PunchScaleFactor = 1.3f;
    private const float UpDuration = 0.08f;
    private const float DownDuration = 0.12f;
    private const float StepDelay = 1; // seconds from tick to tick

    // Only the picture moves. A body caught in its jump would be larger from then on.
    private readonly Sprite _picture = PinballBoard.Picture(picture);
    private readonly HitLight _light = HitLight.InWorld();
    private PinballAudioManager _audio;
    private Vector2 _scale;
    private Tween _jump;

    public float Volume { get; init; } = 1;
    public float Pitch { get; init; } = 1;

    /// <summary>The size of its light.</summary>
    public float Shine { get; init; } = 1;

    /// <summary>In so many steps it turns once round, like a clock.</summary>
    public int Ticks { get; init; }

    public void Construct(PinballAudioManager audio) => _audio = audio;

    protected override void OnCreated()
    {
        _scale = _picture.Transform.LocalScale;
        _light.Transform.LocalScale *= Shine;
        this.With(_light, _picture);
        Object.Get<CircleCollider>().Entered += other =>
        {
            if (other.Object.Get<Ball>() is { } ball)
                OnHit(ball);
        };
    }

    protected override void OnEnabled()
    {
        if (Ticks > 0)
            this.Sequence().Wait(StepDelay).Append(_picture.Transform.RotateBy(-360f / Ticks, 0.2f).Ease(Ease.OutBack)).Loops(-1, LoopType.Incremental).WhileActive();
    }

    private void OnHit(Ball ball)
    {
        if (!_audio.PlayHit(ball.Impact, Volume, Pitch))
            return;

        _light.Play();
        _jump?.Kill();
        _picture.Transform.LocalScale = _scale;
        _jump = this.Sequence()
            .Append(_picture.Transform.ScaleTo(_scale * PunchScaleFactor, UpDuration).Ease(Ease.OutQuad))
            .Append(_picture.Transform.ScaleTo(_scale, DownDuration).Ease(Ease.InQuad));
    }
}
