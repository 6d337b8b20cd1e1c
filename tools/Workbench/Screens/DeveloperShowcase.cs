using Pelico.Sdk.Accounts;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

public sealed class DeveloperShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        InMenu(State<OptionsPopup>(_ => { })),
        InMenu(State<OptionsPopup>("group", game => { })) with { Prepare = game => Open(game, "Cards") },
        InMenu(State<OptionsPopup>("search", game => { })) with { Prepare = game => Search(game, "energy") },
        InMenu(State<ChoicePopup>(game => game.Find<ChoicePopup>().Show("Hero", [.. Enum.GetValues<SoldierType>().Skip(1).Cast<object>()], _ => { }))),
        InMenu(State<SocialCoreDevTool>(_ => { })),
        InMenu(State<AccountChangedDevTool>(game => game.Find<AccountChangedDevTool>().Open(new("PlayGames", "player-two")))),
        InMenu(State<ChangePlayerNicknameDevTool>(_ => { })),
        InEditor(State<LayoutEditorView>(_ => { })),
        InEditor(State<LayoutEditorView>("plants", game => game.Click(
            game.Find<LayoutEditorView>().Object.FindAll<BaseButton>()
                .Find(button => button.Object.FindAll<Image>().Exists(image => image.Picture.Name == "icons/cards"))))),
        InEditor(State<WavesPopup>(_ => { })),
        InEditor(State<StrengthPopup>(_ => { })),
        StateIn<TrialWonPanel>(null, game => EndTrial(game, cheat => cheat.FinishLevel())),
        StateIn<TrialLostPanel>(null, game => EndTrial(game, cheat => cheat.FailLevel())),
    ];

    /// <summary>Opens a scene as a start for developers has it.</summary>
    public static void Open(SilentGame game, SceneTemplate scene)
    {
        game.Open(scene with { Installers = [.. scene.Installers, new SampleAccount(), new DeveloperInstaller()] });
        game.RunSeconds(1.5f);
    }

    private static ScreenState InMenu(ScreenState state) => state with { Enter = game => Open(game, MainMenuScene.Template()) };

    private static ScreenState InEditor(ScreenState state) => state with { Enter = game => Open(game, LayoutEditorScene.Template()) };

    private static void EndTrial(SilentGame game, Action<GameManagerListener> end)
    {
        game.Reach(12);
        Open(game, TrialScene.Template());
        game.Do(() => end(game.Service<GameManagerListener>()));
        game.RunSeconds(3);
    }

    private static void Open(SilentGame game, string group)
    {
        game.Find<OptionsPopup>().Show();
        game.RunSeconds(0.5f);
        game.Click(group);
    }

    private static void Search(SilentGame game, string words)
    {
        var popup = game.Find<OptionsPopup>();
        popup.Show();
        popup.Object.Find<TextInput>().StartTyping();
        game.Loop.Input.Type(words);
        game.RunFrames(2);
    }

    /// <summary>Somebody who is signed in, with two ways to do so.</summary>
    private sealed class SampleAccount : IInstaller, IPublisherAccount
    {
        public event Action Changed { add { } remove { } }
        public event Action<AccountChange> AccountChangeDetected { add { } remove { } }

        public AccountState State { get; } = new(
            ConnectionStatus.Online, "live", IsLogged: true, "4f1c20a7", "Carrot Queen", new DateTime(2030, 5, 4, 12, 30, 0), "Carrot Queen, linked with PlayGames");

        public IReadOnlyList<ProviderState> Providers { get; } =
            [new("PlayGames", IsLoggedIn: true, IsLinked: true, IsManuallyUnlinked: false), new("Guest", false, false, false)];

        public void Install(Bindings bindings) => bindings.Instance<IPublisherAccount>(this);

        public Task<SetNicknameResult> SetNickname(string nickname) => Task.FromResult(SetNicknameResult.Success);

        public Task LogIn() => Task.CompletedTask;

        public Task LogOut() => Task.CompletedTask;

        public Task<ConnectionStatus> CheckConnectivity() => Task.FromResult(ConnectionStatus.Online);

        public Task SimulateConnection(ConnectionStatus? status) => Task.CompletedTask;

        public Task ChooseBackend(PlayerBackend backend) => Task.CompletedTask;

        public Task Do(ProviderStep step, string provider) => Task.CompletedTask;

        public Task<string> ChangeAccount(AccountChange change) => Task.FromResult("Corn King");
    }
}
