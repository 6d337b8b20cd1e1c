using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Sproutmere.Engine;

/// <summary>Finds what is wrong with the pictures and with the files that describe them.</summary>
public static partial class ArtCheck
{
    // Everything else is slow, comes out wrong or depends on the player's system.
    private static readonly HashSet<string> KnownTags =
        ["svg", "g", "defs", "path", "rect", "circle", "ellipse", "line", "polyline", "polygon", "use", "clipPath", "linearGradient", "radialGradient", "stop"];

    private static readonly HashSet<string> BadAttributes = ["style", "class", "transform-origin", "filter", "mask"];

    public static IEnumerable<ContentFault> FindFaults() =>
    [
        .. FilesOf("*.svg").AsParallel().AsOrdered().SelectMany(CheckPicture),
        .. Tables.SelectMany(CheckTable),
        .. SliceTable.FindFaults(),
    ];

    // The cast has its own.
    private static IEnumerable<string> Tables => FilesOf("*.json").Where(path =>
        Path.GetFileName(path) != "slices.json" && Path.GetFileName(Path.GetDirectoryName(path)) != "rig");

    private static IEnumerable<string> FilesOf(string pattern) =>
        Directory.EnumerateFiles(PictureFile.Folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    internal static IEnumerable<ContentFault> CheckPicture(string path)
    {
        XDocument drawing;
        SKRect frame;
        try
        {
            frame = PictureFile.FrameOf(PictureFile.ReadText(path));
            drawing = XDocument.Load(path);
        }
        catch (Exception exception) when (exception is XmlException or FormatException)
        {
            return [Fault("", exception.Message)];
        }

        var tags = drawing.Descendants().ToArray();
        var attributes = tags.Attributes().ToArray();
        var ids = attributes.Where(attribute => attribute.Name == "id").Select(id => id.Value).ToHashSet();
        return
        [
            .. from tag in tags
               where !KnownTags.Contains(tag.Name.LocalName)
               select Fault(tag.Name.LocalName, "Pictures can't use this tag."),
            .. from attribute in attributes
               where BadAttributes.Contains(attribute.Name.LocalName)
               select Fault(attribute.Name.LocalName, "Pictures can't use this attribute."),
            .. from attribute in attributes
               from Match link in Link().Matches(attribute.Value)
               where attribute.Name.LocalName == "href" || !attribute.Value.StartsWith('#') // else a colour
               where !ids.Contains(link.Groups[1].Value)
               select Fault(attribute.Name.LocalName, $"Nothing has the id '{link.Groups[1].Value}'."),
            .. from side in new[] { (Name: "width", Length: frame.Width), (Name: "height", Length: frame.Height) }
               where drawing.Root!.Attribute(side.Name) is not { } told || !IsNear((float)told, side.Length)
               select Fault(side.Name, "It differs from that of the viewBox."),
        ];

        ContentFault Fault(string field, string reason) => new(NameOf(path), field, reason);
    }

    /// <summary>What stands in the tables, apart from notes.</summary>
    internal static IEnumerable<(string File, string Section)> FindSections() =>
        from path in Tables
        from section in JObject.Parse(File.ReadAllText(path)).Properties()
        where section.Name != "notes"
        select (NameOf(path), section.Name);

    private static IEnumerable<ContentFault> CheckTable(string path)
    {
        var file = NameOf(path);
        var folder = Path.GetDirectoryName(file["art/".Length..])!;
        return
            from picture in Settings.ReadArt<Dictionary<string, Listed>>(file["art/".Length..], "pictures")
            let reason = FindFault(folder, picture.Key, picture.Value)
            where reason != null
            select new ContentFault(file, $"pictures.{picture.Key}", reason);
    }

    private static string? FindFault(string folder, string name, Listed listed)
    {
        var path = Path.Combine(PictureFile.Folder, folder, name + ".svg");
        if (!File.Exists(path))
            return Art.Explain(folder + "/{0}", name);

        var frame = PictureFile.FrameOf(PictureFile.ReadText(path));
        var (size, pivot) = (new Vector2(frame.Width, frame.Height), new Vector2(-frame.Left, -frame.Top));
        return IsNear(listed.Size ?? size, size) && IsNear(listed.Pivot ?? pivot, pivot)
            ? null
            : string.Create(
                CultureInfo.InvariantCulture,
                $"The picture has the size {size.X}, {size.Y} and its pivot at {pivot.X}, {pivot.Y}: write that here.");
    }

    // Tables give whole numbers.
    private static bool IsNear(Vector2 told, Vector2 real) => IsNear(told.X, real.X) && IsNear(told.Y, real.Y);

    private static bool IsNear(float told, float real) => MathF.Abs(told - real) <= 1;

    private static string NameOf(string path) => Path.GetRelativePath(AppFolders.Content, path).Replace('\\', '/');

    // "#id" or "url(#id)"
    [GeneratedRegex(@"^(?:url\()?#([^)]+)\)?$")]
    private static partial Regex Link();

    /// <param name="Use">For people.</param>
    private sealed record Listed(string Use, Vector2? Size = null, Vector2? Pivot = null);
}
