namespace TobHelper;

/// <summary>
/// Shows the panel that belongs to the state of the game. As soon as one stands there in full, the others go, so that there is
/// never nothing to be seen.
/// </summary>
public sealed class PanelsController(params StatePanelPair[] panels) : Component
{
    public void Construct(SignalBus signalBus)
    {
        foreach (var pair in panels)
            pair.panel.OnOpened += CloseOthers;
        signalBus.Subscribe<GameStateSignal>(signal => GetPanel(signal.state)?.Open());
    }

    /// <summary>The panel of a state, or null: then the present one stays.</summary>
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
