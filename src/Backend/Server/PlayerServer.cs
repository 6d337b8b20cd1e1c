using System.Security.Cryptography;
using System.Text;
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using V1;
using static V1.AuthenticationError.Types;

namespace PelicoGames.Social.Core.Server;

/// <summary>
/// A small backend with all that players need: it signs them in, knows their nicknames and further ways to sign in. It lives within the
/// game, and in any program that hosts services of this protocol.
/// </summary>
/// <param name="redeem">Asks the platform whose code it is; null for nobody's.</param>
public sealed class PlayerServer(PlayerBook book, SocialCoreOptions options, Func<string, string?> redeem, TimeProvider time)
    : PlayerService.PlayerServiceBase
{
    private const string Issuer = "sproutmere-players";
    private const int MostSessions = 10; // of a player, on as many devices
    private const int MostPlayersAtOnce = 100;
    private const int TokenBytes = 32;

    private static readonly TimeSpan SessionTime = TimeSpan.FromHours(1);

    // Signing in

    public override Task<V1.AuthenticationResponse> AuthenticateDeviceId(AuthenticateDeviceIdRequest request, ServerCallContext context) =>
        Authenticate(context, AuthProviderIdentifiers.DeviceID, request.DeviceId, "", request.Create, request.Nickname);

    public override Task<V1.AuthenticationResponse> AuthenticateGooglePlayGamesLogin(
        AuthenticateGooglePlayGamesLoginRequest request, ServerCallContext context)
    {
        var userId = redeem(request.AuthCode);
        return Authenticate(context, AuthProviderIdentifiers.GooglePlayGames, userId, userId, request.Create, request.Nickname);
    }

    public override Task<V1.AuthenticationResponse> RefreshSession(RefreshSessionRequest request, ServerCallContext context) =>
        AnswerGame(context, players =>
        {
            var used = Hash(request.RefreshToken);
            var player = players.All.Find(player => player.Sessions.Exists(session => used == session.Refresh || used == session.Previous));
            if (player == null)
                return Refuse(V1.AuthenticationResponse.Types.Error.WrongCredentials);

            player.Sessions.RemoveAll(session => used == session.Refresh || used == session.Previous);
            return OpenSession(players, player, context, used);
        });

    // Further ways to sign in

    public override Task<V1.LinkResponse> LinkDeviceId(LinkDeviceIdRequest request, ServerCallContext context) =>
        Link(context, AuthProviderIdentifiers.DeviceID, request.DeviceId, "");

    public override Task<V1.LinkResponse> LinkGooglePlayGamesLogin(LinkGooglePlayGamesLoginRequest request, ServerCallContext context)
    {
        var userId = redeem(request.AuthCode);
        return Link(context, AuthProviderIdentifiers.GooglePlayGames, userId, userId);
    }

    public override Task<V1.UnlinkResponse> UnlinkDeviceId(UnlinkRequest request, ServerCallContext context) =>
        Unlink(context, AuthProviderIdentifiers.DeviceID);

    public override Task<V1.UnlinkResponse> UnlinkGooglePlayGamesLogin(UnlinkRequest request, ServerCallContext context) =>
        Unlink(context, AuthProviderIdentifiers.GooglePlayGames);

    // What is known of players

    public override Task<V1.GetPlayerAccountResponse> GetPlayerAccount(GetPlayerAccountRequest request, ServerCallContext context) =>
        AnswerPlayer(context, (_, player) => new V1.GetPlayerAccountResponse { PlayerAccount = AccountOf(player) });

    public override Task<V1.SetPlayerInfoResponse> SetPlayerInfo(SetPlayerInfoRequest request, ServerCallContext context) =>
        AnswerPlayer(context, (players, player) =>
        {
            if (IsTaken(players, request.Nickname, player))
                return new V1.SetPlayerInfoResponse { Error = V1.SetPlayerInfoResponse.Types.Error.NicknameAlreadyUsed };

            player.Nickname = request.Nickname == "" ? player.Nickname : request.Nickname;
            player.ModifiedAt = Now;
            return new V1.SetPlayerInfoResponse { Success = new() { PlayerInfo = new() { Nickname = player.Nickname } } };
        });

    public override Task<GetPlayersInfoResponse> GetPlayersInfo(GetPlayersInfoRequest request, ServerCallContext context) =>
        AnswerPlayer(context, (players, _) =>
        {
            if (request.PlayerId.Count > MostPlayersAtOnce)
                return new GetPlayersInfoResponse { Error = GetPlayersInfoResponse.Types.Error.FetchSizeLimitReached };

            var response = new GetPlayersInfoResponse { Success = new() };
            foreach (var player in players.All.Where(player => request.PlayerId.Contains(player.Id)))
                response.Success.PlayerInfo[player.Id] = new() { Nickname = player.Nickname };
            return response;
        });

    private DateTime Now => time.GetUtcNow().UtcDateTime;

    private Task<V1.AuthenticationResponse> Authenticate(
        ServerCallContext context, string provider, string? credential, string? accountId, bool create, string nickname) =>
        AnswerGame(context, players =>
        {
            if (string.IsNullOrEmpty(credential))
                return Refuse(V1.AuthenticationResponse.Types.Error.WrongCredentials);

            var player = FindPlayer(players, provider, credential);
            if (player != null)
                return OpenSession(players, player, context);
            if (!create)
                return Refuse(V1.AuthenticationResponse.Types.Error.PlayerNotFound);
            if (IsTaken(players, nickname, null))
                return Refuse(V1.AuthenticationResponse.Types.Error.NicknameAlreadyUsed);

            player = new()
            {
                Id = $"{Guid.NewGuid()}",
                Nickname = nickname == "" ? InventNickname(players) : nickname,
                CreatedAt = Now,
                ModifiedAt = Now,
                Credentials = { [provider] = new(Hash(credential), accountId!, IsLinked: true) },
            };
            players.All.Add(player);
            var response = OpenSession(players, player, context);
            response.Success.Created = true;
            return response;
        });

    private Task<V1.LinkResponse> Link(ServerCallContext context, string provider, string? credential, string? accountId) =>
        AnswerPlayer(context, (players, player) =>
        {
            if (string.IsNullOrEmpty(credential))
                return new V1.LinkResponse { Error = V1.LinkResponse.Types.Error.WrongCredentials };
            if (player.Credentials.TryGetValue(provider, out var known) && known.IsLinked)
                return new V1.LinkResponse { Error = V1.LinkResponse.Types.Error.CredentialTypeAlreadyLinked };
            if (FindPlayer(players, provider, credential) != null)
                return new V1.LinkResponse { Error = V1.LinkResponse.Types.Error.CredentialLinkedToOtherPlayer };

            player.Credentials[provider] = new(Hash(credential), accountId!, IsLinked: true);
            player.ModifiedAt = Now;
            return new V1.LinkResponse();
        });

    private Task<V1.UnlinkResponse> Unlink(ServerCallContext context, string provider) => AnswerPlayer(context, (_, player) =>
    {
        if (!player.Credentials.TryGetValue(provider, out var known) || !known.IsLinked)
            return new V1.UnlinkResponse { Error = V1.UnlinkResponse.Types.Error.CredentialIsNotLinked };
        if (player.Credentials.Values.Count(credential => credential.IsLinked) == 1)
            return new V1.UnlinkResponse { Error = V1.UnlinkResponse.Types.Error.LastLinkedCredential };

        player.Credentials[provider] = known with { IsLinked = false };
        player.ModifiedAt = Now;
        return new V1.UnlinkResponse();
    });

    private static StoredPlayer? FindPlayer(Players players, string provider, string credential)
    {
        var key = Hash(credential);
        return players.All.Find(player => player.Credentials.TryGetValue(provider, out var known) && known.IsLinked && known.Key == key);
    }

    private static bool IsTaken(Players players, string nickname, StoredPlayer? asking) =>
        nickname != "" && players.All.Exists(player => player != asking && player.Nickname.Equals(nickname, StringComparison.OrdinalIgnoreCase));

    private static string InventNickname(Players players)
    {
        string nickname;
        do
            nickname = $"Farmer{RandomNumberGenerator.GetInt32(1000, 1_000_000)}";
        while (IsTaken(players, nickname, null));
        return nickname;
    }

    private V1.AuthenticationResponse OpenSession(Players players, StoredPlayer player, ServerCallContext context, string? previous = null)
    {
        var refresh = RandomNumberGenerator.GetHexString(2 * TokenBytes, lowercase: true);
        player.Sessions.Add(new(Hash(refresh), previous));
        player.Sessions.RemoveRange(0, Math.Max(0, player.Sessions.Count - MostSessions));

        var claims = new SessionClaims((time.GetUtcNow() + SessionTime).ToUnixTimeSeconds(), options.EdgeClientId, Issuer, player.Id, options.Realm);
        context.ResponseTrailers.Add("session-id", claims.Sign(players.SigningKey));
        context.ResponseTrailers.Add("refresh-token", refresh);
        return new() { Success = new() { PlayerId = player.Id, PlayerAccount = AccountOf(player) } };
    }

    private static V1.PlayerAccount AccountOf(StoredPlayer player)
    {
        var account = new V1.PlayerAccount
        {
            PlayerInfo = new() { Nickname = player.Nickname },
            CreatedAt = Timestamp.FromDateTime(player.CreatedAt),
            ModifiedAt = Timestamp.FromDateTime(player.ModifiedAt),
        };
        foreach (var (provider, credential) in player.Credentials)
        {
            account.Credentials[provider] = credential.IsLinked;
            account.ProviderCredentials[provider] = new() { Linked = credential.IsLinked, AccountId = credential.AccountId };
        }

        return account;
    }

    private static V1.AuthenticationResponse Refuse(V1.AuthenticationResponse.Types.Error error) => new() { Error = error };

    private static string Hash(string secret) => Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    // Every call carries the credential of the game, or of a player.

    private Task<T> AnswerGame<T>(ServerCallContext context, Func<Players, T> answer)
    {
        if (CredentialOf(context, "Basic ") != options.GameCredential)
            throw Refusal(context, UnauthenticatedErrorType.TokenInvalid);

        return book.Use(answer, context.CancellationToken);
    }

    private Task<T> AnswerPlayer<T>(ServerCallContext context, Func<Players, StoredPlayer, T> answer)
    {
        var token = CredentialOf(context, "Bearer ");
        return book.Use(players =>
        {
            if (!SessionClaims.TryRead(token, players.SigningKey, out var claims))
                throw Refusal(context, UnauthenticatedErrorType.TokenVerificationError);
            if (claims.Exp <= time.GetUtcNow().ToUnixTimeSeconds())
                throw Refusal(context, UnauthenticatedErrorType.TokenExpired);

            var player = players.All.Find(player => player.Id == claims.PlayerId);
            return answer(players, player ?? throw Refusal(context, UnauthenticatedErrorType.TokenNotFound));
        }, context.CancellationToken);
    }

    private static string CredentialOf(ServerCallContext context, string scheme)
    {
        context.ResponseTrailers.Add("trace-id", $"{Guid.NewGuid():N}");
        var header = context.RequestHeaders.GetValue("authorization") ?? throw Refusal(context, UnauthenticatedErrorType.MissingHeader);
        return header.StartsWith(scheme) ? header[scheme.Length..] : throw Refusal(context, UnauthenticatedErrorType.TokenInvalid);
    }

    private static RpcException Refusal(ServerCallContext context, UnauthenticatedErrorType type)
    {
        context.ResponseTrailers.Add(
            AuthenticationError.Descriptor.FullName + Metadata.BinaryHeaderSuffix, new AuthenticationError { Type = type }.ToByteArray());
        return new(new(StatusCode.Unauthenticated, $"{type}"));
    }
}

/// <summary>Tells games that the backend can be reached.</summary>
public sealed class EdgeServer(TimeProvider time) : EdgeService.EdgeServiceBase
{
    public override Task<PingResponse> Ping(PingRequest request, ServerCallContext context) =>
        Task.FromResult(new PingResponse { Timestamp = Timestamp.FromDateTimeOffset(time.GetUtcNow()) });
}
