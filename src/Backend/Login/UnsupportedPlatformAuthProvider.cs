namespace PelicoGames.Social.Core;

/// <summary>Stands for a provider that the settings name and this platform doesn't have.</summary>
public sealed class UnsupportedPlatformAuthProvider(string unsupportedProvider) : IAuthProvider
{
    private const string Tag = "UnsupportedPlatformAuthProvider";

    private static readonly ErrorType UnsupportedPlatformError = new("UnsupportedPlatformError", "Unsupported platform error");

    public string ProviderName => unsupportedProvider;
    public string AccountID => "";
    public bool IsAvailable => false;
    public bool IsLoggedInProvider => false;

    public Task<bool> LoginInProviderAsync(LoginSource loginSource, CancellationToken cancellation) => Task.FromResult(false);

    public bool LogoutFromProvider() => true;

    public Task<AuthenticationResponse?> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation) =>
        Task.FromResult<AuthenticationResponse?>(Refuse(new AuthenticationResponse()));

    public Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Task.FromResult(Refuse(new LinkResponse()));

    public Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation) =>
        Task.FromResult(Refuse(new UnlinkResponse()));

    private T Refuse<T>(T response) where T : ServerResponse
    {
        SocialLogger.Log(Tag, $"Auth Provider {unsupportedProvider} is not supported in this platform!");
        return response.With(UnsupportedPlatformError);
    }
}
