namespace TobHelper;

/// <summary>Reports what belongs to no mode: the way into the menu, and every change of what the player owns.</summary>
public sealed class GlobalAnalyticsListener(SignalBus signalBus, Analytics analytics, GameLoop loop) : IInitializable, IDisposable
{
    public void Initialize()
    {
        loop.SceneOpened += OnSceneOpened;
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        signalBus.Subscribe<IEnergyChangedSignal>(OnEnergyChanged);
    }

    public void Dispose()
    {
        loop.SceneOpened -= OnSceneOpened;
        signalBus.Unsubscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        signalBus.Unsubscribe<IEnergyChangedSignal>(OnEnergyChanged);
    }

    private void OnSceneOpened(Scene scene)
    {
        if (scene.Name == $"{Scenes.MainMenu}")
            analytics.GameLoaded();
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        TobLogger.LogAlways($"GameState -> {signal.state}");
        if (signal.state == GameState.StandBy)
            analytics.MainMenuLoaded();
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal) =>
        ReportFlow($"{signal.type}", signal.value, signal.total, signal.resourceInfo);

    private void OnEnergyChanged(IEnergyChangedSignal signal) =>
        ReportFlow($"{signal.type}Energy", signal.value, signal.total, signal.resourceInfo);

    private void ReportFlow(string resource, float change, float total, ResourceInfo resourceInfo)
    {
        if (!resourceInfo.IsUndefined && change != 0)
            analytics.ResourceFlow(new(resource, (int)change, (int)total, resourceInfo));
    }
}
