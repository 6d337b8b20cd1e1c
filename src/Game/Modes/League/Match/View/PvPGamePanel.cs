namespace Sproutmere;

/// <summary>The display of a league match: both players with their lives, and what is shown between the fights.</summary>
public sealed class PvPGamePanel : IPanel, ISceneService
{
    private const float FadeSeconds = 0.3f;

    private Group _hud;
    private ParticipantHUD _hudPlayer;
    private ParticipantHUD _hudOpponent;
    private PvPGameDeckView _gameDeckView;
    private PvPManager _manager;

    public PvpTimeView Time { get; private set; }
    public PvPRoundInfo RoundInfo { get; private set; }

    public static SceneObject Template() => Ui.Panel<PvPGamePanel>(panel =>
    [
        panel._hud = Ui.Group(
            (panel._hudPlayer = ParticipantHUD.Template(isOpponent: false)).At(left: 38, top: 22),
            (panel._hudOpponent = ParticipantHUD.Template(isOpponent: true)).At(right: 38, top: 22),
            SettingsButton.Template("icons/pause").CentreAt(540, 84),
            PvPEmojiPanel.Template()),
        panel.Time = PvpTimeView.Template(),
        panel._gameDeckView = PvPGameDeckView.Template(),
        panel.RoundInfo = PvPRoundInfo.Template(),
    ]);

    public void Construct(PvPManager manager) => _manager = manager;

    /// <summary>Shows who plays against whom. Ends when the first round may begin.</summary>
    /// <param name="opponentDeck">The heroes whom the opponent is going to plant.</param>
    public async Task Introduce(IEnumerable<SoldierType> opponentDeck)
    {
        _hud.Alpha = 0;
        await _gameDeckView.Show(opponentDeck);
        _hud.FadeTo(1, FadeSeconds);
    }

    public void ShowLives(int player, int opponent) => (_hudPlayer.Lives, _hudOpponent.Lives) = (player, opponent);

    protected override void OnInit()
    {
        _hudPlayer.Show(_manager.PlayerName, _manager.PlayerAvatar);
        _hudOpponent.Show(_manager.CurrentOpponentProfile.name, _manager.CurrentOpponentProfile.avatar);
    }
}
