using Newtonsoft.Json;

namespace Sproutmere;

/// <summary>For moments that have always been written as a number.</summary>
public sealed class TicksConverter : JsonConverter<DateTime>
{
    public override void WriteJson(JsonWriter writer, DateTime moment, JsonSerializer serializer) => writer.WriteValue(moment.Ticks);

    public override DateTime ReadJson(JsonReader reader, Type type, DateTime moment, bool hasMoment, JsonSerializer serializer) =>
        new(Convert.ToInt64(reader.Value), DateTimeKind.Utc);
}
