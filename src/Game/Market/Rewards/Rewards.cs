using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace TobHelper;

/// <summary>
/// Several rewards in the settings of designers: <c>{ "Gem": 40, "RuneChest.Golden": 1 }</c>, in tables <c>Gem=40;RuneChest.Golden=1</c>.
/// </summary>
[JsonConverter(typeof(Notation))]
public sealed class Rewards : List<RewardData>
{
    private sealed class Notation : JsonConverter<Rewards>
    {
        public override bool CanWrite => false;

        public override Rewards ReadJson(JsonReader reader, Type type, Rewards old, bool hasOld, JsonSerializer serializer)
        {
            try
            {
                return JToken.ReadFrom(reader) switch
                {
                    JObject named => [.. named.Properties().Select(RewardData.FromPair)],
                    JArray listed => [.. listed.Select(reward => RewardData.FromSettings((string)reward))],
                    var other => throw new FormatException($"'{other}' is no list of rewards."),
                };
            }
            catch (FormatException fault)
            {
                throw new JsonException(fault.Message, fault);
            }
        }

        public override void WriteJson(JsonWriter writer, Rewards value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
