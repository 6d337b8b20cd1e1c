namespace Sproutmere.Pinball;

/// <summary>The cannon at the foot of the lane. It kicks and flashes with each ball; its lamp shines until the first one of a volley.</summary>
public sealed class Launcher : Component
{
    private const float Kick = 0.14f; // units
    private const float FlashDuration = 0.1f;

    private readonly Sprite _lamp = PinballBoard.Picture("pinball/light-side", new(0, -120)).Hidden();
    private readonly Sprite _flash = PinballBoard.Picture("pinball/flash-1", order: PinballBoard.Balls + 1).Hidden();
    private SignalBus _signalBus;
    private Vector2 _place;

    public static Launcher Template(Vector2 muzzle)
    {
        var launcher = PinballBoard.Picture("pinball/launcher", muzzle).Object.Add(new Launcher { _place = muzzle });
        launcher._flash.Transform.LocalScale = launcher._lamp.Transform.LocalScale = Vector2.One;
        return launcher.With(launcher._lamp, launcher._flash);
    }

    public void Construct(SignalBus signalBus) => _signalBus = signalBus;

    protected override void OnCreated()
    {
        _signalBus.Subscribe<BallSpawnedSignal>(OnSpawned);
        _signalBus.Subscribe<LauncherStateChangedSignal>(signal => _lamp.Object.Active |= signal.StateType == LauncherStateType.Ready);
    }

    private void OnSpawned(BallSpawnedSignal signal)
    {
        _lamp.Object.Active = false;
        Transform.KillTweens();
        Transform.LocalPoint = _place - new Vector2(0, Kick);
        Transform.MoveLocalTo(_place, 0.12f).Ease(Ease.OutBack);

        _flash.KillTweens();
        _flash.Transform.KillTweens();
        _flash.Picture = Art.Get($"pinball/flash-{Loop.Random.Range(1, 4)}");
        _flash.Transform.LocalRotation = Loop.Random.Range(0f, 360f);
        _flash.Transform.LocalScale = new(0.4f);
        _flash.Look = default;
        _flash.Object.Active = true;
        var size = Loop.Random.Range(0.8f, 1.3f);
        this.Sequence()
            .Append(_flash.Transform.ScaleTo(size, FlashDuration * 0.35f).Ease(Ease.OutQuad))
            .Append(_flash.Transform.ScaleTo(size * 0.6f, FlashDuration * 0.65f).Ease(Ease.InQuad))
            .Join(_flash.FadeTo(0, FlashDuration * 0.65f).Ease(Ease.InQuad))
            .Then(() => _flash.Object.Active = false);
    }
}
