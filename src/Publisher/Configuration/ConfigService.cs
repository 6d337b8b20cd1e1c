using System.Reflection;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>Holds the catalog, and notifies handles when a patch has changed their section.</summary>
public sealed class ConfigService : IDisposable
{
    private static readonly Logger Logger = new("Configuration");

    // Weak, so that a handle may be dropped without a word.
    private readonly Dictionary<Type, List<WeakReference<INotifyConfigChanged>>> _handles = [];
    private readonly Dictionary<Type, object> _current = []; // what was read since the last change
    private IReadOnlyList<IPatchSource> _patchSources = [];
    private ConfigCatalog? _catalog;

    public event Action? Initialized;

    /// <summary>Any section may be another now.</summary>
    public event Action? CatalogUpdated;

    public bool IsInitialized => _catalog != null;

    private ConfigCatalog Catalog => _catalog ?? throw new ConfigNotInitializedException();

    public void Initialize(string catalog, params IReadOnlyList<IPatchSource> patchSources)
    {
        _catalog = new(catalog);
        _patchSources = patchSources;
        foreach (var source in _patchSources)
            source.Initialize();
        RequestCatalogUpdate();
        Logger.Guard("Exception while invoking Config.Initialized", () => Initialized?.Invoke());
    }

    /// <summary>A section as it stands now; its defaults, if the catalog has none.</summary>
    public T Read<T>() where T : class, new()
    {
        if (!_current.TryGetValue(typeof(T), out var section))
            _current[typeof(T)] = section = Catalog.Get(FindId(typeof(T)), typeof(T)) ?? new T();
        return (T)section;
    }

    public IConfigHandle<T> GetHandle<T>() where T : class
    {
        var handle = new ConfigHandle<T>((T?)Catalog.Get(FindId(typeof(T)), typeof(T)));
        if (!_handles.TryGetValue(typeof(T), out var handles))
            _handles[typeof(T)] = handles = [];
        handles.Add(new(handle));
        return handle;
    }

    public void RequestCatalogUpdate()
    {
        if (!IsInitialized)
            return;

        foreach (var source in _patchSources.OrderBy(Read<PatchingConfig>().PriorityOf))
            Catalog.Take(source);
        _current.Clear();
        foreach (var type in _handles.Keys.Where(type => Catalog.Update(FindId(type), type)).ToArray())
            NotifyHandles(type);
        Logger.Guard("Error invoking CatalogUpdated event", () => CatalogUpdated?.Invoke());
    }

    public void Dispose()
    {
        foreach (var source in _patchSources)
            source.Deinitialize();
    }

    private static string FindId(Type type) => type.GetCustomAttribute<ConfigAttribute>()?.Id
        ?? throw new ArgumentException($"{type} is an invalid config type. Config Type must have a ConfigAttribute.");

    private void NotifyHandles(Type type)
    {
        var references = _handles[type];
        references.RemoveAll(reference => !reference.TryGetTarget(out _));
        object? config = null; // all handles share one
        foreach (var reference in references.ToArray())
        {
            if (reference.TryGetTarget(out var handle))
                handle.NotifyConfigChange(config ??= Catalog.Get(FindId(type), type));
        }
    }
}

public sealed class ConfigNotInitializedException() : InvalidOperationException(
    "Configuration has not been initialized. Call 'Config.Initialize' before accessing Config.");
