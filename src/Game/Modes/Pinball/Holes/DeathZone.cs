namespace Sproutmere.Pinball;

/// <summary>A hole at the foot of the board. It takes the ball away and pays for it.</summary>
public abstract class DeathZone : Component
{
    protected const float TextHeight = -48; // units, from the rim
    protected const float GiftHeight = -94;

    private readonly HitLight _light = HitLight.OnScreen();
    private PinballAudioManager _audio;

    protected HoleRewardData Data { get; private set; }
    protected BallManager BallManager { get; private set; }
    protected SignalBus SignalBus { get; private set; }

    /// <summary>Where on the screen its ball's rewards come from.</summary>
    public Vector2 Origin => Object.ScreenPoint + new Vector2(0, 100);

    public static DeathZone Template(PinballMap.Spot hole)
    {
        DeathZone zone = hole.Kind switch { "blue" => new BlueZone(), "yellow" => new YellowZone(), _ => new MiddleGift() };
        var place = hole.Point * PinballMap.Unit;
        new Sprite { Picture = Art.Get($"pinball/hole-{hole.Kind}") }.Put(place.X, place.Y).Object.Add(zone);
        zone.Build();
        return zone.With(zone._light.Put(0, 20));
    }

    public void ConstructZone(BallManager ballManager, SignalBus signalBus, PinballAudioManager audio) =>
        (BallManager, SignalBus, _audio) = (ballManager, signalBus, audio);

    public void SetData(HoleRewardData data)
    {
        Data = data;
        Refresh(animate: false);
    }

    public void HandleBallHit(Ball ball)
    {
        Pay(ball);
        _light.Play();
        _audio.Play(AudioType.PinballHoleEnter, HapticType.Medium);
        BallManager.DespawnBall(ball);
    }

    protected abstract void Build();

    /// <summary>Records what a ball wins, before it counts as gone.</summary>
    protected abstract void Pay(Ball ball);

    /// <summary>Shows what the next ball would win.</summary>
    protected virtual void Refresh(bool animate) { }

    protected override void OnEnabled() => SignalBus.Subscribe<MultiplierChangedSignal>(OnMultiplierChanged);

    protected override void OnDisabled() => SignalBus.Unsubscribe<MultiplierChangedSignal>(OnMultiplierChanged);

    protected static void Punch(Component text)
    {
        text.Transform.KillTweens();
        text.Transform.LocalScale = Vector2.One;
        text.Transform.PunchScale(0.35f, 0.4f, 6, 0.5f);
    }

    private void OnMultiplierChanged(MultiplierChangedSignal signal) => Refresh(animate: true);
}
