using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>
/// The publisher's account within the game. The client begins soon after the first scene, works beside the frame loop and brings its news
/// into it.
/// </summary>
public sealed class PublisherAccount(
    GameLoop loop, Preferences preferences, Identifiers identifiers, Analytics analytics, PelicoNestManifestConfiguration manifest)
    : IPublisherAccount, IInitializable, IDisposable
{
    private const string Tag = "PublisherAccount";
    private const string PreviousPlayerIDKey = "PREVIOUS_PLAYER_ID_KEY";
    private const string FakeRealm = "fake"; // keeps its files apart
    private const float SecondsForTheMenu = 2; // in which the processor belongs to the first scene alone

    private readonly SynchronizationContext _frames = SynchronizationContext.Current!; // services begin within the frame loop
    private CancellationTokenSource _client = new();
    private Task<SocialCore?> _starting = Task.FromResult<SocialCore?>(null);

    public event Action? Changed;
    public event Action<AccountChange>? AccountChangeDetected;

    public AccountState State
    {
        get
        {
            if (Core is not { } core)
                return new(ConnectionStatus.Undetermined, "");

            var isLogged = core.Login.IsLogged(out _);
            var state = new AccountState(core.Connectivity.LastConnectionStatusDetected, core.Options.Realm, isLogged);
            return core.Login.Player is not { } player ? state : state with
            {
                PlayerId = player.PlayerId,
                Nickname = player.Account.Nickname,
                ValidUntil = player.AccessToken.ExpirationDateUtc.ToLocalTime(),
                Account = $"{player.Account}",
            };
        }
    }

    public IReadOnlyList<ProviderState> Providers =>
    [
        .. from provider in Core?.Login.Providers ?? []
        where provider.IsAvailable
        let credential = LoggedPlayer?.Account.Credentials.FirstOrDefault(known => known.AccountProviderName == provider.ProviderName)
        select new ProviderState(
            provider.ProviderName, provider.IsLoggedInProvider, credential?.IsLinked == true, credential?.ManuallyUnlinked == true),
    ];

    // Only for whoever knows that there is a client.
    private PelicoPlayer? LoggedPlayer => Core!.Login.IsLogged(out var player) ? player : null;

    private SocialCore? Core => _starting.IsCompletedSuccessfully ? _starting.Result : null;

    public void Initialize()
    {
        loop.SceneOpened += OnSceneOpened;
        loop.WindowChanged += OnWindowChanged;
    }

    public void Dispose() => _client.Cancel();

    public async Task<SetNicknameResult> SetNickname(string nickname)
    {
        var result = await Work(core => core.Login.SetNewUniqueNickname(nickname));
        if (result == SetNicknameResult.Success)
            Changed?.Invoke(); // after a failure nothing has, and whoever tries again at each change would never stop
        return result;
    }

    public Task LogIn() => Work(core => core.Login.TriggerAutoLoginAsync(LoginReason.NewLogin));

    public Task LogOut() => Work(core => core.Login.LogoutAsync());

    public Task<ConnectionStatus> CheckConnectivity() => Work(core => core.Connectivity.GetConnectivityStatus());

    public Task SimulateConnection(ConnectionStatus? status) => Work(core =>
    {
        core.Connectivity.SimulatedResponse = status;
        return core.Connectivity.GetConnectivityStatus();
    });

    public async Task ChooseBackend(PlayerBackend backend)
    {
        await _client.CancelAsync();
        GiveIdentityBack();
        _client = new();
        var host = CreateHost();
        _starting = Task.Run(() => Start(host, backend));
        await _starting;
        Changed?.Invoke();
    }

    public Task<string?> ChangeAccount(AccountChange change) => Work(async core =>
    {
        var player = await core.AccountChange.PerformAccountChangeAsync(change);
        return player?.Account.Nickname;
    });

    public Task Do(ProviderStep step, string provider) => Work(core => core.Do(step, provider));

    private void OnSceneOpened(Scene scene)
    {
        loop.SceneOpened -= OnSceneOpened;
        _starting = Start();
        _starting.ListenForErrors();
    }

    // Meanwhile the player may have changed his account at the platform.
    private void OnWindowChanged(WindowNews news)
    {
        if (news == WindowNews.Restored)
            Work(core => core.AccountChange.DetectProvidersAccountChangeAsync()).ListenForErrors();
    }

    private async Task<SocialCore?> Start()
    {
        var host = CreateHost();
        await loop.Waits.UnscaledSeconds(SecondsForTheMenu);
        return await Task.Run(() => Start(host, PlayerBackend.Real));
    }

    private SocialHost CreateHost() => new(
        loop.Folders.Data, loop.Folders.Cloud, preferences, PlatformAccount.Current, analytics.TrackEvent, TimeProvider.System, _client.Token);

    private SocialCore? Start(SocialHost host, PlayerBackend backend)
    {
        var fake = backend == PlayerBackend.Real ? null : new FakePlayerService(host.Time);
        if (SocialCoreOptions.CreateOptionsFromEnvironment(manifest, fake == null ? null : FakeRealm) is not { } options)
        {
            SocialLogger.LogError(Tag, "Could not initialize Ravire Rizi because we couldn't get the options.");
            return null;
        }

        if (options.FindFault() is { } fault)
        {
            SocialLogger.LogError(Tag, $"Could not initialize Ravire Rizi. {fault}");
            return null;
        }

        var core = new SocialCore(options, host, fake);
        if (backend == PlayerBackend.Fake)
            fake!.LoginService = core.Login;
        else if (backend == PlayerBackend.FakeWithoutSession)
            fake!.LoginService = SignInByHand(host.Time);
        core.Login.LoggedIn += (_, player) =>
        {
            TakeIdentity(player.PlayerId);
            Announce();
        };
        core.Login.LoggedOut += () =>
        {
            GiveIdentityBack();
            Announce();
        };
        core.Connectivity.ConnectivityStatusChanged += (_, _) => Announce();
        core.AccountChange.AccountChangeDetected += change => _frames.Post(_ => AccountChangeDetected?.Invoke(change), null);
        core.Run().ListenForErrors();
        return core;
    }

    private static FakeLoginService SignInByHand(TimeProvider time)
    {
        var login = new FakeLoginService(time);
        login.Login();
        return login;
    }

    private void Announce() => _frames.Post(_ => Changed?.Invoke(), null);

    // The publisher's other services know the player by the same id, as long as he is signed in.
    private void TakeIdentity(string playerId)
    {
        if (identifiers.PelicoGamesId == playerId)
            return;

        preferences.Set(PreviousPlayerIDKey, identifiers.PelicoGamesId);
        preferences.Save();
        identifiers.SetPelicoGamesId(playerId);
    }

    private void GiveIdentityBack()
    {
        if (preferences.GetText(PreviousPlayerIDKey) is { Length: > 0 } previous)
            identifiers.SetPelicoGamesId(previous);
    }

    private Task Work(Func<SocialCore, Task> work) => Work(async core =>
    {
        await work(core);
        return true;
    });

    // Beside the frame loop. Without a client it comes to nothing.
    private Task<T?> Work<T>(Func<SocialCore, Task<T>> work) => Task.Run(async () => await _starting is { } core ? await work(core) : default);
}
