using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The next start plays another farm, so there is no way back into this one.</summary>
public sealed class AccountChangedPopup : IPopup, IOnDemand
{
    private LocalizedRichText _title;
    private LocalizedRichText _info;
    private BaseButton _buttonCloseGame;

    public static SceneObject Template() => Ui.Popup<AccountChangedPopup>(popup =>
    [
        Ui.Title(popup._title = Ui.Label(account_changed_title, 60)),
        popup._info = Ui.Sentence(account_changed_info, 36),
        popup._buttonCloseGame = Ui.Button(close_game),
    ], closable: false, width: 800);

    /// <param name="reason">What has happened, in a sentence.</param>
    public void Show(LocalizationKey reason)
    {
        _title.SetKey(reason == logged_out_info ? log_out : account_changed_title).SetText();
        _info.SetKey(reason).SetText();
        Show();
    }

    protected override void OnInit() => _buttonCloseGame.Clicked += () => Loop.Input.IsLeaving = true;
}
