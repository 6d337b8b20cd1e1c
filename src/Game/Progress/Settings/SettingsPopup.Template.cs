using static TobHelper.LocalizationKey;

namespace TobHelper;

partial class SettingsPopup
{
    private const float ButtonHeight = 124;
    private static readonly Color PlainLinkColor = Color.Parse("#6B3B2C");
    private static readonly Color GraveLinkColor = Color.Parse("#C0392F");

    private readonly ToggleButton _toggleSFX = ToggleButton.New();
    private readonly ToggleButton _toggleMusic = ToggleButton.New();
    private readonly ToggleButton _toggleHaptic = ToggleButton.New();
    private BaseButton _buttonLanguage;
    private BaseButton _buttonSaveProgress;
    private BaseButton _buttonPrivacyPolicy;
    private BaseButton _buttonMainMenu;
    private BaseButton _buttonCopyPlayerId;
    private BaseButton _buttonDeleteAccount;
    private Image _flag;
    private Label _language;

    public static SceneObject Template() => Template(WayOut.ToMenu);

    public static SceneObject Template(WayOut wayOut) => Ui.Popup<SettingsPopup>(popup =>
    {
        popup._wayOut = wayOut;
        return
        [
            Ui.Title(settings),
            Ui.Row(30, Align.Stretch,
                Tile(popup._toggleSFX, "icons/sound", sounds),
                Tile(popup._toggleMusic, "icons/music", music),
                Tile(popup._toggleHaptic, "icons/vibration", vibration)),
            popup._buttonLanguage = Ui.Button(Ui.Area(
                (popup._flag = Ui.Image("icons/flag/en")).Size(96).At(left: 20),
                (popup._language = Ui.Label("", 50)).At(left: 130, right: 130),
                Ui.Image("icons/arrow-right").Size(64).At(right: 28)), ButtonColor.Blue).Height(ButtonHeight),
            Ui.Row(24,
                popup._buttonSaveProgress = HalfButton("icons/cloud", save_progress),
                popup._buttonPrivacyPolicy = HalfButton("icons/link", privacy_policy)),
            popup._buttonMainMenu = Ui.Button(Ui.Label(main_menu, 48), ButtonColor.Red, "icons/home").Height(ButtonHeight),
            Ui.Row(24,
                popup._buttonCopyPlayerId = Link(copy_player_id, PlainLinkColor),
                popup._buttonDeleteAccount = Link(delete_account, GraveLinkColor)),
        ];
    });

    private static SceneObject Tile(ToggleButton toggle, string icon, LocalizationKey word)
    {
        var sign = Ui.Image(icon);
        toggle.IsOn.OnChanged += isOn => sign.Picture = Art.Get(isOn ? icon : icon + "-off");
        return Ui.Column(12, sign.Size(116), Ui.Sentence(word, 34), toggle.Size(150, 88)).On("ui/panel-inset", new(12, 10, 12, 14)).Grow();
    }

    private static BaseButton HalfButton(string icon, LocalizationKey word)
    {
        var face = Ui.Row(6, Ui.Image(icon).Size(64), Ui.Label(word, 38));
        face.Padding = new(6, 0, 16, 0);
        return Ui.Button((SceneObject)face, ButtonColor.Blue).Height(ButtonHeight).Grow();
    }

    private static BaseButton Link(LocalizationKey word, Color color)
    {
        var text = Ui.Label(word, TextStyle.Sentence with { Fill = color, Wrap = false });
        return Ui.Area(text.With(Ui.Patch(color).Height(3).At(left: 0, right: 0, bottom: -4).Free()))
            .Size(390, 96).Add(new BaseButton());
    }
}
