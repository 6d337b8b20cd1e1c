using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>Sells balls in three sizes.</summary>
public sealed class RefreshBallPopup : IPopup, IOnDemand
{
    private readonly Row _offers = Ui.Row(24, Align.Stretch);
    private readonly Label _hint = Ui.Sentence(pinballs_empty, 36);
    private RefreshBallManager _manager;
    private PinballManager _pinball;

    protected internal override IReadOnlyList<Enum> Spotlights => [PinballRewardType.Ball];

    public static SceneObject Template() => Ui.Popup<RefreshBallPopup>(popup =>
        [Ui.Title(refresh_balls_title), popup._hint, popup._offers]);

    public void Construct(RefreshBallManager manager, PinballManager pinball) => (_manager, _pinball) = (manager, pinball);

    protected override void OnBeforeShow() => _hint.Object.Active = _pinball.CurrentBallCount == 0;

    protected override void OnInit()
    {
        foreach (var (size, offer) in _manager.Offers.Index())
        {
            var button = Ui.SizeButton(size, _manager.GetPrice(offer), () => _manager.Purchase(offer, Hide));
            _offers.With(Ui.SizeOffer(size, Ui.Image($"pinball/ball-heap-{size + 1}").Size(210), offer.amount, offer.bonus, button));
        }
    }
}
