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
    private const int MostCharacters = 10_000_000; // many times the largest farm. Reading takes up to eighty times the memory
    private const string TypeMember = "$type";
    private const string ListMember = "$values"; // holds the items of a list that names its type

    private readonly IContractResolver _contracts = Json.Rules().ContractResolver!;
    private readonly KnownTypes _types;
    private readonly JsonSerializer _writer;

    public TypedJson()
    {
        _types = new KnownTypes(typeof(TRoot), _contracts);
        _writer = JsonSerializer.Create(Rules());
    }

    public string Write(TRoot root)
    {
        var text = new StringWriter();
        _writer.Serialize(text, root);
        return text.ToString();
    }

    /// <summary>Whether a text is short enough to be read. What is longer is not worth keeping.</summary>
    public static bool Takes(string text) => text.Length <= MostCharacters;

    /// <summary>Throws if the text is no whole JSON, or absurdly long.</summary>
    /// <param name="whenLeftOut">Called for each value that its member can't hold.</param>
    public TRoot? Read(string text, Action? whenLeftOut = null)
    {
        var json = Parse(text);
        Renew(json, typeof(TRoot), LeaveOut);

        var reader = JsonSerializer.Create(Rules());
        reader.Error += (_, args) =>
        {
            LeaveOut(args.ErrorContext.Path, args.ErrorContext.Error.Message);
            args.ErrorContext.Handled = true;
        };
        return reader.Deserialize<TRoot>(new JTokenReader(json));

        void LeaveOut(string path, string reason)
        {
            Log.Warning($"{path} was left out: {reason}");
            whenLeftOut?.Invoke();
        }
    }

    /// <summary>
    /// The members of the root, and of every record in it, that stand in none of these texts. Given what players may have saved, these
    /// are the members that could be renamed without anyone noticing the loss.
    /// </summary>
    public IEnumerable<string> FindMissing(IEnumerable<string> texts)
    {
        var found = new HashSet<string>();
        foreach (var text in texts)
            Search(Parse(text), typeof(TRoot));
        return _types.ListMembers().Select(NameOf).Distinct().Except(found);

        void Search(JToken part, Type declared)
        {
            var contract = _contracts.ResolveContract(FindType(part, declared));
            foreach (var (child, childType) in Parts(part, contract))
            {
                if (contract is JsonObjectContract record)
                    found.Add(NameOf(record.Properties.GetClosestMatchProperty(((JProperty)child.Parent!).Name)!));
                Search(child, childType);
            }
        }

        static string NameOf(JsonProperty member) => $"{member.DeclaringType!.Name}.{member.PropertyName}";
    }

    private static JObject Parse(string text)
    {
        if (!Takes(text))
            throw new JsonReaderException($"{text.Length} characters are no text of ours.");

        using var characters = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var json = JObject.Load(characters);
        characters.Read(); // throws for anything behind the end
        return json;
    }

    private JsonSerializerSettings Rules()
    {
        var rules = Json.Rules();
        rules.TypeNameHandling = TypeNameHandling.All;
        rules.SerializationBinder = _types;
        rules.DateTimeZoneHandling = DateTimeZoneHandling.Utc; // older versions saved local times
        return rules;
    }

    /// <summary>
    /// Lets a text of an earlier version fit. Where a type has got another name, or a list has become a set, the member tells what to
    /// create; the name in the text only chooses among what the member can hold. A null never replaces a default.
    /// </summary>
    private void Renew(JToken whole, Type declared, Action<string, string> leaveOut)
    {
        var type = FindType(whole, declared);
        var contract = _contracts.ResolveContract(type);
        if (whole is JObject named && named.Property(TypeMember) is { } name)
        {
            if (contract.CreatedType is { IsAbstract: false } created && created != typeof(object))
                name.Value = $"{created}";
            else if (name.Value.Type != JTokenType.String)
                name.Remove();
        }

        foreach (var (part, partType) in Parts(whole, contract).ToArray())
        {
            var isNull = part.Type == JTokenType.Null;
            if (!isNull && Fits(part, _contracts.ResolveContract(partType)))
            {
                Renew(part, partType, leaveOut);
                continue;
            }

            // The reader would lose its place at a wrong list or record, and with it all that follows.
            if (!isNull || partType.IsValueType && Nullable.GetUnderlyingType(partType) is null)
                leaveOut(part.Path, $"{part.Type} can't be {partType}");
            if (part.Parent is JProperty member)
                member.Remove();
            else
                part.Remove();
        }
    }

    private Type FindType(JToken part, Type declared) =>
        (part as JObject)?[TypeMember] is JValue { Value: string { Length: > 0 } name } && _types.Find(name) is { } named && declared.IsAssignableFrom(named)
            ? named
            : declared;

    private static bool Fits(JToken part, JsonContract contract) => contract switch
    {
        { Converter: not null } => true, // the type itself knows what older versions wrote
        JsonArrayContract => (part as JObject)?[ListMember] is JArray || part is JArray,
        JsonContainerContract => part is JObject,
        JsonPrimitiveContract or JsonStringContract => part is JValue,
        _ => true,
    };

    private static IEnumerable<(JToken, Type)> Parts(JToken whole, JsonContract contract) => contract switch
    {
        JsonArrayContract list => (whole as JArray ?? (whole as JObject)?[ListMember] ?? new JArray())
            .Select(item => (item, list.CollectionItemType!)),
        JsonDictionaryContract map when whole is JObject entries =>
            entries.Properties().Where(entry => entry.Name != TypeMember).Select(entry => (entry.Value, map.DictionaryValueType!)),
        JsonObjectContract record when whole is JObject members =>
            from member in members.Properties()
            let known = record.Properties.GetClosestMatchProperty(member.Name)
            where known != null
            select (member.Value, known.PropertyType!),
        _ => [],
    };
}
