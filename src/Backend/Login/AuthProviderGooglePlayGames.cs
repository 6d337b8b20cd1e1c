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

    public async Task<AuthenticationResponse?> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Login in Zori started");
        var response = new AuthenticationResponse();
        if (await RetrieveServerTokenAsync(response, cancellation) is not { } code)
            return response;

        SocialLogger.Log(Tag, "Server token retrieved");
        response = await playerService.AuthenticateGooglePlayGamesLoginAsync(code, createAccount, cancellation);
        SocialLogger.Log(Tag, $"Authentication in Zori finished: {response?.Success}");
        return response;
    }

    public async Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Link account to Zori started");
        var response = new LinkResponse();
        if (await RetrieveServerTokenAsync(response, cancellation) is not { } code)
            return response;

        response = await playerService.LinkGooglePlayGamesAsync(accessToken, code, cancellation);
        SocialLogger.Log(Tag, $"Linking finished: {response}");
        return response;
    }

    public async Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Unlink account from Zori started");
        var response = new UnlinkResponse();
        if (!IsLoggedCheckWithError(response))
            return response;

        response = await playerService.UnlinkGooglePlayGamesAsync(accessToken, cancellation);
        SocialLogger.Log(Tag, $"Unlink account finished: {response}");
        return response;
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
    private async Task<string?> RetrieveServerTokenAsync(ServerResponse response, CancellationToken cancellation)
    {
        if (!IsLoggedCheckWithError(response))
            return null;

        SocialLogger.Log(Tag, "Requesting server token");
        var (isFinished, code) = await EdgeUtils.WaitOperationFinishes(
            platform.RequestServerCode(cancellation), SilentSeconds, nameof(platform.RequestServerCode), cancellation);
        if (isFinished)
            SocialLogger.Log(Tag, "Server token request finished"); // what it is, nobody else may know
        if (!string.IsNullOrEmpty(code))
            return code;

        response.ErrorRegistry.AddError(ServerTokenError);
        return null;
    }
}
