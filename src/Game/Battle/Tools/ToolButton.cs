using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Takes a tool in hand. If there is no use left, it sells one for an ad or for gems.</summary>
public abstract class ToolButton : Component
{
    private const float WidestText = 96; // or the pills of neighbours overlap

    private readonly BaseButton _button;
    private readonly Image _picture;
    private readonly Image _lock = Ui.Image("icons/lock").Size(52).At(top: -14, right: -14);
    private readonly RewardedAdCostVisual _adCost = Ui.AdSign(46);
    private readonly Label _text = Ui.Label("", 30);
    private readonly Image _rays = Ui.Rays(250, Color.Parse("#FFC93C"));

    private BattleRules _rules;
    private DragDropController _hand;
    private ToolManager _tool;
    private ToolManager _other;
    private PowerUpBubble _bubble;
    private Tween _breathing;
    private double _putAwayAt; // with a press on this button
    private bool _costsAd;
    private int _price;

    protected ToolButton(string picture)
    {
        _button = Ui.CreamButton(_picture = Ui.Image(picture));
        Ui.Area(
            _rays.CentreAt(50, 50),
            _button.With(Ui.Row(0, _text, _adCost).On("ui/pill", new(14, 2, 14, 2)).At(bottom: -30), _lock).Fill())
            .Size(99, 106).Also(new LanguageListener(UpdateButton)).Also(this);
    }

    /// <summary>Whether this tool is the best next step.</summary>
    protected virtual bool IsSuggested => false;

    private bool IsFree => _tool.GetAmount() > 0;

    public void Construct(BattleRules rules, DragDropController hand) => (_rules, _hand) = (rules, hand);

    protected void SetUp(SignalBus signalBus, ToolManager tool, ToolManager other, PowerUpBubble bubble)
    {
        (_tool, _other, _bubble) = (tool, other, bubble);
        _button.Pressed += OnPressed;
        _button.Clicked += OnClicked;
        _button.Draggable = true; // as the cards below are
        _button.DragStarted += OnDragged;
        _button.DragEnded += tool.Drop;
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<StageEndedSignal>(_ => Object.Active = false);
        _adCost.Ad = tool.AdUnit;
        tool.OnStateChanged += UpdateButton;
        other.OnStateChanged += UpdateButton;
    }

    protected override void OnEnabled() => UpdateButton();

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        var canBuild = _rules.BuildsDuringFight || signal.state != WaveState.Playing && signal.index >= _tool.Settings.showWave - 1;
        Object.Active = canBuild && (_tool.IsUnlocked() || _tool.IsLockedView());
    }

    /// <summary>Also called when there are other plants to place.</summary>
    public void UpdateButton()
    {
        _breathing?.Kill();
        Transform.LocalScale = Vector2.One;
        (_costsAd, _price) = (_tool.CostsAd, _tool.Cost);
        var isLocked = _tool.IsLockedView();
        _lock.Object.Active = isLocked;
        _picture.Look = new Look { Grey = isLocked ? 1 : 0 };
        _button.Interactable = !_tool.IsActive && !_other.IsActive;
        _adCost.Object.Active = !isLocked && !IsFree && _costsAd;
        _text.Object.Active = !_adCost.Object.Active;
        _text.Text = isLocked ? LocalizationService.Get(unlocks_at_level_short, _tool.Settings.unlockLevel)
            : !IsFree ? $"<sprite=3> {_price}"
            : _tool.IsFirstUse() ? $"<color=#B8F25C>{LocalizationService.Get(free, CaseStyle.UpperCase)}</color>"
            : $"{_tool.GetAmount()}";
        _text.Width(MathF.Min(WidestText, _text.Measure(float.PositiveInfinity).X));
        _text.Look = new Look { Grey = isLocked || IsFree || _tool.CanPay(_price) ? 0 : 1 };
        _rays.Object.Active = !isLocked && _button.Interactable && IsSuggested;
        if (isLocked)
            return;

        if (!IsFree && !_tool.IsUnlocked())
            Object.Active = false;
        else if (_rays.Object.Active)
            _breathing = Transform.DOBreath(duration: 0.5f);
        else if (IsFree && _button.Interactable)
            _breathing = Transform.DOBreath();
    }

    private void OnPressed()
    {
        if (_tool is { IsActive: true, CanCancel: true })
            _putAwayAt = Loop.Time.UnscaledSeconds;
    }

    private void OnDragged()
    {
        if (_button.IsInteractable && !_hand.TakesPress && !_tool.IsLockedView())
            _tool.Activate();
    }

    private void OnClicked()
    {
        if (_hand.TakesPress || Loop.Pointer.PressedAt < _putAwayAt + WorldMaskController.SecondsOfDoubleClick)
            return;

        if (_tool.IsLockedView())
            _bubble.ShowInfo(_picture.Picture, MenuButton.DescribeLock(_tool.Settings.unlockLevel));
        else if (_tool.FindObstacle() is { } obstacle) // so none is sold either
            _bubble.ShowInfo(_picture.Picture, LocalizationService.Get(obstacle));
        else if (!IsFree && _costsAd)
        {
            if (!Loop.Pointer.IsAnswered) // or the press only closed a bubble
                _tool.WatchAd();
        }
        else if (!IsFree && !_tool.CanPay(_price))
            _tool.TryBuy(_price); // offers gems
        else if (!IsFree)
        {
            var price = _price;
            Scene.Popup<ConfirmTooltip>().SetButtonText($"<sprite=3> {price}").PointAt(_button.ScreenPoint)
                .Pop(() => _tool.TryBuy(price));
        }
        else
            _tool.Activate();
    }
}

/// <summary>It draws attention when there is no room for the remaining plants.</summary>
/// <param name="hasUnplacedPlant">Whether there are any.</param>
public sealed class HammerButton(Func<bool> hasUnplacedPlant) : ToolButton("icons/hammer")
{
    private HammerManager _hammer;

    protected override bool IsSuggested => hasUnplacedPlant() && _hammer.IsOnlyWayToRoom();

    public void Construct(SignalBus signalBus, HammerManager hammer, ShovelManager shovel, PowerUpBubble bubble)
    {
        _hammer = hammer;
        SetUp(signalBus, hammer, shovel, bubble);
        signalBus.Subscribe<PlaceableDroppedSignal>(_ => UpdateButton());
        signalBus.Subscribe<BlockerUnlockedSignal>(_ => UpdateButton());
    }
}

public sealed class ShovelButton() : ToolButton("icons/shovel")
{
    public void Construct(SignalBus signalBus, HammerManager hammer, ShovelManager shovel, PowerUpBubble bubble) =>
        SetUp(signalBus, shovel, hammer, bubble);
}
