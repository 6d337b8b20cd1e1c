using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Sproutmere.Engine;

/// <summary>Turns what designers wrote into records. Whatever doesn't fit becomes a fault and keeps its default in code.</summary>
internal sealed class RecordReader(string file)
{
    // How the library begins to tell of them
    private const string RecordForList = "Cannot deserialize the current JSON object";
    private const string ListForRecord = "Cannot deserialize the current JSON array";

    private static readonly JsonSerializerSettings Rules = CreateRules();

    private readonly JsonSerializer _serializer = JsonSerializer.Create(Rules);
    private readonly List<ContentFault> _faults = [];

    public IReadOnlyList<ContentFault> Faults => _faults;

    /// <summary>Distinguishes lists, dictionaries, records and single values.</summary>
    public static JsonContract ShapeOf(Type type) => Rules.ContractResolver!.ResolveContract(type);

    public void Report(string field, string reason) => _faults.Add(new(file, field, reason));

    /// <summary>Reads one record. Its place in the file, such as "row 5, ", goes before the names of its faulty fields.</summary>
    public T Read<T>(JObject fields, string place = "")
    {
        var paths = new List<string>();
        _serializer.Error += NoteFault;
        var record = fields.ToObject<T>(_serializer)!;
        _serializer.Error -= NoteFault;
        if (paths.Count == 0)
            return record;

        // A list without its faulty items would be another list, so the whole field keeps its default.
        foreach (var path in paths)
            fields.Root.SelectToken(path)?.AncestorsAndSelf().OfType<JProperty>().FirstOrDefault()?.Remove();
        return fields.ToObject<T>(_serializer)!;

        void NoteFault(object? sender, ErrorEventArgs args)
        {
            args.ErrorContext.Handled = true;
            var path = FindPath(args.ErrorContext);
            paths.Add(path);
            Report(place + path, Explain(args.ErrorContext, args.CurrentObject!));
        }
    }

    // The library looks into a record before it sees that there should be a list.
    private static string FindPath(ErrorContext fault)
    {
        var end = $".{fault.Path}.".LastIndexOf($".{fault.Member}.", StringComparison.Ordinal);
        return end >= 0 && fault.Error.Message.StartsWith(RecordForList) ? fault.Path[..(end + $"{fault.Member}".Length)] : fault.Path;
    }

    // The library speaks to programmers.
    private static string Explain(ErrorContext fault, object record)
    {
        var (name, message) = ($"{fault.Member}", fault.Error.Message);
        if (message.StartsWith("Could not find member"))
        {
            name = message.Split('\'')[1];
            var fields = ((JsonObjectContract)ShapeOf(FindType(record.GetType(), fault))).Properties.Select(field => field.PropertyName!);
            return $"There is no field '{name}'.{Written.Suggest(name, char.IsLower(name[0]) ? fields.Select(ToSmall) : fields)}";
        }

        if (message.StartsWith(RecordForList))
            return "Write a list: [ ... ].";
        if (message.StartsWith(ListForRecord))
            return "Write a record: { ... }.";

        return ShapeOf(record.GetType()) switch
        {
            JsonDictionaryContract { DictionaryKeyType: { IsEnum: true } kinds } when message.Contains("to dictionary key type") =>
                $"'{name}' is no {kinds.Name}.{Written.Suggest(name, Enum.GetNames(kinds))}",
            _ => message.Split(" Path '")[0],
        };
    }

    // A record with a constructor doesn't exist yet while its fields are read: then the library names what will hold it.
    private static Type FindType(Type type, ErrorContext fault) => fault.Error.Message.Contains($"'{type.Name}'") ? type : ShapeOf(type) switch
    {
        JsonArrayContract list => list.CollectionItemType!,
        JsonDictionaryContract map => map.DictionaryValueType!,
        JsonObjectContract holder => holder.Properties.GetClosestMatchProperty(fault.Path.Split('.')[^2])?.PropertyType ?? type,
        _ => type,
    };

    // Artists write "boardScale".
    private static string ToSmall(string name) => char.ToLowerInvariant(name[0]) + name[1..];

    private static JsonSerializerSettings CreateRules()
    {
        var rules = Json.Rules();
        rules.ContractResolver = new DesignerFields();
        rules.MissingMemberHandling = MissingMemberHandling.Error;
        rules.NullValueHandling = NullValueHandling.Ignore;
        return rules;
    }

    private sealed class DesignerFields : Json.StoredMembers
    {
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
        {
            var property = base.CreateProperty(member, serialization);
            // Only of lists and tables: the shape of a record that can hold another of its kind would never be known.
            if (property.PropertyType!.IsAssignableTo(typeof(IEnumerable)) && ShapeOf(property.PropertyType) is JsonDictionaryContract)
                property.ObjectCreationHandling = ObjectCreationHandling.Reuse; // what a file says of a table changes single entries
            if (member.GetCustomAttribute<LimitAttribute>() is { } limit)
                property.Converter = new ValueReader((reader, existing) => ReadLimited(reader, property.PropertyType, limit, existing as IDictionary));
            return property;
        }

        protected override JsonConverter? ResolveContractConverter(Type type)
        {
            if (type.IsEnum)
                return new ValueReader(reader => Written.Kind(type, TextOf(reader)));
            if (type == typeof(int) || type == typeof(long))
                return new ValueReader(reader => ReadWhole(reader, type));
            if (type == typeof(float) || type == typeof(double) || type == typeof(decimal))
                return new ValueReader(reader => Convert.ChangeType(reader.Value is string text ? Written.Number(text) : reader.Value, type));

            if (type == typeof(Vector2))
                return new ValueReader(reader => ReadListForm(reader, type.GetConstructor([typeof(float), typeof(float)])!));
            if (type.IsDefined(typeof(ListFormAttribute), inherit: false))
                return new ValueReader(reader => ReadListForm(reader, type.GetConstructors()[0]));

            // Types of our own may have a short form, as Color has "#RRGGBB".
            var parse = type.Namespace?.StartsWith("System") == true ? null : type.GetMethod("Parse", [typeof(string)]);
            return parse?.ReturnType == type
                ? new ValueReader(reader => ReadShortForm(reader, parse))
                : base.ResolveContractConverter(type);
        }

        private static object? ReadLimited(JsonReader reader, Type type, LimitAttribute limit, IDictionary? table = null)
        {
            var (written, serializer) = (JToken.ReadFrom(reader), JsonSerializer.Create(Rules));
            if (table != null)
                serializer.Populate(written.CreateReader(), table);
            var value = table ?? written.ToObject(type, serializer);
            return ValuesIn(value).Select(limit.FindFault).FirstOrDefault(fault => fault != null) is { } fault
                ? throw new JsonException(fault)
                : value;
        }

        private static IEnumerable<object?> ValuesIn(object? value) => value switch
        {
            IDictionary map => ValuesIn(map.Values),
            IEnumerable list and not string => list.Cast<object>().SelectMany(ValuesIn),
            _ => [value],
        };

        private static object ReadListForm(JsonReader reader, ConstructorInfo constructor)
        {
            var places = constructor.GetParameters();
            return JToken.ReadFrom(reader) is JArray items && items.Count == places.Length
                ? constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. items.Zip(places, ReadItem)], null)
                : throw new JsonException($"Write [{string.Join(", ", places.Select(place => ToSmall(place.Name!)))}].");
        }

        private static object? ReadItem(JToken item, ParameterInfo place) =>
            place.GetCustomAttribute<LimitAttribute>() is { } limit
                ? ReadLimited(item.CreateReader(), place.ParameterType, limit)
                : item.ToObject(place.ParameterType, JsonSerializer.Create(Rules));

        private static object? ReadShortForm(JsonReader reader, MethodInfo parse) =>
            parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [TextOf(reader)], null);

        // Left to itself, the library rounds 1.5 without a word.
        private static object ReadWhole(JsonReader reader, Type type) =>
            long.TryParse(TextOf(reader), CultureInfo.InvariantCulture, out var number)
                ? Convert.ChangeType(number, type)
                : throw new JsonException($"'{TextOf(reader)}' is no whole number.");

        // A number too, as it stands in the file: some languages write its sign or its point in another way.
        private static string TextOf(JsonReader reader) => Convert.ToString(reader.Value, CultureInfo.InvariantCulture)!;
    }

    private sealed class ValueReader(Func<JsonReader, object?, object?> read) : JsonConverter
    {
        public ValueReader(Func<JsonReader, object?> read) : this((reader, _) => read(reader))
        {
        }

        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => true;

        public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer) => read(reader, existing);

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
