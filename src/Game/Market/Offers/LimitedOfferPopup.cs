namespace Sproutmere;

/// <summary>The popup of a <see cref="LimitedOffer"/>. It goes when the offer does.</summary>
public abstract class LimitedOfferPopup : IPopup
{
    private bool _isLeaving;

    protected RemainingTimeLabel RemainingTime { get; } = Ui.Countdown(56);

    protected abstract LimitedOffer Offer { get; }

    public void ConstructOffer(SignalBus signalBus) => signalBus.Subscribe<IAPOfferCooldownChangedSignal>(_ =>
    {
        if (Shown && !_isLeaving && !Offer.IsAvailable)
            Hide();
    });

    /// <summary>Goes because the player has bought something.</summary>
    /// <param name="celebration">Comes first.</param>
    protected async Task Leave(Task celebration)
    {
        _isLeaving = true;
        await celebration;
        _isLeaving = false;
        Hide();
    }

    protected override void OnBeforeShow()
    {
        RemainingTime.SetRemainingTimeFetcher(() => Offer.RemainingSeconds);
        RemainingTime.Object.Active = Offer.RemainingSeconds > 0;
    }
}
