using Grpc.Core;
using V1;

namespace PelicoGames.Social.Core;

// More ways to sign in for the player to whom a token belongs.
partial class EdgePlayerService
{
    public Task<LinkResponse> LinkDeviceIdAsync(EdgeAccessToken accessToken, string deviceId, CancellationToken cancellation) =>
        Link(_playerService.LinkDeviceIdAsync,
            new LinkDeviceIdRequest { DeviceId = deviceId, Platform = EdgeUtils.GetPlatform() }, accessToken, cancellation);

    public Task<LinkResponse> LinkGooglePlayGamesAsync(EdgeAccessToken accessToken, string serverAuthCode, CancellationToken cancellation) =>
        Link(_playerService.LinkGooglePlayGamesLoginAsync,
            new LinkGooglePlayGamesLoginRequest { AuthCode = serverAuthCode }, accessToken, cancellation);

    public Task<LinkResponse> LinkFacebookAsync(EdgeAccessToken accessToken, string token, CancellationToken cancellation) =>
        Link(_playerService.LinkFacebookLoginAsync, new LinkFacebookLoginRequest { Token = token }, accessToken, cancellation);

    public Task<LinkResponse> LinkAppleGameCenterAsync(
        EdgeAccessToken accessToken, GameCenterServerSignature signature, CancellationToken cancellation) =>
        Link(_playerService.LinkAppleGameCenterLoginAsync, new LinkAppleGameCenterLoginRequest
        {
            TeamPlayerID = signature.TeamPlayerID,
            Signature = ByteString.CopyFrom(signature.Signature),
            Salt = ByteString.CopyFrom(signature.Salt),
            PublicKeyURL = signature.PublicKeyURL,
            Timestamp = signature.Timestamp,
        }, accessToken, cancellation);

    public Task<UnlinkResponse> UnlinkDeviceIdAsync(EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Unlink(_playerService.UnlinkDeviceIdAsync, accessToken, cancellation);

    public Task<UnlinkResponse> UnlinkGooglePlayGamesAsync(EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Unlink(_playerService.UnlinkGooglePlayGamesLoginAsync, accessToken, cancellation);

    public Task<UnlinkResponse> UnlinkFacebookAsync(EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Unlink(_playerService.UnlinkFacebookLoginAsync, accessToken, cancellation);

    public Task<UnlinkResponse> UnlinkAppleGameCenterAsync(EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Unlink(_playerService.UnlinkAppleGameCenterLoginAsync, accessToken, cancellation);

    private static async Task<LinkResponse> Link<TRequest>(
        EdgeUtils.Call<TRequest, V1.LinkResponse> call, TRequest request, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        var answer = await EdgeUtils.DoRequest(call, request, accessToken.BearerTokenMetadata, cancellation);
        var response = new LinkResponse();
        if (answer.Response == null)
        {
            response.ErrorRegistry.AddError(LinkResponse.UnknownError);
        }
        else if (!answer.Response.HasError)
        {
            SocialLogger.Log(Tag, $"Account linked to the player. Trace Id: {answer.TraceId} ");
        }
        else if (answer.Response.Error == V1.LinkResponse.Types.Error.CredentialTypeAlreadyLinked)
        {
            response.ErrorRegistry.AddError(LinkResponse.AlreadyLinkedError);
            SocialLogger.LogWarning(Tag, "Credential type already linked to the player. "
                + $"Trace Id: {answer.TraceId} Error: {response.ErrorRegistry.GetErrorsReport()}");
        }
        else
        {
            response.ErrorRegistry.AddError(answer.Response.Error switch
            {
                V1.LinkResponse.Types.Error.WrongCredentials => LinkResponse.WrongCredentialsError,
                V1.LinkResponse.Types.Error.CredentialLinkedToOtherPlayer => LinkResponse.CredentialLinkedToOtherPlayerError,
                _ => LinkResponse.UnknownError,
            });
            SocialLogger.LogError(Tag, $"Error linking account. Trace Id: {answer.TraceId} Error: {response.ErrorRegistry.GetErrorsReport()}");
        }

        return response;
    }

    private static async Task<UnlinkResponse> Unlink(
        EdgeUtils.Call<UnlinkRequest, V1.UnlinkResponse> call, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        var answer = await EdgeUtils.DoRequest(call, new UnlinkRequest(), accessToken.BearerTokenMetadata, cancellation);
        var response = new UnlinkResponse();
        if (answer.Response == null)
        {
            response.ErrorRegistry.AddError(UnlinkResponse.UnknownError);
        }
        else if (!answer.Response.HasError)
        {
            SocialLogger.Log(Tag, $"Account unlinked successfully. Trace Id: {answer.TraceId} ");
        }
        else
        {
            response.ErrorRegistry.AddError(answer.Response.Error switch
            {
                V1.UnlinkResponse.Types.Error.CredentialIsNotLinked => UnlinkResponse.CredentialIsNotLinkedError,
                V1.UnlinkResponse.Types.Error.LastLinkedCredential => UnlinkResponse.LastLinkedCredentialError,
                _ => UnlinkResponse.UnknownError,
            });
            SocialLogger.LogError(Tag, $"Error unlinking account. Trace Id: {answer.TraceId} Error: {response.ErrorRegistry.GetErrorsReport()}");
        }

        return response;
    }
}
