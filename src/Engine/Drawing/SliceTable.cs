using System.Text.Json;

namespace Sproutmere.Engine;

/// <summary>The stretch margins of the interface's pictures, read from the files that lie beside them.</summary>
internal static class SliceTable
{
    // In the order of the files: the first entry that fits counts.
    private static readonly Lazy<List<(string Pattern, Margins Margins)>> Entries = new(Read);

    public static Margins? Of(string name)
    {
        foreach (var (pattern, margins) in Entries.Value)
        {
            if (pattern.EndsWith('*') ? name.StartsWith(pattern[..^1], StringComparison.Ordinal) : name == pattern)
                return margins;
        }

        return null;
    }

    private static List<(string, Margins)> Read()
    {
        using var ui = Open("ui/slices.json");
        using var icons = Open("icons/icons.json");
        return [.. EntriesOf("ui/", ui.RootElement), .. EntriesOf("icons/", icons.RootElement.GetProperty("slices"))];

        static IEnumerable<(string, Margins)> EntriesOf(string folder, JsonElement table) =>
            table.EnumerateObject().Select(entry => (folder + entry.Name, MarginsOf(entry.Value)));
    }

    private static JsonDocument Open(string file) => JsonDocument.Parse(File.ReadAllBytes(Path.Combine(PictureFile.Folder, file)));

    private static Margins MarginsOf(JsonElement sides) =>
        new(sides[0].GetSingle(), sides[1].GetSingle(), sides[2].GetSingle(), sides[3].GetSingle());
}
