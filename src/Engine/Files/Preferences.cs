namespace Sproutmere.Engine;

/// <summary>Short texts that belong to this device, not to the saved game. Any thread may use them.</summary>
public sealed class Preferences : IDisposable
{
    private readonly Lock _lock = new();
    private readonly string _path;
    private readonly Dictionary<string, string> _texts;
    private bool _changed;

    public Preferences(string folder)
    {
        _path = Path.Combine(folder, "preferences.json");
        try
        {
            SafeFile.TryRead(_path, Json.Read<Dictionary<string, string>>, out _texts);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{_path} is out of reach, so preferences start empty.", exception);
        }

        _texts ??= [];
    }

    public bool Has(string key)
    {
        lock (_lock)
            return _texts.ContainsKey(key);
    }

    /// <summary>The text, or an empty one.</summary>
    public string Get(string key)
    {
        lock (_lock)
            return _texts.GetValueOrDefault(key, "");
    }

    public void Set(string key, string text)
    {
        lock (_lock)
        {
            _texts[key] = text;
            _changed = true;
        }
    }

    /// <summary>Writes all changes at once. A full disk costs the preferences, never the game.</summary>
    public void Save()
    {
        lock (_lock)
        {
            if (!_changed)
                return;

            try
            {
                SafeFile.Write(_path, Json.Write(_texts));
                _changed = false;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{_path} can't be written.", exception);
            }
        }
    }

    public void Dispose() => Save();
}
