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
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(Settings());

    public static string Write(object value)
    {
        var text = new StringWriter();
        Serializer.Serialize(text, value);
        return text.ToString();
    }

    public static T Read<T>(string text) => (T)Serializer.Deserialize(new StringReader(text), typeof(T));

    /// <summary>Gives an existing object the members that the text names.</summary>
    public static void ReadInto(object target, string text) => Serializer.Populate(new StringReader(text), target);

    /// <summary>Merges a patch into an object: members are added or replaced, lists replaced whole, null stays a value.</summary>
    public static void Merge(JObject target, JObject patch) => target.Merge(patch, new JsonMergeSettings
    {
        MergeArrayHandling = MergeArrayHandling.Replace,
        MergeNullValueHandling = MergeNullValueHandling.Merge,
    });

    internal static JsonSerializerSettings Settings() => new()
    {
        ContractResolver = StoredMembers.Instance,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DateParseHandling = DateParseHandling.None,
        CheckAdditionalContent = true,
    };

    private sealed class StoredMembers : DefaultContractResolver
    {
        public static readonly StoredMembers Instance = new();

        // What a text can't give back is left out: properties that are worked out from others.

        protected override JsonObjectContract CreateObjectContract(Type type)
        {
            var contract = base.CreateObjectContract(type);
            foreach (var property in contract.Properties)
                property.Ignored |= !property.Writable && !contract.CreatorParameters.Contains(property.PropertyName);
            return contract;
        }

        // A record such as Reward(string Kind, int Amount = 1) keeps its defaults too.
        protected override JsonProperty CreatePropertyFromConstructorParameter(JsonProperty member, ParameterInfo parameter)
        {
            var property = base.CreatePropertyFromConstructorParameter(member, parameter);
            foreach (var part in parameter.HasDefaultValue ? [property, member] : Array.Empty<JsonProperty>())
                (part.DefaultValue, part.DefaultValueHandling) = (parameter.DefaultValue, DefaultValueHandling.Populate);
            return property;
        }
    }
}
