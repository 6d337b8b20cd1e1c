using Newtonsoft.Json.Linq;
using Pelico.Sdk.LiveOps;

namespace TobHelper;

/// <summary>
/// Single values by their keys, each with the type that its reader expects. Live-ops sets those that it knows: its variable "hammer_cost"
/// is the value "HAMMER_COST".
/// </summary>
public sealed class DvrDatabase
{
    public DvrDatabase(LiveOpsService liveOps) => liveOps.ConfigUpdated += () =>
    {
        foreach (var (name, value) in liveOps.GeneralConfigGroup?.Config ?? [])
        {
            Booleans.Take(name, value);
            Ints.Take(name, value);
            Doubles.Take(name, value);
            Strings.Take(name, value);
        }
    };

    public DvrCollection<bool> Booleans { get; } = new(value => value.Type == JTokenType.Boolean ? (bool)value : null);
    public DvrCollection<int> Ints { get; } =
        new(value => value is JValue { Value: long and >= int.MinValue and <= int.MaxValue } ? (int)value : null);
    public DvrCollection<double> Doubles { get; } =
        new(value => value.Type is JTokenType.Float or JTokenType.Integer ? (double)value : null);

    /// <summary>Objects and lists as JSON.</summary>
    public DvrCollection<string> Strings { get; } =
        new(value => value.Type is JTokenType.String or JTokenType.Object or JTokenType.Array ? $"{value}" : null);
}

/// <param name="read">Gives null for what is no value of this type.</param>
public sealed class DvrCollection<T>(Func<JToken, object> read)
{
    private readonly Dictionary<string, Observable<T>> _values = [];

    /// <summary>A value that is there already goes before the default.</summary>
    public Observable<T> GetOrCreate(string key, T defaultValue)
    {
        key = Normalise(key);
        return _values.TryGetValue(key, out var value) ? value : _values[key] = new(defaultValue);
    }

    public T Get(string key, T defaultValue) => key != null && _values.TryGetValue(Normalise(key), out var value) ? value.Value : defaultValue;

    internal void Take(string variable, JToken value)
    {
        if (read(value) is T sound)
            GetOrCreate(variable.ToUpperInvariant(), sound).Value = sound;
    }

    // Older keys begin with their type, as in "i_HAMMER_COST".
    private static string Normalise(string key) => key is [var type, '_', ..] && "BbIiFfSs".Contains(type) ? key[2..] : key;
}
