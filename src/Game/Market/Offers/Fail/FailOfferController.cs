using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Helps players who have lost: with a revive and something on top, or with stronger heroes for the next try. Once a day each.</summary>
public sealed class FailOfferController(
    FailOfferSettings settings, IStorage storage, ChapterManager chapterManager, DeckManager deckManager, SoldierManager soldierManager,
    RewardManager rewardManager, PurchaseService store, Analytics analytics, GameLoop loop)
{
    /// <summary>The best hero of the deck who can still grow. He gets the cards of the power offer. Undefined if there is none.</summary>
    public SoldierType Trainee => deckManager.GetAllPlaceables(DeckType.Soldier).Select(card => card.soldierType)
        .Where(hero => !soldierManager.IsMaxed(hero))
        .OrderByDescending(hero => RarityPriority.GetPriority(soldierManager.GetInfo(hero).rarity))
        .ThenByDescending(soldierManager.GetLevel).FirstOrDefault();

    public int GetCurrentTier(FailOfferType type) =>
        type == FailOfferType.Revive ? 0 : soldierManager.GetHighestUnlockedRarity() == Rarity.Legendary ? 2 : 1;

    /// <summary>With cards for the trainee only.</summary>
    public FailOfferData GetData(FailOfferType type)
    {
        var offer = settings.GetData(type, GetCurrentTier(type));
        var rarity = soldierManager.GetInfo(Trainee).rarity;
        return offer with
        {
            rewards = [.. offer.rewards.Where(reward => reward.type != RewardType.UniversalCards || reward.universalCards.rarity == rarity)],
        };
    }

    public bool IsAvailable(FailOfferType type) =>
        chapterManager.EndlessLevelIndex >= GetData(type).unlockLevel && SaveOf(type).lastPurchasedAt < loop.Clock.Today
        && (type != FailOfferType.Power || Trainee != SoldierType.Undefined);

    /// <summary>Offers stronger heroes on the way from a lost battle to the menu.</summary>
    /// <param name="onEnded">Goes on after that, whatever the player has decided, or at once if there is nothing to offer.</param>
    public void OfferPower(Action onEnded)
    {
        if (!IsAvailable(FailOfferType.Power))
        {
            onEnded();
            return;
        }

        analytics.IAPSuggested(new($"{GetData(FailOfferType.Power).product}", nameof(FailOfferPowerPopup)));
        loop.Scene.Popup<FailOfferPowerPopup>().Offer(onEnded);
    }

    /// <param name="onBought">Runs when it is paid.</param>
    /// <param name="onSeen">Runs when the player has seen all rewards.</param>
    internal void BuyPower(Action onBought, Action onSeen) => Buy(FailOfferType.Power, "PowerPopup", power_offer_title, "icons/upgrade", offer =>
    {
        rewardManager.ClaimWithPopup(offer.rewards, ResourceInfo.Source(ResourceFrom.FailOffer, "Power"), onSeen, isPurchase: true);
        onBought();
    });

    /// <param name="onBought">Revives the player, and gives him what belongs to the battle.</param>
    public void BuyRevive(Action<FailOfferData> onBought) => Buy(FailOfferType.Revive, "RevivePopup", revive_offer_title, "icons/revive", offer =>
    {
        rewardManager.Claim(offer.rewards, ResourceInfo.Source(ResourceFrom.FailOffer, "Revive"));
        onBought(offer);
    });

    private void Buy(FailOfferType type, string source, LocalizationKey title, string picture, Action<FailOfferData> give)
    {
        var offer = GetData(type);
        store.Buy(
            offer.product, source, result =>
            {
                if (!result.IsSuccess)
                    return;

                SaveOf(type).lastPurchasedAt = loop.Clock.Today;
                give(offer);
            },
            LocalizationService.Get(title), type == FailOfferType.Power ? offer.rewards : null, Art.Get(picture));
    }

    private FailOfferSave SaveOf(FailOfferType type) => storage.Data.shop.failOffers.GetSave(type);
}
