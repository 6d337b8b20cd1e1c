using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>
/// A value that moves in time: 5 stays 5; [12, 0.1, 0] falls from 12 to 0 in 0.1 s;
/// [0, 0.1, 7, 0.3, 0] rises to 7 and takes 0.3 s to come back.
/// </summary>
[JsonConverter(typeof(Reader))]
internal sealed class Glide(params float[] points)
{
    public static implicit operator Glide(float value) => new(value);

    public float At(float time)
    {
        for (var i = 0; i + 2 < points.Length; i += 2)
        {
            if (time < points[i + 1])
                return points[i] + (points[i + 2] - points[i]) * time / points[i + 1];

            time -= points[i + 1];
        }

        return points[^1];
    }

    private sealed class Reader : JsonConverter
    {
        public override bool CanWrite => false;

        public override bool CanConvert(Type type) => true;

        public override object ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
        {
            var written = JToken.ReadFrom(reader);
            var points = written is JArray ? written.ToObject<float[]>()! : [written.ToObject<float>()];
            return points.Length % 2 == 1 ? new Glide(points) : throw new JsonException("A value that moves ends with a value, not with a time.");
        }

        public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
