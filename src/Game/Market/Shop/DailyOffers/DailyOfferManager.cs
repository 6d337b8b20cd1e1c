using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The stall of the day: draws its goods, gives them to the player, and swaps them when he asks for others.</summary>
public sealed class DailyOfferManager(
    DailyOffersSettings settings, Advertisement advertisement, IStorage storage, SoldierManager soldierManager,
    SprinklerManager sprinklerManager, ChapterManager chapterManager, Cashier cashier, RewardManager rewardManager, SignalBus signalBus,
    FeatureUnlockManager features, Clock clock)
{
    public DailyOffersSettings Settings => settings;

    /// <summary>Seconds until all goods are drawn anew.</summary>
    public float SecondsToRefresh => SecondsUntil(NextRefresh);

    /// <summary>Seconds until the player may swap the goods, or less than 0.</summary>
    public float SecondsToManualRefresh => SecondsUntil(Saved.nextManualRefreshAllowedUtcTicks);

    private DateTime NextRefresh => Saved.lastRefreshUtcTicks.AddHours(settings.OffersRefreshIntervalInHours);

    private DailyOfferSectionStorage Saved => storage.Data.shop.dailyOfferSectionStorage;

    /// <summary>The goods of now: if their time was over, they have just been drawn.</summary>
    public IReadOnlyList<DailyOfferData> GetCurrentOffers()
    {
        if (Saved.offers.Count == 0 || clock.UtcNow >= NextRefresh || Saved.offers.Exists(offer => !offer.IsKnown))
            DrawAll();
        else if (ResolveUnlocked())
            storage.SaveSoon();
        return Saved.offers;
    }

    public bool IsOfferUnlocked(DailyOfferData offer)
    {
        var place = settings.GetSettings(offer.product);
        return place.unlockType switch
        {
            DailyOfferUnlockType.ReachToLevel => chapterManager.EndlessLevelIndex >= place.level,
            DailyOfferUnlockType.HaveTargetRarityHero =>
                soldierManager.GetUnlockeds().Any(hero => soldierManager.GetInfo(hero).rarity == place.rarity),
            _ => true,
        };
    }

    /// <summary>What a locked place waits for; empty if it is open.</summary>
    public string DescribeCondition(DailyOfferData offer)
    {
        var place = settings.GetSettings(offer.product);
        return IsOfferUnlocked(offer) ? ""
            : place.unlockType == DailyOfferUnlockType.ReachToLevel ? LocalizationService.Get(unlocks_at_level, place.level)
            : LocalizationService.Get(unlock_rarity_parameter, LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(place.rarity)));
    }

    /// <summary>How the player gets the goods next, even if their place is still locked.</summary>
    public DailyOfferClaimType GetDisplayClaimType(DailyOfferData offer)
    {
        var place = settings.GetSettings(offer.product);
        var (free, rewarded, paid) = place.HasConfiguredClaims
            ? (place.freeClaimCount, place.rewardedClaimCount, place.currencyClaimCount)
            : offer.cost.amount > 0 ? (0, 0, 1) : (1, 0, 0);
        return offer.freeClaimsUsed < free ? DailyOfferClaimType.Free
            : offer.rewardedClaimsUsed < rewarded ? DailyOfferClaimType.RewardedAd
            : offer.currencyClaimsUsed < paid && offer.cost.amount > 0 ? DailyOfferClaimType.Currency
            : DailyOfferClaimType.None;
    }

    public bool IsClaimableWithoutCurrency(DailyOfferData offer) =>
        GetDisplayClaimType(offer) is DailyOfferClaimType.Free or DailyOfferClaimType.RewardedAd && IsOfferUnlocked(offer);

    /// <summary>Gives the goods for what they cost now, or tells the player why not.</summary>
    public void TryPurchaseOffer(DailyOfferData offer)
    {
        var claim = GetDisplayClaimType(offer);
        if (!IsOfferUnlocked(offer))
            Toast.Show(DescribeCondition(offer));
        else if (claim == DailyOfferClaimType.None)
            Toast.Show(LocalizationService.Get(already_claimed));
        else if (claim == DailyOfferClaimType.RewardedAd)
            advertisement.ShowRewarded(RewardedAdUnits.DAILY_OFFER, $"{offer.product}", OnAdResolved);
        else if (claim == DailyOfferClaimType.Currency)
        {
            cashier.Sell(
                offer.Reward, offer.cost, ResourceInfo.Sink(ResourceSink.Shop, $"{offer.product}"), () => Complete(offer, claim),
                onDeclined: () => Toast.Show(LocalizationService.Get(purchase_cancelled)));
        }
        else
            Complete(offer, claim);

        void OnAdResolved(bool isEarned, string message)
        {
            if (isEarned)
                Complete(offer, claim);
            else
                Toast.Show(message);
        }
    }

    /// <summary>Draws other goods before their time. The player has paid for it, and has to wait until he can do so again.</summary>
    public void Refresh()
    {
        Saved.nextManualRefreshAllowedUtcTicks = clock.UtcNow.AddMinutes(settings.RefreshButtonUsageIntervalInMinutes);
        DrawAll();
    }

    private void Complete(DailyOfferData offer, DailyOfferClaimType claim)
    {
        if (claim == DailyOfferClaimType.Free)
            offer.freeClaimsUsed++;
        else if (claim == DailyOfferClaimType.RewardedAd)
            offer.rewardedClaimsUsed++;
        else
            offer.currencyClaimsUsed++;

        var source = claim == DailyOfferClaimType.RewardedAd ? ResourceFrom.RewardedVideoAd : ResourceFrom.Shop;
        rewardManager.ClaimWithPopup(offer.Reward, ResourceInfo.Source(source, $"{offer.product}"));
        signalBus.Fire(new DailyOffersChangedSignal(AreNew: false));
    }

    private void DrawAll()
    {
        Saved.offers = [.. from place in settings.Offers let offer = Draw(place) where offer is { IsKnown: true } select offer];
        Saved.lastRefreshUtcTicks = clock.UtcNow;
        ResolveUnlocked();
        storage.SaveSoon();
        if (Saved.offers.Count > 0) // or the stall would look again, and find nothing, for ever
            signalBus.Fire(new DailyOffersChangedSignal(AreNew: true));
    }

    // Nobody finds keys before he knows what they open: a place without other goods draws none.
    private DailyOfferData Draw(DailyOfferSettings place)
    {
        var pool = place.pool.Where(item => item.currencyType != CurrencyType.ArtifactKey || features.IsUnlocked(GameFeature.Artifacts)).ToList();
        if (pool.Count == 0)
            return null;

        var item = pool.GetWeightedRandom(item => item.weight);
        return new()
        {
            product = place.productType,
            type = item.type,
            currencyType = item.currencyType,
            amount = item.amount,
            cost = item.cost,
            cardType = item.cardType,
            cardRarity = item.cardRarity,
        };
    }

    /// <summary>Chooses whose cards are offered. A locked place waits with that, for by then the player may have others.</summary>
    /// <returns>Whether something was chosen.</returns>
    private bool ResolveUnlocked()
    {
        var open = Saved.offers.FindAll(offer => !offer.IsResolved && IsOfferUnlocked(offer));
        foreach (var offer in open)
        {
            if (offer.cardType == CardType.Sprinkler)
                offer.sprinklerType = Choose(sprinklerManager.GetUnlockeds(), type => sprinklerManager.GetInfo(type).rarity == offer.cardRarity);
            else
                offer.soldierType = Choose(soldierManager.GetUnlockeds(), type => soldierManager.GetInfo(type).rarity == offer.cardRarity);
        }

        return open.Exists(offer => offer.IsResolved);
    }

    private static T Choose<T>(IReadOnlyList<T> owned, Func<T, bool> hasRarity)
    {
        var fitting = owned.Where(hasRarity).ToList();
        return (fitting.Count > 0 ? fitting : owned).GetRandom();
    }

    private float SecondsUntil(DateTime time) => (float)(time - clock.UtcNow).TotalSeconds;
}

/// <summary>Goods at the stall were taken or, if they are new, drawn.</summary>
public readonly record struct DailyOffersChangedSignal(bool AreNew);
