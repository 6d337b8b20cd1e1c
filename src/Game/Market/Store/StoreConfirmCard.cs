using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Asks whether the player wants to buy something, and makes clear that it costs no real money.</summary>
public sealed class StoreConfirmCard : IPopup, IOnDemand
{
    private const float GoodsWidth = 700;
    private const float GoodsSpacing = 18;
    private const float LargestGoods = 210;

    private static readonly Color Brown = Color.Parse("#9C5A31");
    private static readonly Color TooDear = Color.Parse("#D83A34");

    private PurchaseService _store;
    private Wallet _wallet;
    private RewardManager _rewards;
    private Label _titleText;
    private SceneObject _frame;
    private Image _picture;
    private Row _goods;
    private Label _walletText;
    private Label _priceText;
    private BaseButton _cancelButton;
    private BaseButton _buyButton;
    private Action<bool> _onAnswer;
    private bool _isBought;

    protected override BaseButton CautiousButton => _buyButton;

    public static SceneObject Template() => Ui.Popup<StoreConfirmCard>(card =>
    [
        Ui.Title(card._titleText = Ui.Label("", 60), "blue"),
        card._frame = Ui.Image("icons/rarity/square-rare").Size(250)
            .With(Ui.Rays(230, Color.White.WithAlpha(0.4f)), card._picture = Ui.Image("icons/shop").Size(190)).Unstretched(),
        card._goods = Ui.Row(GoodsSpacing),
        Ui.TextRow(24,
            Ui.Image("icons/info").Size(60),
            Ui.Column(4, Align.Stretch, Ui.Words(store_info, 31), card._walletText = Ui.Words("", 31)).Grow())
            .On("ui/panel-inset", new(26, 24, 20, 28)),
        Ui.Row(24,
            card._cancelButton = Ui.Button(Ui.Label(cancel, 38), ButtonColor.Blue).Grow(),
            card._buyButton = Ui.CostlyButton(Ui.TextRow(12, Ui.Label(buy, 38), card._priceText = Ui.Label("", 38)), ButtonColor.Gold).Grow()),
    ], width: 800);

    public void Construct(PurchaseService store, Wallet wallet, RewardManager rewards) =>
        (_store, _wallet, _rewards) = (store, wallet, rewards);

    /// <param name="goods">What he gets; may be empty.</param>
    /// <param name="picture">Stands for what has no goods to show.</param>
    /// <param name="onAnswer">Called with whether the player buys it, however the card is closed.</param>
    public void Ask(
        InAppPurchaseProductType product, string title, IReadOnlyList<RewardData> goods, Picture picture, Action<bool> onAnswer)
    {
        goods = RewardManager.MergeRewards(goods);
        _rewards.Show(_goods, goods, MathF.Min(GoodsWidth / Math.Max(1, goods.Count) - GoodsSpacing, LargestGoods));
        (_goods.Object.Active, _frame.Active) = (goods.Count > 0, goods.Count == 0);
        _titleText.Text = title ?? LocalizationService.Get(store_title);
        _picture.Picture = picture ?? Art.Get("icons/shop");
        _priceText.Text = _store.GetPriceText(product);
        _buyButton.IsGrey = !_store.CanPay(product);
        _walletText.Text = LocalizationService.Get(store_wallet, _wallet.Write(_wallet.Money));
        _walletText.Style = _walletText.Style with { Fill = _buyButton.IsGrey ? TooDear : Brown };
        (_onAnswer, _isBought) = (onAnswer, false);
        Show();
    }

    protected override void OnInit()
    {
        _cancelButton.Clicked += Hide;
        _buyButton.Clicked += Buy;
    }

    protected override void OnHide()
    {
        var answer = _onAnswer;
        _onAnswer = null; // it may ask again
        answer?.Invoke(_isBought);
    }

    private void Buy()
    {
        if (_buyButton.IsGrey)
        {
            Toast.Show(LocalizationService.Get(store_too_little));
            return;
        }

        _isBought = true;
        Hide();
    }
}
