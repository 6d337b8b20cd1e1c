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
/// <c>CardPack.Rare</c>, <c>UniversalCards.Epic</c>, <c>SpeedUp.60</c>, <c>SkinVariant.Carrot.1</c>. A pack of cards or runes may draw
/// its amount: <c>CardPack.Rare=2..4</c>. Any reward may have a picture of its own: <c>Gem@icons/chest-gold=50</c>.
/// </summary>
[JsonConverter(typeof(Notation))]
partial record struct RewardData
{
    private const int MostDrawn = 10_000; // a damaged farm could ask for more than a computer can draw one by one

    /// <summary>Reads "Gem=50". Without a number it is one.</summary>
    /// <exception cref="FormatException">There is no such reward.</exception>
    public static RewardData FromText(string text)
    {
        var parts = text.Split('=', 2, StringSplitOptions.TrimEntries);
        string[] amounts = parts.Length == 1 ? ["1"] : parts[1].Split("..", 2);
        var (least, most) = ((float)Written.Number(amounts[0]), (float)Written.Number(amounts[^1]));
        var reward = Named(parts[0], least);
        if (most > MostDrawn && reward.type is RewardType.Chest or RewardType.CardPack or RewardType.Rune or RewardType.RunePack or RewardType.RuneChest)
            throw new FormatException($"{parts[0]}: nobody can draw {most}.");
        return amounts.Length == 1 ? reward : reward.DrawUpTo((int)most);
    }

    /// <summary>Reads <c>"Gem": 50</c>.</summary>
    /// <inheritdoc cref="FromText"/>
    internal static RewardData FromPair(JProperty pair) => FromSettings($"{pair.Name}={(string)pair.Value}");

    /// <summary>Reads what a designer wrote. Its picture must be there before others play it; a player gets his reward without it.</summary>
    /// <inheritdoc cref="FromText"/>
    internal static RewardData FromSettings(string text)
    {
        var reward = FromText(text);
        return AppFolders.IsDevelopment && reward.useCustomIcon && !Art.Exists(reward.customIcon.Name)
            ? throw new FormatException($"There is no picture '{reward.customIcon.Name}'.")
            : reward;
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
        if (name.Split('@') is [var plainName, var icon])
            return Named(plainName, amount) with { useCustomIcon = true, customIcon = Art.Get(icon) };
        if (amount < 0)
            throw new FormatException($"{name}: {amount} would take something away.");
        if (Is<CurrencyType>(name, out var currency))
            return Of(currency, amount);
        if (Is<SoldierType>(name, out var hero))
            return Of(hero, (int)amount);
        if (Is<SprinklerType>(name, out var sprinkler))
            return Of(sprinkler, (int)amount);

        var details = name.Split('.');
        if (!Is<RewardType>(details[0], out var type))
        {
            return new()
            {
                type = RewardType.Chest,
                chest = new(FindPack(), (int)amount, Detail(1, UnlockWorldFilterOverride.Inherit))
                {
                    gifts = [.. details.Skip(2).Chunk(2).Select(gift => FromText(string.Join('=', gift)).cards)],
                },
            };
        }

        var count = (int)amount;
        return type switch
        {
            RewardType.CardPack => new()
            {
                type = type,
                cardPack = new(
                    Detail(2, PlaceableType.Plant), Detail(1, Rarity.Common), Number(3, usual: 1), false, 0, 0, count,
                    Detail(4, PackPool.Owned) == PackPool.Locked, Detail(5, UnlockWorldFilterMode.RespectUnlockWorld)),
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
                runePack = new(
                    Detail(1, RuneCategory.Undefined), Detail(2, Rarity.Common), Detail(3, Tier.Undefined), Number(4, usual: 0), false, 0, 0, count,
                    Detail(5, PackPool.Owned) == PackPool.Locked),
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

        ChestSettingsSet FindPack()
        {
            try
            {
                return ChestSettingsSetRepository.OfTheGame.GetById(details[0])
                    ?? throw new FormatException($"'{name}' is no reward.{Written.Suggest(details[0], KnownNames)}");
            }
            catch (InvalidOperationException) // the packs are just being read, and this one lies in another
            {
                return new(details[0]);
            }
        }

        T Detail<T>(int place, T usual) where T : struct, Enum => place >= details.Length || details[place] == "Undefined"
            ? usual
            : Is<T>(details[place], out var detail) ? detail : throw new FormatException($"'{details[place]}' of '{name}' is no {typeof(T).Name}.");

        T Known<T>(T thing) where T : class => thing ?? throw new FormatException($"'{name}' is no reward.");

        int Number(int place, int? usual = null) => place < details.Length
            ? int.TryParse(details[place], CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new FormatException($"'{details[place]}' of '{name}' is no number.")
            : usual ?? throw new FormatException($"'{name}' lacks a number.");
    }

    /// <summary>Writes "Gem=50".</summary>
    public readonly string ToText()
    {
        var name = type switch
        {
            RewardType.Currency => $"{currency.currency.type}",
            RewardType.Chest when chest.gifts.Length > 0 =>
                $"{chest.Id}.{chest.unlockWorldFilterOverride}.{string.Join('.', chest.gifts.Select(gift => $"{NameOf(gift)}.{gift.amount}"))}",
            RewardType.Chest when chest.unlockWorldFilterOverride != default => $"{chest.Id}.{chest.unlockWorldFilterOverride}",
            RewardType.Chest => chest.Id,
            RewardType.CardPack => $"{type}.{cardPack.rarity}.{cardPack.placeableType}"
                + (cardPack is { maxCardVariety: <= 1, fromLocked: false, unlockWorldFilterMode: UnlockWorldFilterMode.RespectUnlockWorld }
                    ? ""
                    : $".{cardPack.maxCardVariety}.{PoolOf(cardPack.fromLocked)}.{cardPack.unlockWorldFilterMode}"),
            RewardType.Cards => NameOf(cards),
            RewardType.UniversalCards => $"{type}.{universalCards.rarity}.{universalCards.cardType}",
            RewardType.SpeedUp => $"{type}.{speedUp.duration}",
            RewardType.Energy => $"{type}.{energy.type}.{energy.statType}",
            RewardType.SkinVariant => $"{type}.{skinVariant.soldierType}.{skinVariant.variantIndex}",
            RewardType.Artifact => $"{type}.{artifact.definition.id}",
            RewardType.Dice => $"{type}.{dice.type}",
            RewardType.Rune => $"{type}.{rune.itemId}.{rune.rarity}.{rune.tier}",
            RewardType.RunePack => $"{type}.{runePack.category}.{runePack.rarity}.{runePack.tier}"
                + (runePack is { maxRuneVariety: 0, fromLocked: false } ? "" : $".{runePack.maxRuneVariety}.{PoolOf(runePack.fromLocked)}"),
            RewardType.RuneChest => $"{type}.{runeChest.chest.type}",
            RewardType.Pinball => $"{type}.{pinball.type}",
            _ => $"{type}",
        };
        if (useCustomIcon)
            name += $"@{customIcon.Name}";
        return AmountRange is { } range ? $"{name}={range.Least}..{range.Most}" : string.Create(CultureInfo.InvariantCulture, $"{name}={ExactAmount}");
    }

    private readonly RewardData DrawUpTo(int most) => type switch
    {
        _ when most < GetAmount() => throw new FormatException($"{GetAmount()}..{most} is no range."),
        RewardType.CardPack => this with
        {
            cardPack = cardPack with { useRandomAmount = true, amountMin = cardPack.amountFixed, amountMax = most, amountFixed = 0 },
        },
        RewardType.RunePack => this with
        {
            runePack = runePack with { useRandomAmount = true, amountMin = runePack.amountFixed, amountMax = most, amountFixed = 0 },
        },
        _ => throw new FormatException("Only packs of cards or runes draw their amount."),
    };

    private static PackPool PoolOf(bool fromLocked) => fromLocked ? PackPool.Locked : PackPool.Owned;

    private static string NameOf(CardRewardData cards) =>
        cards.cardType == PlaceableType.Sprinkler ? $"{cards.sprinklerType}" : $"{cards.soldierType}";

    private static bool Is<T>(string name, out T kind) where T : struct, Enum =>
        Enum.TryParse(name, out kind) && name != "Undefined" && char.IsLetter(name[0]);

    /// <summary>Whose cards or runes a pack prefers.</summary>
    private enum PackPool
    {
        Owned,
        Locked,
    }

    private sealed class Notation : JsonConverter<RewardData>
    {
        public override RewardData ReadJson(JsonReader reader, Type type, RewardData old, bool hasOld, JsonSerializer serializer)
        {
            try
            {
                return JToken.ReadFrom(reader) is JObject { Count: 1 } pair
                    ? FromPair(pair.Properties().First())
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
