namespace TobHelper;

/// <summary>The menu. Whenever it comes up, the game stands by, and what has waited for the menu may show itself.</summary>
public sealed partial class MainMenuPanel : IPanel
{
    private SignalBus _signalBus;
    private GameManager _gameManager;
    private GameModeManager _modes;

    public override bool IsDefaultOpen => true;

    internal TabsUI Tabs { get; set; }

    public void Construct(SignalBus signalBus, GameManager gameManager, GameModeManager modes) =>
        (_signalBus, _gameManager, _modes) = (signalBus, gameManager, modes);

    protected override void OnInit()
    {
        if (Tabs.IsBuildFinished.Value)
            ChoosePage();
        else
            Tabs.IsBuildFinished.OnChanged += _ => ChoosePage();
    }

    protected override void OnEnabled()
    {
        _gameManager.ChangeState(GameState.StandBy);
        _signalBus.Fire(new MainMenuPanelOpenedSignal(this));
    }

    // After a side mode, the player returns to the page it was started from: to its own, unless that is a scene from which he comes.
    private void ChoosePage()
    {
        if (_modes.Get(GameManager.Mode) is not { IsBattle: true } mode)
            return;

        Tabs.ShowTabContent(TabContentType.GameModes);
        if (mode.MenuScene == null)
            Object.Find<GameModeContentView>().Open(mode.Mode);
    }
}
