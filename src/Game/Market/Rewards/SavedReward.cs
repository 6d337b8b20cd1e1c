using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.LuckyRoll;

namespace TobHelper;

/// <summary>A reward in the saved game, as designers write it: "Gem=50". Older versions saved each of its details.</summary>
[JsonConverter(typeof(Notation))]
public sealed record SavedReward(string Text)
{
    public static implicit operator SavedReward(string text) => new(text);

    public override string ToString() => Text;

    private sealed class Notation : JsonConverter<SavedReward>
    {
        public override void WriteJson(JsonWriter writer, SavedReward reward, JsonSerializer serializer) => writer.WriteValue(reward.Text);

        public override SavedReward ReadJson(JsonReader reader, Type type, SavedReward old, bool hasOld, JsonSerializer serializer) =>
            JToken.ReadFrom(reader) is JObject details ? Read(details) : $"{reader.Value}";
    }

    private static string Read(JObject details)
    {
        return Kind<RewardType>("type") switch
        {
            RewardType.Currency => With("currencyAmount", Kind<CurrencyType>("currencyType")),
            RewardType.Chest => With("chestAmount", details["chestSetName"], Kind<UnlockWorldFilterOverride>("chestUnlockWorldFilterOverride")),
            RewardType.CardPack => With(
                (bool?)details["cardPackUsesRandomAmount"] == true ? "cardPackMaximumAmount" : "cardPackFixedAmount",
                RewardType.CardPack, Kind<Rarity>("cardPackRarity"), Kind<PlaceableType>("cardPackPlaceableType")),
            RewardType.Cards when Kind<PlaceableType>("cardType") == PlaceableType.Sprinkler => With("cardAmount", Kind<SprinklerType>("sprinklerType")),
            RewardType.Cards => With("cardAmount", Kind<SoldierType>("soldierType")),
            RewardType.UniversalCards => With(
                "universalCardAmount", RewardType.UniversalCards, Kind<Rarity>("universalCardRarity"), Kind<CardType>("universalCardType")),
            RewardType.SpeedUp => With("speedUpAmount", RewardType.SpeedUp, details["speedUpDuration"]),
            RewardType.Energy => With("energyAmount", RewardType.Energy, Kind<EnergyType>("energyType"), Kind<EnergyStatType>("energyStatType")),
            RewardType.SkinVariant => With("", RewardType.SkinVariant, Kind<SoldierType>("skinSoldierType"), details["skinVariantIndex"]),
            RewardType.Artifact => With("", RewardType.Artifact, details["artifactId"]),
            RewardType.Dice => With("diceAmount", RewardType.Dice, Kind<DiceType>("diceType")),
            RewardType.RuneChest => With("runeChestRolls", RewardType.RuneChest, Kind<RuneChestType>("runeChestType")),
            RewardType.NoAds or RewardType.InfiniteSkipIts => With("", Kind<RewardType>("type")),
            _ => "",
        };

        T Kind<T>(string member) where T : struct, Enum => (T)Enum.ToObject(typeof(T), (int?)details[member] ?? 0);

        string With(string amount, params object[] name) =>
            string.Create(CultureInfo.InvariantCulture, $"{string.Join('.', name)}={details[amount] ?? 1}");
    }
}
