namespace Sproutmere;

/// <summary>Lets testers decide whether loading an ad succeeds. Several prompts are shown one below the other.</summary>
public sealed class AdLoadPrompt : Component
{
    private readonly TaskCompletionSource<bool> _loaded = new();
    private BarFill _bar;
    private float _loadTime; // seconds
    private float _elapsedTime;

    /// <summary>Called with whether the ad was loaded.</summary>
    public static async Task<bool> Run(string adUnitId, float loadTime)
    {
        await GameLoop.Current.Waits.Frames(); // the first ads load before anything can be shown
        var scene = GameLoop.Current.Persistent;
        var list = scene.Find<LoadAdPromptContainer>() ?? scene.Add(LoadAdPromptContainer.Template()).Find<LoadAdPromptContainer>();
        var prompt = Template(adUnitId);
        prompt._loadTime = loadTime;
        list.Object.Add(prompt.Object);
        return await prompt._loaded.Task;
    }

    protected override void OnUpdate()
    {
        _elapsedTime += Loop.Time.UnscaledDelta;
        _bar.SetFill(_elapsedTime / _loadTime, animate: false);
        if (_elapsedTime >= _loadTime)
            End(true);
    }

    private static AdLoadPrompt Template(string adUnitId) => Ui.View<AdLoadPrompt>(prompt => Ui.Column(12, Align.Stretch,
        Ui.Sentence($"{adUnitId} loading", 36),
        prompt._bar = Ui.Bar("green", 40),
        Ui.Row(12,
            DummyAd.TestButton("Cancel", () => prompt.End(false)).Grow(),
            DummyAd.TestButton("+1 s", () => prompt._loadTime++).Grow(),
            DummyAd.TestButton("Skip", () => prompt.End(true)).Grow())).On("ui/panel", new(40, 40, 40, 50)).Solid());

    private void End(bool isLoaded)
    {
        if (_loaded.TrySetResult(isLoaded))
            Object.Destroy();
    }
}

/// <summary>Where the prompts stand.</summary>
public sealed class LoadAdPromptContainer : Component
{
    public static SceneObject Template() =>
        Ui.Canvas(CanvasOrder.Ads, Ui.View<LoadAdPromptContainer>(_ => Ui.Column(12, Align.Stretch).Width(900).At(top: 60))).Object;
}
