using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class AdsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<StoreConfirmCard>(game => Ask(game, InAppPurchaseProductType.GemPackage4, RewardData.Of(CurrencyType.Gem, 500))),
        State<StoreConfirmCard>("poor", game => Ask(game, InAppPurchaseProductType.GemPackage6)),
        State<StoreConfirmCard>("much", game => Ask(
            game, InAppPurchaseProductType.GemPackage4, RewardData.Named("SpeedUp.-1", 1), RewardData.Of(CurrencyType.Gem, 500),
            RewardData.Of(CurrencyType.SeedToken, 12000), RewardData.Of(CurrencyType.Tool, 80), RewardData.Of(SoldierType.Leek, 8))),
        State<NoAdsPopup>(game => game.Find<NoAdsPopup>().Show(NoAdsOfferType.NoAdsPack2, null)),
        State<NoAdsPopup>("alone", game => game.Find<NoAdsPopup>().Show(NoAdsOfferType.NoAdsPack1, null)),
        State<ConfirmPurchasePopup>(game => Confirm(game, LocalizationService.Get(LocalizationKey.cards), RewardData.Of(SoldierType.Watermelon, 4))),
        State<ConfirmPurchasePopup>("thing", game => Confirm(game, "", RewardData.Of(CurrencyType.SeedToken, 500))),
        StateIn<LoadAdPromptContainer>(null, game =>
        {
            game.Do(() => AdLoadPrompt.Run("rewarded-1", "Rewarded", loadTime: 5).Forget());
            game.Do(() => AdLoadPrompt.Run("interstitial-1", "Interstitial", loadTime: 8).Forget());
            game.RunSeconds(2);
        }),
    ];

    public override void Fill(Data data) => data.advertisement.hasShownAdNoticePopup = true;

    private static void Confirm(SilentGame game, string title, RewardData goods) => game.Signals.Fire(new ShowConfirmPurchasePopupSignal(
        title, $"{goods.GetAmount()}", new(CurrencyType.Gem, 60), game.Service<RewardManager>().GetLargeIcon(goods), _ => { })
    { previewReward = goods });

    private static void Ask(SilentGame game, InAppPurchaseProductType product, params IReadOnlyList<RewardData> goods) =>
        game.Find<StoreConfirmCard>().Ask(product, "Thank you", goods, null, _ => { });
}
