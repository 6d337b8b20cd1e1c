namespace TobHelper;

/// <summary>Unlocks the tab of the side modes together with the first of them, and marks it as new until the player has looked.</summary>
public sealed class GameModesTabButton : Component
{
    private readonly SceneObject _newTag = Ui.NewTag().At(top: -14, right: 0).Hidden();
    private TabsUI _tabs;
    private SignalBus _signalBus;
    private GameModeManager _gameModeManager;

    private TabButtonUI Tab => Object.Get<TabButtonUI>();

    public void Construct(SignalBus signalBus, GameModeManager gameModeManager) =>
        (_signalBus, _gameModeManager) = (signalBus, gameModeManager);

    protected override void OnCreated()
    {
        _tabs = Object.FindAbove<TabsUI>();
        _tabs.OnTabChange += OnTabChange;
        _signalBus.Subscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);
        Object.Add(_newTag);
        if (_gameModeManager.IsAnyActive())
            Tab.Unlock();
        else
            Tab.Lock(() => FeatureLockView.DescribeLock(_gameModeManager.GetFirstModeActivationLevel()));
    }

    protected override void OnStarted() => _newTag.Active = !Tab.IsSelected && _gameModeManager.IsAnyRecentlyActivated();

    private void OnTabChange(int tab)
    {
        if (tab == Tab.Index)
            _newTag.Active = false;
    }

    private void OnFeatureUnlocked(FeatureUnlockedSignal signal)
    {
        if (_gameModeManager.GetByFeature(signal.feature) is not { IsBattle: true } || !_gameModeManager.IsAnyActive())
            return;

        Tab.Unlock();
        _newTag.Active = true;
    }
}
