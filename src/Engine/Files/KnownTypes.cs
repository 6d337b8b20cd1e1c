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

    /// <summary>Null for a name that no known type has.</summary>
    public Type Find(string name)
    {
        var type = _types.GetValueOrDefault(name) ?? _root.Assembly.GetType(name);
        return IsKnown(type) ? type : null;
    }

    public Type BindToType(string assembly, string name) => Find(name) ?? throw Foreign(name);

    public void BindToName(Type type, out string assembly, out string name)
    {
        (assembly, name) = (null, $"{type}");
        if (!IsKnown(type))
            throw Foreign(name);
    }

    private InvalidOperationException Foreign(string name) => new($"'{name}' is no type that {_root.Name} can hold.");

    private bool IsKnown(Type type)
    {
        if (type is null)
            return false;
        if (_types.ContainsKey($"{type}"))
            return true;
        if (!IsKnown(type.BaseType))
            return false;

        Add(type);
        return true;
    }

    private void Add(Type type)
    {
        var contract = _contracts.ResolveContract(type);
        if (contract is not JsonContainerContract || type == typeof(object) || !_types.TryAdd($"{contract.CreatedType}", contract.CreatedType))
            return;

        if (contract is JsonArrayContract list)
            Add(list.CollectionItemType);
        if (contract is JsonDictionaryContract map)
            Add(map.DictionaryValueType);
        if (contract is JsonObjectContract record)
        {
            foreach (var member in record.Properties.Where(member => !member.Ignored))
                Add(member.PropertyType);
        }
    }
}
