namespace Sproutmere.Garden;

/// <summary>Rises over the garden, shines on everything that grows, and sinks again.</summary>
public sealed class Sun : Component
{
    private const float RiseSeconds = 0.9f;
    private const float ShineSeconds = 0.6f; // until the plants have had their light
    private const float StaySeconds = 1.6f;
    private const float SinkSeconds = 0.7f;
    private const float SmallScale = 0.44f; // in the tray
    private const float LargeScale = 0.84f;

    private static readonly Vector2 Low = new(540, 180);
    private static readonly Vector2 High = new(540, 1580);

    private readonly Image _sun = Ui.Image("board/garden-sun");
    private SunManager _manager;

    /// <summary>Falls on the ground, behind the plants.</summary>
    public Group Light { get; } = Ui.Group(
        Ui.Patch(Color.Parse("#FFD84A").WithAlpha(0.22f)).Fill(),
        Ui.Area(
            Ui.Rays(3400, Color.White.WithAlpha(0.55f)),
            Ui.Image("ui/rays").Size(2700).Also(new Rotator(-9))).Size(0).CentreAt(High.X, Screen.Height - High.Y));

    public static Sun Template()
    {
        var sun = new Sun();
        (sun.Light.Alpha, sun.Light.FadesAsOne) = (0, false);
        return Ui.Canvas(GardenOrder.Sun, sun._sun).Also(new Group { BlocksPointer = false }).Hidden().Object.Add(sun);
    }

    public void Construct(SunManager manager)
    {
        _manager = manager;
        manager.Started += OnStarted;
    }

    protected override void OnDestroyed() => _manager.Started -= OnStarted;

    private new void OnStarted() => Shine().Forget();

    private async Task Shine()
    {
        Object.Active = true;
        var sun = _sun.Transform;
        (sun.Point, sun.LocalScale) = (Low, new(SmallScale));
        AudioManager.Instance.PlaySound(AudioType.GainSunshine);
        sun.ScaleTo(LargeScale, RiseSeconds);
        Light.FadeTo(1, RiseSeconds);
        await sun.MoveTo(High, RiseSeconds).Ease(Ease.OutBack, 1).Task;
        sun.PunchScale(0.08f, ShineSeconds + StaySeconds, vibrato: 2);
        await this.Seconds(ShineSeconds);
        _manager.ApplySunBoost();
        await this.Seconds(StaySeconds);
        Light.FadeTo(0, SinkSeconds);
        sun.ScaleTo(SmallScale, SinkSeconds);
        await sun.MoveTo(Low, SinkSeconds).Ease(Ease.InCubic).Task;
        Object.Active = false;
    }
}
