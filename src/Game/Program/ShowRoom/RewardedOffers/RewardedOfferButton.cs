/*
 * Shows an ad offer on a button and takes it away when its moment has passed. Template fixes by
 * isStart which of two places the button serves, and Construct hands over the manager and the
 * signals before OnCreated uses them. ShowOffer asks the manager whether there is an offer and
 * which, at creation and at each StandBy.
 */
namespace Sproutmere;

/// <summary>Offers something doubled on the start screen, or before a battle. It goes with the ad.</summary>
public sealed class RewardedOfferButton : Component
{
    private bool _isStart;
    private Image _background;
    private Image _icon;
    private Label _title;
    private BaseButton _button;
    private RewardedOfferTypeSettings _offer;
    private RewardedOfferManager _offers;
    private SignalBus _signalBus;

    /// <param name="isStart">It belongs to the start screen.</param>
    public static RewardedOfferButton Template(bool isStart) => Ui.View<RewardedOfferButton>(view =>
    {
        view._isStart = isStart;
        view._background = Ui.Image("ui/inset-blue").Size(100);
        view._icon = Ui.Image("icons/ad").Size(76);
        view._title = Ui.Label("", 40);
        return view._button = Ui.Button(Ui.Row(16, view._background.With(view._icon.CentreAt(50, 50)), view._title))
            .With(Ui.Image("icons/ad").Size(68).At(top: -20, right: -14));
    });

    public void Construct(RewardedOfferManager offers, SignalBus signalBus) => (_offers, _signalBus) = (offers, signalBus);

    protected override void OnCreated()
    {
        _button.Clicked += () => _offers.Purchase(_offer, "reward_offer_button", Hide);
        // Subscribed at creation and not when enabled, so that a hidden button still hears StandBy
        // and can come back.
        _signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        ShowOffer();
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        // The start button goes when play begins, the other one stays through Playing and goes at
        // Finish.
        if (signal.state == GameState.StandBy)
            ShowOffer();
        else if (signal.state == (_isStart ? GameState.Playing : GameState.Finish))
            Hide();
    }

    private void ShowOffer()
    {
        Object.Active = _isStart ? _offers.IsMainMenuOfferAvailable() : _offers.IsInGameOfferAvailable();
        if (!Object.Active)
            return;

        // Asked for only once the level is known to be high enough. With a start level of 0 and a
        // change every 10 levels, levels 0 to 9 get the same in-game offer and level 10 the next.
        _offer = _isStart ? _offers.GetMainMenuOffer() : _offers.GetInGameOffer();
        _background.Picture = Art.Get(_offer.Background);
        _icon.Picture = Art.Get(_offer.Icon);
        _title.Text = _offer.Name;
    }

    private void Hide() => Object.Active = false;
}
