using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A revive for play money within <see cref="RevivePopup"/>, with something for the rest of the battle and for later.</summary>
public sealed class FailOfferReviveView : Component
{
    private Label _textPrice;
    private BaseButton _buttonPurchase;
    private Row _rewards;
    private ReviveOffer _offer;
    private RewardManager _rewardManager;
    private PurchaseService _store;

    /// <summary>It is paid, and the player has to be revived.</summary>
    public event Action Bought;

    public static FailOfferReviveView Template() => Ui.View<FailOfferReviveView>(view => Ui.Column(18, Align.Stretch,
        Ui.Label(revive_offer_title, 50),
        view._rewards = Ui.Row(16),
        view._buttonPurchase = Ui.Button(view._textPrice = Ui.Label("", 60), ButtonColor.Gold).Height(126))
        .On("icons/rarity/square-epic", new(30, 20, 30, 34)));

    public void Construct(ReviveOffer offer, RewardManager rewardManager, PurchaseService store) =>
        (_offer, _rewardManager, _store) = (offer, rewardManager, store);

    /// <returns>Whether there is such an offer now.</returns>
    public bool Refresh() => Object.Active = _offer.IsAvailable;

    protected override void OnCreated()
    {
        _buttonPurchase.Clicked += () => _offer.Buy(() => Bought?.Invoke());

        var offer = _offer.Data;
        _textPrice.Text = _store.GetPriceText(offer.product);
        _rewards.With(
            Ui.Image("icons/revive").Size(150).With(Ui.Label(free, 32).On("icons/rarity/tag-uncommon", new(26, 5, 26, 11)).At(bottom: -24)),
            Ui.Label("+", 64),
            Cell(Ui.IconOf(CurrencyType.Coin), offer.coin, Rarity.Legendary));
        foreach (var reward in offer.rewards)
        {
            var cell = Ui.RewardCell(122);
            _rewardManager.Show(cell, reward);
            _rewards.With(cell);
        }

        _rewards.With(
            Cell(Art.Get("icons/hammer"), offer.hammer, Rarity.Common),
            Cell(Art.Get("icons/shovel"), offer.shovel, Rarity.Common));
    }

    private static SceneObject Cell(Picture icon, int amount, Rarity color)
    {
        var cell = Ui.RewardCell(122);
        cell.Show(icon, $"x{amount}", color);
        return cell;
    }
}
