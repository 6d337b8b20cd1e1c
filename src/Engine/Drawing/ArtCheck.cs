using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Newtonsoft.Json;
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

    // Fields whose words name no pictures.
    private static readonly HashSet<string> OtherFields = ["notes", "use", "for", "about", "ground"];

    public static IEnumerable<ContentFault> FindFaults() =>
    [
        .. FilesOf("*.svg").AsParallel().AsOrdered().SelectMany(CheckPicture),
        .. FilesOf("*.json").SelectMany(CheckTable),
    ];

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
               where drawing.Root.Attribute(side.Name) is not { } told || !IsNear((float)told, side.Length)
               select Fault(side.Name, "It differs from that of the viewBox."),
        ];

        ContentFault Fault(string field, string reason) => new(NameOf(path), field, reason);
    }

    private static IEnumerable<ContentFault> CheckTable(string path)
    {
        JObject table;
        try
        {
            table = JObject.Parse(File.ReadAllText(path));
        }
        catch (JsonException exception)
        {
            return [new(NameOf(path), "", exception.Message)];
        }

        var folder = Path.GetFileName(Path.GetDirectoryName(path));
        return
        [
            .. from picture in table.Descendants().OfType<JProperty>()
               where folder != "rig" && picture.Value is JObject about && about["size"] is JArray && about["pivot"] is JArray // Cast checks its own
               let reason = CheckSize(picture, folder)
               where reason != null
               select new ContentFault(NameOf(path), picture.Path, reason),
            .. from name in table.Descendants().OfType<JValue>()
               where folder != "rig" && name.Value is string text && PictureName().IsMatch(text)
               where !name.Ancestors().OfType<JProperty>().Any(field => OtherFields.Contains(field.Name))
               where !Exists($"{name.Value}") && !Exists($"{folder}/{name.Value}") && !Exists($"board/{name.Value}")
               select new ContentFault(NameOf(path), name.Path, $"There is no picture '{name.Value}'."),
        ];
    }

    private static string CheckSize(JProperty picture, string folder)
    {
        // The effects of the characters lie with all others.
        var section = (picture.Parent.Parent as JProperty)?.Name;
        var name = (string)picture.Value["file"] ?? $"{(section == "fx" ? section : folder)}/{picture.Name}.svg";
        var path = Path.Combine(PictureFile.Folder, name);
        if (!File.Exists(path))
            return $"There is no picture '{name}'.";

        var frame = PictureFile.FrameOf(PictureFile.ReadText(path));
        var (size, pivot) = (picture.Value["size"], picture.Value["pivot"]);
        return IsNear(size[0], frame.Width) && IsNear(size[1], frame.Height) && IsNear(pivot[0], -frame.Left) && IsNear(pivot[1], -frame.Top)
            ? null
            : $"The picture has the size {frame.Width}, {frame.Height} and its pivot at {-frame.Left}, {-frame.Top}: write that here.";
    }

    // Tables give whole numbers.
    private static bool IsNear(JToken told, float real) => IsNear((float)told, real);

    private static bool IsNear(float told, float real) => MathF.Abs(told - real) <= 1;

    private static bool Exists(string name) => File.Exists(Path.Combine(PictureFile.Folder, name + ".svg"));

    private static string NameOf(string path) => Path.GetRelativePath(AppFolders.Content, path).Replace('\\', '/');

    // "#id" or "url(#id)"
    [GeneratedRegex(@"^(?:url\()?#([^)]+)\)?$")]
    private static partial Regex Link();

    // At least two words: "prop-tree".
    [GeneratedRegex("^[a-z0-9]+([-/][a-z0-9]+)+$")]
    private static partial Regex PictureName();
}
