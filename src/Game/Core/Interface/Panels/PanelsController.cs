namespace TobHelper;

/// <summary>
/// Shows the panel that belongs to the state of the game. The others close only when it is fully visible, so that the screen
/// is never empty.
/// </summary>
public sealed class PanelsController(params StatePanelPair[] panels) : Component
{
    public void Construct(SignalBus signalBus)
    {
        foreach (var pair in panels)
            pair.panel.OnOpened += CloseOthers;
        signalBus.Subscribe<GameStateSignal>(signal => GetPanel(signal.state)?.Open());
    }

    /// <summary>The panel of a state. Null if it has none: then the current panel stays.</summary>
    public IPanel GetPanel(GameState state) => Array.Find(panels, pair => pair.state == state).panel;

    private void CloseOthers(IPanel opened)
    {
        foreach (var pair in panels)
        {
            if (pair.panel != opened)
                pair.panel.Close();
        }
    }
}

public readonly record struct StatePanelPair(GameState state, IPanel panel);
