namespace TobHelper;

/// <summary>Moves the camera of a battle, and shakes it.</summary>
public sealed class CameraManager : Component, ISceneService
{
    private const float LiftPace = 3; // it is nearly there in the time that the settings give

    private SignalBus _signalBus;
    private TargetingManager _targets;
    private float _amplitude;
    private float _frequency;
    private bool _followsHeroes;
    private float _lift; // world units that it looks higher than its framing

    public Camera Main { get; } = new();

    public CameraSettings Settings { get; } = CameraSettings.Read();

    public static SceneObject Template()
    {
        var manager = new CameraManager();
        var camera = new SceneObject("Camera");
        camera.Add(manager.Main);
        camera.Add(manager);
        manager.OpenCamera(manager.Settings.StandBy);
        return camera;
    }

    public void Construct(SignalBus signalBus, TargetingManager targets) => (_signalBus, _targets) = (signalBus, targets);

    /// <summary>Shows a framing at once.</summary>
    public void OpenCamera(Framing framing)
    {
        Main.Transform.LocalPoint = framing.Point;
        Main.Size = framing.Size;
    }

    /// <summary>Moves slowly to a framing. In that of a fight it then looks up to heroes who carry the fight to the upper edge.</summary>
    public void GlideTo(Framing framing)
    {
        _followsHeroes = framing == Settings.Playing;
        var (point, size) = (Main.Transform.LocalPoint, Main.Size);
        this.KillTweens();
        this.Animate(0, 1, Settings.GlideSeconds, share =>
        {
            Main.Transform.LocalPoint = Vector2.Lerp(point, framing.Point, share);
            Main.Size = float.Lerp(size, framing.Size, share);
        }).Ease(Ease.InOutSine);
    }

    /// <summary>Shakes until <see cref="StopShake"/>.</summary>
    /// <param name="amplitude">1 for a strong hit.</param>
    public void SetShake(float amplitude, float frequency) => (_amplitude, _frequency) = (amplitude, frequency);

    /// <param name="time">Seconds of game time. When the first of several shakes ends, all of them stop.</param>
    /// <inheritdoc cref="SetShake(float, float)"/>
    public void SetShake(float amplitude, float frequency, float time)
    {
        SetShake(amplitude, frequency);
        this.After(time, StopShake);
    }

    public void StopShake() => _amplitude = 0;

    protected override void OnEnabled() => _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);

    protected override void OnDisabled() => _signalBus.Unsubscribe<WaveStateSignal>(OnWaveStateChanged);

    protected override void OnLateUpdate()
    {
        var (lift, seconds) = _followsHeroes ? (FindLift(), Settings.LiftSeconds) : (0, Settings.GlideSeconds);
        _lift = float.Lerp(lift, _lift, MathF.Exp(-LiftPace * Loop.Time.Delta / seconds));

        var angle = (float)Loop.Time.Seconds * _frequency * Settings.ShakesPerSecond;
        var shake = new Vector2(MathF.Sin(angle), MathF.Sin(1.3f * angle + 1)) * _amplitude * Settings.ShakeDistance;
        Main.Shift = shake + new Vector2(0, _lift);
    }

    private float FindLift()
    {
        var front = Settings.HighFront;
        foreach (var fighter in _targets.Soldiers)
        {
            if (fighter is { Layer: Layers.PLAYER, IsDead: false })
                front = MathF.Max(front, fighter.Transform.Point.Y);
        }

        return MathF.Min(front - Settings.HighFront, Settings.MostLift);
    }

    private void OnWaveStateChanged(WaveStateSignal _) => StopShake();
}
