namespace Sproutmere;

/// <summary>
/// Shows how an opponent is found, who is already known, and leads into the match. There is no way back, but a press shortens the way.
/// </summary>
public sealed class PvPMatchmakingPopup : IPopup, IOnDemand
{
    private const float LeastSeconds = 0.8f; // of the search
    private const float MostSeconds = 1.4f;
    private const float SecondsToSeeOpponent = 1.2f;
    private const float LeastSecondsToSeeOpponent = 0.4f; // for those in a hurry
    private const float SlideSeconds = 0.5f;
    private const float Tilt = 5.5f; // degrees, of the line between the two

    private readonly SceneObject _loadingView = LoadingView.Template(isTransparent: false);
    private SceneObject _opponentSide;
    private SceneObject _playerSide;
    private MMParticipantHud _playerHud;
    private OpponentReel _reel;
    private PvPSearchingText _searchingText;
    private Particles _streaks;
    private Particles _foundRays;
    private Image _versus;

    private PvPManager _manager;
    private PvPOpponentProfileRepository _opponents;

    public static SceneObject Template() => Ui.Overlay<PvPMatchmakingPopup>(popup =>
    [
        Ui.Patch(Color.Parse("#2A1230")).Fill().Solid(),
        popup._loadingView,
        popup._playerSide = Ui.Area(
            Side("ui/side-player").CentreAt(540, 1840),
            (popup._playerHud = MMParticipantHud.Template()).CentreAt(540, 1502)),
        popup._opponentSide = Ui.Area(
            Side("ui/side-enemy").CentreAt(540, 140),
            Ui.Area(
                Ui.Patch(TextStyle.InkColor.WithAlpha(0.5f)).Fill(),
                Edge().At(left: 0, right: 0, top: 0),
                Edge().At(left: 0, right: 0, bottom: 0),
                popup._streaks = Ui.Effect("reel-streaks"),
                popup._foundRays = Ui.Effect("card-reveal"),
                (popup._reel = OpponentReel.Template()).Fill()).Height(600).At(left: 0, right: 0, top: 238),
            (popup._searchingText = PvPSearchingText.Template()).CentreAt(540, 138)),
        (popup._versus = Ui.Image("ui/versus")).Size(390, 435).CentreAt(530, 1028),
    ]);

    public void Construct(PvPManager manager, PvPOpponentProfileRepository opponents) =>
        (_manager, _opponents) = (manager, opponents);

    protected override void OnInit() => _reel.Arrived += () => GoToMatch().Forget();

    protected override void OnBeforeShow()
    {
        var league = _manager.LeagueManager.CurrentLeagueData;
        _loadingView.Active = false;
        _playerHud.Show(_manager.PlayerName, _manager.PlayerAvatar, league, _manager.LeagueManager.CupAmount);
        var opponent = _manager.CurrentOpponentProfile;
        var others = _opponents.CreateOpponentProfiles(OpponentReel.CardCount)
            .Where(profile => profile.avatar != opponent.avatar).Take(OpponentReel.CardCount - 1)
            .Select(profile => profile with { crownAmount = Loop.Random.Range(0, league.promotionThreshold) });
        _reel.StartScrolling([opponent, .. others], league, seconds: Loop.Random.Range(LeastSeconds, MostSeconds));
        _searchingText.ActivateSearching();
        _streaks.Play();
        AudioManager.Instance.PlaySound(AudioType.PvPSearching, loop: true);
        _versus.Transform.LocalScale = Vector2.Zero;
        _versus.Transform.ScaleTo(1, SlideSeconds).Ease(Ease.OutBack);
    }

    private async Task GoToMatch()
    {
        AudioManager.Instance.StopSound(AudioType.PvPSearching);
        AudioManager.Instance.PlaySound(AudioType.PvPOpponentFound);
        _searchingText.ShowFound();
        _streaks.Stop();
        _foundRays.Play();
        await this.Sequence().Wait(SecondsToSeeOpponent).HurriesWithPress(from: LeastSecondsToSeeOpponent).Task;

        // Each leaves to the side of the other. Behind them is already what the player sees next.
        _loadingView.Active = true;
        var exit = this.Sequence()
            .Append(_versus.Transform.ScaleTo(0, 0.35f).Ease(Ease.InBack))
            .Insert(0.15f, Slide(_playerSide, Screen.Width))
            .Insert(0.65f, Slide(_opponentSide, -Screen.Width));
        await Loop.Waits.While(() => exit.IsRunning, this);
        _manager.StartMatch();
    }

    private static Tween Slide(SceneObject side, float way) =>
        ((UiRect)side.Transform).MoveAnchoredXTo(way, SlideSeconds).Ease(Ease.InBack);

    private static SceneObject Side(string picture) => Ui.Image(picture).Size(1500, 1800).Turn(Tilt).With(
        Ui.Area(Ui.Rays(2400, Color.White.WithAlpha(0.4f))).Fill(20).Also(new Clip())).Object;

    private static Patch Edge() => Ui.Patch(TextStyle.InkColor).Height(10);
}
