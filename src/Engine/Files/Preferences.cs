using System.Text.Json;

namespace Sproutmere.Engine;

/// <summary>Small values that belong to this device, not to the saved game. Any thread may use them.</summary>
public sealed class Preferences : IDisposable
{
    private readonly Lock _lock = new();
    private readonly string _path;
    private readonly Dictionary<string, object?> _values; // long, double or string
    private bool _changed;

    public Preferences(string folder)
    {
        _path = Path.Combine(folder, "preferences.json");
        try
        {
            SafeFile.TryRead(_path, Parse, out _values!);
            IsLoaded = true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_path} is out of reach, so preferences start empty.", exception);
        }

        _values ??= [];
    }

    /// <summary>False if there are some out of reach.</summary>
    public bool IsLoaded { get; }

    public bool Has(string key)
    {
        lock (_lock)
            return _values.ContainsKey(key);
    }

    public int GetInt(string key, int fallback = 0) => Get(key) is long number ? (int)number : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        Get(key) switch { double number => (float)number, long number => number, _ => fallback };

    public string GetText(string key, string fallback = "") => Get(key) as string ?? fallback;

    public void Set(string key, int value) => Put(key, (long)value);

    public void Set(string key, float value) => Put(key, (double)value);

    public void Set(string key, string value) => Put(key, value);

    public void Delete(string key)
    {
        lock (_lock)
            _changed |= _values.Remove(key);
    }

    /// <summary>Writes all changes at once. A full disk costs the preferences, never the game.</summary>
    public void Save()
    {
        lock (_lock)
        {
            if (!_changed || !IsLoaded)
                return;

            try
            {
                SafeFile.Write(_path, Json.Write(_values));
                _changed = false;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{_path} can't be written.", exception);
            }
        }
    }

    public void Dispose() => Save();

    // The first picture waits for these few values, and would also wait for a reader that knows whole objects.
    private static Dictionary<string, object?> Parse(byte[] text)
    {
        using var file = JsonDocument.Parse(text);
        var values = new Dictionary<string, object?>();
        foreach (var entry in file.RootElement.EnumerateObject())
        {
            values[entry.Name] = entry.Value.ValueKind switch
            {
                JsonValueKind.String => entry.Value.GetString(),
                JsonValueKind.Number when entry.Value.TryGetInt64(out var whole) => whole,
                JsonValueKind.Number => entry.Value.GetDouble(),
                _ => null,
            };
        }

        return values;
    }

    private object? Get(string key)
    {
        lock (_lock)
            return _values.GetValueOrDefault(key);
    }

    private void Put(string key, object value)
    {
        lock (_lock)
        {
            _values[key] = value;
            _changed = true;
        }
    }
}
