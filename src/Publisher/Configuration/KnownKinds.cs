using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pelico.Sdk.Configuration;

/// <summary>For what comes from afar. Refuses a currency, a rarity or any other kind that the game doesn't have, and "Undefined".</summary>
internal sealed class KnownKinds : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => Nullable.GetUnderlyingType(type) is { } kind ? kind.IsEnum : type.IsEnum;

    public override object? ReadJson(JsonReader reader, Type type, object? old, JsonSerializer serializer)
    {
        var name = JToken.ReadFrom(reader);
        var kind = name.ToObject(type);
        return kind == null || Enum.IsDefined(kind.GetType(), kind) && $"{kind}" != "Undefined"
            ? kind
            : throw new JsonSerializationException($"The game has no {kind.GetType().Name} '{name}'.");
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
