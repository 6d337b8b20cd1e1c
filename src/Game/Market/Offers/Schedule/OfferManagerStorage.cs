namespace TobHelper;

/// <summary>Which offers wait to show themselves, and which have done so.</summary>
public sealed class OfferManagerStorage
{
    /// <summary>When each offer has shown itself last, in UTC.</summary>
    public List<OfferPopupRecord> popupHistory = [];

    /// <summary>In the order in which they did so for the first time.</summary>
    public List<OfferKeyReference> shownOnce = [];

    /// <summary>In their order.</summary>
    public List<OfferKeyReference> pendingOffers = [];

    /// <summary>Beside the map.</summary>
    public List<OfferKeyReference> menuOffers = [];

    public List<OfferTriggerStateRecord> triggerStates = [];

    /// <summary>Until then no offer comes at the start of the game. This and the next are UTC.</summary>
    public DateTime loginGlobalCooldownUntil;

    /// <summary>The same for each offer.</summary>
    public List<OfferCooldownRecord> loginOfferCooldowns = [];

    /// <param name="index">Which trigger of the offer.</param>
    public ShopBundleOfferTriggerState GetTriggerState(OfferKeyReference offer, int index)
    {
        var record = triggerStates.Find(record => record.offer == offer);
        if (record == null)
            triggerStates.Add(record = new() { offer = offer });
        var state = record.triggerStates.Find(state => state.triggerIndex == index);
        if (state == null)
            record.triggerStates.Add(state = new() { triggerIndex = index });
        return state;
    }

    public void NoteShown(OfferKeyReference offer, DateTime now)
    {
        popupHistory.RemoveAll(record => record.offer == offer);
        popupHistory.Add(new(offer, now));
        if (!shownOnce.Contains(offer))
            shownOnce.Add(offer);
    }
}

public readonly record struct OfferPopupRecord(OfferKeyReference offer, DateTime lastShownAt);

public sealed class OfferTriggerStateRecord
{
    public OfferKeyReference offer;
    public List<ShopBundleOfferTriggerState> triggerStates = [];
}

public sealed class ShopBundleOfferTriggerState
{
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
