using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>
/// The typed settings of the game and of the publisher's services, read from one catalog in which each has a section.
/// Each running game has its own.
/// </summary>
public static class Config
{
    /// <summary>Within the content folder.</summary>
    public const string CatalogFile = "Pelico/Configuration/Catalog.json";

    public static ConfigService Service => GameLoop.Current.Shared<ConfigService>();

    public static bool IsInitialized => Service.IsInitialized;

    public static event Action Initialized
    {
        add => Service.Initialized += value;
        remove => Service.Initialized -= value;
    }

    /// <summary>Reads the catalog. Without a sound one the defaults in code hold.</summary>
    public static void Initialize(params IReadOnlyList<IPatchSource> patchSources)
    {
        if (!IsInitialized)
            Service.Initialize(ReadCatalog(), patchSources);
    }

    /// <summary>Asks all patch sources for what they hold now.</summary>
    public static void RequestCatalogUpdate() => Service.RequestCatalogUpdate();

    /// <inheritdoc cref="ConfigService.Read"/>
    public static T Read<T>() where T : class, new() => Service.Read<T>();

    /// <summary>A live view of a section. Keep it for as long as you want to hear of changes.</summary>
    public static IConfigHandle<T> GetHandle<T>() where T : class => Service.GetHandle<T>();

    private static string ReadCatalog()
    {
        var path = Path.Combine(AppFolders.Content, CatalogFile);
        try
        {
            return File.ReadAllText(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be read, so the defaults hold: {exception.Message}");
            return "";
        }
    }
}
