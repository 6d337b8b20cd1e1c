namespace TobHelper;

/// <summary>The screen between two scenes: it cleans up after the old one and prepares the pictures of the next.</summary>
public sealed class LoadingSceneController : Component
{
    private static readonly Color Green = Color.Parse("#A6D956");

    private const float ShortestSeconds = 0.5f;

    private TimeManager _timeManager;
    private AudioManager _audioManager;
    private SceneObject _icon;

    public static SceneObject Template() => Ui.View<LoadingSceneController>(loading => Picture(out loading._icon));

    /// <summary>The same picture for a screen that leads over to this one.</summary>
    public static SceneObject Picture() => Picture(out _);

    private static SceneObject Picture(out SceneObject icon) => Ui.Area(
        Ui.Patch(Green).Fill(),
        Ui.Rays(2600, Color.White.WithAlpha(0.3f)).CentreAt(540, 900),
        icon = Ui.Area(
            Ui.Figure("carrot", 470).CentreAt(0, 0),
            Ui.Image("board/mound").CentreAt(0, 0)).Size(0).CentreAt(540, 1040),
        LoadingText.Template(64).CentreAt(540, 1180)).Fill();

    public void Construct(TimeManager timeManager, AudioManager audioManager) =>
        (_timeManager, _audioManager) = (timeManager, audioManager);

    protected override void OnStarted()
    {
        // What paused the old scene is gone with it.
        _timeManager.Reset();
        _audioManager.StopAll();
        PopupManager.Instance.Clear();
        _icon.Transform.ScaleTo(new Vector2(1.4f, 0.8f), 0.25f).Ease(Ease.InSine).Loops(2, LoopType.Yoyo).Unscaled();
        Load(SceneList.Find(SceneLoader.SceneToLoad) ?? SceneList.Find(Scenes.MainMenu)).OrOpenMenu(Loop).Forget();
    }

    private async Task Load(SceneEntry target)
    {
        var (scene, menu) = (target.Template(), SceneList.Template(Scenes.MainMenu));
        await Loop.Waits.Frames(); // the player sees this scene before the next one takes time

        // What the player sees first is ready before the scene opens; the rest follows while it is open.
        var things = scene.Build().ToArray();
        await Task.WhenAll(this.UnscaledSeconds(ShortestSeconds), Art.Preload(things), target.Prepare(Loop.Persistent.Services));
        if (IsDestroyed)
            return; // the next scene didn't wait for its pictures

        GC.Collect(); // here nobody notices
        Loop.Open(scene with { Build = () => things, Fallback = scene.Name == menu.Name ? null : menu });
        Art.Preload(target.Art).Forget();
    }
}
