namespace Sproutmere;

/// <summary>Sells cards of a hero that the player chooses.</summary>
public sealed class HeroCardOffersManager(TimedOffersSettings settings, OfferServices services)
    : TimedOffer(settings.HeroCardOffers, ResourceFrom.HeroCardOffers, services)
{
    public IReadOnlyList<SoldierType> Heroes => settings.HeroCardOffers.heroes;
    public IReadOnlyList<HeroCardOfferTierData> Tiers => settings.HeroCardOffers.tiers;
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.HeroCardOffers);

    /// <summary>Stays as it was chosen last.</summary>
    public SoldierType SelectedHero
    {
        get => Heroes.Contains(State.lastSelectedHero) ? State.lastSelectedHero : Heroes[0];
        set => State.lastSelectedHero = value;
    }

    protected override LimitedOfferStorage Saved => State;
    private HeroCardOffersStorage State => Services.Storage.Data.shop.heroCardOffers;

    public override void ShowPopup() => Services.Loop.Scene.Popup<HeroCardOffersPopup>().Show();

    /// <summary>Sells cards of the selected hero.</summary>
    public void Buy(HeroCardOfferTierData tier, Func<Task> celebrate) => Sell(
        tier.product,
        [RewardData.Of(SelectedHero, tier.cardAmount), RewardData.Of(CurrencyType.SeedToken, tier.seedTokenBonus)],
        $"{tier.type}_{SelectedHero}",
        celebrate);
}
