using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>All sounds of the game by name: the effects and the music of "content/sound".</summary>
public sealed class SoundLibrary
{
    private const string EffectsFile = "sound/effects.json";
    private const string MusicFile = "sound/music.json";

    private static readonly Lazy<SoundLibrary> OfTheGame = new(Read);

    private readonly Dictionary<string, Sound> _sounds = [];

    /// <summary>Any thread may ask. The first call reads the files.</summary>
    public static SoundLibrary Game => OfTheGame.Value;

    /// <summary>Keeps music in this folder, so that it has to be made only once.</summary>
    public static void KeepIn(string folder) => MusicStore.OfTheGame.Folder = folder;

    /// <summary>Empties that folder, for files that are worth more when the disk is full.</summary>
    public static void MakeRoom() => MusicStore.OfTheGame.MakeRoom();

    /// <summary>Reads both files. Faults are reported like those of other content.</summary>
    public static SoundLibrary Read() => Parse(ContentCheck.ReadFile(EffectsFile)!, ContentCheck.ReadFile(MusicFile)!);

    /// <summary>Reads both files and every note in them.</summary>
    public static IEnumerable<ContentFault> Check() => Read().FindFaults();

    public IReadOnlyCollection<Sound> All => _sounds.Values;

    public Sound? Find(string name) => _sounds.GetValueOrDefault(name);

    internal static SoundLibrary Parse(string effects, string music)
    {
        var library = new SoundLibrary();
        foreach (var (name, effect) in Settings.Parse<EffectList>(effects, EffectsFile, UseIngredients).Effects)
        {
            library._sounds[name] = new Sound(name, isMusic: false, effect.Loop > 0, effect.Volume, new(effect.Pitch[0], effect.Pitch[^1]),
                () => Enumerable.Range(0, effect.Takes).Select(effect.Write));
        }

        var repertoire = Settings.Parse<Repertoire>(music, MusicFile, CompleteSections);
        foreach (var (name, song) in repertoire.Songs)
            library._sounds[name] = new Sound(name, isMusic: true, isLoop: true, song.Volume, Vector2.One, () => [song.Write(repertoire)]) { Sheet = music };
        return library;
    }

    internal IEnumerable<ContentFault> FindFaults() =>
        from sound in All
        let place = sound.IsMusic ? (File: MusicFile, Family: "Songs") : (File: EffectsFile, Family: "Effects")
        from fault in sound.Scores.SelectMany(score => score.Faults).Distinct()
        select new ContentFault(place.File, $"{place.Family}.{sound.Name}.{fault.Field}", fault.Reason);

    private static void UseIngredients(JObject file, RecordReader reader) =>
        Likeness.UseIngredients<SoundLayer>(file, "Effects.*.Layers[*]", reader);

    private static void CompleteSections(JObject file, RecordReader reader)
    {
        foreach (var section in file.SelectTokens("Songs.*.Sections.*").OfType<JObject>())
            Likeness.Inherit(section, (JObject)section.Parent!.Parent!, reader);
    }

    private sealed record EffectList
    {
        public Dictionary<string, SoundEffect> Effects { get; init; } = [];
    }
}
