using System.Diagnostics;
using Pelico.Sdk.Metrics;

namespace Sproutmere;

/// <summary>Measures what players wait for: scenes that load, and the longest frame of each second.</summary>
public sealed class PaceMetrics(GameLoop loop, MetricsService metrics) : IInitializable, ITickable
{
    private readonly MetricRecorder _loading = metrics.CreateGauge("scene.loading", "s");
    private readonly MetricRecorder _longestFrame = metrics.CreateGauge("frame.longest", "s");

    private Stopwatch _sinceScene = Stopwatch.StartNew();
    private Stopwatch _sinceFrame = Stopwatch.StartNew();
    private string _scene;
    private double _longest;

    public void Initialize() => loop.SceneOpened += OnSceneOpened;

    public void Tick()
    {
        _longest = Math.Max(_longest, _sinceFrame.Elapsed.TotalSeconds);
        _sinceFrame = Stopwatch.StartNew();
        if (!loop.Clock.IsNewSecond)
            return;

        _longestFrame.Record(_longest);
        _longest = 0;
    }

    private void OnSceneOpened(Scene scene)
    {
        if (_scene == SceneLoader.Loading)
            _loading.Record(_sinceScene.Elapsed.TotalSeconds, new MetricLabel("scene", scene.Name));
        (_scene, _sinceScene) = (scene.Name, Stopwatch.StartNew());
    }
}

/// <summary>Shows developers in the log how long scenes load.</summary>
public sealed class MetricsLog : IMetricsOutput
{
    public FilterRuleset FilteringRuleset { get; } = new()
    {
        MetricFilteringRules = new Dictionary<string, bool> { ["frame"] = false }, // one a second is for a screen
        DefaultRule = true,
    };

    public IReadOnlyList<MetricLabel> GlobalLabels { private get; set; } = [];

    public void Record(MetricEvent metricEvent)
    {
        var labels = metricEvent.Labels.Concat(GlobalLabels).Select(label => $" {label.Name}={label.StringValue ?? $"{label.BoolValue}"}");
        Log.Info($"{metricEvent.Metric.Name}: {metricEvent.Value:0.###} {metricEvent.Metric.Unit}{string.Concat(labels)}");
    }
}
