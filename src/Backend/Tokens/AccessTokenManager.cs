namespace PelicoGames.Social.Core;

/// <summary>Holds the present token and keeps it in an encrypted file, so that the next start needs no new sign-in.</summary>
public sealed class AccessTokenManager(string persistentDataPath, string accessTokenName, string salt, TimeProvider time)
{
    private const string Tag = "AccessTokenManager";
    private const string FileExtension = ".access_token";

    private readonly CacheSystem<EdgeAccessTokenCacheItem> _cache = new(persistentDataPath, FileExtension);
    private readonly AccessTokenEncryption _encryption = new(salt);

    /// <summary>Null while nobody is signed in. May have expired.</summary>
    public EdgeAccessToken? AccessToken { get; private set; }

    public async Task<bool> TryToLoadAndSetAsync()
    {
        var (isLoaded, item) = await _cache.Load(new(accessTokenName, new(time), _encryption), accessTokenName);
        if (isLoaded)
            await SetAccessTokenAsync(item.EdgeAccessToken, saveOnDisk: false);
        return isLoaded;
    }

    public async Task SetAccessTokenAsync(EdgeAccessToken accessToken, bool saveOnDisk)
    {
        AccessToken = accessToken;
        SocialLogger.Log(Tag, $"{accessToken}");
        if (saveOnDisk)
            await _cache.Cache(new(accessTokenName, accessToken, _encryption), accessTokenName, overrideIfExist: true);
    }

    /// <summary>Also deletes the file.</summary>
    public void Forget()
    {
        AccessToken = null;
        _cache.TryToUnload(accessTokenName, delete: true);
    }
}
