namespace TobHelper;

/// <summary>Reports what belongs to no mode: the way into the menu, and every change of what the player owns.</summary>
public sealed class GlobalAnalyticsListener(SignalBus signalBus, Analytics analytics, GameLoop loop) : IInitializable, IDisposable
{
    public void Initialize()
    {
        loop.SceneOpened += OnSceneOpened;
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    public void Dispose()
    {
        loop.SceneOpened -= OnSceneOpened;
        signalBus.Unsubscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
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

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (!signal.resourceInfo.IsUndefined && signal.value != 0)
            analytics.ResourceFlow(new($"{signal.type}", (int)signal.value, (int)signal.total, signal.resourceInfo));
    }
}
