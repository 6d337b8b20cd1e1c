using Pelico.Sdk.Metrics;

namespace Sproutmere.Tests;

public sealed class MetricsTests
{
    [Theory]
    [InlineData("scene.loading.menu", true)] // the longest rule decides
    [InlineData("Scene.frames", false)]
    [InlineData("scenery", true)] // only whole words count
    [InlineData("shop", true)]
    public void AnOutputHearsWhatItWants(string metric, bool isBlocked)
    {
        var rules = new FilterRuleset
        {
            MetricFilteringRules = new Dictionary<string, bool> { ["scene"] = true, ["scene.loading"] = false },
        };
        Assert.Equal(isBlocked, rules.Blocks(new(metric, null)));
    }

    [Fact]
    public void ABrokenOutputIsLeftOutAndTheOthersHearEverything()
    {
        var (broken, odd, sound) = (
            new Output(new MetricsOutputUnusableException("full")), new Output(new InvalidOperationException("odd")), new Output(null));
        var metrics = new MetricsService([broken, odd, sound]);
        metrics.Initialize();
        metrics.AddOrUpdateGlobalLabels(new("build", "1"), new("world", "2"));
        metrics.AddOrUpdateGlobalLabels(new MetricLabel("build", "3"));
        var gauge = metrics.CreateGauge("scene.loading", "s", new("scene", "Menu"), new("first", BoolValue: true));

        gauge.Record(1);
        gauge.Record(2, new MetricLabel("scene", "Farm"));

        Assert.Equal([1, 2, 2], new[] { broken, odd, sound }.Select(output => output.Events.Count));
        Assert.Equal([new("scene", "Farm"), new("first", BoolValue: true)], sound.Events[1].Labels);
        Assert.Equal([new("world", "2"), new("build", "3")], sound.GlobalLabels);
    }

    private sealed class Output(Exception fault) : IMetricsOutput
    {
        public List<MetricEvent> Events { get; } = [];
        public IReadOnlyList<MetricLabel> GlobalLabels { get; set; }

        public void Record(MetricEvent metricEvent)
        {
            Events.Add(metricEvent);
            if (fault != null)
                throw fault;
        }
    }
}
