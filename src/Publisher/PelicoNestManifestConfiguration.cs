using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// By which names and keys the publisher's services know the game: texts by dotted keys, in a file that a build may have.
/// </summary>
public static class PelicoNestManifestConfiguration
{
    private static readonly Lazy<Dictionary<string, string>> Entries = new(Read);

    /// <summary>Finds the entry whose key consists of these parts.</summary>
    /// <param name="value">Empty when there is none.</param>
    public static bool TryGetString(out string value, params ReadOnlySpan<string> keyPath)
    {
        var isFound = Entries.Value.TryGetValue(string.Join('.', keyPath), out value);
        value ??= "";
        return isFound;
    }

    private static Dictionary<string, string> Read()
    {
        var path = Path.Combine(AppFolders.Content, "Pelico", "Manifest.json");
        try
        {
            return File.Exists(path) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(path)) : [];
        }
        catch (Exception exception)
        {
            Log.Error($"{path} can't be read.", exception);
            return [];
        }
    }
}
