using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells a ticket of a pass, and shows all that it brings.</summary>
public sealed class BattlePassPurchasePopup : IPopup, IOnDemand
{
    private const int InstantColumns = 2;
    private const int StepColumns = 4;

    private readonly Label _titleText = Ui.Label("", 60);
    private readonly Label _infoText = Ui.Sentence("", 34);
    private readonly Grid _instantRewards = Ui.Grid(InstantColumns, 22);
    private readonly Grid _stepRewards = Ui.Grid(StepColumns, 24);
    private readonly Label _priceText = Ui.Label("", 60);
    private Image _ground;
    private Image _ticketImage;
    private BaseButton _buyButton;
    private BaseButton _inspectButton;
    private SeasonPassManager _pass;
    private PassTicket _ticket;
    private RewardManager _rewardManager;

    public static SceneObject Template() => Ui.Popup<BattlePassPurchasePopup>(popup =>
    [
        Ui.Title(popup._titleText),
        Ui.Area(
            (popup._ground = Ui.Image("icons/rarity/square-epic")).Fill(),
            Ui.Area(Ui.Rays(620, Color.White.WithAlpha(0.5f)).CentreAt(150, 200)).Fill(14).Also(new Clip { Corner = 24 }),
            (popup._ticketImage = Ui.Image("icons/pass/battle")).Size(280).CentreAt(160, 208),
            Ui.Column(14, Ui.Label(right_away, 52), popup._instantRewards).CentreAt(550, 205)).Height(430),
        popup._infoText,
        Ui.Column(14, Align.Stretch, Ui.Sentence(all_steps_together, 40), Ui.Scroll(popup._stepRewards).Height(576))
            .On("ui/panel-inset", new(26, 16, 26, 8)),
        Ui.Row(24, Align.Stretch,
            popup._inspectButton = Ui.Button(Ui.Image("icons/eye").Size(84).Object, ButtonColor.Blue).Width(174),
            popup._buyButton = Ui.Button(popup._priceText, ButtonColor.Gold).Grow()).Height(126),
    ]);

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    public void Show(SeasonPassManager pass, PassTicket ticket)
    {
        (_pass, _ticket) = (pass, ticket);
        Show();
    }

    protected override void OnInit()
    {
        _buyButton.Clicked += () => _pass.Buy(_ticket, Hide);
        _inspectButton.Clicked += Hide;
    }

    protected override void OnBeforeShow()
    {
        _titleText.Text = LocalizationService.Get(_ticket.Name);
        _infoText.Text = LocalizationService.Get(_ticket.Track == PassTrack.Ultimate ? ultimate_offer_info : track_offer_info);
        if (_pass.Tickets.Any(other => other.Track > _ticket.Track))
            _infoText.Text += $"\n{LocalizationService.Get(ultimate_includes_premium)}"; // nobody should pay for the same row twice
        _ground.Picture = Art.Get(_ticket.Color.Card());
        _ticketImage.Picture = Art.Get(_ticket.Icon);
        _priceText.Text = _pass.GetPriceText(_ticket);
        _rewardManager.Show(_instantRewards, _pass.GetInstantRewards(_ticket), 136);
        var ofAllSteps = _pass.Steps.SelectMany((_, level) => _pass.GetStepTrackRewards(level, _ticket.Track)).ToList();
        _rewardManager.Show(_stepRewards, RewardManager.MergeAlike(RewardManager.MergeRewards(ofAllSteps)), 168);
    }
}
