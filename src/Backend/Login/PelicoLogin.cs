using System.Diagnostics.CodeAnalysis;
using PelicoGames.PelicoNest;

namespace PelicoGames.Social.Core;

/// <summary>Who is signed in at the backend, and everything that changes it. Any thread may use it, and its events come on any.</summary>
public sealed class PelicoLogin(SocialCoreOptions options, SocialHost host, IReadOnlyList<IAuthProvider> providers) : ILoginService
{
    private const string Tag = "PelicoLogin";
    private const string LoggedOutKey = "PelicoGames.PelicoLogin.LoggedOut";

    private readonly PlayerManager _playerManager = new(host.DataFolder, options.EnvironmentKey);
    private readonly AccessTokenManager _accessTokenManager = new(
        Path.Combine(host.DataFolder, "AccessTokens"), $"EdgeAccessToken_{options.EnvironmentKey}", options.TokenSalt, host.Time);

    private event Action<LoginReason, PelicoPlayer>? _loggedIn; // an event, because it loses nobody who subscribes on another thread
    private IPlayerService _playerService = null!; // set by InitializeAsync
    private readonly SemaphoreSlim _turn = new(1); // of whoever changes who is signed in, or what is known of him

    /// <summary>Whoever listens while somebody is signed in hears of him at once.</summary>
    public event Action<LoginReason, PelicoPlayer> LoggedIn
    {
        add
        {
            _loggedIn += value;
            if (IsLogged(out var player))
                value(LoginReason.AlreadyLogged, player);
        }
        remove => _loggedIn -= value;
    }

    public event Action? LoggedOut;

    /// <summary>Null until the first sign-in. He may lack a good token.</summary>
    public PelicoPlayer? Player => _playerManager.Player;

    /// <summary>The present token, good or not. Null while nobody is signed in.</summary>
    public EdgeAccessToken? AccessToken => _accessTokenManager.AccessToken;

    /// <summary>In the order in which they are tried.</summary>
    public IReadOnlyList<IAuthProvider> Providers => providers;

    public bool IsLoginInProgress { get; private set; }

    /// <summary>A player who has signed out is not signed in again at the next start. Kept on the device.</summary>
    public bool HasUserManuallyLoggedOut
    {
        get => host.Preferences.Has(LoggedOutKey);
        private set
        {
            if (value)
                host.Preferences.Set(LoggedOutKey, 1);
            else
                host.Preferences.Delete(LoggedOutKey);
            host.Preferences.Save();
        }
    }

    public bool IsLogged([NotNullWhen(true)] out PelicoPlayer? player)
    {
        player = IsLoginInProgress ? null : Player;
        return player?.AccessToken.IsValid == true;
    }

    /// <summary>Takes up the session of an earlier run, even if it has to be refreshed first.</summary>
    public async Task InitializeAsync(IPlayerService playerService)
    {
        _playerService = playerService;
        using var _ = await TakeTurn();
        if (await _accessTokenManager.TryToLoadAndSetAsync())
            await SetupPlayerAndFinishLogin(AccessToken!, LoginReason.Recovered, null);
    }

    /// <summary>What a player does himself. Null if it fails.</summary>
    public async Task<PelicoPlayer?> LoginWithProviderAsync(IAuthProvider provider, LoginReason reason)
    {
        using var _ = await TakeTurn();
        return await LoginAsync(provider, LoginSource.ManuallyTriggered, reason);
    }

    /// <summary>Tries all providers: the first that works opens the session, the others are linked to it.</summary>
    /// <param name="old">Nothing happens unless this is still the present session.</param>
    public async Task TriggerAutoLoginAsync(LoginReason reason, EdgeAccessToken? old = null)
    {
        using var _ = await TakeTurn();
        if (old?.Equals(AccessToken) == false)
            return;

        if (providers.Count == 0)
            SocialLogger.LogWarning(Tag, "There is no provider to sign in with.");
        foreach (var provider in providers.Where(CanAutoLoginInProvider))
            await LoginAsync(provider, LoginSource.AutoTriggered, reason);
    }

    /// <summary>Goes on with another session, for this run and the next.</summary>
    /// <returns>False, and nothing happens, if the old one is no longer the present one.</returns>
    public async Task<bool> TryRenewSession(EdgeAccessToken old, EdgeAccessToken token, PlayerAccount? account)
    {
        using var _ = await TakeTurn();
        if (!old.Equals(AccessToken))
            return false;

        await _accessTokenManager.SetAccessTokenAsync(token, saveOnDisk: true);
        await SetupPlayerAndFinishLogin(token, LoginReason.TokenRefreshed, account);
        return true;
    }

    public async Task LogoutAsync()
    {
        using var _ = await TakeTurn();
        var userId = Player?.PlayerId ?? "NotLogged";
        Track("logout_start", ("user_id", userId));
        _accessTokenManager.Forget();
        _playerManager.Forget();
        HasUserManuallyLoggedOut = true;
        Track("logout_success", ("user_id", userId));
        SocialLogger.Log(Tag, "The user was completely logged out and local authentication data was deleted.");
        LoggedOut?.Invoke();
    }

    /// <summary>From now on the player isn't signed in this way, unless he does it himself.</summary>
    public async Task UnlinkProviderAsync(IAuthProvider provider)
    {
        using var _ = await TakeTurn();
        if (!IsLogged(out var player))
            return;

        var name = provider.ProviderName;
        if (!player.Account.TryGetAccountCredentials(name, out var credential))
        {
            SocialLogger.LogWarning(Tag, $"There are no credentials for the provider: {name}, "
                + "credentials need to be requested from the server if they aren't present in the device");
            return;
        }

        if (!credential.IsLinked)
        {
            SocialLogger.LogWarning(Tag, $"The user is not linked to provider: {name}! "
                + "Verify that the user is logged in before trying to unlink.");
            return;
        }

        var response = await provider.UnlinkFromEdgeAsync(_playerService, player.AccessToken, host.Running);
        if (response.Success)
        {
            credential.ManuallyUnlinked = true;
            await _playerManager.SaveAccountAsync();
        }
        else
        {
            SocialLogger.LogError(Tag, $"The user couldn't be unlinked from Zori with {name}! Error: {response.ErrorRegistry.GetErrorsReport()}");
        }
    }

    public async Task<SetNicknameResult> SetNewUniqueNickname(string newNickname)
    {
        if (string.IsNullOrWhiteSpace(newNickname))
            return SetNicknameResult.EmptyOrNullNickname;

        using var _ = await TakeTurn();
        if (!IsLogged(out var player))
            return SetNicknameResult.PlayerNotLogged;

        var response = await _playerService.SetPlayerInfoAsync(newNickname, host.Running);
        if (!response.Success)
        {
            return response.ErrorRegistry.HasErrorOfType(SetPlayerInfoResponse.NicknameAlreadyUsedError)
                ? SetNicknameResult.NicknameAlreadyInUse
                : SetNicknameResult.NetworkError;
        }

        player.Account.Nickname = response.Nickname;
        await _playerManager.SaveAccountAsync();
        SocialLogger.Log(Tag, $"New nickname set: {response.Nickname}");
        return SetNicknameResult.Success;
    }

    private async Task<Turn> TakeTurn()
    {
        await _turn.WaitAsync(host.Running);
        return new(_turn);
    }

    private async Task SetupPlayerAndFinishLogin(EdgeAccessToken token, LoginReason reason, PlayerAccount? account)
    {
        await _playerManager.SetupPlayerAsync(token, account);
        LoginCompleted(reason);
    }

    private bool CanAutoLoginInProvider(IAuthProvider provider) =>
        provider.IsAvailable
        && !(Player?.Account.TryGetAccountCredentials(provider.ProviderName, out var credential) == true && credential.ManuallyUnlinked);

    private async Task<PelicoPlayer?> LoginAsync(IAuthProvider provider, LoginSource source, LoginReason reason)
    {
        Track("login_start", ("reason", reason));
        SocialLogger.Log(Tag, $"Login/Linking started: {provider.ProviderName} - Source: {source} - Reason: {reason}");
        IsLoginInProgress = true;
        var hasNews = false;
        try
        {
            var (result, token, account) = await SocialLoginFlow.AuthenticateOrLinkAsync(_playerService, provider, source, Player, host.Running);
            SocialLogger.Log(Tag, $"Login/Linking finished: {provider.ProviderName} - Result: {result}");
            switch (result)
            {
                case SocialLoginFlowResult.Error:
                    Track("login_error", ("reason", reason));
                    return null;
                case SocialLoginFlowResult.UserLoggedInAndLinked:
                    await _accessTokenManager.SetAccessTokenAsync(token!, saveOnDisk: true);
                    await _playerManager.SetupPlayerAsync(token!, account);
                    hasNews = true;
                    break;
                case SocialLoginFlowResult.UserLinked:
                    await _playerManager.LinkPlayerWithProvider(provider);
                    hasNews = true;
                    break;
            }

            HasUserManuallyLoggedOut = false;
        }
        finally
        {
            IsLoginInProgress = false;
        }

        if (hasNews)
            LoginCompleted(reason);
        return Player;
    }

    private void LoginCompleted(LoginReason reason)
    {
        Track("login_success", ("reason", $"{reason}"), ("user_id", Player!.PlayerId), ("game_player_id", Player.PlayerId));
        SocialLogger.Log(Tag, $"Login/Linking completed: {Player} - Reason: {reason}");
        _loggedIn?.Invoke(reason, Player);
    }

    private void Track(string eventName, params (string Name, object? Value)[] parameters) =>
        host.Track(new SocialCoreAnalyticsEvent(eventName, parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.Value)));

    private readonly record struct Turn(SemaphoreSlim Gate) : IDisposable
    {
        public void Dispose() => Gate.Release();
    }
}

/// <summary>What the publisher hears about signing in.</summary>
public sealed record SocialCoreAnalyticsEvent(string Name, Dictionary<string, object?> Parameters) : AnalyticsEvent("pelico_login")
{
    public override string EventName => Name;

    public override Dictionary<string, object?> GetData() => Parameters;
}
