namespace TobHelper;

/// <summary>Reads the saved game before anything else needs it.</summary>
public sealed class StorageIntegration : IIntegration
{
    public JsonStorage Storage { get; private set; }

    protected override Task<bool> OnStart()
    {
        var loaded = new TaskCompletionSource<bool>();
        Storage = new JsonStorage(GameLoop.Current.Folders.Data);
        Storage.OnLoaded += () => loaded.SetResult(true);
        Storage.Load();
        Storage.CloudSaveManager.LoadFromCloudAsync();
        return loaded.Task;
    }
}
