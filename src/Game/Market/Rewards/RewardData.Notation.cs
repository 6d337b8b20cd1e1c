using System.Globalization;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;

namespace TobHelper;

/// <summary>
/// Rewards as designers and saved games write them: a name and an amount, in JSON <c>{ "Gem": 50 }</c>, in tables <c>Gem=50</c>.
/// A name is a currency, a hero or sprinkler (its cards), a seed pack (<c>T2_Pack_Epic_Set</c>), or a kind with its details:
/// <c>CardPack.Rare</c>, <c>UniversalCards.Epic</c>, <c>SpeedUp.60</c>, <c>SkinVariant.Carrot.1</c>.
/// </summary>
[JsonConverter(typeof(Notation))]
partial record struct RewardData
{
    /// <summary>Reads "Gem=50". Without a number it is one.</summary>
    /// <exception cref="FormatException">There is no such reward.</exception>
    public static RewardData FromText(string text)
    {
        var parts = text.Split('=', 2, StringSplitOptions.TrimEntries);
        return Named(parts[0], parts.Length == 1 ? 1 : (float)Written.Number(parts[1]));
    }

    /// <returns>False if there is no such reward, or no longer.</returns>
    public static bool TryRead(string text, out RewardData reward)
    {
        try
        {
            reward = FromText(text);
            return true;
        }
        catch (FormatException)
        {
            reward = default;
            return false;
        }
    }

    private static IEnumerable<string> KnownNames =>
        [.. Enum.GetNames<CurrencyType>(), .. Enum.GetNames<SoldierType>(), .. Enum.GetNames<SprinklerType>(), .. Enum.GetNames<RewardType>()];

    /// <exception cref="FormatException">There is no such reward.</exception>
    public static RewardData Named(string name, float amount)
    {
        if (amount < 0)
            throw new FormatException($"{name}: {amount} would take something away.");
        if (Is<CurrencyType>(name, out var currency))
            return Of(currency, amount);
        if (Is<SoldierType>(name, out var hero))
            return Of(hero, (int)amount);
        if (Is<SprinklerType>(name, out var sprinkler))
            return Of(sprinkler, (int)amount);

        var details = name.Split('.');
        if (ChestSettingsSetRepository.OfTheGame.GetById(details[0]) is { } packs)
        {
            return new()
            {
                type = RewardType.Chest,
                chest = new(packs, (int)amount, Detail(1, UnlockWorldFilterOverride.Inherit))
                {
                    gifts = [.. details.Skip(2).Chunk(2).Select(gift => FromText(string.Join('=', gift)).cards)],
                },
            };
        }
        if (!Is<RewardType>(details[0], out var type))
            throw new FormatException($"'{name}' is no reward.{Written.Suggest(details[0], KnownNames)}");

        var count = (int)amount;
        return type switch
        {
            RewardType.CardPack => new()
            {
                type = type,
                cardPack = new(Detail(2, PlaceableType.Plant), Detail(1, Rarity.Common), 1, false, 0, 0, count),
            },
            RewardType.UniversalCards => new() { type = type, universalCards = new(Detail(2, CardType.Soldier), Detail(1, Rarity.Common), count) },
            RewardType.SpeedUp => new() { type = type, speedUp = new(Number(1), count) },
            RewardType.Energy => new() { type = type, energy = new(Detail(1, EnergyType.Main), Detail(2, EnergyStatType.Amount), count) },
            RewardType.SkinVariant => new() { type = type, skinVariant = new(Detail(1, SoldierType.Undefined), Number(2)) },
            RewardType.Artifact => new() { type = type, artifact = new(Known(ArtifactsRepository.OfTheGame.Get(details[^1]))) },
            RewardType.Dice => new() { type = type, dice = new(Detail(1, DiceType.Default), count) },
            RewardType.Rune => new()
            {
                type = type,
                rune = new(Detail(1, ItemIdentifier.Undefined), Detail(2, Rarity.Common), Detail(3, Tier.Undefined), count),
            },
            RewardType.RunePack => new()
            {
                type = type,
                runePack = new(Detail(1, RuneCategory.Undefined), Detail(2, Rarity.Common), Detail(3, Tier.Undefined), 0, false, 0, 0, count),
            },
            RewardType.RuneChest => new()
            {
                type = type,
                runeChest = new(Known(RuneChestsRepository.OfTheGame.GetChest(Detail(1, RuneChestType.Normal))), count),
            },
            RewardType.Pinball => new() { type = type, pinball = new(Detail(1, PinballRewardType.Ball), count) },
            RewardType.NoAds or RewardType.InfiniteSkipIts => new() { type = type },
            _ => throw new FormatException($"'{name}' is no reward."),
        };

        T Detail<T>(int place, T usual) where T : struct, Enum => place >= details.Length || details[place] == "Undefined"
            ? usual
            : Is<T>(details[place], out var detail) ? detail : throw new FormatException($"'{details[place]}' of '{name}' is no {typeof(T).Name}.");

        T Known<T>(T thing) where T : class => thing ?? throw new FormatException($"'{name}' is no reward.");

        int Number(int place) => place < details.Length && int.TryParse(details[place], out var number)
            ? number
            : throw new FormatException($"'{name}' lacks a number.");
    }

    /// <summary>Writes "Gem=50". What was left to chance must have been drawn before.</summary>
    public readonly string ToText()
    {
        var name = type switch
        {
            RewardType.Currency => $"{currency.currency.type}",
            RewardType.Chest when chest.gifts.Length > 0 =>
                $"{chest.Id}.{chest.unlockWorldFilterOverride}.{string.Join('.', chest.gifts.Select(gift => $"{NameOf(gift)}.{gift.amount}"))}",
            RewardType.Chest when chest.unlockWorldFilterOverride != default => $"{chest.Id}.{chest.unlockWorldFilterOverride}",
            RewardType.Chest => chest.Id,
            RewardType.CardPack => $"{type}.{cardPack.rarity}.{cardPack.placeableType}",
            RewardType.Cards => NameOf(cards),
            RewardType.UniversalCards => $"{type}.{universalCards.rarity}.{universalCards.cardType}",
            RewardType.SpeedUp => $"{type}.{speedUp.duration}",
            RewardType.Energy => $"{type}.{energy.type}.{energy.statType}",
            RewardType.SkinVariant => $"{type}.{skinVariant.soldierType}.{skinVariant.variantIndex}",
            RewardType.Artifact => $"{type}.{artifact.definition.id}",
            RewardType.Dice => $"{type}.{dice.type}",
            RewardType.Rune => $"{type}.{rune.itemId}.{rune.rarity}.{rune.tier}",
            RewardType.RunePack => $"{type}.{runePack.category}.{runePack.rarity}.{runePack.tier}",
            RewardType.RuneChest => $"{type}.{runeChest.chest.type}",
            RewardType.Pinball => $"{type}.{pinball.type}",
            _ => $"{type}",
        };
        return string.Create(CultureInfo.InvariantCulture, $"{name}={ExactAmount}");
    }

    private static string NameOf(CardRewardData cards) =>
        cards.cardType == PlaceableType.Sprinkler ? $"{cards.sprinklerType}" : $"{cards.soldierType}";

    private static bool Is<T>(string name, out T kind) where T : struct, Enum =>
        Enum.TryParse(name, out kind) && name != "Undefined" && char.IsLetter(name[0]);

    private sealed class Notation : JsonConverter<RewardData>
    {
        public override RewardData ReadJson(JsonReader reader, Type type, RewardData old, bool hasOld, JsonSerializer serializer)
        {
            try
            {
                return JToken.ReadFrom(reader) is JObject { Count: 1 } pair
                    ? Named(pair.Properties().First().Name, (float)pair.Properties().First().Value)
                    : throw new FormatException("""A reward is written { "Gem": 50 }.""");
            }
            catch (FormatException fault)
            {
                throw new JsonException(fault.Message, fault);
            }
        }

        public override void WriteJson(JsonWriter writer, RewardData reward, JsonSerializer serializer) => writer.WriteValue(reward.ToText());
    }
}
