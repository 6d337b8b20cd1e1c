using System.Globalization;
using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>Who is signed in at the publisher, and every step of signing in by hand.</summary>
public sealed class SocialCoreDevTool : IPopup, IOnDemand
{
    private Label _environmentLabel;
    private Label _playerInfo;
    private Label _loggedInfo;
    private BaseButton _loginQueueButton;
    private BaseButton _logoutButton;
    private BaseButton _resetButton;
    private BaseButton _checkConnectivityButton;
    private BaseButton _changeNicknameButton;
    private Column _providersContainer;
    private IPublisherAccount _account;

    public static SceneObject Template() => Ui.Popup<SocialCoreDevTool>(popup =>
    [
        Ui.Title(Ui.Label("Account", 60), "blue"),
        Ui.Column(4, Align.Stretch,
            popup._environmentLabel = Ui.Words("", 30),
            popup._playerInfo = Ui.Words("", 30),
            popup._loggedInfo = Ui.Words("", 26)).On("ui/panel-inset", new(28, 18, 28, 22)),
        Ui.Grid(2, 14,
            popup._loginQueueButton = Button("Log in"),
            popup._logoutButton = Button("Log out", ButtonColor.Red),
            popup._resetButton = Button("Reset", ButtonColor.Red),
            popup._checkConnectivityButton = Button("Check connection", ButtonColor.Blue),
            popup._changeNicknameButton = Button("Change nickname", ButtonColor.Blue)),
        Ui.Scroll(popup._providersContainer = Ui.Column(14, Align.Stretch)).Height(820),
    ]);

    public void Construct(IPublisherAccount account = null) => _account = account;

    /// <summary>Half as wide as the panel.</summary>
    internal static BaseButton Button(string word, ButtonColor color = ButtonColor.Green) => Ui.Button(Ui.Label(word, 32), color).Size(372, 92);

    protected override void OnInit()
    {
        _loginQueueButton.Clicked += () => _account.LogIn().Forget();
        _logoutButton.Clicked += () => _account.LogOut().Forget();
        _resetButton.Clicked += () => Reset().Forget();
        _checkConnectivityButton.Clicked += () => CheckConnectivity().Forget();
        _changeNicknameButton.Clicked += () => Scene.Popup<ChangePlayerNicknameDevTool>().Show();
    }

    protected override void OnUpdate()
    {
        if (_providersContainer.Object.Children.Count == 0) // they only come some seconds after the menu
            _providersContainer.With([.. _account.Providers.Select(provider => UIAuthProviderDebugger.Template(_account, provider.Name))]);

        var state = _account.State;
        _environmentLabel.Text = $"Environment: PROD:{state.Realm}";
        _playerInfo.Text = $"Zori Player ID: {state.PlayerId ?? "None"}";
        var until = state.ValidUntil?.ToString(CultureInfo.InvariantCulture) ?? "None";
        _loggedInfo.Text = $"Logged: {state.IsLogged} Valid until: {until} Account: {state.Account ?? "None"}";
    }

    private async Task Reset()
    {
        await _account.LogOut();
        const string done = "All data has been reset. Please restart the game.";
        Log.Info(done);
        Toast.Show(done);
    }

    private async Task CheckConnectivity() => Toast.Show($"{await _account.CheckConnectivity()}");
}
