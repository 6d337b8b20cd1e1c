namespace Sproutmere;

/// <summary>The player in the corner of the menu, with his level. It opens his profile.</summary>
public sealed class MenuProfile : BaseButton
{
    private Image _avatar;
    private PvPManager _manager;

    public static MenuProfile Template()
    {
        var profile = new MenuProfile();
        return Ui.Area(
            (profile._avatar = Ui.Image("icons/avatar/carrot")).Size(106).CentreAt(65, 49),
            AccountLevelStatusBar.Template(130, barHeight: 32).At(left: 0, bottom: 0)).Size(130, 140).Add(profile);
    }

    public void Construct(PvPManager manager) => _manager = manager;

    protected override void OnCreated() => Clicked += () => Scene.Popup<PvPEditProfilePopup>().Edit(ShowAvatar);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowAvatar();
    }

    private void ShowAvatar() => _avatar.Picture = _manager.PlayerAvatar;
}
