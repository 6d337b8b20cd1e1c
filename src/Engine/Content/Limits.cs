using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>What designers may write into a field, or for each item of a list.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field | AttributeTargets.Parameter)]
public abstract class LimitAttribute : Attribute
{
    internal abstract string? FindFault(object? value);
}

/// <summary>Tells the rows of a table apart. A row without a key, or with that of another one, is left out.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RowKeyAttribute : Attribute;

/// <summary>The range of a number. For a saved one, whatever lies outside is damaged, and its default takes its place.</summary>
public class BetweenAttribute(double least, double most) : LimitAttribute
{
    // As numbers are written in our files.
    public override string ToString() => double.IsPositiveInfinity(most)
        ? string.Create(CultureInfo.InvariantCulture, $"at least {least}")
        : string.Create(CultureInfo.InvariantCulture, $"between {least} and {most}");

    public bool Allows(double number) => number >= least && number <= most;

    internal override string? FindFault(object? value) => Allows(Convert.ToDouble(value))
        ? null
        : string.Create(CultureInfo.InvariantCulture, $"{value} is not {this}.");
}

/// <summary>Reads a number that has a range from what the player's device or a server has kept.</summary>
public sealed class LimitedNumberReader(BetweenAttribute limit) : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => true;

    public override object? ReadJson(JsonReader reader, Type type, object? old, JsonSerializer serializer)
    {
        var number = JToken.ReadFrom(reader);
        return number.Type is JTokenType.Integer or JTokenType.Float && limit.Allows((double)number)
            ? number.ToObject(type)
            : throw new JsonSerializationException(string.Create(CultureInfo.InvariantCulture, $"{number} is no number that is {limit}."));
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}

public sealed class AtLeastAttribute(double least) : BetweenAttribute(least, double.PositiveInfinity);

/// <summary>A picture must have this name. {0} stands for what was written: "board/{0}".</summary>
public sealed class PictureNameAttribute(string name) : LimitAttribute
{
    internal override string? FindFault(object? value) => Art.Exists(string.Format(name, value)) ? null : Art.Explain(name, $"{value}");
}
