using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>All sounds of the game by name: the effects and the music of "content/sound".</summary>
public sealed class SoundLibrary
{
    private const string EffectsFile = "sound/effects.json";
    private const string MusicFile = "sound/music.json";

    private readonly Dictionary<string, Sound> _sounds = [];

    /// <summary>Reads both files. Faults are reported like those of other content.</summary>
    public static SoundLibrary Read() => Parse(ContentCheck.ReadFile(EffectsFile), ContentCheck.ReadFile(MusicFile));

    /// <summary>Reads both files and every note in them.</summary>
    public static IEnumerable<ContentFault> Check() => Read().FindFaults();

    public IReadOnlyCollection<Sound> All => _sounds.Values;

    /// <summary>The sound of that name, or nothing.</summary>
    public Sound Find(string name) => _sounds.GetValueOrDefault(name);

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
            library._sounds[name] = new Sound(name, isMusic: true, isLoop: true, song.Volume, Vector2.One, () => [song.Write(repertoire)]);
        return library;
    }

    internal IEnumerable<ContentFault> FindFaults() =>
        from sound in All
        let place = sound.IsMusic ? (File: MusicFile, Family: "Songs") : (File: EffectsFile, Family: "Effects")
        from fault in sound.Scores.SelectMany(score => score.Faults).Distinct()
        select new ContentFault(place.File, $"{place.Family}.{sound.Name}.{fault.Field}", fault.Reason);

    private static void UseIngredients(JObject file, RecordReader reader)
    {
        // They are read on their own, so that a fault in one is not told again for each effect that uses it.
        var ingredients = (JObject)file["Ingredients"]?.DeepClone() ?? [];
        file.Remove("Ingredients");
        foreach (var ingredient in ingredients.PropertyValues().OfType<JObject>())
            Inherit(ingredient, ingredients, reader);
        reader.Read<Dictionary<string, SoundLayer>>(ingredients, "Ingredients.");

        foreach (var layer in file.SelectTokens("Effects.*.Layers[*]").OfType<JObject>())
            Inherit(layer, ingredients, reader);
    }

    private static void CompleteSections(JObject file, RecordReader reader)
    {
        foreach (var section in file.SelectTokens("Songs.*.Sections.*").OfType<JObject>())
            Inherit(section, (JObject)section.Parent.Parent, reader);
    }

    /// <summary>An object that is "Like" another one of its family takes over what it does not state itself.</summary>
    private static void Inherit(JObject child, JObject family, RecordReader reader)
    {
        if (!child.Remove("Like", out var like))
            return;

        if (family[$"{like}"] is not JObject model)
        {
            reader.Report($"{child.Path}.Like", $"There is no '{like}'.");
            return;
        }

        Inherit(model, family, reader);
        var own = child.DeepClone();
        child.RemoveAll();
        Json.Merge(child, model);
        Json.Merge(child, (JObject)own);
    }

    private sealed record EffectList
    {
        public Dictionary<string, SoundEffect> Effects { get; init; } = [];
    }
}
