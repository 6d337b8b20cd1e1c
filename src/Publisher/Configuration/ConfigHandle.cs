using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>A section of the configuration. A newer one waits until its holder takes it over.</summary>
public interface IConfigHandle<out T>
{
    event Action? UpdateAvailable;

    /// <summary>Absent when the catalog has no such section.</summary>
    T? Config { get; }
    bool IsUpToDate { get; }

    void UpdateConfig();
}

internal interface INotifyConfigChanged
{
    void NotifyConfigChange(object? config);
}

internal sealed class ConfigHandle<T>(T? config) : IConfigHandle<T>, INotifyConfigChanged where T : class
{
    private T? _latestConfig = config;

    public event Action? UpdateAvailable;

    public T? Config { get; private set; } = config;
    public bool IsUpToDate { get; private set; } = true;

    public void UpdateConfig()
    {
        Config = _latestConfig;
        IsUpToDate = true;
    }

    void INotifyConfigChanged.NotifyConfigChange(object? config)
    {
        _latestConfig = (T?)config;
        IsUpToDate = false;
        try
        {
            UpdateAvailable?.Invoke();
        }
        catch (Exception fault)
        {
            Log.Error($"A change of {typeof(T).Name} was not taken over.", fault);
        }
    }
}
