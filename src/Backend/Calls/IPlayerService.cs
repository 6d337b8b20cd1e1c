using System.Diagnostics.CodeAnalysis;

namespace PelicoGames.Social.Core;

/// <summary>What the backend does for a player. Whoever refuses says so in the response; a sign-in that got none is null.</summary>
public interface IPlayerService
{
    Task<AuthenticationResponse?> RefreshSessionAsync(EdgeAccessToken tokenToRefresh, CancellationToken cancellation = default);

    Task<GetPlayerAccountResponse> GetPlayerAccountAsync(CancellationToken cancellation = default);

    Task<SetPlayerInfoResponse> SetPlayerInfoAsync(string nickname, CancellationToken cancellation = default);

    Task<GetMultiplePlayersInfoResponse> GetMultiplePlayersInfoRequestAsync(
        IEnumerable<string> playerIds, CancellationToken cancellation = default);

    // Signing in. "create" asks for a new player if the credential belongs to nobody.

    Task<AuthenticationResponse?> AuthenticateAppleGameCenterLoginAsync(
        GameCenterServerSignature signature, bool create, CancellationToken cancellation = default);

    Task<AuthenticationResponse?> AuthenticateGooglePlayGamesLoginAsync(
        string serverAuthCode, bool create, CancellationToken cancellation = default);

    Task<AuthenticationResponse?> AuthenticateFacebookLoginAsync(string token, bool create, CancellationToken cancellation = default);

    Task<AuthenticationResponse?> AuthenticateDeviceIdAsync(string deviceId, bool create, CancellationToken cancellation = default);

    // Further ways to sign in, for the player to whom the access token belongs.

    Task<LinkResponse> LinkAppleGameCenterAsync(
        EdgeAccessToken accessToken, GameCenterServerSignature signature, CancellationToken cancellation = default);

    Task<UnlinkResponse> UnlinkAppleGameCenterAsync(EdgeAccessToken accessToken, CancellationToken cancellation = default);

    Task<LinkResponse> LinkGooglePlayGamesAsync(EdgeAccessToken accessToken, string serverAuthCode, CancellationToken cancellation = default);

    Task<UnlinkResponse> UnlinkGooglePlayGamesAsync(EdgeAccessToken accessToken, CancellationToken cancellation = default);

    Task<LinkResponse> LinkFacebookAsync(EdgeAccessToken accessToken, string token, CancellationToken cancellation = default);

    Task<UnlinkResponse> UnlinkFacebookAsync(EdgeAccessToken accessToken, CancellationToken cancellation = default);

    Task<LinkResponse> LinkDeviceIdAsync(EdgeAccessToken accessToken, string deviceId, CancellationToken cancellation = default);

    Task<UnlinkResponse> UnlinkDeviceIdAsync(EdgeAccessToken accessToken, CancellationToken cancellation = default);
}

/// <summary>With which Apple's Game Center proves who a player is.</summary>
public sealed record GameCenterServerSignature(string TeamPlayerID, byte[] Signature, byte[] Salt, string PublicKeyURL, ulong Timestamp);

/// <summary>Who is signed in, for those who make calls in his name.</summary>
public interface ILoginService
{
    /// <summary>Whether somebody is, with a token that is still good.</summary>
    bool IsLogged([NotNullWhen(true)] out PelicoPlayer? player);
}
