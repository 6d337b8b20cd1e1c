namespace PelicoGames.Social.Core;

/// <summary>Knows the player by his account at the platform, which he has on all his devices.</summary>
public sealed class AuthProviderGooglePlayGames(PlatformAccount platform) : IAuthProvider
{
    private const string Tag = "AuthProvider-GooglePlayGames";
    private const int SilentSeconds = 10;
    private const int ManualSeconds = 120; // the player reads and chooses

    private static readonly ErrorType ServerTokenError =
        new("InvalidServerTokenError", "Can't authenticate if Google Play Games server token is null or empty");

    private static readonly ErrorType NotLoggedInGooglePlayGamesError =
        new("NotLoggedInGooglePlayGamesError", "The user needs to be logged in Google Play Games to perform this action.");

    public string ProviderName => AuthProviderIdentifiers.GooglePlayGames;
    public string AccountID => platform.UserId;
    public bool IsAvailable => true;
    public bool IsLoggedInProvider => platform.IsSignedIn;

    /// <summary>Silently at first. Only who signs in himself is shown anything.</summary>
    public async Task<bool> LoginInProviderAsync(LoginSource loginSource, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Login started");
        var (isFinished, status) = await SignIn("automatic", platform.SignInSilently(cancellation), SilentSeconds, cancellation);
        if (isFinished && status != SignInStatus.Success && loginSource == LoginSource.ManuallyTriggered)
            (isFinished, status) = await SignIn("manual", platform.SignIn(cancellation), ManualSeconds, cancellation);
        return isFinished && status == SignInStatus.Success;
    }

    public bool LogoutFromProvider() => false;

    public async Task<AuthenticationResponse> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation)
    {
        var response = new AuthenticationResponse();
        return await RetrieveServerTokenAsync(response, cancellation) is { } code
            ? await playerService.AuthenticateGooglePlayGamesLoginAsync(code, createAccount, cancellation)
            : response;
    }

    public async Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        var response = new LinkResponse();
        return await RetrieveServerTokenAsync(response, cancellation) is { } code
            ? await playerService.LinkGooglePlayGamesAsync(accessToken, code, cancellation)
            : response;
    }

    public async Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        var response = new UnlinkResponse();
        return IsLoggedCheckWithError(response) ? await playerService.UnlinkGooglePlayGamesAsync(accessToken, cancellation) : response;
    }

    private static async Task<(bool IsFinished, SignInStatus Status)> SignIn(
        string kind, Task<SignInStatus> signIn, int seconds, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, $"Trying {kind} authentication");
        var (isFinished, answer) = await EdgeUtils.WaitOperationFinishes(signIn, seconds, $"{kind} authentication", cancellation);
        var status = isFinished ? answer : SignInStatus.InternalError;
        var line = $"{char.ToUpper(kind[0])}{kind[1..]} authentication finished. Status: {status}";
        if (status == SignInStatus.InternalError)
            SocialLogger.LogError(Tag, line);
        else
            SocialLogger.Log(Tag, line);
        return (isFinished, status);
    }

    private bool IsLoggedCheckWithError(ServerResponse response)
    {
        if (!IsLoggedInProvider)
            response.ErrorRegistry.AddError(NotLoggedInGooglePlayGamesError);
        return IsLoggedInProvider;
    }

    /// <summary>Gives a code with which the backend asks the platform who the player is. Null if there is none; the response says why.</summary>
    private async Task<string> RetrieveServerTokenAsync(ServerResponse response, CancellationToken cancellation)
    {
        if (!IsLoggedCheckWithError(response))
            return null;

        SocialLogger.Log(Tag, "Requesting server token");
        var (_, code) = await EdgeUtils.WaitOperationFinishes(
            platform.RequestServerCode(cancellation), SilentSeconds, nameof(platform.RequestServerCode), cancellation);
        if (!string.IsNullOrEmpty(code))
            return code;

        response.ErrorRegistry.AddError(ServerTokenError);
        return null;
    }
}
