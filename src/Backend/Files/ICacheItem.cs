namespace PelicoGames.Social.Core;

/// <summary>A record that says itself how it becomes a file and back.</summary>
public interface ICacheItem
{
    /// <summary>Null if it can't be written.</summary>
    byte[]? SerializeAsset();

    /// <summary>Fills the record. False for content that it doesn't understand.</summary>
    bool DeserializeAsset(byte[] bytes);

    /// <summary>Drops what the record holds.</summary>
    void UnloadAsset();
}
