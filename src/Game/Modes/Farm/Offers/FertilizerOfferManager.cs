namespace Sproutmere.Farm;

/// <summary>Sells fertilizer.</summary>
public sealed class FertilizerOfferManager(
    FertilizerOfferSettings settings, RewardManager rewardManager, SignalBus signalBus, PurchaseService store, GameLoop loop)
    : IInitializable
{
    /// <summary>The player has closed the popup that shows what was bought.</summary>
    public event Action<FertilizerOfferType> PurchaseRewardsClaimed;

    public void Initialize() => signalBus.Subscribe<ShowNeedMoreFertilizerPopupSignal>(_ => ShowPopup());

    /// <param name="onHide">Runs when the player has closed it.</param>
    public void ShowPopup(Action onHide = null) => loop.Scene.Popup<NeedMoreFertilizerPopup>().Show(onHide);

    public FertilizerOfferData GetData(FertilizerOfferType type) => settings.GetOfferData(type);

    public string GetPrice(FertilizerOfferType type) => store.GetPriceText(GetData(type).product);

    public void Purchase(FertilizerOfferType type, Action onBought)
    {
        var offer = GetData(type);
        var fertilizer = RewardData.Of(CurrencyType.Fertilizer, offer.amount + offer.bonus);
        store.Buy(offer.product, "need_more_fertilizer", OnResult, rewardManager.GetTitle(fertilizer), [fertilizer]);

        void OnResult(Result result)
        {
            if (!result.IsSuccess)
                return;

            rewardManager.ClaimWithPopup(
                fertilizer,
                ResourceInfo.Source(ResourceFrom.InAppPurchase, $"Fertilizer_{type}"),
                () => PurchaseRewardsClaimed?.Invoke(type),
                isPurchase: true);
            onBought();
        }
    }
}
