namespace PelicoGames.Social.Core;

/// <summary>A way in which players prove who they are.</summary>
public interface IAuthProvider
{
    /// <summary>The key of its credential in the player's account.</summary>
    string ProviderName { get; }

    /// <summary>Who the player is there. May be empty.</summary>
    string AccountID { get; }

    bool IsAvailable { get; }

    /// <summary>The player is signed in at the provider itself.</summary>
    bool IsLoggedInProvider { get; }

    Task<bool> LoginInProviderAsync(LoginSource loginSource, CancellationToken cancellation = default);

    /// <summary>False when the provider doesn't let games do that.</summary>
    bool LogoutFromProvider();

    // At the backend, with this provider's credential.

    Task<AuthenticationResponse?> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation = default);

    Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation = default);

    Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation = default);

    /// <summary>Somebody else is signed in there than before.</summary>
    bool IsAccountChanged(string savedUserID) => AccountID != savedUserID;
}

/// <summary>How the player's account names its providers.</summary>
public static class AuthProviderIdentifiers
{
    public const string Facebook = "FACEBOOK_LOGIN";
    public const string GooglePlayGames = "GOOGLE_PLAY_GAMES";
    public const string AppleGameCenter = "APPLE_GAME_CENTER";
    public const string DeviceID = "DEVICE_ID";
}
