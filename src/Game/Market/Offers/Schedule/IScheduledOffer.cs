namespace Sproutmere;

/// <summary>
/// What can show itself without being asked for: after a level, at the start of the game, or for a while beside the map. When that
/// happens is decided by the offer manager, which finds every service that implements this.
/// </summary>
public interface IScheduledOffer
{
    /// <summary>What settings and saved games call it.</summary>
    OfferKeyReference Key { get; }

    /// <summary>Whether the player can take it now: it is open to him, doesn't rest, and is not sold out.</summary>
    bool IsAvailable { get; }

    /// <summary>Whether something of it is free now.</summary>
    bool HasGift => false;

    /// <summary>Whether this step of it is the next one, for offers that sell several things in turn.</summary>
    bool HasNext(InAppPurchaseProductType step) => false;

    /// <summary>Until it goes. 0 if it stays.</summary>
    float RemainingSeconds { get; }

    /// <summary>In the present scene. The next offer waits until no popup is open any more.</summary>
    void ShowPopup();
}
