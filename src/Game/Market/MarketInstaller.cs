namespace Sproutmere;

/// <summary>What is earned, won and opened.</summary>
public sealed class MarketInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        TextTags.Pictures = CurrencySettings.TextPictures;
        bindings.Instance(new CurrencySettings());
        bindings.Single<CurrencyManager>();
        bindings.Single<Cashier>();
        bindings.Single<SkipItsManager>();
        bindings.Single<RewardManager>();
        bindings.Single<RemoteRewardConverter>();
        bindings.Instance(StoreSettings.Read());
        bindings.Single<Wallet>();
        bindings.Single<PurchaseService>();
        bindings.Instance(ShopSettings.OfTheGame);
        bindings.Single<ShopPackageManager>();
        bindings.Single<ShopTreasureHarvestSectionManager>();
        bindings.Instance(DailyOffersSettings.Read());
        bindings.Single<DailyOfferManager>();
        bindings.Instance(ShopPacksSectionSettings.Read());
        bindings.Single<ShopPacksSectionManager>();
        bindings.Install(new OffersInstaller());
        bindings.Install(new AdsInstaller());
        bindings.Single<ChestManager>();
        bindings.Instance(ChestBonusGlobalSettings.Read());
        bindings.Single<ChestBonusRewardsManager>();
        bindings.Instance(AccountLevelSettings.Read());
        bindings.Single<AccountLevelManager>();
    }
}
