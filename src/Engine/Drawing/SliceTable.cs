namespace Sproutmere.Engine;

/// <summary>The stretch margins of pictures, by their names or by "button-*", as "slices.json" beside them says.</summary>
internal static class SliceTable
{
    private static readonly string[] Folders = ["ui", "icons"];

    // In the order of the files: the first entry that fits counts.
    private static readonly Lazy<(string Pattern, Margins Margins)[]> Entries = new(() => [.. Folders.SelectMany(Read)]);

    public static Margins? Of(string name)
    {
        foreach (var (pattern, margins) in Entries.Value)
        {
            if (pattern.EndsWith('*') ? name.StartsWith(pattern[..^1], StringComparison.Ordinal) : name == pattern)
                return margins;
        }

        return null;
    }

    public static IEnumerable<ContentFault> FindFaults() =>
        from folder in Folders
        from entry in Read(folder)
        where !Art.Find(entry.Pattern).Any(Art.Exists)
        select new ContentFault($"art/{folder}/slices.json", entry.Pattern[(folder.Length + 1)..], Art.Explain("{0}", entry.Pattern));

    private static IEnumerable<(string Pattern, Margins Margins)> Read(string folder) =>
        Settings.ReadArt<Dictionary<string, Margins>>($"{folder}/slices.json").Select(entry => ($"{folder}/{entry.Key}", entry.Value));
}
