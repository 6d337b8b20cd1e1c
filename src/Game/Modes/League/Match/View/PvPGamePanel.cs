namespace Sproutmere;

/// <summary>The display of a league match: both players with their lives, and what is shown between the fights.</summary>
public sealed class PvPGamePanel : IPanel, ISceneService
{
    private ParticipantHUD _hudPlayer;
    private ParticipantHUD _hudOpponent;
    private PvPManager _manager;

    public PvPGameDeckView Decks { get; private set; }
    public PvpTimeView Time { get; private set; }
    public PvPRoundInfo RoundInfo { get; private set; }

    public static SceneObject Template() => Ui.Panel<PvPGamePanel>(panel =>
    [
        (panel._hudPlayer = ParticipantHUD.Template(isOpponent: false)).At(left: 38, top: 22),
        (panel._hudOpponent = ParticipantHUD.Template(isOpponent: true)).At(right: 38, top: 22),
        SettingsButton.Template("icons/pause").CentreAt(540, 84),
        PvPEmojiPanel.Template(),
        panel.Time = PvpTimeView.Template(),
        panel.Decks = PvPGameDeckView.Template(),
        panel.RoundInfo = PvPRoundInfo.Template(),
    ]);

    public void Construct(PvPManager manager) => _manager = manager;

    public void ShowLives(int player, int opponent) => (_hudPlayer.Lives, _hudOpponent.Lives) = (player, opponent);

    protected override void OnInit()
    {
        _hudPlayer.Show(_manager.PlayerName, _manager.PlayerAvatar);
        _hudOpponent.Show(_manager.CurrentOpponentProfile.name, _manager.CurrentOpponentProfile.avatar);
    }
}
