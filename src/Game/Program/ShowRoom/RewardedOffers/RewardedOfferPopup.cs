/*
 * Presents one offer at each showing and holds back the refusal for a moment. OnBeforeShow fills
 * in the offer and resets both buttons, then OnShow starts the wait that brings the close button
 * back. Accept tells the signal bus which offer was chosen and leaves the ad to the manager.
 */
namespace Sproutmere;

/// <summary>Offers something doubled for an ad, a different thing each time. The way out comes a little later.</summary>
public sealed class RewardedOfferPopup : IPopup, IOnDemand
{
    private const float SecondsToRefuse = 2;
    private const float GrowSeconds = 0.25f;

    private Image _leftIcon;
    private Image _rightIcon;
    private Label _nameText;
    private Label _titleText;
    private Label _descriptionText;
    private BaseButton _upgradeButton;
    private RewardedOfferManager _offers;
    private RewardedOfferTypeSettings _offer;
    private SignalBus _signalBus;
    /// <summary>
    /// Counts the showings and is not set back here; the manager takes the remainder, so with four
    /// offers the fifth showing brings the first again.
    /// </summary>
    private int _offerIndex;

    public static SceneObject Template() => Ui.Popup<RewardedOfferPopup>(popup =>
    [
        Ui.Title(popup._nameText = Ui.Label("", 60)),
        Ui.Row(40, popup._leftIcon = Ui.Image("icons/ad").Size(210), popup._rightIcon = Ui.Image("icons/ad").Size(210)),
        popup._titleText = Ui.Label("", Ui.Golden(72)),
        popup._descriptionText = Ui.Sentence("", 38),
        popup._upgradeButton = Ui.Button(Ui.Label("Watch an ad", 48), icon: "icons/ad"),
        popup.CloseButton = Ui.PillButton(Ui.Label("No thanks", 36).At(30, 12, 30, 12)).Height(76),
    ], closable: false);

    public void Construct(RewardedOfferManager offers, SignalBus signalBus) => (_offers, _signalBus) = (offers, signalBus);

    protected override void OnInit() => _upgradeButton.Clicked += Accept;

    protected override void OnBeforeShow()
    {
        _offer = _offers.GetPopupOffer(_offerIndex++);
        _leftIcon.Picture = _rightIcon.Picture = Art.Get(_offer.Icon);
        _nameText.Text = _offer.Name;
        _titleText.Text = _offer.Title;
        _descriptionText.Text = _offer.Description;
        // The same button serves each showing, so its scale is put back to 1 before the breathing
        // starts from it.
        _upgradeButton.Transform.LocalScale = new(1);
        _upgradeButton.Transform.DOBreath(0.05f).Unscaled();
        // Closed to presses as well as scaled to nothing; AllowRefusal undoes both, after 2 + 0.25
        // seconds.
        CloseButton.Interactable = false;
        CloseButton.Transform.LocalScale = new(0);
        Window.PunchScale(0.1f, 0.4f, vibrato: 1, elasticity: 0.1f).Unscaled();
    }

    protected override void OnShow() => AllowRefusal().Forget();

    private async Task AllowRefusal()
    {
        await this.UnscaledSeconds(SecondsToRefuse);
        // Presses count only once the button has its full size. Unscaled time lets it appear even
        // when the game's time is slowed or stopped.
        CloseButton.Transform.ScaleTo(1, GrowSeconds).Ease(Ease.Linear).Unscaled().Then(() => CloseButton.Interactable = true);
    }

    private void Accept()
    {
        _signalBus.Fire(new RewardedOfferPanelClickedSignal(_offer.Type));
        // Hide runs after the ad, earned or not. With no ad ready the manager only shows a
        // message, and the popup stays open.
        _offers.Purchase(_offer, "reward_offer_popup", Hide);
    }
}
