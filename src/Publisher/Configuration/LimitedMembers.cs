using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>For what comes from afar. Refuses numbers outside the range that a member has: <c>[AtLeast(0)] public int hammerCost;</c></summary>
internal sealed class LimitedMembers : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        var property = base.CreateProperty(member, serialization);
        if (member.GetCustomAttribute<BetweenAttribute>() is { } limit)
            property.Converter = new NumberReader(limit);
        return property;
    }

    private sealed class NumberReader(BetweenAttribute limit) : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => true;

        public override object ReadJson(JsonReader reader, Type type, object old, JsonSerializer serializer)
        {
            var number = JToken.ReadFrom(reader);
            return number.Type is JTokenType.Integer or JTokenType.Float && limit.Allows((double)number)
                ? number.ToObject(type)
                : throw new JsonSerializationException($"{number} is no number that is {limit}.");
        }

        public override void WriteJson(JsonWriter writer, object value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
