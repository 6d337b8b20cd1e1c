using Sproutmere.Engine;

namespace PelicoGames.Social.Core;

/// <summary>
/// Keeps records as whole files of one folder. Those that were read or written stay in memory too, until they are unloaded.
/// Files are handled on worker threads; the owner awaits each call before the next.
/// </summary>
/// <param name="maxSizeInBytes">Of all files read or written.</param>
public sealed class CacheSystem<T>(string path, string extension, int maxSizeInBytes = int.MaxValue) where T : class, ICacheItem
{
    private const string Tag = "CacheSystem";

    private readonly string _extension = extension.StartsWith('.') ? extension : $".{extension}";
    private readonly Dictionary<string, (T Item, int Size)> _loadedAssets = [];

    public int CacheSizeInBytes { get; private set; }

    /// <summary>Writes a record.</summary>
    public async Task<bool> Cache(T objectToCache, string fileNameWithoutExtension, bool overrideIfExist)
    {
        var name = fileNameWithoutExtension;
        if (objectToCache == null)
            return Refuse("You are trying to cache a null object.");
        if (!overrideIfExist && _loadedAssets.ContainsKey(name))
        {
            return Refuse($"The cache already has an entry with the name: {name}. "
                + "If you want to cache a different object with the same name, you should call Delete first. ");
        }

        var file = GetFinalPath(name);
        var isNew = !File.Exists(file);
        if (!overrideIfExist && !isNew)
            return Refuse($"The asset:{name} is already cached in disk but not loaded into memory. You should call Load");

        return await Task.Run(() =>
        {
            if (objectToCache.SerializeAsset() is not { } bytes)
                return Refuse($"The serialization of the object: {typeof(T).Name} returned null.");
            if (isNew && !HasRoom(bytes.Length, $"Can't cache {name}."))
                return false;

            try
            {
                SafeFile.Write(file, bytes);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return Refuse($"Can't cache {name}. {exception.Message}");
            }

            CacheSizeInBytes += isNew ? bytes.Length : 0;
            _loadedAssets[name] = (objectToCache, bytes.Length);
            return true;
        });
    }

    /// <summary>Reads a file into the given record. What is in memory already is given back instead.</summary>
    public Task<(bool IsLoaded, T Item)> Load(T cacheItem, string fileNameWithoutExtension)
    {
        var name = fileNameWithoutExtension;
        if (string.IsNullOrEmpty(name))
        {
            Refuse("You are trying to load a null or empty file name.");
            return Task.FromResult((false, cacheItem));
        }

        return _loadedAssets.TryGetValue(name, out var loaded)
            ? Task.FromResult((true, loaded.Item))
            : Task.Run(() => (TryRead(cacheItem, name), cacheItem));
    }

    /// <summary>Drops a record that is in memory. Any other name changes nothing.</summary>
    /// <param name="delete">Its file goes too.</param>
    public void TryToUnload(string fileNameWithoutExtension, bool delete)
    {
        if (!_loadedAssets.Remove(fileNameWithoutExtension, out var loaded))
            return;

        loaded.Item.UnloadAsset();
        CacheSizeInBytes -= loaded.Size;
        if (delete)
            SafeFile.Delete(GetFinalPath(fileNameWithoutExtension));
    }

    private static bool Refuse(string reason)
    {
        SocialLogger.LogWarning(Tag, reason);
        return false;
    }

    // A full stop in the name begins the extension, which is replaced.
    private string GetFinalPath(string fileName) => Path.ChangeExtension(Path.Combine(path, fileName), _extension);

    private bool HasRoom(long size, string problem)
    {
        var total = CacheSizeInBytes + size;
        return total <= maxSizeInBytes || Refuse($"{problem} Max size reached: {total} > {maxSizeInBytes}");
    }

    // In place of a damaged file, the copy before it counts.
    private bool TryRead(T item, string name)
    {
        var file = new FileInfo(GetFinalPath(name));
        if (file.Exists && !HasRoom(file.Length, $"Can't load {name}."))
            return false;

        try
        {
            var isDamaged = false;
            if (!SafeFile.TryRead(file.FullName, (byte[] bytes) => item.DeserializeAsset(bytes) ? item : null, out _, () => isDamaged = true))
            {
                if (!isDamaged)
                    SocialLogger.Log(Tag, $"The asset:{name} is not cached in disk."); // as for every new player
                return false;
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return Refuse($"Can't load {name}. {exception.Message}");
        }

        file.Refresh();
        CacheSizeInBytes += (int)file.Length;
        _loadedAssets[name] = (item, (int)file.Length);
        return true;
    }
}
