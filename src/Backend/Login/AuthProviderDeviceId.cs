using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>Knows the player by his device, so that everybody has an account without doing anything.</summary>
public sealed class AuthProviderDeviceId(Preferences preferences) : IAuthProvider
{
    private const string Key = "DeviceId";

    // Whoever knows it can sign in, so it is no number of the hardware, which others know too.
    private readonly string _deviceId = ReadOrCreate(preferences);

    public string ProviderName => AuthProviderIdentifiers.DeviceID;
    public string AccountID => _deviceId;
    public bool IsAvailable => true;
    public bool IsLoggedInProvider => true;

    public Task<bool> LoginInProviderAsync(LoginSource loginSource, CancellationToken cancellation) => Task.FromResult(true);

    public bool LogoutFromProvider() => false;

    public Task<AuthenticationResponse> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation) =>
        playerService.AuthenticateDeviceIdAsync(_deviceId, createAccount, cancellation);

    public Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation) =>
        playerService.LinkDeviceIdAsync(accessToken, _deviceId, cancellation);

    public Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation) =>
        playerService.UnlinkDeviceIdAsync(accessToken, cancellation);

    private static string ReadOrCreate(Preferences preferences)
    {
        if (preferences.GetText(Key) == "")
        {
            preferences.Set(Key, $"{Guid.NewGuid()}");
            preferences.Save();
        }

        return preferences.GetText(Key);
    }
}
