using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The page of the league: where the player stands, what waits for him, and the way into a match. When he comes from one, the cups that
/// it has brought or cost are counted here. The page of modes lends it the counters.
/// </summary>
public sealed class PvPContentView : IPopup, IOnDemand
{
    private const float SecondsBeforeCounting = 1;

    private PvPArena _arena;
    private PlayerMenuHud _playerHud;
    private PvPCupBar _cupBar;
    private PriceButton _battleButton;
    private PvPMatchTerms _terms;
    private CoinParticleController _cupFlight;

    private PvPManager _manager;
    private GameModesEnergyManager _energyManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [EnergyType.GameMode, CurrencyType.Gem];

    protected override string ScreenName => "main_tab_pvp";

    private PvPLeagueManager League => _manager.LeagueManager;

    public static SceneObject Template() => Ui.Overlay<PvPContentView>(page =>
    [
        (page._arena = PvPArena.Template(ground: 966, scale: 0.944f, ribbon: 726, new(214, 976, 340), new(862, 976, 340))).Solid(),
        (page._playerHud = PlayerMenuHud.Template()).At(left: 122, top: 156),
        new PvPLeaderboardButton().At(top: 156, right: 27),
        new PvPPassShopButton().At(left: 27, top: 352),
        (page._cupBar = PvPCupBar.Template()).At(top: 1152),
        DailyWinRewardView<PvPDailyWinRewardManager>.Template().At(top: 1338),
        (page._terms = PvPMatchTerms.Template()).At(top: 1606),
        (page._battleButton = Ui.PriceButton(Ui.Label(battle, 92).SetOptions(CaseStyle.UpperCase), ButtonColor.Gold)).Size(590, 178).At(top: 1706),
        page._cupFlight = Ui.CoinFlight(Art.Get("icons/league/bronze-crown"), page._playerHud.Cups.Attractor),
        (page.CloseButton = Ui.CloseButton()).At(top: 20, right: 6),
    ]);

    public void Construct(PvPManager manager, GameModesEnergyManager energyManager) =>
        (_manager, _energyManager) = (manager, energyManager);

    protected override void OnInit()
    {
        _battleButton.Clicked += OnBattleClicked;
        _cupBar.Counted += cups => _playerHud.Cups.Cups = cups;
    }

    protected override void OnBeforeShow()
    {
        AudioManager.Instance.StopMusic(AudioType.Music);
        AudioManager.Instance.PlayMusic(AudioType.PvPTabMusic);

        _playerHud.Refresh();
        _battleButton.SetPrice(Art.Get("icons/energy-mode"), $"{_manager.Settings.EnergyCost}");
        ShowLeague(League.CurrentLeagueData, League.CupAmount);
        _cupBar.CheckProgressRewards();
        CanLeave(League.EarnedCup == 0);
        _arena.Enter().Then(PopBattle);
        _battleButton.Transform.LocalScale = Vector2.Zero;
    }

    protected override void OnShow()
    {
        if (League.EarnedCup != 0)
            CountEarnedCups().Forget();
    }

    protected override void OnHide()
    {
        AudioManager.Instance.StopMusic(AudioType.PvPTabMusic);
        AudioManager.Instance.PlayMusic(AudioType.Music);
    }

    private void PopBattle() => _battleButton.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Unscaled();

    private void ShowLeague(PvPLeagueData league, int cups)
    {
        _arena.Show(league);
        _playerHud.Cups.Show(league, cups);
        _terms.Show(league, cups);
        _cupBar.SetProgressInstant(league, cups);
    }

    private void CanLeave(bool can)
    {
        _battleButton.Interactable = CloseButton.Interactable = can;
        _battleButton.IsGrey = CloseButton.IsGrey = !can;
    }

    private void OnBattleClicked()
    {
        if (!_energyManager.ConsumeEnergy(GameMode.PvP))
        {
            Scene.Popup<GameModesEnergyPopup>().Show(GameMode.PvP);
            return;
        }

        AudioManager.Instance.PlaySound(AudioType.PvPBattleStart);
        _manager.StartMatchmaking();
        Scene.Popup<PvPMatchmakingPopup>().Show();
    }

    /// <summary>The league itself changes at one moment; all else shows it.</summary>
    private async Task CountEarnedCups()
    {
        await this.Seconds(SecondsBeforeCounting);
        if (League.EarnedCup > 0)
            await FlyCups();

        var change = League.TakeEarnedCups();
        var (from, to) = (change.From, change.To);
        if (to.type > from.type || change.Rewards.Count > 0)
        {
            _cupBar.HideRewards(); // they are paid with the promotion
            await Run(from.promotionThreshold);
            if (change.Rewards.Count > 0)
                await Scene.Popup<PopupPvPPromoteRewards>().Celebrate(to, change.Rewards);
        }

        if (to.type != from.type)
        {
            ShowLeague(to, to.type > from.type ? 0 : to.promotionThreshold);
            _arena.UnrollBanner();
        }

        await Run(change.CupAmount);
        _terms.Show(to, change.CupAmount);
        _cupBar.CheckProgressRewards();
        CanLeave(true);
    }

    private async Task FlyCups()
    {
        AudioManager.Instance.PlaySound(AudioType.PvPAddElo);
        var hasArrived = false;
        _cupFlight.Object.Get<Particles>().Picture = League.CurrentLeagueData.CrownIcon;
        _cupFlight.Play(_cupBar.Object, League.EarnedCup, () => hasArrived = true);
        await Loop.Waits.While(() => !hasArrived, this);
    }

    private async Task Run(int cups)
    {
        var motion = _cupBar.SetProgressAnim(cups);
        await Loop.Waits.While(() => motion.IsRunning, this);
    }
}
