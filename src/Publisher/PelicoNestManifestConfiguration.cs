using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// By which names and keys the publisher's services know the game: texts by dotted keys, in "content/Pelico/Manifest.json". What isn't
/// for everybody's eyes stands in "Manifest.private.json" beside it, which only those have who publish the game. "Manifest.team.json"
/// stays with the team: players never get it.
/// </summary>
public sealed class PelicoNestManifestConfiguration(IReadOnlyDictionary<string, string> entries)
{
    /// <summary>"android" or "ios", if this build goes by their keys. Computers have none.</summary>
    public string Platform => TryGetString(out var name, "platform") ? name : "";

    /// <summary>Finds the entry whose key consists of these parts.</summary>
    /// <param name="value">Empty when there is none.</param>
    public bool TryGetString(out string value, params ReadOnlySpan<string> keyPath)
    {
        var isFound = entries.TryGetValue(string.Join('.', keyPath), out var found);
        value = found ?? "";
        return isFound;
    }

    public static PelicoNestManifestConfiguration Read()
    {
        var entries = new Dictionary<string, string>();
        foreach (var file in (string[])["Manifest.json", "Manifest.private.json", "Manifest.team.json"])
        {
            var path = Path.Combine(AppFolders.Content, "Pelico", file);
            try
            {
                foreach (var (key, value) in File.Exists(path) ? Json.Read<Dictionary<string, string>>(File.ReadAllText(path))! : [])
                    entries[key] = value;
            }
            catch (Exception exception)
            {
                Log.Error($"{path} can't be read.", exception);
            }
        }

        return new(entries);
    }
}
