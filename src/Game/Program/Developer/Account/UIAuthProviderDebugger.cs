using Pelico.Sdk.Accounts;

namespace Sproutmere;

/// <summary>One way to sign in, with those of its steps that can be taken now.</summary>
public sealed class UIAuthProviderDebugger : Component
{
    private readonly IPublisherAccount _account;
    private readonly string _name;
    private readonly (BaseButton Button, Func<ProviderState, bool, bool> IsShown)[] _buttons;
    private readonly Label _statusText = Ui.Words("", 26);

    private UIAuthProviderDebugger(IPublisherAccount account, string name)
    {
        (_account, _name) = (account, name);
        _buttons =
        [
            Step("Log in there", ProviderStep.LogInAtProvider, (provider, _) => !provider.IsLoggedIn),
            Step("Log out there", ProviderStep.LogOutAtProvider, (provider, _) => provider.IsLoggedIn),
            Step("Log in with it", ProviderStep.LogInWithProvider, (_, isLogged) => !isLogged),
            Step("Link", ProviderStep.Link, (provider, isLogged) => isLogged && !provider.IsLinked),
            Step("Unlink for good", ProviderStep.Unlink, (provider, isLogged) => isLogged && provider.IsLinked),
            Step("Unlink", ProviderStep.UnlinkOnly, (provider, isLogged) => isLogged && provider.IsLinked),
            Step("Whole login", ProviderStep.WholeLogin, (provider, _) => !provider.IsLoggedIn || !provider.IsLinked),
        ];
    }

    public static SceneObject Template(IPublisherAccount account, string name)
    {
        var view = new UIAuthProviderDebugger(account, name);
        return Ui.Column(12, Align.Stretch,
                Ui.Words(name, 38), view._statusText, Ui.Grid(2, 12, [.. view._buttons.Select(step => step.Button.Object)]))
            .On("ui/panel", new(26, 16, 26, 30), cornerScale: 0.8f).Object.Add(view);
    }

    protected override void OnUpdate()
    {
        var (provider, isLogged) = (_account.Providers.First(provider => provider.Name == _name), _account.State.IsLogged);
        _statusText.Text = $"Logged in provider: {provider.IsLoggedIn} | Logged in edge: {isLogged}\n"
            + $"Provider linked: {provider.IsLinked} | Manually Unlink: {provider.IsManuallyUnlinked}";
        foreach (var (button, isShown) in _buttons)
            button.Object.Active = isShown(provider, isLogged);
    }

    private (BaseButton, Func<ProviderState, bool, bool>) Step(string word, ProviderStep step, Func<ProviderState, bool, bool> isShown)
    {
        var button = Ui.Button(Ui.Label(word, 30), ButtonColor.Blue).Size(362, 84);
        button.Clicked += () => _account.Do(step, _name).Forget();
        return (button, isShown);
    }
}
