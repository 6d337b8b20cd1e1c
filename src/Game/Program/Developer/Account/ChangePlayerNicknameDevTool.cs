using Pelico.Sdk.Accounts;

namespace Sproutmere;

public sealed class ChangePlayerNicknameDevTool : IPopup, IOnDemand
{
    private readonly TextInput _nicknameInputField = new();
    private Label _nicknameLabel;
    private Label _errorLabel;
    private BaseButton _changeNicknameButton;
    private IPublisherAccount _account;

    public static SceneObject Template() => Ui.Popup<ChangePlayerNicknameDevTool>(popup =>
    [
        Ui.Title(Ui.Label("Nickname", 60), "blue"),
        popup._nicknameLabel = Ui.Sentence("", 44),
        Ui.Field(popup._nicknameInputField, "New nickname").Height(96),
        popup._errorLabel = Ui.Sentence("", 32),
        popup._changeNicknameButton = Ui.Button(Ui.Label("Change", 44)),
    ]);

    public void Construct(IPublisherAccount account = null) => _account = account;

    protected override void OnInit() => _changeNicknameButton.Clicked += () => Change().Forget();

    protected override void OnBeforeShow()
    {
        _errorLabel.Text = "";
        ShowNickname();
    }

    private void ShowNickname()
    {
        _nicknameLabel.Text = _account.State.Nickname ?? "";
        if (!_account.State.IsLogged)
            _errorLabel.Text = "You are not logged in.";
    }

    private async Task Change()
    {
        _changeNicknameButton.Interactable = false;
        var result = await _account.SetNickname(_nicknameInputField.Text);
        _changeNicknameButton.Interactable = true;
        _errorLabel.Text = result switch
        {
            SetNicknameResult.Success => "",
            SetNicknameResult.NicknameAlreadyInUse => "Requested nickname is already in use.",
            SetNicknameResult.EmptyOrNullNickname => "Nickname cannot be empty or null.",
            SetNicknameResult.NetworkError => "Error doing the request.",
            SetNicknameResult.PlayerNotLogged => "You need to be logged in in order to change the nickname.",
            _ => "Unknown error when changing the nickname",
        };
        if (result == SetNicknameResult.Success)
            ShowNickname();
    }
}
