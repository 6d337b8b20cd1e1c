namespace TobHelper;

/// <summary>The menu. Whenever it comes up, the game stands by, and what has waited for the menu may show itself.</summary>
public sealed partial class MainMenuPanel : IPanel
{
    private const GameMode SideModes = GameMode.PvP | GameMode.Endless | GameMode.SprinklerScramble;

    private SignalBus _signalBus;
    private GameManager _gameManager;

    public override bool IsDefaultOpen => true;

    internal TabsUI Tabs { get; set; }

    public void Construct(SignalBus signalBus, GameManager gameManager) => (_signalBus, _gameManager) = (signalBus, gameManager);

    protected override void OnInit()
    {
        if (Tabs.IsBuildFinished.Value)
            ReturnToModes();
        else
            Tabs.IsBuildFinished.OnChanged += _ => ReturnToModes();
    }

    protected override void OnEnabled()
    {
        _gameManager.ChangeState(GameState.StandBy);
        _signalBus.Fire(new MainMenuPanelOpenedSignal(this));
    }

    // After a side mode, the player returns to the page it was started from.
    private void ReturnToModes()
    {
        if (!PresentMode.TryReturn() || (GameManager.Mode & SideModes) == 0 || GameManager.Mode.HasFlag(GameMode.Default))
            return;

        Tabs.ShowTabContent(TabContentType.GameModes);
        if (GameManager.Mode.HasFlag(GameMode.PvP))
            Object.Find<GameModeContentView>().Open(GameMode.PvP); // there the cups of the match are counted
    }
}
