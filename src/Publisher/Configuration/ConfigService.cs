using System.Reflection;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>Holds the catalog, and notifies handles when a patch has changed their section.</summary>
public sealed class ConfigService : IDisposable
{
    // Weak, so that a handle may be dropped without a word.
    private readonly Dictionary<string, List<WeakReference<INotifyConfigChanged>>> _handles = [];
    private readonly Dictionary<Type, object> _current = []; // what was read since the last change
    private IReadOnlyList<IPatchSource> _patchSources = [];
    private ConfigCatalog _catalog;

    public event Action Initialized;

    public bool IsInitialized => _catalog != null;

    public void Initialize(string catalog, params IReadOnlyList<IPatchSource> patchSources)
    {
        _catalog = new(catalog);
        _patchSources = patchSources;
        foreach (var source in _patchSources)
            source.Initialize();
        RequestCatalogUpdate();
        Initialized?.Invoke();
    }

    /// <summary>A section as it stands now; its defaults, if the catalog has none.</summary>
    public T Read<T>() where T : class, new()
    {
        if (!_current.TryGetValue(typeof(T), out var section))
            _current[typeof(T)] = section = _catalog.Get<T>(FindId(typeof(T))) ?? new();
        return (T)section;
    }

    public IConfigHandle<T> GetHandle<T>() where T : class
    {
        var id = FindId(typeof(T));
        var handle = new ConfigHandle<T>(_catalog.Get<T>(id));
        if (!_handles.TryGetValue(id, out var handles))
            _handles[id] = handles = [];
        handles.Add(new(handle));
        return handle;
    }

    public void RequestCatalogUpdate()
    {
        if (!IsInitialized)
            return;

        var patching = _catalog.Get<PatchingConfig>(PatchingConfig.Id) ?? new();
        var changed = _patchSources.OrderBy(patching.PriorityOf).SelectMany(_catalog.Apply).ToHashSet();
        _current.Clear();
        foreach (var id in changed)
            NotifyHandles(id);
    }

    public void Dispose()
    {
        foreach (var source in _patchSources)
            source.Deinitialize();
    }

    private string FindId(Type type)
    {
        if (!IsInitialized)
            throw new ConfigNotInitializedException();

        return type.GetCustomAttribute<ConfigAttribute>()?.Id
            ?? throw new ArgumentException($"{type} is an invalid config type. Config Type must have a ConfigAttribute.");
    }

    private void NotifyHandles(string id)
    {
        if (!_handles.TryGetValue(id, out var references))
            return;

        references.RemoveAll(reference => !reference.TryGetTarget(out _));
        object config = null; // all handles share one
        foreach (var reference in references.ToArray())
        {
            if (reference.TryGetTarget(out var handle))
                handle.NotifyConfigChange(config ??= _catalog.Get(id, handle.ConfigType));
        }
    }
}

public sealed class ConfigNotInitializedException() : InvalidOperationException(
    "Configuration has not been initialized. Call 'Config.Initialize' before accessing Config.");
