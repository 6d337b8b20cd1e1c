namespace TobHelper;

/// <summary>
/// A number or text of our settings that live-ops can replace: <c>new IntRemoteVariable("KEY", 5)</c>. It is looked up when it is first
/// needed, and then stays the same until the end of the game.
/// </summary>
public abstract class IRemoteVariable<T>(string key, T defaultValue)
{
    private T _value;
    private bool _isSet;

    public T Value
    {
        get
        {
            if (!_isSet)
                Reset();
            _isSet = true;
            return _value;
        }
        set => _value = value;
    }

    /// <summary>Looks the value up again.</summary>
    public void Reset() => _value = GetRemoteValue(key, defaultValue);

    public string GetLabelText(string name) => $"{name} ({defaultValue})";

    protected abstract T GetRemoteValue(string key, T defaultValue);
}

public sealed class IntRemoteVariable(string key, int defaultValue) : IRemoteVariable<int>(key, defaultValue)
{
    protected override int GetRemoteValue(string key, int defaultValue) => RemoteConfigService.GetInt(key, defaultValue);
}

public sealed class FloatRemoteVariable(string key, float defaultValue) : IRemoteVariable<float>(key, defaultValue)
{
    protected override float GetRemoteValue(string key, float defaultValue) => RemoteConfigService.GetFloat(key, defaultValue);
}

public sealed class StringRemoteVariable(string key, string defaultValue) : IRemoteVariable<string>(key, defaultValue)
{
    protected override string GetRemoteValue(string key, string defaultValue) => RemoteConfigService.GetString(key, defaultValue);
}
