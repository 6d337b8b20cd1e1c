namespace PelicoGames.Social.Core;

/// <summary>
/// Decides what signing in with a provider means: to open a session at the backend, to link the provider to the open one, or nothing.
/// So the first provider that works signs the player in, and the others become further ways to the same account.
/// </summary>
internal static class SocialLoginFlow
{
    private const string Tag = "SocialLoginFlow";

    /// <param name="player">Who is signed in, or was.</param>
    public static async Task<(SocialLoginFlowResult Result, EdgeAccessToken? Token, PlayerAccount? Account)> AuthenticateOrLinkAsync(
        IPlayerService playerService, IAuthProvider provider, LoginSource source, PelicoPlayer? player, CancellationToken cancellation)
    {
        if (!provider.IsLoggedInProvider)
            await provider.LoginInProviderAsync(source, cancellation);
        if (!provider.IsLoggedInProvider)
        {
            if (source == LoginSource.AutoTriggered)
                return (SocialLoginFlowResult.NotLoggedInProvider, null, null);

            SocialLogger.LogError(Tag, $"Can't authenticate or link {provider.ProviderName} because the player is not logged in the provider.");
            return (SocialLoginFlowResult.Error, null, null);
        }

        AccountCredential? credential = null;
        var hasCredentials = player?.Account.TryGetAccountCredentials(provider.ProviderName, out credential) == true;
        var isLoggedIn = player?.AccessToken.IsValid == true;
        SocialLogger.Log(Tag, $"Is Player Logged In? {isLoggedIn} Has Credentials? {hasCredentials} Credentials:{credential}");
        if (isLoggedIn)
        {
            var result = credential?.IsLinked == true ? SocialLoginFlowResult.None
                : await LinkProviderToEdgeAsync(playerService, player!, provider, cancellation) ? SocialLoginFlowResult.UserLinked
                : SocialLoginFlowResult.Error;
            return (result, player!.AccessToken, null);
        }

        var response = await LoginInEdgeAsync(playerService, provider, !hasCredentials, cancellation);
        if (response == null)
            return (SocialLoginFlowResult.Error, null, null);

        if (response.PlayerAccount?.TryGetAccountCredentials(provider.ProviderName, out var linked) == true)
            linked.AccountID = provider.AccountID;
        return (SocialLoginFlowResult.UserLoggedInAndLinked, response.AccessToken, response.PlayerAccount);
    }

    // Null for everything but a success.
    private static async Task<AuthenticationResponse?> LoginInEdgeAsync(
        IPlayerService playerService, IAuthProvider provider, bool createNewAccount, CancellationToken cancellation)
    {
        var response = await provider.LoginInEdgeAsync(playerService, createNewAccount, cancellation);
        if (response is null or { Success: true })
            return response;

        if (!createNewAccount && response.ErrorRegistry.HasErrorOfType(AuthenticationResponse.PlayerNotFoundError))
        {
            SocialLogger.Log(Tag, "Create new account was set to false, but player wasn't found. Trying to create a new account");
            return await LoginInEdgeAsync(playerService, provider, true, cancellation);
        }

        response.LogErrors();
        return null;
    }

    private static async Task<bool> LinkProviderToEdgeAsync(
        IPlayerService playerService, PelicoPlayer player, IAuthProvider provider, CancellationToken cancellation)
    {
        var response = await provider.LinkToEdgeAsync(playerService, player.AccessToken, cancellation);
        if (response.Success || response.ErrorRegistry.HasErrorOfType(LinkResponse.AlreadyLinkedError))
            return true;

        response.LogErrors();
        return false;
    }
}
