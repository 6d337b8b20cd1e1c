using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The display of a match: the time, the player's heroes and money, his tools and his cards.</summary>
public sealed class EndlessGamePanel : IPanel, ISceneService, ICoinCounter
{
    private const float AnnouncementSeconds = 1.8f;
    private const float AnnouncementFadeSeconds = 0.3f;
    private const float HeroHeight = 72; // at the counter

    private Label _plantCounter;
    private SceneObject _heroSign;
    private Label _announcement;
    private CoinParticleController _coinFlight;
    private BossApproachWarningView _bossApproachWarningView;
    private int _shownHeroes = -1;
    private Toast _advice; // once in a match
    private EndlessMatchController _match;
    private EndlessModeSettings _settings;
    private SoldierManager _soldierManager;

    public static SceneObject Template() => Ui.Panel<EndlessGamePanel>(panel =>
    {
        var deck = EndlessDeckController.Template();
        return
        [
            BossWarningView.Template(),
            SettingsButton.Template("icons/pause").At(left: 32, top: 30),
            EndlessTimeCounter.Template().At(top: 20).Also(new SeeThrough()),
            ExpBarElement.Template().At(top: 143).Also(new SeeThrough()),
            (panel._plantCounter = Ui.Label("", 36)).On("ui/pill", new(102, 0, 27, 0)).Height(60)
                .With(panel._heroSign = Ui.Area().Size(0).At(left: 40, bottom: 2)).At(left: 32, top: 172).Also(new SeeThrough()),
            Ui.Column(14, Align.Stretch,
                Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false),
                Ui.CurrencyLabel(CurrencyType.SkipIts, hasShop: false).Also(new NeedMoreSkipItButton())).Width(206).At(top: 30, right: 28).Also(new SeeThrough()),
            GameSpeedButton.Template().CentreAt(968, 760).Also(new SeeThrough()),
            deck.Object,
            new HammerButton(hasUnplacedPlant: () => true).CentreAt(1006, 1360), // the cards never run out
            new ShovelButton().CentreAt(1006, 1508),
            (panel._announcement = Ui.Label("", 104)).Height(140).At(left: 40, top: 530, right: 40).Hidden(),
            panel._coinFlight = Ui.CoinFlight(Ui.IconOf(CurrencyType.Coin), deck.CoinBar.Coins.Attractor),
            panel._bossApproachWarningView = BossApproachWarningView.Template(),
        ];
    });

    public void Construct(EndlessMatchController match, EndlessModeSettings settings, SoldierManager soldierManager, SignalBus signalBus)
    {
        (_match, _settings, _soldierManager) = (match, settings, soldierManager);
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        signalBus.Subscribe<GameplayPauseSignal>(OnPaused);
    }

    public CoinParticleController GetCoinParticleController() => _coinFlight;

    public void ShowBossApproach(EnemySettings boss) => _bossApproachWarningView.Show(boss);

    protected override void OnUpdate()
    {
        if (_match.PlayerSoldiers.Count == _shownHeroes)
            return;

        _shownHeroes = _match.PlayerSoldiers.Count;
        _plantCounter.Text = $"{_shownHeroes}/{_settings.MaxPlantCount}";
        if (_match.CanSpawnPlants || _advice != null)
            return;

        _plantCounter.Transform.PunchScale(0.3f, 0.5f);
        _advice = Toast.Show(LocalizationService.Get(field_full));
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Playing)
            return;

        _heroSign.With(Ui.Figure(_soldierManager.GetVariantInfo(_match.Heroes[0]).path, HeroHeight)); // so that nobody takes the number for that of the enemies
        Announce(LocalizationService.Get(survive_time, EndlessTimeCounter.Format((int)_match.Settings.timeToSurvive)));
    }

    // It would lie over the cards of a new level. Whoever couldn't read it to its end is told again.
    private void OnPaused(GameplayPauseSignal signal)
    {
        if (!signal.IsPaused || !_advice.Exists())
            return;

        _advice.Leave();
        _advice = null;
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        _advice?.Leave();
        if (signal.win)
            Announce(LocalizationService.Get(time_is_up));
    }

    private void Announce(string text)
    {
        _announcement.Text = text;
        _announcement.Object.Active = true;
        _announcement.Transform.LocalScale = Vector2.Zero;
        this.Sequence()
            .Append(_announcement.Transform.ScaleTo(1, AnnouncementFadeSeconds).Ease(Ease.OutBack))
            .Wait(AnnouncementSeconds)
            .Append(_announcement.Transform.ScaleTo(0, AnnouncementFadeSeconds).Ease(Ease.InBack))
            .Append(() => _announcement.Object.Active = false);
    }
}
