using Pelico.Sdk.Accounts;
using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Signs the player in, so that his account keeps a copy of the farm, and out again.</summary>
public sealed class SaveProgressPopup : IPopup, IOnDemand
{
    private const float FaceSize = 190;
    private const float NameHeight = 56;
    private const float SecondsToLogout = 1; // after the login, whose button stood in the same place: a double click must not sign out again

    private readonly List<(string Profile, BaseButton Face, SceneObject Check)> _profiles = [];
    private readonly PlatformAccount _platform = PlatformAccount.Current;
    private Row _row;
    private Label _info;
    private BaseButton _loginButton;
    private BaseButton _logoutButton;
    private CloudSaveManager _cloudSaveManager;
    private AccountLogin _login;
    private SignalBus _signalBus;
    private double _loggedInAt = double.MinValue;

    public static SceneObject Template() => Ui.Popup<SaveProgressPopup>(popup =>
    [
        Ui.Title(save_progress),
        popup._row = Ui.Row(60),
        popup._info = Ui.Sentence("", 36),
        popup._loginButton = Ui.Button(Ui.Label(login_with_google, 52)),
        popup._logoutButton = Ui.Button(log_out, ButtonColor.Blue),
    ], width: 800);

    public void Construct(CloudSaveManager cloudSaveManager, AccountLogin login, SignalBus signalBus) =>
        (_cloudSaveManager, _login, _signalBus) = (cloudSaveManager, login, signalBus);

    protected override void OnInit()
    {
        _loginButton.Clicked += () => OnLoginClicked().Forget();
        _logoutButton.Clicked += OnLogoutClicked;
        foreach (var profile in PlatformAccount.Profiles)
            _row.With(ProfileFace(profile));
    }

    protected override void OnBeforeShow() => UpdateButtons();

    private SceneObject ProfileFace(string profile)
    {
        var button = new BaseButton();
        button.Clicked += () =>
        {
            _platform.Profile = profile;
            UpdateButtons();
        };
        var check = Ui.Image("icons/check").Size(76).At(right: -16, bottom: NameHeight - 14).Object;
        _profiles.Add((profile, button, check));
        return Ui.Area(
            Ui.Image(ProfileLook.FaceOf(profile)).Size(FaceSize).At(top: 0).Also(button), check,
            Ui.Label(ProfileLook.NameOf(profile), 38).At(bottom: 0)).Size(FaceSize, FaceSize + NameHeight);
    }

    private void UpdateButtons()
    {
        var isLoggedIn = _cloudSaveManager.IsLoggedIn;
        _info.Text = isLoggedIn
            ? LocalizationService.Get(google_play_games_login, ProfileLook.NameOf(_platform.UserId))
            : LocalizationService.Get(save_progress_info);
        (_loginButton.Object.Active, _logoutButton.Object.Active) = (!isLoggedIn, isLoggedIn);
        foreach (var (profile, face, check) in _profiles)
        {
            check.Active = profile == _platform.Profile;
            face.Object.Parent.Active = !isLoggedIn || check.Active;
        }
    }

    private async Task OnLoginClicked()
    {
        if (!DeviceManager.HasInternet())
        {
            Toast.Show(LocalizationService.Get(no_connection));
            return;
        }

        var result = await Login();
        _loggedInAt = Loop.Time.UnscaledSeconds;
        UpdateButtons();
        switch (result)
        {
            case LoginResult.FarmsDiffer:
                Hide();
                Scene.Popup<FarmChoicePopup>().Show();
                break;
            case LoginResult.FarmGoesOn:
                Loop.HasToBeginAnew = true;
                break;
            case LoginResult.FarmChanged:
                Leave();
                break;
            case LoginResult.Refused:
                Toast.Show(LocalizationService.Get(google_play_games_logged_out));
                break;
            case LoginResult.NoConnection:
                Toast.Show(LocalizationService.Get(no_connection));
                break;
            case LoginResult.NewerFarm:
                Toast.Show(LocalizationService.Get(newer_farm_info));
                break;
            case LoginResult.UnreadableFarm:
                Toast.Show(LocalizationService.Get(account_copy_damaged));
                break;
            case LoginResult.NotSaved:
                Toast.Show(LocalizationService.Get(save_write_failed));
                break;
        }
    }

    private async Task<LoginResult> Login()
    {
        LoadingView.Show(isTransparent: true);
        try
        {
            return await _login.Login();
        }
        finally
        {
            LoadingView.Hide();
        }
    }

    private void OnLogoutClicked()
    {
        if (Loop.Time.UnscaledSeconds < _loggedInAt + SecondsToLogout)
            return;

        try
        {
            if (_login.Logout())
                Leave();
            else
                UpdateButtons();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("Nobody knows which farm would come next.", exception);
            Toast.Show(LocalizationService.Get(save_write_failed));
        }
    }

    private void Leave()
    {
        Hide();
        _signalBus.Fire(new ShowAccountChangedPopupSignal());
    }
}
