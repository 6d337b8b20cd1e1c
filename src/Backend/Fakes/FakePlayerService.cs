namespace PelicoGames.Social.Core;

/// <summary>
/// A player service without a backend, for trying out how the client takes its answers. It believes everybody: whoever signs in with a
/// provider is the one player who has it. Only the token given last counts.
/// </summary>
public sealed class FakePlayerService(TimeProvider time) : IPlayerService
{
    private readonly List<FakePlayerAuthData> _players = [];

    public int SecondsToExpireToken { get; init; } = 3600;

    /// <summary>Tells who asks for accounts.</summary>
    public ILoginService LoginService { get; set; } = null!; // set as soon as there is one

    private FakePlayerAuthData? Asking => LoginService.IsLogged(out var player) ? FindPlayer(player.AccessToken) : null;

    public Task<AuthenticationResponse?> RefreshSessionAsync(EdgeAccessToken tokenToRefresh, CancellationToken cancellation)
    {
        var id = tokenToRefresh.Payload.PlayerId;
        var player = _players.Find(player => player.PlayerId == id);
        return Answer<AuthenticationResponse?>(new(GiveToken(id, player), player?.CopyAccount()));
    }

    public Task<GetPlayerAccountResponse> GetPlayerAccountAsync(CancellationToken cancellation) => Answer(Asking is { } player
        ? new GetPlayerAccountResponse(player.CopyAccount())
        : new GetPlayerAccountResponse().With(ServerResponse.PlayerNotAuthenticatedError));

    public Task<SetPlayerInfoResponse> SetPlayerInfoAsync(string nickname, CancellationToken cancellation)
    {
        if (Asking is not { } player)
            return Answer(new SetPlayerInfoResponse().With(ServerResponse.PlayerNotAuthenticatedError));
        if (_players.Exists(other => other.PlayerAccount.Nickname == nickname))
            return Answer(new SetPlayerInfoResponse().With(SetPlayerInfoResponse.NicknameAlreadyUsedError));

        player.PlayerAccount.Nickname = nickname;
        return Answer(new SetPlayerInfoResponse(nickname));
    }

    public Task<GetMultiplePlayersInfoResponse> GetMultiplePlayersInfoRequestAsync(IEnumerable<string> playerIds, CancellationToken cancellation) =>
        Answer(new GetMultiplePlayersInfoResponse(_players.Where(player => playerIds.Contains(player.PlayerId)).ToDictionary(
            player => player.PlayerId, player => new PlayerAccountInfo { Nickname = player.PlayerAccount.Nickname })));

    public Task<AuthenticationResponse?> AuthenticateAppleGameCenterLoginAsync(
        GameCenterServerSignature signature, bool create, CancellationToken cancellation) =>
        FakeAuthentication(AuthProviderIdentifiers.AppleGameCenter, create);

    public Task<AuthenticationResponse?> AuthenticateGooglePlayGamesLoginAsync(string code, bool create, CancellationToken cancellation) =>
        FakeAuthentication(AuthProviderIdentifiers.GooglePlayGames, create);

    public Task<AuthenticationResponse?> AuthenticateFacebookLoginAsync(string token, bool create, CancellationToken cancellation) =>
        FakeAuthentication(AuthProviderIdentifiers.Facebook, create);

    public Task<AuthenticationResponse?> AuthenticateDeviceIdAsync(string deviceId, bool create, CancellationToken cancellation) =>
        FakeAuthentication(AuthProviderIdentifiers.DeviceID, create);

    public Task<LinkResponse> LinkAppleGameCenterAsync(EdgeAccessToken token, GameCenterServerSignature _, CancellationToken cancellation) =>
        FakeLinkProvider(token, AuthProviderIdentifiers.AppleGameCenter);

    public Task<LinkResponse> LinkGooglePlayGamesAsync(EdgeAccessToken token, string code, CancellationToken cancellation) =>
        FakeLinkProvider(token, AuthProviderIdentifiers.GooglePlayGames);

    public Task<LinkResponse> LinkFacebookAsync(EdgeAccessToken token, string facebookToken, CancellationToken cancellation) =>
        FakeLinkProvider(token, AuthProviderIdentifiers.Facebook);

    public Task<LinkResponse> LinkDeviceIdAsync(EdgeAccessToken token, string deviceId, CancellationToken cancellation) =>
        FakeLinkProvider(token, AuthProviderIdentifiers.DeviceID);

    public Task<UnlinkResponse> UnlinkAppleGameCenterAsync(EdgeAccessToken token, CancellationToken cancellation) =>
        FakeUnlink(token, AuthProviderIdentifiers.AppleGameCenter);

    public Task<UnlinkResponse> UnlinkGooglePlayGamesAsync(EdgeAccessToken token, CancellationToken cancellation) =>
        FakeUnlink(token, AuthProviderIdentifiers.GooglePlayGames);

    public Task<UnlinkResponse> UnlinkFacebookAsync(EdgeAccessToken token, CancellationToken cancellation) =>
        FakeUnlink(token, AuthProviderIdentifiers.Facebook);

    public Task<UnlinkResponse> UnlinkDeviceIdAsync(EdgeAccessToken token, CancellationToken cancellation) =>
        FakeUnlink(token, AuthProviderIdentifiers.DeviceID);

    private static Task<T> Answer<T>(T response) => Task.FromResult(response);

    private Task<AuthenticationResponse?> FakeAuthentication(string provider, bool create)
    {
        var player = _players.Find(player => player.Has(provider, isLinked: true))
            ?? (create ? _players.Find(player => player.Has(provider, isLinked: false)) ?? Register() : null);
        if (player == null)
            return Answer<AuthenticationResponse?>(new AuthenticationResponse().With(AuthenticationResponse.PlayerNotFoundError));

        player.SetLinked(provider, true);
        return Answer<AuthenticationResponse?>(new(GiveToken(player.PlayerId, player), player.CopyAccount()));
    }

    private Task<LinkResponse> FakeLinkProvider(EdgeAccessToken token, string provider)
    {
        var response = new LinkResponse();
        if (_players.Find(player => player.Has(provider, isLinked: true)) is { } owner)
        {
            return Answer(response.With(owner.PlayerId == token.Payload.PlayerId
                ? LinkResponse.AlreadyLinkedError
                : LinkResponse.CredentialLinkedToOtherPlayerError));
        }

        if (FindPlayer(token) is not { } player)
            return Answer(response.With(LinkResponse.WrongCredentialsError));

        player.SetLinked(provider, true);
        return Answer(response);
    }

    private Task<UnlinkResponse> FakeUnlink(EdgeAccessToken token, string provider)
    {
        var response = new UnlinkResponse();
        if (FindPlayer(token) is not { } player)
            return Answer(response.With(ServerResponse.PlayerNotAuthenticatedError));
        if (!player.Has(provider, isLinked: true))
            return Answer(response.With(UnlinkResponse.CredentialIsNotLinkedError));
        if (player.PlayerAccount.LinkedCredentialsCount == 1)
            return Answer(response.With(UnlinkResponse.LastLinkedCredentialError));

        player.SetLinked(provider, false);
        return Answer(response);
    }

    private FakePlayerAuthData? FindPlayer(EdgeAccessToken token) =>
        _players.Find(player => player.LastToken is { IsValid: true } last && last.AccessToken == token.AccessToken);

    private FakePlayerAuthData Register()
    {
        var player = new FakePlayerAuthData($"{Guid.NewGuid()}");
        SocialLogger.Log(nameof(FakePlayerService), $"New user registered in fake server: {player.PlayerId}");
        _players.Add(player);
        return player;
    }

    private EdgeAccessToken GiveToken(string? playerId, FakePlayerAuthData? player)
    {
        var end = (int)time.GetUtcNow().AddSeconds(SecondsToExpireToken).ToUnixTimeSeconds();
        var token = EdgeAccessToken.CreateFake(time, new(end, "sproutmere", nameof(FakePlayerService), playerId, "fakeRealm"));
        if (player != null)
            player.LastToken = token;
        return token;
    }

    private sealed class FakePlayerAuthData(string playerId)
    {
        public string PlayerId => playerId;
        public PlayerAccount PlayerAccount { get; } = new();
        public EdgeAccessToken? LastToken { get; set; }

        // A client empties what it holds at a log-out.
        public PlayerAccount CopyAccount()
        {
            var copy = new PlayerAccount();
            copy.DeserializeAsset(PlayerAccount.SerializeAsset());
            return copy;
        }

        public bool Has(string provider, bool isLinked) =>
            PlayerAccount.TryGetAccountCredentials(provider, out var credential) && credential.IsLinked == isLinked;

        public void SetLinked(string provider, bool isLinked) => PlayerAccount.MergeCredentials([new(provider, isLinked, "")]);
    }
}
