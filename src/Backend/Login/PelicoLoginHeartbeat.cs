using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>
/// Keeps the player signed in for the whole run: it renews the session before it ends, and signs in anew when that fails. Without a
/// connection it waits.
/// </summary>
public sealed class PelicoLoginHeartbeat(
    PelicoLogin login, IPlayerService playerService, ConnectivityChecker connectivityChecker, TimeProvider time, CancellationToken running)
{
    private const string Tag = "PelicoLoginHeartbeat";
    private const int RefreshAttempts = 3;

    private static readonly TimeSpan LongestRenewal = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan LongestPause = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan ConnectionPause = TimeSpan.FromMilliseconds(100);

    private EdgeAccessToken? _refusedToken; // whose refresh the backend doesn't accept
    private TimeSpan _renewal = LongestRenewal; // the last part of a session, in which a new one is asked for

    private bool HasToRefreshToken =>
        login.AccessToken is { } token
        && (token.HasExpired
            || token != _refusedToken && TimeLeft(token) <= _renewal);

    /// <summary>Signs in as soon as there is a connection, unless the player has signed out himself.</summary>
    public async Task AutoLoginOnInitialization(bool loginWhenGameOpens)
    {
        var isLoggedOut = login.HasUserManuallyLoggedOut;
        SocialLogger.Log(Tag, "Starting PelicoLoginHeartbeat. "
            + $"Login when game opens: {loginWhenGameOpens}. User manually logged out: {isLoggedOut}");
        if (!loginWhenGameOpens || isLoggedOut)
            return;

        await WaitForInternetConnection();
        await login.TriggerAutoLoginAsync(LoginReason.NewLogin);
    }

    /// <summary>Ends with the program.</summary>
    public async Task KeepUserLogged()
    {
        for (var pause = Pause;; await Task.Delay(pause, time, running))
        {
            await WaitForInternetConnection();
            if (HasToRefreshToken)
                await TryToRefreshTokenOrLoginAgain();

            // A backend that refuses everything isn't asked every second.
            pause = !HasToRefreshToken ? Pause : 2 * pause < LongestPause ? 2 * pause : LongestPause;
        }
    }

    private async Task WaitForInternetConnection()
    {
        if (connectivityChecker.LastConnectionStatusDetected == ConnectionStatus.Undetermined)
            await connectivityChecker.GetConnectivityStatus();
        while (connectivityChecker.LastConnectionStatusDetected != ConnectionStatus.Online)
            await Task.Delay(ConnectionPause, time, running);
    }

    private async Task TryToRefreshTokenOrLoginAgain()
    {
        var token = login.AccessToken!;
        SocialLogger.Log(Tag, $"Refreshing access token: {token.ExpirationDateUtc:u}");
        var response = token == _refusedToken ? null : await RefreshTokenAsync(token);
        SocialLogger.Log(Tag, $"Access token refreshed: {response?.Success}");
        if (response?.Success != true)
        {
            await WaitForInternetConnection();
            await login.TriggerAutoLoginAsync(LoginReason.TokenRefreshed, token);
        }
        else if (await login.TryRenewSession(token, response.AccessToken!, response.PlayerAccount))
        {
            // Shorter sessions would always be in their last minutes.
            var half = TimeLeft(response.AccessToken!) / 2;
            _renewal = half < LongestRenewal ? half : LongestRenewal;
        }
        else
        {
            SocialLogger.LogWarning(Tag, "Access token changed while it was refreshed. Refresh aborted.");
        }
    }

    private TimeSpan TimeLeft(EdgeAccessToken token) => token.ExpirationDateUtc - time.GetUtcNow();

    // Null if no answer came.
    private async Task<AuthenticationResponse?> RefreshTokenAsync(EdgeAccessToken token)
    {
        AuthenticationResponse? response = null;
        for (var attempts = RefreshAttempts; attempts > 0; attempts--)
        {
            await WaitForInternetConnection();
            response = await playerService.RefreshSessionAsync(token, running);
            if (response?.Success == true)
                break;

            if (response?.ErrorRegistry.HasErrorOfType(ServerResponse.TimeoutError) == true)
            {
                await Task.Delay(Pause, time, running);
            }
            else if (response != null)
            {
                SocialLogger.LogError(Tag, $"There was an error refreshing the access token: {response.ErrorRegistry.GetErrorsReport()}");
                _refusedToken = token;
                break;
            }
        }

        return response;
    }
}
