using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>All in front of the second board: the crates on their belt, and the buttons.</summary>
public sealed class ConveyorView : Component
{
    private const float TickStep = 60;

    private readonly BaseButton _backButton = Ui.IconButton("icons/back"); // to the first board
    private readonly Label _ballsText = Ui.Label("", 42);
    private readonly RemainingTimeLabel _nextRun = Ui.Countdown(54);
    private readonly SceneObject _belt = new("Belt");
    private readonly SceneObject _ticks = new("Ticks");
    private readonly List<PCReward> _crates = [];
    private ConveyorBoard _board;
    private PinballConveyorManager _conveyor;
    private RewardManager _rewards;
    private GameManager _gameManager;
    private SignalBus _signalBus;

    public static SceneObject Template()
    {
        var (view, map) = (new ConveyorView(), new ConveyorMap());
        var hen = Ui.Figure("chicken", 190);
        hen.Swap("eyes", "face/eyes-happy");
        view._belt.Transform.LocalPoint = new(0, map.StripY * PinballMap.Unit);
        var ticks = Enumerable.Range(0, (int)(Screen.Width / TickStep) + 2)
            .Select(i => new Sprite { Picture = Art.Get("pinball/belt-tick") }.Put(i * TickStep, 0).Object);
        return new SceneObject("Conveyor screen").With(Ui.Canvas(CanvasOrder.Panels,
            new Sprite { Picture = Art.Get("pinball/conveyor-front") }.Put(0, Screen.Height),
            hen.Also(new Animator()).CentreAt(795, 250),
            Ui.Canvas(CanvasOrder.Panels, view._belt).Also(new Clip()),
            new Sprite { Picture = Art.Get("pinball/belt") }.Put(0, map.StripY * PinballMap.Unit),
            view._ticks.With([.. ticks]),
            Ui.Image("ui/tab").At(left: -12, right: -12, bottom: -12).Height(300),
            Ui.Scaled(0.84f, PushButtonUI.Template()).CentreAt(540, 1776),
            Ui.Pill("icons/pinball/ball", view._ballsText, 64).CentreAt(790, 1716),
            view._nextRun.CentreAt(540, 1240).Hidden(),
            view._backButton.CentreAt(72, 70),
            Ui.IconButton("icons/info").Also(new Explanation(pinball_help, conveyor_info)).CentreAt(1008, 70))).Add(view);
    }

    public void Construct(
        ConveyorBoard board, PinballConveyorManager conveyor, RewardManager rewards, GameManager gameManager,
        SignalBus signalBus) =>
        (_board, _conveyor, _rewards, _gameManager, _signalBus) = (board, conveyor, rewards, gameManager, signalBus);

    protected override void OnCreated()
    {
        _backButton.Clicked += () => _gameManager.LoadScene(Scenes.PinballScene);
        _signalBus.Subscribe<LauncherStateChangedSignal>(signal => Refresh(signal.StateType));
        _board.Landed += OnLanded;
        _nextRun.Sentence = next_reward_with_parameter;
        _nextRun.OnTick += _ =>
        {
            if (_conveyor.HasNextRun)
                _gameManager.LoadScene(Scenes.PinballConveyorScene);
        };
    }

    protected override void OnEnabled() => Loop.Back.EnterBehind(this, _backButton.Click);

    protected override void OnStarted()
    {
        AudioManager.Instance.PlayMusic(AudioType.FarmAmbiance);

        for (var i = 0; i < _conveyor.CrateCount; i++)
        {
            var crate = PCReward.Template(i % _conveyor.Wave.rewards.Count);
            _crates.Add(crate);
            _belt.With(crate);
            var reward = _conveyor.GetReward(crate.Number);
            crate.Show(_rewards.GetIcon(reward), RewardManager.GetAmountText(reward), _conveyor.GetMissing(crate.Number));
        }

        MoveBelt();
    }

    protected override void OnLateUpdate() => MoveBelt();

    private void Refresh(LauncherStateType state)
    {
        _ballsText.Text = $"{_conveyor.Balls}";
        _backButton.IsGrey = !(_backButton.Interactable = state is LauncherStateType.Ready or LauncherStateType.OutOfBallsGray);
        _nextRun.Object.Active = state == LauncherStateType.OutOfBallsGray;
        if (_nextRun.Object.Active)
            _nextRun.SetRemainingTimeFetcher(() => _conveyor.SecondsToRun);
    }

    private void MoveBelt()
    {
        for (var i = 0; i < _crates.Count; i++)
            _crates[i].Transform.LocalPoint = new(_conveyor.GetCrateX(i, _board.BeltShift), 0);
        _ticks.Transform.LocalPoint = new(-_board.BeltShift % TickStep, _belt.Transform.LocalPoint.Y);
    }

    private void OnLanded(int reward)
    {
        foreach (var crate in _crates.Where(crate => crate.Number == reward))
            crate.SetMissing(_conveyor.GetMissing(reward));
    }
}
