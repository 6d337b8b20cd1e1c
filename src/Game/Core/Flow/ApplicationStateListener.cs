namespace TobHelper;

/// <summary>
/// Saves at once whenever the player might not come back: when the window is left, minimised or closed. Whoever keeps something that
/// changes with time writes it down when the game pauses.
/// </summary>
public sealed class ApplicationStateListener(GameLoop loop, IStorage storage, SignalBus signalBus) : IInitializable
{
    public void Initialize() => loop.WindowChanged += OnWindowChanged;

    private void OnWindowChanged(WindowNews news)
    {
        if (news is WindowNews.Minimised or WindowNews.Restored or WindowNews.Closing)
            signalBus.Fire(new ApplicationPauseSignal(isPaused: news != WindowNews.Restored));
        if (news is WindowNews.Minimised or WindowNews.FocusLost or WindowNews.Closing)
            storage.SaveNow();
    }
}
