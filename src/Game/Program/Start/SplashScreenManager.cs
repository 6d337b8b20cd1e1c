namespace TobHelper;

/// <summary>The first scene: it runs the steps of the start, makes the game's services and opens the menu.</summary>
public sealed class SplashScreenManager : Component
{
    private const float ShareOfSteps = 0.5f; // the other half belongs to the pictures of the menu
    private const float SecondsUntilTidy = 8; // in the menu, when its news have come

    private readonly IntegrationManager _integrationManager = new();
    private SplashPicture _picture;
    private float _artProgress;

    public static SceneObject Template() => Ui.View<SplashScreenManager>(splash =>
    {
        var picture = SplashPicture.Template();
        splash._picture = picture.Get<SplashPicture>();
        return Ui.Area(picture).Also(new CustomCursor());
    });

    protected override void OnEnabled() => Loop.Input.IsPlayable = false;

    protected override void OnStarted() => RunSteps().OrOpenMenu(Loop).Forget();

    protected override void OnUpdate() =>
        _picture.Progress = _integrationManager.Progress * ShareOfSteps + _artProgress * (1 - ShareOfSteps);

    protected override void OnDisabled() => Loop.Input.IsPlayable = true;

    private async Task RunSteps()
    {
        await Loop.Waits.Frames(); // the first picture has the computer to itself

        // The menu needs these soon.
        _ = Task.Run(Services.Prepare);
        _ = Task.Run(JsonStorage.Prepare);
        _ = Task.Run(() => GameTables.OfTheGame);
        _ = Task.Run(() => EffectLibrary.Game);

        await _integrationManager.Start();
        var storage = IntegrationContext.Instance.GetIntegration<StorageIntegration>().Storage;
        LocalizationService.Instance.SyncWithStorage(storage);

        // What the player sees first is ready before the menu opens. The rest waits on the disk until it is shown.
        var menu = SceneList.Template(Scenes.MainMenu);
        var things = menu.Build().ToArray();
        var art = Task.WhenAll(
            Art.Preload(things, new Progress<float>(share => _artProgress = share)),
            Art.Preload(SceneList.Template(Scenes.LoadingScene).Build())); // a new player sees that at once

        await Loop.Waits.Frames(); // or the title would stand still until all is made
        await Task.Run(() => GameTables.OfTheGame); // too much for a single frame

        // Another device may have played on. Its farm can come as long as there are pictures to paint anyway.
        await Task.WhenAny(storage.CloudSaveManager.StartupLoad, art);
        if (storage.CloudSaveManager.SetStartupLoadCompleted())
            LocalizationService.Instance.SyncWithStorage(storage);

        Loop.OpenPersistent(new("Project", () => [new SceneObject("Pointer").Add(new CustomCursor())], new ProjectInstaller(storage)));
        Loop.Persistent.Services.Get<SignalBus>().Fire(new StorageLoadedSignal());

        await art;
        _artProgress = 1;
        await Loop.Waits.While(() => Loop.Time.UnscaledSeconds < SplashPicture.EntranceSeconds, this);

        // The menu of a new game leaves for its first lesson at once, where nobody would be told.
        if (storage.Trouble is SaveTrouble.OutOfReach or SaveTrouble.NewerGame)
            await Loop.Persistent.Popup<FarmOutOfReachPopup>().Ask();
        Loop.Open(menu with { Build = () => things });
        await Loop.Waits.Frames();
        storage.SaveNow(); // what the start has changed, before the player does anything
        var painting = Art.PaintAhead(SceneList.Find(Scenes.MainMenu).Art);

        // The start leaves much behind, and painting all pictures for the first time even more.
        await Task.WhenAll(painting, Loop.Waits.UnscaledSeconds(SecondsUntilTidy));
        if (Loop.Scene.Name == menu.Name) // a fight must not stumble; the way out of it tidies up too
            Art.DropUnused();
    }
}
