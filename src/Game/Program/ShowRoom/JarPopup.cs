namespace Sproutmere;

/// <summary>What is in the coin jar: a popup as all are written.</summary>
public sealed class JarPopup : IPopup, IOnDemand
{
    private CoinJar _coinJar;
    private Label _coinText;
    private BaseButton _emptyButton;

    public static SceneObject Template() => Ui.Popup<JarPopup>(popup =>
    [
        Ui.Title(Ui.Label("The coin jar", 60)),
        Ui.Sentence("A popup keeps the pointer from what lies behind. Escape or its red button closes it.", 34),
        Ui.Row(20, Ui.Image("icons/coin-heap").Size(150), popup._coinText = Ui.Label("", 90)),
        popup._emptyButton = Ui.Button(Ui.Label("Empty it", 48), ButtonColor.Red),
    ]);

    public void Construct(CoinJar coinJar) => _coinJar = coinJar;

    protected override void OnInit() => _emptyButton.Clicked += Empty;

    protected override void OnBeforeShow()
    {
        _coinText.Number = _coinJar.Coins;
        _emptyButton.IsGrey = _coinJar.Coins == 0;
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
