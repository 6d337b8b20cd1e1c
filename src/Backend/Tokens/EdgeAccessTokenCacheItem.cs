namespace PelicoGames.Social.Core;

/// <summary>A token as it lies in its file.</summary>
public sealed class EdgeAccessTokenCacheItem(string accessTokenName, EdgeAccessToken token, AccessTokenEncryption encryption) : ICacheItem
{
    private const string Tag = "EdgeAccessTokenCacheItem";

    public EdgeAccessToken EdgeAccessToken { get; private set; } = token;

    public byte[] SerializeAsset() => encryption.Encrypt(EdgeAccessToken.Serialize(), accessTokenName);

    public bool DeserializeAsset(byte[] bytes)
    {
        var tokens = encryption.Decrypt(accessTokenName, bytes).Split(EdgeAccessToken.TokensSeparator);
        if (EdgeAccessToken.TryToDeserializeAndOverwrite(tokens[0], tokens.ElementAtOrDefault(1)))
            return true;

        SocialLogger.LogError(Tag, "A stored token was found, but it can't be used.");
        return false;
    }

    public void UnloadAsset() => EdgeAccessToken = null!; // nobody uses it any more
}
