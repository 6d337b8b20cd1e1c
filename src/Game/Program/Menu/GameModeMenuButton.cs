using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Leads from the play page to the side modes. Until the first one opens, it says at which level that happens.</summary>
public sealed class GameModeMenuButton : Component
{
    private BaseButton _button;
    private LocalizedRichText _text;
    private Badge _notification;
    private Tween _shine;
    private TabsNavigator _tabsNavigator;
    private SignalBus _signalBus;
    private GameModeManager _gameModeManager;
    private bool _isActive;

    public static GameModeMenuButton Template() => Ui.View<GameModeMenuButton>(menu =>
        (menu._button = Ui.SideButton("icons/mode/pvp", menu._text = Ui.Label(modes, 32)))
            .With((menu._notification = Ui.Badge()).At(top: -16, right: -16)));

    public void Construct(SignalBus signalBus, GameModeManager gameModeManager, TabsNavigator tabsNavigator = null) =>
        (_tabsNavigator, _signalBus, _gameModeManager) = (tabsNavigator, signalBus, gameModeManager);

    protected override void OnCreated()
    {
        _button.Clicked += OnClicked;
        _signalBus.Subscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);
        if (_gameModeManager.IsAnyActive())
            Activate();
        else
            ShowLocked();
    }

    protected override void OnStarted() => _notification.IsOn = _gameModeManager.HasAnyNotification();

    private void ShowLocked()
    {
        _button.IsGrey = true;
        if (_gameModeManager.GetFirstModeActivationLevel() is < int.MaxValue and var level)
            _text.SetKey(unlocks_at_level_short).SetValue(level).SetText();
    }

    private void Activate()
    {
        _isActive = true;
        _button.IsGrey = false;
        _text.SetKey(modes).SetText();
        Object.Add(new UIBounceScaleAnimation());
    }

    private void OnFeatureUnlocked(FeatureUnlockedSignal signal)
    {
        if (_isActive || !GameModeFeatureMap.IsGameMode(signal.feature) || !_gameModeManager.IsAnyActive())
            return;

        Activate();
        _shine = _button.Object.Get<Image>().Glint(0.8f).Loops(-1).Unscaled();
    }

    private void OnClicked()
    {
        if (!_isActive)
        {
            Toast.Show(GameModesTabButton.DescribeLock(_gameModeManager));
            return;
        }

        _tabsNavigator.ShowTabContent(TabContentType.GameModes);
        _shine?.Kill();
        _notification.IsOn = false;
    }
}
