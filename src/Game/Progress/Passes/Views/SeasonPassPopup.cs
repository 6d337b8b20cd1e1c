namespace Sproutmere;

/// <summary>
/// Everything about a pass: its steps with the tracks side by side, the bonus at its end, and the tickets for tracks that are not
/// open yet.
/// </summary>
public abstract class SeasonPassPopup : IPopup
{
    private const float FillDuration = 0.6f;

    private static readonly Color Sheet = Color.Parse("#FFF3DC");

    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(50);
    private readonly Label _xpText = Ui.Label("", 50);
    private readonly Label _levelText = Ui.Label("", 54);
    private SceneObject _page;
    private BarFill _xpBar;
    private BattlePassPopupContentView _contentView;
    private BattlePassCompletionBonusSection _bonus;
    private BattlePassActivateButton[] _ticketButtons;
    private BaseButton _infoButton;
    private SignalBus _signalBus;

    protected override string ScreenName => "battle_pass";
    protected override bool FillsScreen => true;

    protected SeasonPassManager Pass { get; set; }

    protected abstract Color Ground { get; }

    /// <summary>Look over the sheet.</summary>
    protected abstract string[] Characters { get; }

    /// <summary>The share of the present step that the player has done.</summary>
    private float Progress => (float)Pass.GetCurrentLevelXpProgress() / Pass.GetCurrentLevelXpRequired();

    public void ConstructSignals(SignalBus signalBus) => _signalBus = signalBus;

    protected static SceneObject Template<T>() where T : SeasonPassPopup, new() => Ui.Overlay<T>(popup =>
    [
        popup._page = Ui.Area(),
        (popup._infoButton = Ui.InfoButton()).Size(90).CentreAt(75, 80),
        (popup.CloseButton = Ui.CloseButton()).CentreAt(1002, 82),
    ]);

    protected override void OnInit()
    {
        _infoButton.Clicked += () => _signalBus.Fire(new ShowMiniInfoPopupSignal(
            LocalizationService.Get(Pass.Title), LocalizationService.Get(Pass.Description), _infoButton.ScreenPoint));
        var hasBonus = Pass.GetCompletionBonusRewards().Count > 0;
        _ticketButtons = [.. Pass.Tickets.Select((ticket, i) => BattlePassActivateButton.Template(
            ticket, i == Pass.Tickets.Count - 1 ? ButtonColor.Gold : ButtonColor.Green, () => OfferTicket(ticket)))];
        _page.With(Ui.PassPage(Pass.Title, _remainingTime, Ground, Sheet, Characters, Ui.Area(
            (_xpBar = Ui.Bar("gold", 63, _xpText)).At(left: 100, top: 28, right: 100),
            Ui.Image(Pass.Tickets[0].Icon).Size(116).CentreAt(68, 59),
            Ui.Image("icons/rarity/hex-legendary").Size(110).CentreAt(940, 59).With(_levelText),
            (_contentView = BattlePassPopupContentView.Template(Pass, track => OfferTicket(Pass.GetTicket(track)))).At(0, 177, 0, hasBonus ? 360 : 186),
            (_bonus = BattlePassCompletionBonusSection.Template(Pass)).At(left: 2, right: 2, bottom: 196).Height(140),
            Ui.Row(24, Align.Stretch, [.. _ticketButtons.Select(button => button.Width(Pass.Tickets.Count == 1 ? 690 : 500).Object)]).At(bottom: 26).Height(136))));
        _bonus.Object.Active = hasBonus;
    }

    protected override void OnEnabled() => _signalBus.Subscribe<BattlePassSetUpdateSignal>(OnPassChanged);

    protected override void OnBeforeShow()
    {
        _remainingTime.SetRemainingTimeFetcher(() => (float)Pass.RefreshCycleRemainingTime().TotalSeconds);
        Refresh();
        this.Animate(0, Progress, FillDuration, ShowFill).Ease(Ease.OutCubic).Unscaled();
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<BattlePassSetUpdateSignal>(OnPassChanged);

    private void OnPassChanged(BattlePassSetUpdateSignal signal)
    {
        Refresh();
        this.KillTweens();
        ShowFill(Progress);
    }

    private void Refresh()
    {
        _xpText.Text = $"{Pass.GetCurrentLevelXpProgress()}/{Pass.GetCurrentLevelXpRequired()}";
        _levelText.Text = $"{Pass.GetCurrentLevel() + (Pass.IsPassFullyCompleted() ? 1 : 2)}"; // the step that the bar leads to
        _contentView.UpdateData();
        _bonus.UpdateView();
        foreach (var button in _ticketButtons)
            button.UpdateView(Pass);
    }

    private void ShowFill(float share) => _xpBar.SetFill(share, animate: false);

    private void OfferTicket(PassTicket ticket) => Scene.Popup<BattlePassPurchasePopup>().Show(Pass, ticket);
}
