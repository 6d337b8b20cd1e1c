namespace Sproutmere;

/// <summary>The popup of a <see cref="LimitedOffer"/>. It goes when the offer does.</summary>
public abstract class LimitedOfferPopup : IPopup
{
    protected RemainingTimeLabel RemainingTime { get; } = Ui.Countdown(56);

    protected abstract LimitedOffer Offer { get; }

    public void ConstructOffer(SignalBus signalBus) => signalBus.Subscribe<IAPOfferCooldownChangedSignal>(_ =>
    {
        if (Shown && !Offer.IsAvailable)
            Hide();
    });

    protected override void OnBeforeShow()
    {
        RemainingTime.SetRemainingTimeFetcher(() => Offer.RemainingSeconds);
        RemainingTime.Object.Active = Offer.RemainingSeconds > 0;
    }
}
