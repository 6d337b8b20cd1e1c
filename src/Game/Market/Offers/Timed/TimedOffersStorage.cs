namespace TobHelper;

public sealed class HeroCardOffersStorage : LimitedOfferStorage
{
    public SoldierType lastSelectedHero;
}

partial class ShopStorage
{
    public HeroCardOffersStorage heroCardOffers = new();
    public LimitedOfferStorage miniMidiMaxi = new();
    public LimitedOfferStorage oneOrAll = new();
}
