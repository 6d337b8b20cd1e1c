using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.Metrics;

/// <summary>
/// Passes on what the game measures: <c>metrics.CreateGauge("scene.loading", "s").Record(1.2)</c>. Without an output nothing happens, and
/// a broken one is left out.
/// </summary>
public sealed class MetricsService(IEnumerable<IMetricsOutput> outputs) : IInitializable
{
    private const string WhileCreating = "recording metrics recorder creation in {0}";

    private static readonly Logger Logger = new("Metrics");

    private readonly List<IMetricsOutput> _outputs = [.. outputs];
    private readonly List<MetricLabel> _globalLabels = [];

    public void Initialize() =>
        Tell(output => output.Initialize(), "initializing {0} metric output, removing it from the list", endsWithFault: true);

    /// <summary>Labels of all events from now on. A new one takes the place of another with its name.</summary>
    public void AddOrUpdateGlobalLabels(params ReadOnlySpan<MetricLabel> labels)
    {
        foreach (var label in labels)
        {
            _globalLabels.RemoveAll(old => old.Name == label.Name);
            _globalLabels.Add(label);
        }

        Tell(output => output.GlobalLabels = [.. _globalLabels]);
    }

    /// <summary>For what adds up.</summary>
    public MetricRecorder CreateCounter(string name, string? unit = null, params IReadOnlyList<MetricLabel> labels)
    {
        var metric = new Metric(name, unit);
        Tell(output => output.RegisterCounterMetricCreation(metric), WhileCreating);
        return new(this, metric, labels);
    }

    /// <summary>For what goes up and down.</summary>
    public MetricRecorder CreateGauge(string name, string? unit = null, params IReadOnlyList<MetricLabel> labels)
    {
        var metric = new Metric(name, unit);
        Tell(output => output.RegisterGaugeMetricCreation(metric), WhileCreating);
        return new(this, metric, labels);
    }

    internal void Record(Metric metric, double value, IReadOnlyList<MetricLabel> labels)
    {
        if (_outputs.Count == 0)
            return;

        var news = new MetricEvent(metric, value, labels, DateTime.UtcNow);
        Tell(output =>
        {
            if (output.FilteringRuleset?.Blocks(metric) == true)
                return;

            try
            {
                output.Record(news);
            }
            catch (MetricEventProcessingException fault)
            {
                Logger.LogWarning($"Ill formed event according to output {output.GetType()}: {fault.Message}.");
            }
        });
    }

    /// <param name="deed">What an output was doing when it failed.</param>
    /// <param name="endsWithFault">Whether one that fails is not used any more.</param>
    private void Tell(Action<IMetricsOutput> news, string deed = "pushing metric event in {0}", bool endsWithFault = false)
    {
        foreach (var output in _outputs.ToArray())
        {
            try
            {
                news(output);
            }
            catch (MetricsOutputUnusableException fault)
            {
                Logger.LogWarning($"Metrics output {output.GetType()} is now unusable: {fault.Message}. Removing it.");
                _outputs.Remove(output);
            }
            catch (Exception fault)
            {
                Logger.LogError($"Unexpected error while {string.Format(deed, output.GetType())}.", fault);
                if (endsWithFault)
                    _outputs.Remove(output);
            }
        }
    }
}

/// <summary>Takes the values of one metric.</summary>
public sealed class MetricRecorder(MetricsService service, Metric metric, IReadOnlyList<MetricLabel> ownLabels)
{
    /// <param name="labels">They go before those that the recorder has.</param>
    public void Record(double value, params IReadOnlyList<MetricLabel> labels) =>
        service.Record(metric, value, labels.Count == 0 ? ownLabels : [.. labels.Concat(ownLabels).DistinctBy(label => label.Name)]);
}
