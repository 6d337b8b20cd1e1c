using System.Runtime;

namespace TobHelper;

/// <summary>The screen between two scenes: it cleans up after the old one and prepares the pictures of the next.</summary>
public sealed class LoadingSceneController : Component
{
    private const float ShortestSeconds = 0.25f; // one swing of the carrot; less would only flash

    private TimeManager _timeManager;

    public static SceneObject Template() => LoadingView.Template(isTransparent: false).Also(new LoadingSceneController());

    public void Construct(TimeManager timeManager) => _timeManager = timeManager;

    protected override void OnStarted()
    {
        // What paused the old scene is gone with it.
        _timeManager.Reset();
        AudioManager.Instance.StopAll();
        PopupManager.Instance.Clear();
        LoadingView.Hide(); // what covered the old scene until now
        Load(SceneList.Find(SceneLoader.SceneToLoad) ?? SceneList.Find(Scenes.MainMenu)).OrOpenMenu(Loop).Forget();
    }

    private async Task Load(SceneEntry target)
    {
        var (scene, menu) = (target.Template(), SceneList.Template(Scenes.MainMenu));
        ProfileOptimization.StartProfile($"{scene.Name}.jit"); // compiles what the scene needed the last time
        var hold = this.UnscaledSeconds(ShortestSeconds);
        await Loop.Waits.Frames(); // the player sees this scene before the next one takes time

        // What the player sees first is ready before the scene opens. The rest waits on the disk until it is shown.
        var things = scene.Build().ToArray();
        await Task.WhenAll(Art.Preload(things), target.Prepare(Loop.Persistent.Services));
        GC.Collect(); // here nobody notices
        await hold;
        if (IsDestroyed)
            return; // the next scene didn't wait for its pictures

        Loop.Open(scene with { Build = () => things, Fallback = scene.Name == menu.Name ? null : menu });
        Art.PaintAhead(target.Art).Forget();
    }
}
