using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>Asks what to do when somebody else is signed in at a provider.</summary>
public sealed class AccountChangedDevTool : IPopup, IOnDemand
{
    private const float DelayOnChangedInSeconds = 3;

    private Label _descriptionText;
    private Label _notificationText;
    private BaseButton _changeButton;
    private BaseButton _cancelButton;
    private AccountChange _change;
    private IPublisherAccount _account;

    public static SceneObject Template() => Ui.Popup<AccountChangedDevTool>(popup =>
    [
        Ui.Title(Ui.Label("Another account", 56), "blue"),
        popup._descriptionText = Ui.Sentence("", 34),
        popup._notificationText = Ui.Sentence("", 34),
        Ui.Row(20, popup._cancelButton = SocialCoreDevTool.Button("Stay", ButtonColor.Blue), popup._changeButton = SocialCoreDevTool.Button("Change")),
    ]);

    public void Construct(IPublisherAccount account = null) => _account = account;

    public void Open(AccountChange change)
    {
        _change = change;
        _descriptionText.Text = $"Account changed: {change.Provider} => {change.CurrentPlayerID}";
        _notificationText.Text = "";
        AllowAnswers(true);
        Show();
    }

    protected override void OnInit()
    {
        _changeButton.Clicked += () => ChangeAccount().Forget();
        _cancelButton.Clicked += Hide;
    }

    private async Task ChangeAccount()
    {
        AllowAnswers(false);
        var nickname = await _account.ChangeAccount(_change);
        if (nickname == null)
        {
            _notificationText.Text = "Login failed!!!";
            return;
        }

        _notificationText.Text = $"Successfully logged-in as {nickname}";
        await this.UnscaledSeconds(DelayOnChangedInSeconds);
        Hide();
    }

    private void AllowAnswers(bool isAllowed) => _changeButton.Interactable = _cancelButton.Interactable = isAllowed;
}
