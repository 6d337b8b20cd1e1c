using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Tells who has won a round: both players shoot in, and the loser loses a heart.</summary>
public sealed class PvPRoundInfo : Component
{
    private const float SecondsToLook = 1.4f;

    private Group _veil;
    private SceneObject _title;
    private Label _wonText;
    private Label _lostText;
    private SideBand _opponentBand;
    private SideBand _playerBand;
    private LifeHearts _opponentLives;
    private LifeHearts _playerLives;
    private SceneObject _seam;
    private PvPManager _manager;

    public static PvPRoundInfo Template() => Ui.View<PvPRoundInfo>(info => Ui.Area(
        info._veil = Ui.Group(Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.55f)).Fill()),
        info._title = Ui.Area(
            (info._wonText = Ui.Label(round_won, Ui.Golden(140))).Fill(),
            (info._lostText = Ui.Label(round_lost, 140)).Fill()).Size(1000, 170).CentreAt(540, 404),
        info._opponentBand = SideBand.Template(isOpponents: true, 789, 420, new(868, 763), 232, new(366, 718), Align.Centre,
            (info._opponentLives = LifeHearts.Template(106, 24, isOpponents: true)).CentreAt(366, 866)),
        info._playerBand = SideBand.Template(isOpponents: false, 1211, 420, new(212, 1206), 232, new(722, 1134), Align.Centre,
            (info._playerLives = LifeHearts.Template(106, 24, isOpponents: false)).CentreAt(722, 1282)),
        info._seam = Ui.Area(
            Bolt("fx/lightning-1", 94).CentreAt(210, 1004),
            Bolt("fx/lightning-2", -86).CentreAt(870, 966),
            Ui.Image("ui/versus").Size(190, 212).CentreAt(535, 992))).Hidden());

    public void Construct(PvPManager manager) => _manager = manager;

    /// <summary>Ends when it is gone.</summary>
    /// <param name="playerLives">What is left after the round.</param>
    /// <param name="opponentLives">The same.</param>
    public async Task Show(bool isWon, int playerLives, int opponentLives)
    {
        _opponentBand.ShowOpponent(_manager);
        _playerBand.ShowPlayer(_manager);
        _playerLives.Count = playerLives + (isWon ? 0 : 1);
        _opponentLives.Count = opponentLives + (isWon ? 1 : 0);
        (_wonText.Object.Active, _lostText.Object.Active) = (isWon, !isWon);

        Object.Active = true;
        _veil.Alpha = 0;
        _title.Transform.LocalScale = _seam.Transform.LocalScale = Vector2.Zero;
        _opponentBand.Hide();
        _playerBand.Hide();
        AudioManager.Instance.PlaySound(isWon ? AudioType.PvPWinRound : AudioType.PvPLoseRound);
        await this.Sequence()
            .Append(_opponentBand.Enter()).Join(_veil.FadeTo(1, 0.3f))
            .Append(_playerBand.Enter())
            .Append(_seam.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Join(_title.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Wait(0.5f)
            .Append(() => (isWon ? _opponentLives : _playerLives).Break(isWon ? opponentLives : playerLives))
            .Wait(SecondsToLook)
            .Append(_title.Transform.ScaleTo(0, 0.2f)).Join(_seam.Transform.ScaleTo(0, 0.2f))
            .Append(_opponentBand.Leave()).Join(_playerBand.Leave()).Join(_veil.FadeTo(0, 0.4f)).Task;
        Object.Active = false;
    }

    private static SceneObject Bolt(string picture, float degrees) => Ui.Image(picture).Size(120, 430).Turn(degrees);
}
