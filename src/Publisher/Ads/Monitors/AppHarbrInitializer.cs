using Pelico.Sdk.Configuration;
using Pelico.Sdk.Logging;
using PelicoGames.PelicoNest;

namespace Pelico.Sdk.AppHarbrMax;

/// <summary>Starts the examiner of ads, once for all kinds. If that fails, all ads pass.</summary>
public sealed class AppHarbrInitializer(IAppHarbrSdk sdk, PelicoNestManifestConfiguration manifest)
{
    private Task? _start;

    public bool InitializedSuccessfully { get; private set; }

    internal Logger Logger { get; } = new(nameof(AppHarbrInitializer));

    public Task Initialize() => _start ??= Start();

    private async Task Start()
    {
        var settings = Config.Read<AppHarbrSdkConfig>();
        if (!settings.Enabled || FindKey(settings) is not { } apiKey)
            return;

        try
        {
            var error = await sdk.Initialize(apiKey, settings.IsDebug);
            InitializedSuccessfully = error == null;
            if (InitializedSuccessfully)
                Logger.LogTrace("AppHarbr initialization completed successfully!");
            else
                Logger.LogError($"AppHarbr initialization failed with error: {error}");
        }
        catch (Exception fault)
        {
            Logger.LogError("AppHarbr initialization failed", fault);
        }
    }

    private string? FindKey(AppHarbrSdkConfig settings)
    {
        var (name, key) = manifest.Platform switch
        {
            "android" => ("AndroidApiKey", settings.AndroidApiKey),
            "ios" => ("IOSApiKey", settings.IosApiKey),
            _ => (null, null),
        };
        if (key is not "")
            return key;

        Logger.LogError($"{name} not set in AppHarbrSdkConfig.");
        return null;
    }
}
