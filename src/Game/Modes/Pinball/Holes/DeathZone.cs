namespace Sproutmere.Pinball;

/// <summary>A hole at the foot of the board. It shows what a ball would win there.</summary>
public abstract class DeathZone : Component
{
    protected const float TextHeight = -48; // units, from the rim
    protected const float GiftHeight = -94;
    protected const float SecondGiftHeight = -132;

    private readonly HitLight _light = HitLight.OnScreen();
    private PinballAudioManager _audio;

    protected HoleRewardData Data { get; private set; }
    protected BallManager BallManager { get; private set; }
    protected SignalBus SignalBus { get; private set; }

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

    /// <summary>A ball fell in, and has been paid.</summary>
    public void HandleBallHit()
    {
        OnHit();
        _light.Play();
        _audio.Play(AudioType.PinballHoleEnter, HapticType.Medium);
    }

    protected abstract void Build();

    protected virtual void OnHit() { }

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
