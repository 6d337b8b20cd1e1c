namespace Sproutmere;

/// <summary>Lets testers decide whether loading an ad succeeds. Several prompts are shown one below the other.</summary>
public sealed class AdLoadPrompt : Component
{
    private readonly TaskCompletionSource<bool> _loaded = new();
    private BarFill _bar;
    private float _loadTime; // seconds
    private float _elapsedTime;

    /// <summary>Called with whether the ad was loaded.</summary>
    /// <param name="adName">The kind of ad.</param>
    public static async Task<bool> Run(string adUnitId, string adName, float loadTime)
    {
        await GameLoop.Current.Waits.Frames(); // the first ads load before anything can be shown
        var scene = GameLoop.Current.Persistent;
        var list = scene.Find<LoadAdPromptContainer>() ?? scene.Add(LoadAdPromptContainer.Template()).Find<LoadAdPromptContainer>();
        var prompt = Template(adUnitId, adName);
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

    private static AdLoadPrompt Template(string adUnitId, string adName) => Ui.View<AdLoadPrompt>(prompt => Ui.Column(12, Align.Stretch,
        Ui.Sentence($"{adName} loading", 36),
        Ui.Sentence(adUnitId, 30),
        prompt._bar = Ui.Bar("green", 40),
        Ui.Row(12,
            DummyAd.TestButton("Cancel", () => prompt.End(false)).Grow(),
            DummyAd.TestButton("+1 s", () => prompt._loadTime++).Grow(),
            DummyAd.TestButton("Skip", () => prompt.End(true)).Grow())).On("ui/panel", new(40, 40, 40, 50)).Solid());

    private void End(bool isLoaded)
    {
        if (_loaded.TrySetResult(isLoaded))
            Object.FindAbove<LoadAdPromptContainer>().Remove(this);
    }
}

/// <summary>Where the prompts stand.</summary>
public sealed class LoadAdPromptContainer : Component
{
    public static SceneObject Template() =>
        Ui.Canvas(CanvasOrder.Ads, Ui.View<LoadAdPromptContainer>(_ => Ui.Column(12, Align.Stretch).Width(900).At(top: 60))).Object;

    /// <summary>It keeps its place until those below it are gone, or they would jump under the pointer.</summary>
    public void Remove(AdLoadPrompt prompt)
    {
        prompt.Enabled = false;
        prompt.Object.Add(new Group { Alpha = 0, BlocksPointer = false });
        foreach (var last in Object.Children.Reverse().TakeWhile(last => !last.Get<AdLoadPrompt>().Enabled).ToArray())
            last.Destroy();
    }
}
