namespace Sproutmere;

/// <summary>The player's card, as others see him. It opens the popup in which he changes it.</summary>
public sealed class PlayerMenuHud : BaseButton
{
    private Label _name;
    private Image _avatar;
    private CupTag _cups;
    private PvPManager _manager;

    public CupTag Cups => _cups;

    public static PlayerMenuHud Template()
    {
        var hud = new PlayerMenuHud();
        hud._name = Ui.Label("", TextStyle.Label with { Size = 48, SmallestSize = 17 });
        return Ui.Image("ui/side-player").Size(420, 156).With(
            hud._name.Width(290).CentreAt(246, 52),
            (hud._cups = Ui.CupTag(50)).CentreAt(246, 108),
            (hud._avatar = Ui.Image("icons/avatar/carrot")).Size(176).CentreAt(0, 76),
            Ui.Image("icons/edit").Size(58).CentreAt(404, 14)).Object.Add(hud);
    }

    public void Construct(PvPManager manager) => _manager = manager;

    public void Refresh() => (_name.Text, _avatar.Picture) = (TextTags.Escape(_manager.PlayerName), _manager.PlayerAvatar);

    protected override void OnCreated() => Clicked += () => Scene.Popup<PvPEditProfilePopup>().Edit(Refresh);
}
