using Newtonsoft.Json;

namespace Sproutmere;

/// <summary>
/// Names an offer in settings and saved games: <c>Bundles.StarterPack</c>, or <c>FarmTrail</c> where one category is one offer.
/// </summary>
[JsonConverter(typeof(Notation))]
public readonly record struct OfferKeyReference(
    InAppPurchaseProductCategory Category, InAppPurchaseProductType ProductType = InAppPurchaseProductType.None)
{
    public override string ToString() => ProductType == InAppPurchaseProductType.None ? $"{Category}" : $"{Category}.{ProductType}";

    private static OfferKeyReference Parse(string text)
    {
        var parts = text.Split('.', 2);
        return new(
            Enum.Parse<InAppPurchaseProductCategory>(parts[0]),
            parts.Length == 1 ? InAppPurchaseProductType.None : Enum.Parse<InAppPurchaseProductType>(parts[1]));
    }

    private sealed class Notation : JsonConverter<OfferKeyReference>
    {
        public override OfferKeyReference ReadJson(
            JsonReader reader, Type type, OfferKeyReference old, bool hasOld, JsonSerializer serializer)
        {
            try
            {
                return Parse((string)reader.Value);
            }
            catch (ArgumentException fault)
            {
                throw new JsonException(fault.Message, fault);
            }
        }

        public override void WriteJson(JsonWriter writer, OfferKeyReference value, JsonSerializer serializer) => writer.WriteValue($"{value}");
    }
}
