using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>A card of the token shop.</summary>
public sealed class ShopItemView : Component
{
    private const float Width = 288;
    private const float Height = 440;

    private static readonly Color Warning = Color.Parse("#EF6B50");

    private readonly Image _icon = Ui.Image("icons/gift");
    private readonly Label _amountText = Ui.Label("", 58);
    private readonly Label _limitText = Ui.Label("");
    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(50);
    private ShopItemData _item;
    private GoodsCard _card;
    private ShopManager _shop;
    private LuckyRollWeek _week;
    private RewardManager _rewardManager;

    public static ShopItemView Template(ShopItemData item) => Ui.View<ShopItemView>(view =>
    {
        view._item = item;
        view._card = Ui.GoodsCard(Height,
                Ui.Label(item.typeKey, TextStyle.Label with { Size = 36, LineSpacing = 0.85f, Wrap = true }).Height(84).At(16, 14, 16),
                view._icon.Size(170).CentreAt(Width / 2, 190),
                view._amountText.At(right: 18, top: 238),
                Ui.Pill(view._limitText, 40).At(left: 14, top: 266))
            .Width(Width).With(view._remainingTime.At(bottom: 40));
        view._card.ConditionText.At(left: 16, right: 16, bottom: 76); // above the time
        return view._card;
    });

    public void Construct(ShopManager shop, LuckyRollWeek week, RewardManager rewardManager) =>
        (_shop, _week, _rewardManager) = (shop, week, rewardManager);

    public void Refresh()
    {
        var isSoldOut = _shop.IsSoldOut(_item);
        _limitText.Text = $"{_shop.GetRemainingLimit(_item)}/{_item.WholeLimit}";
        _limitText.Style = _limitText.Style with { Fill = isSoldOut ? Warning : Color.White };
        _card.ShowPrice(ShopManager.PriceOf(_item), _shop.HasEnoughBoardToken(_item));
        _card.Condition = isSoldOut ? LocalizationService.Get(sold_out) : "";
        _card.Interactable = !isSoldOut;
        _remainingTime.Object.Active = isSoldOut;
    }

    protected override void OnCreated()
    {
        _icon.Picture = _rewardManager.GetIcon(_item.reward);
        _amountText.Text = RewardManager.GetAmountText(_item.reward);
        _card.Rarity = _item.color;
        _card.Clicked += () =>
        {
            _shop.Purchase(_item);
            Refresh();
        };
        _remainingTime.SetRemainingTimeFetcher(() => _week.RemainingSeconds);
    }
}
