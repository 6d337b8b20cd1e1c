using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A card of the shop for a game without ads and what comes with it.</summary>
public sealed class NoAdsShopSectionItemView : Component
{
    private const string PurchaseSource = "NoAdsShopSection";
    private const float PictureWidth = 176;

    private NoAdsOfferSettings _offer;
    private GoodsCard _card;
    private Row _extras;
    private NoAdsManager _manager;
    private RewardManager _rewardManager;
    private PurchaseService _store;

    public static NoAdsShopSectionItemView Template(NoAdsOfferSettings offer) => Ui.View<NoAdsShopSectionItemView>(view =>
    {
        view._offer = offer;
        var isAlone = offer.rewards.Count == 1;
        view._card = Ui.GoodsCard(190,
            Ui.Image("icons/no-ads").Size(136).CentreAt(92, 92),
            (view._extras = Ui.Row(14)).Height(82).At(left: PictureWidth, top: 10, right: 14));
        view._card.Rarity = isAlone ? Rarity.Rare : Rarity.Epic;
        view._card.Plate.At(left: PictureWidth, right: 13, bottom: 17);
        if (isAlone)
            view._extras.With(Ui.Label(no_ads, 42), Ui.InfoButton(no_ads, shop_no_ads_section_info).Size(46));
        return view._card;
    });

    public void Construct(NoAdsManager manager, RewardManager rewardManager, PurchaseService store) =>
        (_manager, _rewardManager, _store) = (manager, rewardManager, store);

    protected override void OnCreated()
    {
        _card.ShowCost(_store.GetPriceText(_offer.product));
        _card.Clicked += () => _manager.PurchaseOffer(_offer.type, PurchaseSource, onPurchaseResult: null);
        foreach (var extra in _offer.rewards.Where(reward => reward.type != RewardType.NoAds))
        {
            var cell = Ui.RewardCell(80);
            _rewardManager.Show(cell, extra);
            _extras.With(cell);
        }
    }
}
