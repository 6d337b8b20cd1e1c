using System.Collections.Concurrent;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Sproutmere.Engine;

/// <summary>
/// JSON for the saved game. It names the type of every record, so a list of a base type comes back with its own subtypes.
/// Only types that the root can hold are created, whatever a text asks for: other parts are left out and logged.
/// </summary>
public sealed class TypedJson<TRoot>
{
    private readonly JsonSerializer _serializer;

    public TypedJson()
    {
        var settings = Json.Rules();
        settings.TypeNameHandling = TypeNameHandling.All;
        settings.SerializationBinder = new KnownTypes(settings.ContractResolver);
        settings.Error = SkipForeignTypes;
        _serializer = JsonSerializer.Create(settings);
    }

    public string Write(TRoot root)
    {
        var text = new StringWriter();
        _serializer.Serialize(text, root);
        return text.ToString();
    }

    public TRoot Read(string text) => (TRoot)_serializer.Deserialize(new StringReader(text), typeof(TRoot));

    private static void SkipForeignTypes(object sender, Newtonsoft.Json.Serialization.ErrorEventArgs args)
    {
        if (args.ErrorContext.Error.InnerException is not ForeignTypeException foreign)
            return;

        Log.Warning($"{args.ErrorContext.Path} was left out: {foreign.Message}");
        args.ErrorContext.Handled = true;
    }

    private sealed class ForeignTypeException(string type) : Exception($"'{type}' is no type that {typeof(TRoot).Name} can hold.");

    /// <summary>The root's type, those of its members and theirs, and the subclasses of all these.</summary>
    private sealed class KnownTypes : ISerializationBinder
    {
        private readonly ConcurrentDictionary<string, Type> _types = [];
        private readonly IContractResolver _contracts;

        public KnownTypes(IContractResolver contracts)
        {
            _contracts = contracts;
            Add(typeof(TRoot));
        }

        public Type BindToType(string assembly, string name)
        {
            var type = _types.GetValueOrDefault(name) ?? typeof(TRoot).Assembly.GetType(name);
            return IsKnown(type) ? type : throw new ForeignTypeException(name);
        }

        public void BindToName(Type type, out string assembly, out string name)
        {
            (assembly, name) = (null, $"{type}");
            if (!IsKnown(type))
                throw new ForeignTypeException(name);
        }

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
}
