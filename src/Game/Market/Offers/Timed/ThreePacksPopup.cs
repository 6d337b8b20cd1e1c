using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Shows three packs, each with its own button, and one for all. Each such offer has a class of its own, which draws them.</summary>
public abstract class ThreePacksPopup : LimitedOfferPopup
{
    private readonly LocalizedRichText _priceOfAll = Ui.Label(buy_all_with_price, 60);
    private SceneObject _packs;
    private BaseButton _buyAllButton;

    protected abstract ThreePacksManager Packs { get; }
    protected override LimitedOffer Offer => Packs;
    protected RewardManager RewardManager { get; private set; }

    /// <param name="packs">Where <see cref="Draw"/> puts them.</param>
    protected static SceneObject Template<T>(LocalizationKey title, string color, SceneObject packs) where T : ThreePacksPopup, new() =>
        Ui.Popup<T>(popup =>
        [
            Ui.Title(title, color),
            Ui.OfferTime(popup.RemainingTime),
            popup._packs = packs,
            (popup._buyAllButton = Ui.Button(popup._priceOfAll, ButtonColor.Gold)).Height(130),
        ]);

    public void ConstructRewards(RewardManager rewardManager) => RewardManager = rewardManager;

    /// <param name="number">From 0, the smallest pack.</param>
    /// <param name="buyButton">Stands at the foot of the pack.</param>
    protected abstract SceneObject Draw(int number, Rewards rewards, BaseButton buyButton);

    /// <summary>Shows which packs were bought.</summary>
    protected virtual Task Celebrate(params int[] packs) => Task.CompletedTask;

    protected override void OnInit()
    {
        _priceOfAll.SetValue(Packs.PriceTextOfAll).SetText();
        _buyAllButton.Object.Active = Packs.PriceTextOfAll != "";
        _buyAllButton.Clicked += () => Packs.BuyAll(() => Leave(Celebrate([.. Enumerable.Range(0, Packs.Packs.Count)])));
        foreach (var (i, pack) in Packs.Packs.Index())
        {
            var button = Ui.Button(Ui.Label(Packs.GetPriceText(pack.product), 46));
            button.Clicked += () => Packs.Buy(pack, () => Leave(Celebrate(i)));
            _packs.With(Draw(i, pack.rewards, button));
        }
    }
}
