using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Sproutmere.Engine;

/// <summary>
/// JSON the way all our files use it. Members that a text lacks keep their code defaults, unknown ones are skipped, lists
/// are replaced. Enumerations are numbers. Private fields take part when marked with [JsonProperty]. Errors name the path.
/// </summary>
public static class Json
{
    private static readonly StoredMembers Members = new();
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(Rules());

    public static string Write(object? value)
    {
        var text = new StringWriter();
        Serializer.Serialize(text, value);
        return text.ToString();
    }

    public static T? Read<T>(string text) => (T?)Serializer.Deserialize(new StringReader(text), typeof(T));

    /// <summary>Gives an existing object the members that the text names.</summary>
    public static void ReadInto(object target, string text) => Serializer.Populate(new StringReader(text), target);

    /// <summary>Merges a patch into an object: members are added or replaced, lists replaced whole, null stays a value.</summary>
    public static void Merge(JObject target, JObject patch) => target.Merge(patch, new JsonMergeSettings
    {
        MergeArrayHandling = MergeArrayHandling.Replace,
        MergeNullValueHandling = MergeNullValueHandling.Merge,
    });

    /// <summary>Changes every value of a type, wherever it stands in what would be written of an object.</summary>
    public static void ChangeAll<T>(object whole, Func<T, T> change) => Change(whole, change);

    private static object? Change<T>(object? part, Func<T, T> change)
    {
        if (part is T value)
            return change(value);

        if (part is IDictionary map)
        {
            foreach (var key in map.Keys.Cast<object>().ToArray())
                map[key] = Change(map[key], change);
        }
        else if (part is IList list)
        {
            for (var i = 0; i < list.Count; i++)
                list[i] = Change(list[i], change);
        }
        else if (part != null && Members.ResolveContract(part.GetType()) is JsonObjectContract record)
        {
            foreach (var member in record.Properties.Where(member => member is { Ignored: false, Readable: true, Writable: true }))
                member.ValueProvider!.SetValue(part, Change(member.ValueProvider.GetValue(part), change));
        }

        return part;
    }

    internal static JsonSerializerSettings Rules() => new()
    {
        Converters = [new DayConverter()],
        ContractResolver = Members,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DateParseHandling = DateParseHandling.None,
        CheckAdditionalContent = true,
    };

    internal class StoredMembers : DefaultContractResolver
    {
        // A number out of its range is damaged.
        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
        {
            var property = base.CreateProperty(member, serialization);
            if (property.PropertyType!.IsPrimitive && member.GetCustomAttribute<BetweenAttribute>() is { } limit)
                property.Converter = new LimitedNumberReader(limit);
            return property;
        }

        protected override JsonContract CreateContract(Type type) =>
            IsRecord(type) ? CreateObjectContract(type) : base.CreateContract(type);

        // The library would write code for every member and compile it. That takes longer than reading all our files.
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => FieldOf(member) is { } field
            ? new FieldValue(field)
            : base.CreateMemberValueProvider(member);

        // What a text can't give back is left out: properties that are worked out from others.
        protected override JsonObjectContract CreateObjectContract(Type type)
        {
            var contract = base.CreateObjectContract(type);
            if (contract.DefaultCreator != null)
                contract.DefaultCreator = () => Activator.CreateInstance(type, nonPublic: true)!;
            foreach (var property in contract.Properties.ToArray())
            {
                if (!property.Writable && !contract.CreatorParameters.Contains(property.PropertyName!))
                    contract.Properties.Remove(property);
            }

            return contract;
        }

        // A record such as Reward(string Kind, int Amount = 1) keeps its defaults too.
        protected override JsonProperty CreatePropertyFromConstructorParameter(JsonProperty? member, ParameterInfo parameter)
        {
            var property = base.CreatePropertyFromConstructorParameter(member, parameter);
            if (member is null || !parameter.HasDefaultValue)
                return property;

            member.DefaultValue = property.DefaultValue = parameter.DefaultValue;
            member.DefaultValueHandling = property.DefaultValueHandling = DefaultValueHandling.Populate;
            return property;
        }

        // Spares a search for converters from texts, which only types of the system have.
        private static bool IsRecord(Type type) =>
            type.IsClass && !type.IsAbstract && type.Namespace?.StartsWith("System") != true && !typeof(IEnumerable).IsAssignableFrom(type);

        private static FieldInfo? FieldOf(MemberInfo member) => member as FieldInfo
            ?? member.DeclaringType!.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
    }

    /// <summary>A day has no time and no zone. Older files have both, and say the same day.</summary>
    private sealed class DayConverter : JsonConverter<DateOnly>
    {
        private const string Format = "yyyy-MM-dd";

        public override void WriteJson(JsonWriter writer, DateOnly day, JsonSerializer serializer) =>
            writer.WriteValue(day.ToString(Format, CultureInfo.InvariantCulture));

        public override DateOnly ReadJson(JsonReader reader, Type type, DateOnly day, bool hasDay, JsonSerializer serializer) =>
            DateOnly.ParseExact($"{reader.Value}".Split('T')[0], Format, CultureInfo.InvariantCulture);
    }

    private sealed class FieldValue(FieldInfo field) : IValueProvider
    {
        public object? GetValue(object target) => field.GetValue(target);

        public void SetValue(object target, object? value) => field.SetValue(target, value);
    }
}
