using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Switches the speed of the fight while there is speed-up time. Every wave begins fast; a choice lasts for one wave.</summary>
public sealed class GameSpeedButton : Component
{
    private const float Scale = 1.13f; // of the button without its signs
    private const float RockingDegrees = 10;
    private const float RockingSeconds = 0.6f;

    private BaseButton _button;
    private Image _icon;
    private SceneObject _rays;
    private RemainingTimeLabel _remainingTime;
    private SceneObject _free;
    private Badge _notification;
    private TimeToSee _timeToSee;

    private SignalBus _signalBus;
    private GameSpeedManager _manager;
    private TimeManager _timeManager;
    private ChapterManager _chapterManager;
    private FirstLevels _firstLevels;
    private bool _isFast;

    internal static GameSpeedButton Template() => Ui.View<GameSpeedButton>(view => Ui.Area(
        Ui.Scaled(Scale, view._button = Ui.IconButton(view._icon = Ui.Image("icons/speed-normal")).With(
            view._rays = Ui.Area(Ui.Rays(150, Color.White.WithAlpha(0.4f))).Fill(10).Also(new Clip { Corner = 20 }),
            Ui.Scaled(1 / Scale, Ui.Area(
                (view._remainingTime = Ui.Countdown()).At(left: 0, top: 118, right: 0),
                view._free = Ui.Pill(Ui.Label(free)).At(top: 118),
                (view._notification = Ui.Badge()).At(top: -12, right: 32)).Size(200, 166)).At(top: 0))
            .Also(view._timeToSee = new TimeToSee())).At(top: 0)).Size(200, 166).Hidden()); // many press "Fight" twice

    public void Construct(
        SignalBus signalBus, GameSpeedManager manager, TimeManager timeManager, ChapterManager chapterManager, FirstLevels firstLevels)
    {
        _signalBus = signalBus;
        _manager = manager;
        _timeManager = timeManager;
        _chapterManager = chapterManager;
        _firstLevels = firstLevels;
        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _button.Clicked += OnClicked;
        _remainingTime.OnFinish += _ => OnTimeOver();
    }

    protected override void OnEnabled()
    {
        _manager.Check();
        SetSpeed(_manager.IsActive);
    }

    protected override void OnUpdate()
    {
        if (Loop.Time.Scale == 0)
            _manager.Extend(Loop.Time.UnscaledDelta);
    }

    protected override void OnDisabled() => Rest();

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state == WaveState.Constructing)
            Object.Active = false;
        else if (signal.state == WaveState.Playing)
            Object.Active = _chapterManager.EndlessLevelIndex >= _firstLevels.GameSpeed;
    }

    private void OnClicked()
    {
        if (_manager.IsActive)
            SetSpeed(!_isFast);
        else if (_manager.HasFree())
        {
            _manager.TakeFree();
            SetSpeed(true);
            _timeToSee.Begin(); // many press twice, and would switch it off again
        }
        else
            Scene.Popup<GameSpeedPopup>().Show(onHide: () => SetSpeed(_manager.IsActive));
    }

    private void OnTimeOver()
    {
        _manager.Check();
        SetSpeed(false);
    }

    private void SetSpeed(bool isFast)
    {
        _isFast = isFast;
        _timeManager.SetSpeedUpActiveness(isFast);
        _icon.Picture = Art.Get(isFast ? "icons/speed-fast" : "icons/speed-normal");
        _rays.Active = isFast;
        _free.Active = !_manager.IsActive && _manager.HasFree();
        _notification.IsOn = !_manager.IsActive && !_manager.HasFree() && _manager.HasAd();
        _remainingTime.Object.Active = _manager.IsActive && !_manager.HasInfinite();
        if (_remainingTime.Object.Active)
            _remainingTime.SetRemainingTimeFetcher(_manager.GetRemainingTime);

        Rest();
        if (!isFast)
        {
            _icon.Transform.LocalRotation = -RockingDegrees;
            _icon.Transform.RotateTo(RockingDegrees, RockingSeconds).Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo);
        }
    }

    private void Rest()
    {
        _icon.Transform.KillTweens();
        _icon.Transform.LocalRotation = 0;
    }
}
