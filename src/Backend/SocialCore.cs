using PelicoGames.PelicoNest;
using PelicoGames.Social.Core.Server;
using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>The backend client: its parts, and the order in which they begin. Works beside the frame loop, on any thread.</summary>
public sealed class SocialCore
{
    private readonly PelicoLoginHeartbeat _heartbeat;

    /// <param name="playerService">In place of the one that asks the backend.</param>
    public SocialCore(SocialCoreOptions options, SocialHost host, IPlayerService? playerService = null)
    {
        SocialLogger.VerboseLogs = options.VerboseLogs;
        var edgeClient = options.IsLocal
            ? new EdgeClient("http://localhost", new LocalServer(options, host))
            : new EdgeClient(options.EdgeEndPoint);
        Options = options;
        Login = new(options, host, [.. options.AuthProviders.Select(name => CreateProvider(name, host))]);
        PlayerService = playerService ?? new EdgePlayerService(edgeClient, Login, options, host.Time);
        Connectivity = new(edgeClient.Ping, host.Time, host.Running);
        AccountChange = new(Login, options.AutoResolveAccountChange);
        _heartbeat = new(Login, PlayerService, Connectivity, host.Time, host.Running);
    }

    public SocialCoreOptions Options { get; }
    public PelicoLogin Login { get; }
    public IPlayerService PlayerService { get; }
    public ConnectivityChecker Connectivity { get; }
    public AccountChangeDetection AccountChange { get; }

    /// <summary>Until the player is signed in, as far as he wants to be: without a connection that lasts.</summary>
    public Task Starting { get; private set; } = Task.CompletedTask;

    /// <summary>Ends with the program.</summary>
    public async Task Run()
    {
        await (Starting = Start());
        await _heartbeat.KeepUserLogged();
    }

    /// <summary>Signing in step by step, for developers.</summary>
    public async Task<bool> Do(ProviderStep step, string providerName)
    {
        var provider = Login.Providers.First(provider => provider.ProviderName == providerName);
        switch (step)
        {
            case ProviderStep.LogInAtProvider:
                return await provider.LoginInProviderAsync(LoginSource.ManuallyTriggered);
            case ProviderStep.LogOutAtProvider:
                return provider.LogoutFromProvider();
            case ProviderStep.LogInWithProvider:
                return Succeeds(await provider.LoginInEdgeAsync(PlayerService, createAccount: true));
            case ProviderStep.WholeLogin:
                return await Login.LoginWithProviderAsync(provider, LoginReason.NewLogin) != null;
        }

        if (!Login.IsLogged(out var player))
        {
            SocialLogger.LogWarning($"AuthProviderDebugger-{providerName}", "Player is not logged");
            return false;
        }

        switch (step)
        {
            case ProviderStep.Link:
                return Succeeds(await provider.LinkToEdgeAsync(PlayerService, player.AccessToken));
            case ProviderStep.UnlinkOnly:
                return Succeeds(await provider.UnlinkFromEdgeAsync(PlayerService, player.AccessToken));
            default:
                await Login.UnlinkProviderAsync(provider);
                return true;
        }
    }

    private async Task Start()
    {
        await Login.InitializeAsync(PlayerService);
        Connectivity.KeepChecking().ListenForErrors();
        await _heartbeat.AutoLoginOnInitialization(Options.LoginOnInitialization);
        await AccountChange.DetectProvidersAccountChangeAsync(); // now they know who is signed in there
    }

    private static bool Succeeds(ServerResponse? response)
    {
        if (response is { Success: false })
            response.LogErrors();
        return response is { Success: true };
    }

    private static IAuthProvider CreateProvider(string name, SocialHost host) => name switch
    {
        AuthProviderIdentifiers.DeviceID => new AuthProviderDeviceId(host.Preferences),
        AuthProviderIdentifiers.GooglePlayGames => new AuthProviderGooglePlayGames(host.Platform),
        _ => new UnsupportedPlatformAuthProvider(name),
    };
}

/// <summary>What the client needs of the game around it.</summary>
/// <param name="DataFolder">Where it keeps tokens and accounts.</param>
/// <param name="CloudFolder">Where the server within the game keeps its players.</param>
/// <param name="Track">Hears what the publisher is to know. Called on any thread.</param>
/// <param name="Running">Cancelled at the end of the program.</param>
public sealed record SocialHost(
    string DataFolder, string CloudFolder, Preferences Preferences, PlatformAccount Platform, Action<AnalyticsEvent> Track, TimeProvider Time,
    CancellationToken Running);
