using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Sproutmere.Engine;

/// <summary>
/// JSON for the saved game. It names the type of every record, so a list of a base type comes back with its own subtypes.
/// What a member can't hold any more is left out and logged, and the rest is read. No other types than those that the root can
/// hold are created, whatever a text asks for.
/// </summary>
public sealed class TypedJson<TRoot>
{
    private const string TypeMember = "$type";
    private const string ListMember = "$values"; // holds the items of a list that names its type

    private readonly IContractResolver _contracts = Json.Rules().ContractResolver;
    private readonly KnownTypes _types;
    private readonly JsonSerializer _writer;
    private readonly JsonSerializer _reader;

    public TypedJson()
    {
        _types = new KnownTypes(typeof(TRoot), _contracts);
        _writer = JsonSerializer.Create(Rules());
        _reader = JsonSerializer.Create(Rules());
        _reader.Error += LeaveOut;
    }

    public string Write(TRoot root)
    {
        var text = new StringWriter();
        _writer.Serialize(text, root);
        return text.ToString();
    }

    /// <summary>Throws if the text is damaged.</summary>
    public TRoot Read(string text)
    {
        using var characters = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var json = JObject.Load(characters);
        characters.Read(); // throws for anything behind the end

        Renew(json, typeof(TRoot));
        return _reader.Deserialize<TRoot>(new JTokenReader(json));
    }

    private JsonSerializerSettings Rules()
    {
        var rules = Json.Rules();
        rules.TypeNameHandling = TypeNameHandling.All;
        rules.SerializationBinder = _types;
        return rules;
    }

    /// <summary>
    /// Lets a text of an earlier version fit. Where a type has got another name, or a list has become a set, the member tells what to
    /// create; the name in the text only chooses among what the member can hold. A null never replaces a default.
    /// </summary>
    private void Renew(JToken part, Type declared)
    {
        var type = declared;
        if (part is JObject && part[TypeMember] is JValue name)
        {
            type = _types.Find($"{name}") is { } named && declared.IsAssignableFrom(named) ? named : declared;
            if (_contracts.ResolveContract(type).CreatedType is { IsAbstract: false } created && created != typeof(object))
                name.Value = $"{created}";
        }

        var contract = _contracts.ResolveContract(type);
        foreach (var (child, childType) in Parts(part, contract).ToArray())
        {
            if (child.Type != JTokenType.Null)
                Renew(child, childType);
            else if (child.Parent is JProperty member)
                member.Remove();
            else
                child.Remove();
        }
    }

    private static IEnumerable<(JToken, Type)> Parts(JToken whole, JsonContract contract) => contract switch
    {
        JsonArrayContract list => (whole as JArray ?? (whole as JObject)?[ListMember] ?? new JArray())
            .Select(item => (item, list.CollectionItemType)),
        JsonDictionaryContract map when whole is JObject entries =>
            entries.Properties().Where(entry => entry.Name != TypeMember).Select(entry => (entry.Value, map.DictionaryValueType)),
        JsonObjectContract record when whole is JObject members =>
            from member in members.Properties()
            let known = record.Properties.GetClosestMatchProperty(member.Name)
            where known != null
            select (member.Value, known.PropertyType),
        _ => [],
    };

    private static void LeaveOut(object sender, Newtonsoft.Json.Serialization.ErrorEventArgs args)
    {
        Log.Warning($"{args.ErrorContext.Path} was left out: {args.ErrorContext.Error.Message}");
        args.ErrorContext.Handled = true;
    }
}
