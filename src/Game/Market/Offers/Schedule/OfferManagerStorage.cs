namespace TobHelper;

/// <summary>Which offers wait to show themselves, and which have done so.</summary>
public sealed class OfferManagerStorage
{
    /// <summary>In their order.</summary>
    public List<OfferKeyReference> pendingOffers = [];

    public List<OfferTriggerState> triggerStates = [];

    /// <summary>Until then no offer comes at the start of the game. This and the next are UTC.</summary>
    public DateTime loginGlobalCooldownUntil;

    /// <summary>The same for each offer.</summary>
    public List<OfferCooldownRecord> loginOfferCooldowns = [];

    /// <param name="index">Which trigger of the offer.</param>
    public OfferTriggerState GetTriggerState(OfferKeyReference offer, int index)
    {
        var state = triggerStates.Find(state => state.offer == offer && state.triggerIndex == index);
        if (state == null)
            triggerStates.Add(state = new() { offer = offer, triggerIndex = index });
        return state;
    }
}

public sealed class OfferTriggerState
{
    public OfferKeyReference offer;
    public int triggerIndex;

    /// <summary>It has had its effect, and never has another.</summary>
    public bool fired;

    /// <summary>It waits until the offer can be shown.</summary>
    public bool pending;

    /// <summary>The first loss or win that it looks for.</summary>
    public bool rangeEventOccurred;

    /// <summary>Losses or wins in a row.</summary>
    public int consecutiveCount;
}

public readonly record struct OfferCooldownRecord(OfferKeyReference offer, DateTime cooldownUntil);

partial class ShopStorage
{
    public OfferManagerStorage offerManager = new();
}
