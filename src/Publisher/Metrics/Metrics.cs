namespace Pelico.Sdk.Metrics;

/// <summary>Something that is counted or measured.</summary>
/// <param name="Name">With full stops between its parts, such as "scene.loading".</param>
/// <param name="Unit">Null for a plain number.</param>
public sealed record Metric(string Name, string? Unit);

/// <summary>Tells values of one metric apart.</summary>
public sealed record MetricLabel(string Name, string? StringValue = null, bool? BoolValue = null);

public sealed record MetricEvent(Metric Metric, double Value, IReadOnlyList<MetricLabel> Labels, DateTime RecordTimeUtc);

/// <summary>Where metrics go: a screen for developers, a file.</summary>
public interface IMetricsOutput
{
    /// <summary>What it wants to hear. Null for everything.</summary>
    FilterRuleset? FilteringRuleset => null;

    /// <summary>Labels that all events have, whenever they change.</summary>
    IReadOnlyList<MetricLabel> GlobalLabels { set; }

    void Initialize() { }

    void RegisterGaugeMetricCreation(Metric metric) { }

    void RegisterCounterMetricCreation(Metric metric) { }

    /// <exception cref="MetricEventProcessingException">This one event is no good.</exception>
    /// <exception cref="MetricsOutputUnusableException">Nothing can be written any more.</exception>
    void Record(MetricEvent metricEvent);
}

public sealed class MetricEventProcessingException(string message) : Exception(message);

public sealed class MetricsOutputUnusableException(string message) : Exception(message);

/// <summary>Lets events through by the names of their metrics; the longest rule that fits decides.</summary>
public sealed record FilterRuleset
{
    /// <summary>Whether a metric and all below it are allowed: "scene" also stands for "scene.loading".</summary>
    public IReadOnlyDictionary<string, bool> MetricFilteringRules { get; init; } = new Dictionary<string, bool>();

    /// <summary>For all others.</summary>
    public bool DefaultRule { get; init; }

    public bool Blocks(Metric metric)
    {
        var rules = MetricFilteringRules.Where(rule => Matches(rule.Key, metric.Name)).ToArray();
        return !(rules.Length == 0 ? DefaultRule : rules.MaxBy(rule => rule.Key.Length).Value);
    }

    private static bool Matches(string baseName, string name) =>
        name.StartsWith(baseName, StringComparison.InvariantCultureIgnoreCase)
        && (name.Length == baseName.Length || name[baseName.Length] == '.');
}
