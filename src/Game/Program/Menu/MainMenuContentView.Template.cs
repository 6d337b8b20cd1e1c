using static TobHelper.LocalizationKey;

namespace TobHelper;

partial class MainMenuContentView
{
    private Label _title;
    private Image _ground;
    private PriceButton _startGameButton;

    public static SceneObject Template() => Ui.View<MainMenuContentView>(page => Ui.Area(
        MainMenuProgressViewer.Template().At(0, 0, 0, 210), // the middle of the view lies where the player looks
        (page._ground = Ui.Image("board/map-meadow-front")).At(bottom: 0),
        Ui.Ribbon(page._title = Ui.Label("", 46), width: 766, scale: 0.86f).At(top: 146).Also(new LanguageListener(page.ShowTitle)),
        Ui.EnergyLabel(EnergyType.Main).Object.At(left: 48, top: 38),
        Ui.Row(53, Ui.CurrencyLabel(CurrencyType.SeedToken), Ui.CurrencyLabel(CurrencyType.Gem)).At(left: 340, top: 38),
        MenuDeckAreaView.Template().At(top: 1180),
        (page._startGameButton = Ui.PriceButton(
            new PriceButton { HearsFirstClick = true }, Ui.Label(play, 92).SetOptions(CaseStyle.UpperCase), ButtonColor.Gold))
            .Size(550, 178).CentreAt(540, 1589).Also(new UIScaleJiggleEffect { InitialScale = 0.9f }),
        MenuProfile.Template().At(left: 24, top: 146),
        MenuPlaces.Template()));
}
