using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The next start plays another farm, so there is no way back into this one.</summary>
public sealed class AccountChangedPopup : IPopup, IOnDemand
{
    private readonly FarmCard _next = new();
    private LocalizedRichText _title;
    private LocalizedRichText _info;
    private BaseButton _buttonCloseGame;
    private FarmRivalry _rivalry;

    public static SceneObject Template() => Ui.Popup<AccountChangedPopup>(popup =>
    [
        Ui.Title(popup._title = Ui.Label(account_changed_title, 60)),
        popup._info = Ui.Sentence(account_changed_info, 36),
        popup._next.Face,
        popup._buttonCloseGame = Ui.Button(close_game),
    ], closable: false, width: 800);

    public void Construct(FarmRivalry rivalry) => _rivalry = rivalry;

    protected override void OnInit() => _buttonCloseGame.Clicked += () => Loop.Input.IsLeaving = true;

    protected override void OnBeforeShow()
    {
        var (farm, isLogout) = (_rivalry.NextFarm, _rivalry.NextOwner == "");
        _title.SetKey(isLogout ? log_out : farm.account.IsUnplayed ? new_farm : account_changed_title).SetText();
        _info.SetKey(isLogout ? logged_out_info : account_changed_info).SetText();
        _next.Show(farm, isLogout ? farm_on_device : farm_in_account, Loop.Clock);
    }
}
