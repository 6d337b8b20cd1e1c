using System.Collections.Concurrent;
using Newtonsoft.Json.Serialization;

namespace Sproutmere.Engine;

/// <summary>The type of a root, those of its members and theirs, and the subclasses of all these. Others can be neither written nor read.</summary>
internal sealed class KnownTypes : ISerializationBinder
{
    private readonly ConcurrentDictionary<string, Type> _types = [];
    private readonly Type _root;
    private readonly IContractResolver _contracts;

    public KnownTypes(Type root, IContractResolver contracts)
    {
        (_root, _contracts) = (root, contracts);
        Add(root);
    }

    /// <summary>All that the records among them write.</summary>
    public IEnumerable<JsonProperty> ListMembers() =>
        from type in _root.Assembly.GetTypes().Where(IsKnown).Concat(_types.Values).Distinct().ToArray()
        from member in MembersOf(_contracts.ResolveContract(type))
        where member.Readable
        select member;

    public Type? Find(string name)
    {
        var type = _types.GetValueOrDefault(name) ?? _root.Assembly.GetType(name);
        return IsKnown(type) ? type : null;
    }

    public Type BindToType(string? assembly, string name) => Find(name) ?? throw Foreign(name);

    public void BindToName(Type type, out string? assembly, out string name)
    {
        (assembly, name) = (null, $"{type}");
        if (!IsKnown(type))
            throw Foreign(name);
    }

    private InvalidOperationException Foreign(string name) => new($"'{name}' is no type that {_root.Name} can hold.");

    private bool IsKnown(Type? type)
    {
        if (type is null)
            return false;

        lock (_types) // a type that is only half known would cost the other reader what it holds
        {
            if (_types.ContainsKey($"{type}"))
                return true;
            if (!IsKnown(type.BaseType))
                return false;

            Add(type);
            return true;
        }
    }

    private void Add(Type type)
    {
        var contract = _contracts.ResolveContract(type);
        if (contract is not JsonContainerContract || type == typeof(object) || !_types.TryAdd($"{contract.CreatedType}", contract.CreatedType))
            return;

        if (contract is JsonArrayContract list)
            Add(list.CollectionItemType!);
        if (contract is JsonDictionaryContract map)
            Add(map.DictionaryValueType!);
        foreach (var member in MembersOf(contract))
            Add(member.PropertyType!);
    }

    private static IEnumerable<JsonProperty> MembersOf(JsonContract contract) =>
        contract is JsonObjectContract { Converter: null } record ? record.Properties.Where(member => !member.Ignored) : [];
}
