namespace Sproutmere;

/// <summary>What is in the coin jar: a popup as all are written.</summary>
public sealed class JarPopup : IPopup, IOnDemand
{
    private CoinJar _coinJar;
    private UpgradeManager _upgrades;
    private Label _coinText;
    private Label _basketText;
    private BaseButton _basketButton;
    private BaseButton _emptyButton;

    public static SceneObject Template() => Ui.Popup<JarPopup>(popup =>
    [
        Ui.Title(Ui.Label("The coin jar", 60)),
        Ui.Sentence("A popup keeps the pointer from what lies behind. Escape or its red button closes it.", 34),
        Ui.Row(20, Ui.Image("icons/coin-heap").Size(150), popup._coinText = Ui.Label("", 90)),
        popup._basketText = Ui.Sentence("", 34),
        popup._basketButton = Ui.Button(Ui.Label(CoinJar.Basket.title, 48), ButtonColor.Gold, CoinJar.Basket.icon),
        popup._emptyButton = Ui.Button(Ui.Label("Empty it", 48), ButtonColor.Red),
    ]);

    public void Construct(CoinJar coinJar, UpgradeManager upgrades) => (_coinJar, _upgrades) = (coinJar, upgrades);

    protected override void OnInit()
    {
        _emptyButton.Clicked += Empty;
        _basketButton.Clicked += BuyBasket;
    }

    protected override void OnBeforeShow() => Refresh();

    private void Refresh()
    {
        var isMaxed = _upgrades.IsMaxed(CoinJar.Basket);
        _basketText.Text = isMaxed ? $"UpgradeData: {_coinJar.CoinsPerHarvest} coins a harvest, the last level"
            : $"UpgradeData: {_coinJar.CoinsPerHarvest} coins a harvest, {_upgrades.GetNextValue(CoinJar.Basket)} for {_upgrades.GetPrice(CoinJar.Basket)} coins";
        _basketButton.IsGrey = isMaxed || _coinJar.Coins < _upgrades.GetPrice(CoinJar.Basket);
        _coinText.Number = _coinJar.Coins;
        _emptyButton.IsGrey = _coinJar.Coins == 0;
    }

    private void BuyBasket()
    {
        if (!_coinJar.TryBuyBasket())
            Toast.Show("Harvest more coins first, under Motion.");
        Refresh();
    }

    private void Empty()
    {
        if (_coinJar.Coins == 0)
        {
            Toast.Show("Harvest some coins first, under Motion.");
            return;
        }

        _coinJar.Add(-_coinJar.Coins);
        Hide();
    }
}
