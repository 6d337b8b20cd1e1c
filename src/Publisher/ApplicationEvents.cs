using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>What becomes of the window, for the publisher's services.</summary>
public sealed class ApplicationEvents
{
    public ApplicationEvents(GameLoop loop) => loop.WindowChanged += Hear;

    /// <summary>Raised with whether the game went out of sight.</summary>
    public event Action<bool>? ApplicationPaused;

    /// <summary>Raised with whether the game has the keyboard now.</summary>
    public event Action<bool>? ApplicationFocused;

    public event Action? ApplicationQuit;

    private void Hear(WindowNews news)
    {
        switch (news)
        {
            case WindowNews.Minimised or WindowNews.Restored:
                ApplicationPaused?.Invoke(news == WindowNews.Minimised);
                break;
            case WindowNews.FocusLost or WindowNews.FocusGained:
                ApplicationFocused?.Invoke(news == WindowNews.FocusGained);
                break;
            case WindowNews.Closing:
                ApplicationQuit?.Invoke();
                break;
        }
    }
}
