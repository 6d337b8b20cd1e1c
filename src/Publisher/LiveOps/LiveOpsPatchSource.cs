using Newtonsoft.Json.Linq;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.LiveOps;

/// <summary>Puts the variables of live-ops where the bindings want them in the configuration.</summary>
public sealed class LiveOpsPatchSource(LiveOpsService liveOps) : IPatchSource
{
    /// <summary>Within the content folder.</summary>
    public const string BindingsFile = "Pelico/LiveOps/live-ops-bindings.json";

    private static readonly Logger Logger = new("LiveOps");

    private BindingsRegistry _bindings = new();

    public int DefaultPatchPriority => 10;

    public void Initialize()
    {
        liveOps.ConfigUpdated += Config.RequestCatalogUpdate;
        var path = Path.Combine(AppFolders.Content, BindingsFile);
        if (File.Exists(path))
            Logger.Guard("Exception reading the bindings registry", () => _bindings = Json.Read<BindingsRegistry>(File.ReadAllText(path))!);
    }

    public void Deinitialize() => liveOps.ConfigUpdated -= Config.RequestCatalogUpdate;

    /// <summary>What live-ops doesn't have is left as it is.</summary>
    public IEnumerable<MergePatchOperation> ReadPatch()
    {
        foreach (var binding in _bindings.SimpleBindings)
        {
            var id = string.IsNullOrEmpty(binding.GroupId) ? ConfigurationGroup.GeneralGroupId : binding.GroupId;
            var group = liveOps.GetConfigGroupById(id);
            var value = group?.Config == null ? null
                : string.IsNullOrEmpty(binding.VariableName) ? ToBoundValue(group)
                : group.Config[binding.VariableName];
            if (value != null)
                yield return new(binding.ConfigId, binding.ConfigPropertyPath, value) { WhenRefused = () => liveOps.Refuse(value) };
        }

        foreach (var binding in _bindings.GroupTypeBindings)
        {
            var groups = liveOps.GetConfigGroupsByType(binding.GroupType).Where(group => group.Config != null).ToArray();
            if (groups.Length > 0)
                yield return new(binding.ConfigId, binding.ConfigPropertyPath, new JArray(groups.Select(ToBoundValue)));
        }
    }

    private static JObject ToBoundValue(ConfigGroup group) => new(group.Config!) { ["__id"] = group.Id };
}

/// <summary>Which variable goes where.</summary>
public sealed record BindingsRegistry
{
    public IReadOnlyList<SingleValueConfigBinding> SimpleBindings { get; init; } = [];
    public IReadOnlyList<GroupTypeConfigBinding> GroupTypeBindings { get; init; } = [];
}

/// <param name="ConfigId">A section of the catalog.</param>
/// <param name="ConfigPropertyPath">The place within it, such as "pvp.energyCost"; empty for all of it.</param>
/// <param name="VariableName">Empty for the whole group.</param>
/// <param name="GroupId">Empty for the general group.</param>
public sealed record SingleValueConfigBinding(
    string ConfigId, string ConfigPropertyPath = "", string VariableName = "", string GroupId = "");

/// <summary>All groups of a type become a list.</summary>
public sealed record GroupTypeConfigBinding(string ConfigId, string GroupType, string ConfigPropertyPath = "");
