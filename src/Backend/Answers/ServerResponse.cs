using System.Runtime.CompilerServices;

namespace PelicoGames.Social.Core;

/// <summary>The backend's answer to one call. What it carries is only there on <see cref="Success"/>.</summary>
public abstract class ServerResponse
{
    public static readonly ErrorType TimeoutError = new("TimeoutError", "The request has timed out.");

    public static readonly ErrorType PlayerNotAuthenticatedError =
        new("PlayerNotAuthenticatedError", "The player isn't authenticated or credentials are wrong.");

    public ErrorRegistry ErrorRegistry { get; } = new(nameof(ServerResponse));

    public bool Success => !ErrorRegistry.HasErrors;

    public void LogErrors() => SocialLogger.LogError(GetType().Name, ErrorRegistry.GetErrorsReport());

    public override string ToString() => Success ? "Success" : "Response contains errors. Look for ErrorRegistry for more info";
}

internal static class Failures
{
    /// <summary>Makes a response a failure.</summary>
    public static T With<T>(this T response, ErrorType error, string details = "", [CallerMemberName] string memberName = "")
        where T : ServerResponse
    {
        response.ErrorRegistry.AddError(error, details, memberName);
        return response;
    }
}

/// <summary>The answer to a sign-in or a refresh.</summary>
public sealed class AuthenticationResponse(EdgeAccessToken? accessToken = null, PlayerAccount? playerAccount = null) : ServerResponse
{
    public static readonly ErrorType WrongCredentialsError = new("AuthenticationWrongCredentials", "Wrong credentials when authenticating.");

    public static readonly ErrorType PlayerNotFoundError = new("AuthenticationPlayerNotFound",
        "Can not find player when authenticating with the current credentials. You can create a new player if needed.");

    public static readonly ErrorType UnknownError = new("AuthenticationUnknownError", "Unknown error when authenticating player");
    public static readonly ErrorType RefreshTokenError = new("InvalidRefreshTokenError", "The refresh token is invalid");

    public EdgeAccessToken? AccessToken { get; } = accessToken;
    public PlayerAccount? PlayerAccount { get; } = playerAccount;

    public override string ToString() => Success ? $"{PlayerAccount} {AccessToken}" : base.ToString();
}

public sealed class LinkResponse : ServerResponse
{
    public static readonly ErrorType WrongCredentialsError = new("LinkWrongCredentialsError", "Wrong credentials while linking credentials.");
    public static readonly ErrorType AlreadyLinkedError = new("AlreadyLinkedError", "Current player already has credentials with the same type.");

    public static readonly ErrorType CredentialLinkedToOtherPlayerError =
        new("CredentialLinkedToOtherPlayer", "Credentials are already attached to some other player of this game and realm.");

    public static readonly ErrorType UnknownError = new("UnknownError", "Unknown error when linking credentials.");

    public override string ToString() => Success ? "Account linked successfully" : base.ToString();
}

public sealed class UnlinkResponse : ServerResponse
{
    public static readonly ErrorType CredentialIsNotLinkedError = new("CredentialIsNotLinked", "This credential is not linked to any player.");

    public static readonly ErrorType LastLinkedCredentialError =
        new("LastLinkedCredential", "Player has no other credential linked to him. You can't unlink the last credential.");

    public static readonly ErrorType UnknownError = new("UnlinkUnknownError", "Unknown error while unlinking credential.");
}

public sealed class GetPlayerAccountResponse(PlayerAccount? playerAccount = null) : ServerResponse
{
    public PlayerAccount? PlayerAccount { get; } = playerAccount;
}

/// <param name="nickname">As the backend has stored it.</param>
public sealed class SetPlayerInfoResponse(string? nickname = null) : ServerResponse
{
    public static readonly ErrorType NicknameAlreadyUsedError = new("NicknameAlreadyUsedError", "The nickname is already used.");

    public string? Nickname { get; } = nickname;
}

/// <param name="playerAccounts">By player id. Players whom the backend doesn't know are missing.</param>
public sealed class GetMultiplePlayersInfoResponse(IReadOnlyDictionary<string, PlayerAccountInfo>? playerAccounts = null) : ServerResponse
{
    public static readonly ErrorType FetchSizeLimitReachedError =
        new("FetchSizeLimitReachedError", "The number of players to fetch is greater than the limit allowed by the server");

    public IReadOnlyDictionary<string, PlayerAccountInfo>? PlayerAccounts { get; } = playerAccounts;
}
