using Sproutmere.Farm;
using Sproutmere.Garden;
using Sproutmere.LuckyDefense;
using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;

namespace TobHelper;

/// <summary>
/// The services that live as long as the program. Each feature has a line here; the order is the order in which they start.
/// </summary>
public sealed class ProjectInstaller(JsonStorage storage) : IInstaller
{
    public void Install(Bindings bindings)
    {
        var loop = GameLoop.Current;
        SceneLoader.Use(SceneList.Template);
        loop.Display.ShowsOnlyWorld = storage.Preferences.GetInt("UI_Visibility", 1) == 0;
        bindings.Instance(loop);
        bindings.Instance(loop.Clock);
        bindings.Instance(loop.Random);
        bindings.Single<IStorage>(() => storage); // not as an instance: it saves when the game ends
        bindings.Single<SavedTimes>(); // before all that reads a saved time
        bindings.Instance(storage.Preferences);
        bindings.Instance(storage.CloudSaveManager);
        bindings.Instance(storage.CloudSaveManager.Rivalry);
        bindings.Instance(storage.CloudSaveManager.Deletion);
        bindings.Instance(new AccountLogin(storage));
        bindings.Instance(AppVersion.Running);
        bindings.Single(() => new SignalBus());
        bindings.Install(new RemoteConfigInstaller());
        bindings.Single<TimeManager>();
        bindings.Single<AudioManager>();
        bindings.Single<HapticManager>();
        bindings.Instance(CoinFlightSettings.Read());
        bindings.Instance(SDKSettings.Read());
        bindings.Single<SettingsManager>();
        bindings.Install(new MarketInstaller());
        bindings.Install(new GameModeInstaller());
        bindings.Single<StageManager>();
        bindings.Single<GameSpeedManager>();
        bindings.Install(new AnalyticsInstaller());
        bindings.Single<ApplicationStateListener>();
        bindings.Single<MemoryCleanupManager>();
        bindings.Single<SaveTroubleTeller>();
        bindings.Install(new ProgressInstaller());
        bindings.Install(new PerkSystemInstaller());
        bindings.Install(new GardenInstaller());
        bindings.Install(new FarmInstaller());
        bindings.Install(new LuckyRollInstaller());
        bindings.Install(new EndlessInstaller());
        bindings.Install(new SprinklerScrambleInstaller());
        bindings.Install(new PvPInstaller());
        bindings.Install(new LuckyDefenseInstaller());
        bindings.Install(new PinballInstaller());
        bindings.Install(new FeaturesInstaller());
        loop.Shared<AddedServices>().Install(bindings);
        if (loop.Shared<DeveloperSwitch>().IsOn)
            bindings.Install(new DeveloperInstaller());

        // Last, because it announces the player's login at once, and all listeners must be there by then.
        bindings.Single<GameManager>();
    }
}
