using Newtonsoft.Json.Linq;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>Someone who changes the configuration while the game runs.</summary>
public interface IPatchSource
{
    /// <summary>Where two sources set the same value, that of the higher one stays.</summary>
    int DefaultPatchPriority { get; }

    void Initialize();

    /// <summary>All that the source wants changed at present, not only the news.</summary>
    IEnumerable<MergePatchOperation> ReadPatch();

    void Deinitialize();
}

/// <summary>
/// Merges a value into a section: objects member by member, everything else replaces the old value.
/// </summary>
/// <param name="PropertyPath">Such as "costs.hammer"; empty for the whole section.</param>
public sealed record MergePatchOperation(string TargetConfigId, string PropertyPath, JToken NewValue)
{
    /// <summary>Called if the value makes no sense in its place.</summary>
    public Action? WhenRefused { get; init; }

    /// <summary>The section as far as this says anything about it.</summary>
    internal JObject Content => (JObject)PropertyPath.Split('.', StringSplitOptions.RemoveEmptyEntries).Reverse()
        .Aggregate(NewValue, (content, name) => new JObject { [name] = content });

    /// <summary>Tells whether anything is different now.</summary>
    internal bool ApplyTo(JObject section)
    {
        var before = section.DeepClone();
        Json.Merge(section, Content);
        return !JToken.DeepEquals(before, section);
    }
}

/// <summary>Puts the patch sources into another order.</summary>
[Config(Id)]
internal sealed class PatchingConfig
{
    public const string Id = "sdk-config-patching";

    /// <summary>Every source keeps its own priority.</summary>
    public bool UseAllPatchSources = true;

    /// <summary>Otherwise these come one after another, by their full names, and all others before them.</summary>
    public List<string> IncludedPatchSources = [];

    public int PriorityOf(IPatchSource source) =>
        UseAllPatchSources ? source.DefaultPatchPriority : IncludedPatchSources.IndexOf(source.GetType().FullName!);
}
