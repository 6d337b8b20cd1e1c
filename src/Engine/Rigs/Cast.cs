using System.Collections.Concurrent;
using System.Text.Json;

namespace Sproutmere.Engine;

/// <summary>
/// All figures of the game, as the files in "content/art/rig" describe them. Each is put together when it is first asked for.
/// </summary>
public sealed partial class Cast
{
    private static readonly Lazy<Cast> OfTheGame = new(() => new(AppFolders.Content, fault => ContentCheck.Report([fault])));

    // Several files may tell something about one figure or motion, so each name has a list of entries.
    private readonly Dictionary<string, List<Entry>> _parts = [];
    private readonly Dictionary<string, List<Entry>> _characters = [];
    private readonly Dictionary<string, List<Entry>> _motions = [];
    private readonly Dictionary<(string? Mood, string Part), Entry> _faces = [];
    private readonly ConcurrentDictionary<string, Character> _known = new();
    private readonly ConcurrentDictionary<(string Part, string? Mood, bool IsDiamond), Picture> _pictures = new();

    private Entry? _diamond;

    internal Cast(string contentFolder, Action<ContentFault> report)
    {
        foreach (var path in Directory.EnumerateFiles(Path.Combine(contentFolder, "art/rig"), "*.json").Order())
        {
            var file = $"art/rig/{Path.GetFileName(path)}";
            try
            {
                ReadFile(new(file, "", "", JsonDocument.Parse(File.ReadAllBytes(path)).RootElement, report));
            }
            catch (JsonException exception)
            {
                report(new(file, "", exception.Message));
            }
        }
    }

    internal Diamond Diamond => field ??= new(_diamond!);

    /// <summary>Reads the files, which otherwise happens when the first figure is needed. Can run on any thread.</summary>
    public static void Prepare() => _ = OfTheGame.Value;

    /// <summary>Any thread may ask.</summary>
    public static Character Get(string name) => OfTheGame.Value.Find(name);

    public static bool Exists(string name) => OfTheGame.Value._characters.ContainsKey(name);

    /// <summary>The picture of a part. Rigs may also use those of other folders: "../dice/pawn-side".</summary>
    internal static Picture PictureNamed(string part) =>
        Art.Get(part.StartsWith("../", StringComparison.Ordinal) ? part[3..] : "rig/" + part);

    internal IEnumerable<string> MotionNames => _motions.Keys;

    internal IReadOnlyList<Entry> MotionEntries(string name) => _motions.GetValueOrDefault(name) ?? [];

    /// <summary>What is to be seen of a part in a mood and, for the highest levels, in diamond.</summary>
    internal Picture PictureOf(string part, string? mood, bool isDiamond) =>
        _pictures.GetOrAdd(
            (part, mood, isDiamond), static (key, cast) => cast.FindPicture(key.Part, key.Mood, key.IsDiamond), this);

    internal Character Find(string name) => _known.GetOrAdd(name, static (name, cast) =>
        cast._characters.TryGetValue(name, out var entries)
            ? new(name, entries, cast)
            : throw new KeyNotFoundException($"No file in \"content/art/rig\" has a character \"{name}\"."), this);

    private Picture FindPicture(string part, string? mood, bool isDiamond)
    {
        if (isDiamond)
            part = Diamond.Swaps.GetValueOrDefault(part, part);

        // Eyes are named after their mood, for other parts the files tell what takes their place.
        var eyes = part.LastIndexOf("eyes-", StringComparison.Ordinal);
        var inMood = eyes < 0 ? _faces.GetValueOrDefault((mood, part))?.Text : part[..(eyes + 5)] + mood;
        if (inMood != null && _parts.ContainsKey(inMood))
            part = inMood;

        return PictureNamed(part);
    }

    private void ReadFile(Entry file)
    {
        foreach (var section in file.Fields)
        {
            switch (section.Name)
            {
                case "parts": Collect(section, _parts); break;
                case "characters": Collect(section, _characters); break;
                case "motions": Collect(section, _motions); break;
                case "moods": ReadMoods(section); break;
                case "diamond": _diamond = section; break;
                case "notes": break; // for people
                default: section.Blame("A rig file has parts, characters, motions, moods, diamond and notes."); break;
            }
        }
    }

    private void ReadMoods(Entry moods)
    {
        foreach (var mood in moods.Fields)
        {
            foreach (var part in mood.Fields)
                _faces[(mood.Name, part.Name)] = part;
        }
    }

    private static void Collect(Entry section, Dictionary<string, List<Entry>> known)
    {
        foreach (var entry in section.Fields)
        {
            if (!known.TryGetValue(entry.Name, out var entries))
                known[entry.Name] = entries = [];
            entries.Add(entry);
        }
    }
}
