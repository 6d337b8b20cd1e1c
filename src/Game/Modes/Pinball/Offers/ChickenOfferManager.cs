namespace Sproutmere.Pinball;

/// <summary>The hen's offer: the player may take one of three packs, once and for all. Until then it comes back whenever its time is over.</summary>
public sealed class ChickenOfferManager(
    PinballOfferSettings settings, PinballManager pinball, RewardManager rewards, PurchaseService store, IStorage storage, GameLoop loop)
{
    /// <summary>A pack was taken.</summary>
    public event Action Purchased;

    public IReadOnlyList<ChickenOfferData> Offers => settings.ChickenOffers;
    public bool IsAvailable => !Saved.isPurchased;

    private ChickenOfferStorage Saved => pinball.PinballData.chickenOfferStorage;

    /// <summary>Seconds.</summary>
    public float GetRemainingTime()
    {
        var now = loop.Clock.UtcNow;
        if ((now - Saved.startedAt).TotalHours >= settings.ChickenOfferHours)
        {
            Saved.startedAt = now;
            storage.SaveSoon();
        }

        return (float)(Saved.startedAt.AddHours(settings.ChickenOfferHours) - now).TotalSeconds;
    }

    public void ShowPopup()
    {
        if (IsAvailable)
            loop.Scene.Popup<ChickenOfferPopup>().Show();
    }

    public string GetPrice(ChickenOfferData offer) => store.GetPriceText(offer.product);

    public void Purchase(ChickenOfferData offer, Action onBought)
    {
        store.Buy(offer.product, "chicken_offer", OnResult, goods: offer.rewards);

        void OnResult(Result result)
        {
            if (!result.IsSuccess)
                return;

            Saved.isPurchased = true;
            rewards.ClaimWithPopup(offer.rewards, ResourceInfo.Source(ResourceFrom.InAppPurchase, $"{offer.product}"), isPurchase: true);
            Purchased?.Invoke();
            onBought();
        }
    }
}
