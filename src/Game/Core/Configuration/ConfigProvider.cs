using Pelico.Sdk.Configuration;

namespace TobHelper;

/// <summary>
/// Gives the game the newest values of one section of the configuration. Without the section in the catalog
/// the fallback holds; a member that a section leaves out is zero, false or absent.
/// </summary>
public abstract class ConfigProvider<TSection>(TSection fallback) : IInitializable, IDisposable
    where TSection : class
{
    private IConfigHandle<TSection> _handle;

    protected TSection Values => _handle?.Config ?? fallback;

    public void Initialize()
    {
        if (Config.IsInitialized)
            AttachHandle();
        else
            Config.Initialized += AttachHandle;
    }

    public void Dispose()
    {
        Config.Initialized -= AttachHandle;
        if (_handle != null)
            _handle.UpdateAvailable -= Refresh;
    }

    private void AttachHandle()
    {
        if (_handle != null)
            return;

        _handle = Config.GetHandle<TSection>();
        _handle.UpdateAvailable += Refresh;
        Refresh();
    }

    private void Refresh()
    {
        _handle.UpdateConfig();
        Log.Info($"[{GetType().Name}] Refreshed config: {Json.Write(Values)}");
    }
}
