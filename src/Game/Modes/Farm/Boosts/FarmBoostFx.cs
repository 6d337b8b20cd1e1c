namespace Sproutmere.Farm;

/// <summary>Sun, water and spray at work. What they do to the crops comes at the end.</summary>
public sealed class FarmBoostFx : Component
{
    private const float AppearSeconds = 0.18f;
    private const float PourSeconds = 0.8f;
    private const float PourAngle = -38;
    private const float PourHeight = 330; // of the can's rose, above the soil
    private const float WaterSoundDelay = 0.15f;
    private const int Squirts = 3;
    private const float SquirtSeconds = 0.28f;
    private const float SprayDistance = 150; // from the nozzle to the crop
    private const float RiseSeconds = 0.6f;
    private const float ShineSeconds = 0.6f;
    private const float SunInButton = 0.3f; // scale

    private static readonly Vector2 Rose = new(116, 118); // of the can, from its foot
    private static readonly Vector2 Nozzle = new(92, 154); // of the spray
    private static readonly Vector2 SunHigh = new(540, 1560);
    private static readonly Vector2 SunLow = new(190, 400);
    private static readonly Color Sunlight = Color.Parse("#FFD84A").WithAlpha(0.22f);

    private readonly Outcome _outcome = new();
    private readonly Sprite _can = new() { Picture = Art.Get("board/garden-can") };
    private readonly Sprite _water = new() { Picture = Art.Get("board/garden-pour") };
    private readonly Sprite _spray = new() { Picture = Art.Get("board/garden-spray") };
    private readonly Sprite _mist = new() { Picture = Art.Get("board/garden-mist") };
    private readonly Sprite _sun = new() { Picture = Art.Get("board/garden-sun") };
    private readonly Particles _splash = Ui.Effect("watering");
    private Group _light;

    public bool IsPlaying => _outcome.IsExpected;

    public static FarmBoostFx Template() => Ui.View<FarmBoostFx>(fx => Ui.Area(
        (fx._light = Ui.Group(
            Ui.Patch(Sunlight).Fill(),
            Ui.Rays(2600, Color.White.WithAlpha(0.35f)).CentreAt(SunHigh.X, Screen.Height - SunHigh.Y))).Hidden(),
        fx._water.Put().Hidden(), fx._can.Put().Hidden(), fx._splash.Put(),
        fx._spray.Put().With(fx._mist.Put(Nozzle.X, Nozzle.Y).Hidden()).Hidden(),
        fx._sun.Put().Hidden()).Also(fx._outcome));

    /// <param name="plant">For water and spray.</param>
    /// <param name="onFinished">Runs in any case, at the latest when the farm is left.</param>
    public void Play(FarmBoostType type, SceneObject plant, Action onFinished)
    {
        var play = type switch
        {
            FarmBoostType.Sun => Shine(),
            FarmBoostType.Water => Pour(plant.Transform.Point),
            _ => Squirt(plant.Transform.Point),
        };
        play.Unscaled().Then(_outcome.Come);
        _outcome.Expect(() =>
        {
            play.Kill();
            foreach (var part in Object.Children)
                part.Active = part == _splash.Object;
            onFinished();
        });
    }

    private Sequence Pour(Vector2 plant)
    {
        var can = _can.Transform;
        var rose = plant + new Vector2(0, PourHeight);
        can.Point = rose - Vector2.Transform(Rose, Matrix3x2.CreateRotation(PourAngle * MathF.PI / 180));
        (can.LocalScale, can.LocalRotation, _can.Object.Active) = (Vector2.Zero, 0, true);
        (_water.Transform.Point, _splash.Transform.Point) = (rose, plant);
        return this.Sequence()
            .Append(can.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack))
            .Insert(WaterSoundDelay, () => AudioManager.Instance.PlaySound(AudioType.FarmWater))
            .Append(can.RotateTo(PourAngle, AppearSeconds).Ease(Ease.OutBack))
            .Append(() =>
            {
                _water.Object.Active = true;
                _splash.Play();
            })
            .Append(can.PunchRotation(5, PourSeconds, vibrato: 5))
            .Append(() => _water.Object.Active = false)
            .Append(can.ScaleTo(0, AppearSeconds).Ease(Ease.InBack));
    }

    private Sequence Squirt(Vector2 plant)
    {
        var (spray, mist) = (_spray.Transform, _mist.Transform);
        var side = plant.X < Screen.Width / 2 ? -1 : 1; // it stands towards the middle, where there is room
        spray.Point = plant + new Vector2(-side * (SprayDistance + Nozzle.X), 0);
        (spray.LocalScale, _spray.Object.Active) = (Vector2.Zero, true);
        AudioManager.Instance.PlaySound(AudioType.FarmSpray);
        var squirts = this.Sequence().Append(spray.ScaleTo(new Vector2(side, 1), AppearSeconds).Ease(Ease.OutBack));
        for (var i = 0; i < Squirts; i++)
        {
            squirts
                .Append(() => (_mist.Object.Active, mist.LocalScale, _mist.Look) = (true, new(0.25f), default))
                .Append(mist.ScaleTo(1, SquirtSeconds).Ease(Ease.OutCubic))
                .Join(_mist.FadeTo(0, SquirtSeconds).Ease(Ease.InQuad))
                .Join(spray.PunchRotation(9 * side, SquirtSeconds));
        }

        return squirts.Append(spray.ScaleTo(0, AppearSeconds).Ease(Ease.InBack));
    }

    private Sequence Shine()
    {
        var sun = _sun.Transform;
        (sun.Point, sun.LocalScale, _sun.Object.Active) = (SunLow, new(SunInButton), true);
        (_light.Alpha, _light.Object.Active) = (0, true);
        AudioManager.Instance.PlaySound(AudioType.FarmSun);
        return this.Sequence()
            .Append(sun.MoveTo(SunHigh, RiseSeconds).Ease(Ease.OutBack, 1))
            .Join(sun.ScaleTo(0.84f, RiseSeconds))
            .Join(_light.FadeTo(1, RiseSeconds))
            .Append(sun.PunchScale(0.1f, ShineSeconds, vibrato: 3))
            .Append(sun.ScaleTo(0, AppearSeconds).Ease(Ease.InBack))
            .Join(_light.FadeTo(0, AppearSeconds));
    }
}
