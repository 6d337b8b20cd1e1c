using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>All effects of the game by name, as "content/effects/effects.json" describes them.</summary>
public sealed class EffectLibrary
{
    private const string File = "effects/effects.json";

    private static readonly Lazy<EffectLibrary> OfTheGame = new(Read);

    private readonly Dictionary<string, EffectLayer[]> _effects;

    private EffectLibrary(Dictionary<string, EffectLayer[]> effects) => _effects = effects;

    /// <summary>Any thread may ask. The first call reads the file.</summary>
    public static EffectLibrary Game => OfTheGame.Value;

    public IReadOnlyCollection<string> Names => _effects.Keys;

    /// <summary>Reads the file and lists everything that is wrong with it.</summary>
    public static IEnumerable<ContentFault> Check() => Read().FindFaults();

    internal static EffectLibrary Parse(string text)
    {
        var library = new EffectLibrary(Settings.Parse<Descriptions>(text, File, UseIngredients).Effects);
        library.DropEndlessEnds();
        return library;
    }

    internal IReadOnlyList<EffectLayer> Find(string name) => _effects.GetValueOrDefault(name)
        ?? throw new KeyNotFoundException($"\"content/{File}\" has no effect \"{name}\".");

    internal IEnumerable<ContentFault> FindFaults() =>
        from effect in _effects
        from layer in effect.Value.Index()
        from fault in FindFaults(layer.Item)
        select new ContentFault(File, $"Effects.{effect.Key}[{layer.Index}].{fault.Field}", fault.Reason);

    private static EffectLibrary Read() => Parse(ContentCheck.ReadFile(File)!);

    private static void UseIngredients(JObject file, RecordReader reader) =>
        Likeness.UseIngredients<EffectLayer>(file, "Effects.*[*]", reader);

    // What follows the end of a particle must itself come to an end, or the game would never get out of it.
    private void DropEndlessEnds()
    {
        foreach (var (effect, layers) in _effects)
        {
            for (var i = 0; i < layers.Length; i++)
            {
                if (layers[i].Then is not { } next || FindFault(effect, next) is not { } reason)
                    continue;

                layers[i] = layers[i] with { Then = null };
                ContentCheck.Report([new(File, $"Effects.{effect}[{i}].{nameof(EffectLayer.Then)}", reason)]);
            }
        }

        string? FindFault(string effect, string next) =>
            !_effects.TryGetValue(next, out var layers) ? $"There is no effect '{next}'."
            : LeadsTo(effect, next, []) ? $"'{next}' leads back here."
            : layers.Any(layer => layer.Stay || layer.LastBirth == float.PositiveInfinity) ? $"'{next}' never ends by itself."
            : null;
    }

    /// <summary>Whether an effect comes up in another one or in what that one leaves.</summary>
    private bool LeadsTo(string effect, string from, HashSet<string> seen) =>
        effect == from || seen.Add(from) && _effects.GetValueOrDefault(from, [])
            .Any(layer => layer.Then != null && LeadsTo(effect, layer.Then, seen));

    private static IEnumerable<(string Field, string Reason)> FindFaults(EffectLayer layer)
    {
        if (layer.Pictures.Length == 0)
            yield return (nameof(layer.Picture), "There is nothing to see.");
        (string Field, string? Names)[] fields =
            [(nameof(layer.Picture), layer.Picture), (nameof(layer.Frames), layer.Frames), (nameof(layer.Trail), layer.Trail)];
        foreach (var (field, names) in fields)
        {
            foreach (var picture in EffectLayer.FindPictures(names ?? "").Where(picture => !Art.Exists(picture)))
                yield return (field, $"There is no picture '{picture}'.");
        }

        if (layer.Life.Least <= 0)
            yield return (nameof(layer.Life), "A life must be longer than 0.");
        if (layer.Stretch != 1 && !layer.Aim)
            yield return (nameof(layer.Stretch), "Only a particle with Aim can be stretched.");
    }

    private sealed record Descriptions
    {
        public Dictionary<string, EffectLayer[]> Effects { get; init; } = [];
    }
}
