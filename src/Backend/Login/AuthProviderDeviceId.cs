using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>Knows the player by his device, so that everybody has an account without doing anything.</summary>
public sealed class AuthProviderDeviceId(Preferences preferences) : IAuthProvider
{
    private const string Tag = "AuthProvider-DeviceId";
    private const string Key = "DeviceId";

    // Whoever knows it can sign in, so it is no number of the hardware, which others know too.
    private readonly string _deviceId = ReadOrCreate(preferences);

    public string ProviderName => AuthProviderIdentifiers.DeviceID;
    public string AccountID => _deviceId;
    public bool IsAvailable => true;
    public bool IsLoggedInProvider => true;

    public Task<bool> LoginInProviderAsync(LoginSource loginSource, CancellationToken cancellation) => Task.FromResult(true);

    public bool LogoutFromProvider() => false;

    public async Task<AuthenticationResponse?> LoginInEdgeAsync(IPlayerService playerService, bool createAccount, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Login in Zori started");
        var response = await playerService.AuthenticateDeviceIdAsync(_deviceId, createAccount, cancellation);
        SocialLogger.Log(Tag, $"Authentication in Zori finished: {response?.Success}");
        return response;
    }

    public async Task<LinkResponse> LinkToEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Link account to Zori started");
        var response = await playerService.LinkDeviceIdAsync(accessToken, _deviceId, cancellation);
        SocialLogger.Log(Tag, $"Linking finished: {response}");
        return response;
    }

    public async Task<UnlinkResponse> UnlinkFromEdgeAsync(IPlayerService playerService, EdgeAccessToken accessToken, CancellationToken cancellation)
    {
        SocialLogger.Log(Tag, "Unlink account from Zori started");
        var response = await playerService.UnlinkDeviceIdAsync(accessToken, cancellation);
        SocialLogger.Log(Tag, $"Unlink account finished: {response}");
        return response;
    }

    private static string ReadOrCreate(Preferences preferences)
    {
        if (preferences.GetText(Key) == "")
        {
            preferences.Set(Key, $"{Guid.NewGuid()}");
            preferences.Save();
        }

        SocialLogger.Log(Tag, "Auth provider initialized");
        return preferences.GetText(Key);
    }
}
