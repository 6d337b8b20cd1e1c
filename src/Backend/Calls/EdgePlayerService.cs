using Grpc.Core;
using V1;

namespace PelicoGames.Social.Core;

/// <summary>The player service of the real backend. This part signs players in, as the game that holds the secret.</summary>
public sealed partial class EdgePlayerService(EdgeClient edgeClient, ILoginService loginService, SocialCoreOptions options, TimeProvider time)
    : IPlayerService
{
    private const string Tag = "EdgePlayerService";

    private readonly PlayerService.PlayerServiceClient _playerService = new(edgeClient.Channel);
    private readonly Metadata _authMetadata = new() { { "authorization", $"Basic {options.GameCredential}" } };

    public Task<AuthenticationResponse?> AuthenticateDeviceIdAsync(string deviceId, bool create, CancellationToken cancellation) =>
        Authenticate(_playerService.AuthenticateDeviceIdAsync,
            new AuthenticateDeviceIdRequest { DeviceId = deviceId, Platform = EdgeUtils.GetPlatform(), Create = create }, cancellation);

    public Task<AuthenticationResponse?> AuthenticateGooglePlayGamesLoginAsync(
        string serverAuthCode, bool create, CancellationToken cancellation) =>
        Authenticate(_playerService.AuthenticateGooglePlayGamesLoginAsync,
            new AuthenticateGooglePlayGamesLoginRequest { AuthCode = serverAuthCode, Create = create }, cancellation);

    public Task<AuthenticationResponse?> AuthenticateFacebookLoginAsync(string token, bool create, CancellationToken cancellation) =>
        Authenticate(_playerService.AuthenticateFacebookLoginAsync,
            new AuthenticateFacebookLoginRequest { Token = token, Create = create }, cancellation);

    public Task<AuthenticationResponse?> AuthenticateAppleGameCenterLoginAsync(
        GameCenterServerSignature signature, bool create, CancellationToken cancellation) =>
        Authenticate(_playerService.AuthenticateAppleGameCenterLoginAsync, new AuthenticateAppleGameCenterLoginRequest
        {
            TeamPlayerID = signature.TeamPlayerID,
            Signature = ByteString.CopyFrom(signature.Signature),
            Salt = ByteString.CopyFrom(signature.Salt),
            PublicKeyURL = signature.PublicKeyURL,
            Timestamp = signature.Timestamp,
            Create = create,
        }, cancellation);

    public Task<AuthenticationResponse?> RefreshSessionAsync(EdgeAccessToken tokenToRefresh, CancellationToken cancellation) =>
        tokenToRefresh.RefreshToken == ""
            ? Task.FromResult<AuthenticationResponse?>(
                new AuthenticationResponse().With(AuthenticationResponse.RefreshTokenError, "Refresh token is empty or null"))
            : Authenticate(_playerService.RefreshSessionAsync,
                new RefreshSessionRequest { RefreshToken = tokenToRefresh.RefreshToken }, cancellation);

    private async Task<AuthenticationResponse?> Authenticate<TRequest>(
        EdgeUtils.Call<TRequest, V1.AuthenticationResponse> call, TRequest request, CancellationToken cancellation)
    {
        var answer = await EdgeUtils.DoRequest(call, request, _authMetadata, cancellation);
        return ProcessAuthenticationResponse(answer);
    }

    private AuthenticationResponse? ProcessAuthenticationResponse(EdgeAnswer<V1.AuthenticationResponse> answer)
    {
        // Servers refuse credentials in either way.
        if (answer.Error == ServerResponse.PlayerNotAuthenticatedError)
            return new AuthenticationResponse().With(AuthenticationResponse.WrongCredentialsError);
        if (answer.Response?.ResponseCase == V1.AuthenticationResponse.ResponseOneofCase.Error)
        {
            return new AuthenticationResponse().With(answer.Response.Error switch
            {
                V1.AuthenticationResponse.Types.Error.WrongCredentials => AuthenticationResponse.WrongCredentialsError,
                V1.AuthenticationResponse.Types.Error.PlayerNotFound => AuthenticationResponse.PlayerNotFoundError,
                _ => AuthenticationResponse.UnknownError,
            });
        }

        if (answer.Response?.Success is not { } success)
        {
            SocialLogger.LogError(Tag, "Server authentication response is null!");
            return null;
        }

        SocialLogger.Log(Tag, $"Player authenticated: Player Id: {success.PlayerId} Trace Id: {answer.TraceId} ");
        var token = new EdgeAccessToken(time);
        if (token.TryToDeserializeAndOverwrite(answer.Trailers!.GetValue("session-id"), answer.Trailers.GetValue("refresh-token")))
            return new(token, EdgeUtils.CreatePlayerAccount(success.PlayerAccount));

        SocialLogger.LogError(Tag, "Can't extract session payload ");
        return null;
    }
}
