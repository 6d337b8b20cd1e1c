using System.Numerics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;

namespace Pelico.Sdk.Configuration;

/// <summary>The engine's small values: colours stand in a section as "#RRGGBBAA", all others like { "x": 1, "y": 2 }.</summary>
internal static class ValueConverters
{
    public static readonly JsonConverter[] All =
    [
        new ColorConverter(),
        new PartsConverter<Vector2>("xy", value => [value.X, value.Y], parts => new(parts)),
        new PartsConverter<Vector3>("xyz", value => [value.X, value.Y, value.Z], parts => new(parts)),
        new PartsConverter<Vector4>("xyzw", value => [value.X, value.Y, value.Z, value.W], parts => new(parts)),
        new PartsConverter<Box>(
            "xywh", value => [value.X, value.Y, value.Width, value.Height], parts => new(parts[0], parts[1], parts[2], parts[3])),
    ];

    /// <summary>Also reads { "r": 1, "g": 0.5 }.</summary>
    private sealed class ColorConverter()
        : PartsConverter<Color>("rgba", value => [value.R, value.G, value.B, value.A], parts => new(parts[0], parts[1], parts[2], parts[3]))
    {
        public override Color ReadJson(JsonReader reader, Type type, Color old, bool hasOld, JsonSerializer serializer) =>
            reader.Value is string text ? Color.Parse(text) : base.ReadJson(reader, type, old, hasOld, serializer);

        public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) =>
            writer.WriteValue($"{value}");
    }

    /// <summary>Parts that the text leaves out stay as they are.</summary>
    private class PartsConverter<T>(string names, Func<T, float[]> take, Func<float[], T> make) : JsonConverter<T>
        where T : struct
    {
        public override T ReadJson(JsonReader reader, Type type, T old, bool hasOld, JsonSerializer serializer)
        {
            var fields = JObject.Load(reader);
            return make([.. take(old).Select((part, i) => (float?)fields[$"{names[i]}"] ?? part)]);
        }

        public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer) =>
            new JObject(take(value).Select((part, i) => new JProperty($"{names[i]}", part))).WriteTo(writer);
    }
}
