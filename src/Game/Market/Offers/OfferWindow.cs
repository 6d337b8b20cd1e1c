namespace Sproutmere;

/// <summary>The time of something that is offered for some hours, rests for some hours, and begins anew.</summary>
/// <param name="system">What sells it, as in <see cref="IAPOfferCooldownChangedSignal"/>.</param>
/// <param name="times">Where its times are saved.</param>
public sealed class OfferWindow(
    string system, string offerId, Func<OfferTimes> times, Clock clock, IStorage storage, SignalBus signalBus)
{
    /// <summary>0 for what stays for ever.</summary>
    public float OpenHours { get; init; }

    public float RestHours { get; init; }

    /// <summary>Forgets what the player has taken of it, since it begins anew.</summary>
    public Action Renew { get; init; }

    public bool IsOpen => OpenHours == 0 || Present.State == IAPOfferCooldownLifecycleState.Active;

    /// <summary>Until it goes. 0 if it rests, or stays for ever.</summary>
    public float RemainingSeconds => OpenHours > 0 && IsOpen ? (float)(Present.ActiveEndUtc - clock.UtcNow).TotalSeconds : 0;

    private IAPOfferCooldownLifecycleResult Present => IAPOfferCooldownLifecycle.Evaluate(
        times().offerStartDate, times().refreshCooldownUntil, OpenHours, RestHours, clock.UtcNow);

    /// <summary>Lets it begin, rest and come back. To be called at the start of the game and often from then on.</summary>
    public void Update()
    {
        if (OpenHours == 0)
            return;

        if (times().offerStartDate == default)
            Restart();
        else if (Present is { State: IAPOfferCooldownLifecycleState.Expired or IAPOfferCooldownLifecycleState.CooldownComplete } over)
        {
            if (clock.UtcNow < over.CooldownEndUtc)
                Rest(over.CooldownEndUtc);
            else
                Restart();
        }
    }

    /// <summary>Begins anew at once.</summary>
    public void Restart()
    {
        (times().offerStartDate, times().refreshCooldownUntil) = (clock.UtcNow, default);
        Renew?.Invoke();
        Announce(isAvailable: true);
    }

    /// <summary>What can be bought any number of times rests after a purchase, until it would have come back anyway.</summary>
    public void RestAfterPurchase()
    {
        if (RestHours > 0 && OpenHours > 0 && IsOpen)
            Rest(Present.CooldownEndUtc);
    }

    private void Rest(DateTime until)
    {
        times().refreshCooldownUntil = until;
        Announce(isAvailable: false);
    }

    private void Announce(bool isAvailable)
    {
        storage.SaveSoon();
        signalBus.Fire(new IAPOfferCooldownChangedSignal(system, offerId, isAvailable));
    }
}

/// <summary>What an offer remembers of its time. The zero date stands for what is not known yet.</summary>
public abstract class OfferTimes
{
    public DateTime offerStartDate;

    /// <summary>Once it rests. It begins anew then.</summary>
    public DateTime refreshCooldownUntil;
}

/// <summary>An offer has come back, or gone for a while.</summary>
/// <param name="System">What sells it: "Bundle", "FarmTrail".</param>
/// <param name="OfferId">Which of its offers: "StarterPack". "section" where there is only one.</param>
public readonly record struct IAPOfferCooldownChangedSignal(string System, string OfferId, bool IsAvailable);
