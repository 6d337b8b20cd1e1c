using System.Globalization;
using Core;
using Pelico.Configuration;
using Sproutmere.LuckyRoll;

namespace TobHelper;

/// <summary>Turns rewards of the configuration into those of the game, or says why they can't be given.</summary>
public sealed class RemoteRewardConverter(SoldierRepository soldiers, SprinklerRepository sprinklers, SkinVariantSettings skinVariants)
{
    /// <param name="error">What is wrong with it, for those who wrote the configuration.</param>
    public bool TryConvert(PelicoReward source, out RewardData reward, out string error)
    {
        try
        {
            (reward, error) = (Convert(source), null);
            return true;
        }
        catch (FormatException fault)
        {
            (reward, error) = (default, fault.Message);
            return false;
        }
    }

    /// <summary>For places where only seed tokens are allowed.</summary>
    public bool TryGetSeedTokenAmount(PelicoReward source, out int amount, out string error)
    {
        var isValid = source is { type: PelicoRewardType.Currency, amount: >= 0 }
            && TryParse(source.value, out PelicoCurrencyType currency) && currency == PelicoCurrencyType.SeedToken;
        (amount, error) = isValid ? (source.amount, null) : (0, "must be a non-negative SeedToken currency reward");
        return isValid;
    }

    private RewardData Convert(PelicoReward source)
    {
        if (source is not { amount: >= 0 })
            throw new FormatException("reward and its non-negative amount are required");

        var (type, amount, value) = (source.type, source.amount, source.value);
        var parts = (value ?? "").Split(':', StringSplitOptions.TrimEntries);
        if (amount == 0 && type is PelicoRewardType.Cards or PelicoRewardType.UniversalCards or PelicoRewardType.SpeedUp
            or PelicoRewardType.Energy or PelicoRewardType.Dice or PelicoRewardType.Rune or PelicoRewardType.RuneChest)
            throw new FormatException("amount must be positive");

        return type switch
        {
            PelicoRewardType.NoAds or PelicoRewardType.InfiniteSkipIts => new() { type = (RewardType)type },
            PelicoRewardType.Currency =>
                RewardData.Of((CurrencyType)Parse<PelicoCurrencyType>(value, $"unsupported currency value '{value}'"), amount),
            PelicoRewardType.Chest => RewardData.Of(
                ChestSettingsSetRepository.OfTheGame.GetById(value) ?? throw new FormatException($"unknown chest id '{value}'"),
                Math.Max(1, amount)), // the publisher writes no number for a single pack
            PelicoRewardType.Cards => ConvertCards(parts[0], amount),
            PelicoRewardType.UniversalCards => new()
            {
                type = RewardType.UniversalCards,
                universalCards = new(Parse<CardType>(parts[0], $"unsupported universal card type '{value}'"), Part(1, Rarity.Common), amount),
            },
            PelicoRewardType.SpeedUp => new()
            {
                type = RewardType.SpeedUp,
                speedUp = new(
                    Number(0, 0) is > 0 and var minutes
                        ? minutes
                        : throw new FormatException($"speed-up value '{value}' must be a positive number of minutes"),
                    amount),
            },
            PelicoRewardType.Energy => new()
            {
                type = RewardType.Energy,
                energy = new(Parse<EnergyType>(parts[0], $"unsupported energy type '{value}'"), Part(1, EnergyStatType.Amount), amount),
            },
            PelicoRewardType.SkinVariant => ConvertSkin(parts[0], Number(1, 1)),
            PelicoRewardType.Artifact => new()
            {
                type = RewardType.Artifact,
                artifact = new(ArtifactsRepository.OfTheGame.Get(value) ?? throw new FormatException($"unknown artifact id '{value}'")),
            },
            PelicoRewardType.Dice => new()
            {
                type = RewardType.Dice,
                dice = new(Parse<DiceType>(parts[0], $"unsupported dice type '{value}'"), amount),
            },
            PelicoRewardType.Rune => new()
            {
                type = RewardType.Rune,
                rune = new(Parse<ItemIdentifier>(parts[0], $"unknown rune '{value}'"), Part(1, Rarity.Common), ConvertTier(parts.ElementAtOrDefault(2)), amount),
            },
            PelicoRewardType.RuneChest => new()
            {
                type = RewardType.RuneChest,
                runeChest = new(
                    RuneChestsRepository.OfTheGame.GetChest(Parse<RuneChestType>(parts[0], $"unsupported rune chest type '{value}'"))
                    ?? throw new FormatException($"rune chest '{parts[0]}' is missing from the repository"),
                    amount),
            },
            _ => throw new FormatException($"unsupported reward type {type}"),
        };

        T Part<T>(int place, T usual) where T : struct, Enum => parts.ElementAtOrDefault(place) is { Length: > 0 } part
            ? Parse<T>(part, $"unsupported {typeof(T).Name} '{part}'")
            : usual;

        int Number(int place, int usual) => parts.ElementAtOrDefault(place) is not { Length: > 0 } part
            ? usual
            : int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{part}' is not a number");
    }

    private RewardData ConvertCards(string name, int amount)
    {
        if (TryParse(name, out SoldierType hero))
            return IsPlayable(hero) ? RewardData.Of(hero, amount) : throw new FormatException($"'{name}' is not a playable plant");

        var sprinkler = Parse<SprinklerType>(name, $"unknown card '{name}'");
        return sprinklers.Infos.Any(info => info.type == sprinkler)
            ? RewardData.Of(sprinkler, amount)
            : throw new FormatException($"'{name}' is missing from the sprinkler repository");
    }

    private RewardData ConvertSkin(string name, int variant)
    {
        if (!TryParse(name, out SoldierType hero) || !IsPlayable(hero))
            throw new FormatException($"unknown skin soldier '{name}'");
        if (variant < 1 || variant >= skinVariants.GetVariants(hero).Count) // everyone owns the first
            throw new FormatException($"skin variant {variant} is out of range for {hero}");

        return new() { type = RewardType.SkinVariant, skinVariant = new(hero, variant) };
    }

    /// <summary>A rune may be of none.</summary>
    private static Tier ConvertTier(string name) =>
        string.IsNullOrEmpty(name) ? Tier.Undefined
        : Enum.TryParse(name, ignoreCase: true, out Tier tier) && Enum.IsDefined(tier) ? tier
        : throw new FormatException($"unsupported tier '{name}'");

    private bool IsPlayable(SoldierType hero) => soldiers.Infos.Any(info => info.type == hero);

    private static T Parse<T>(string name, string error) where T : struct, Enum =>
        TryParse(name, out T member) ? member : throw new FormatException(error);

    /// <summary>Accepts names in any case, and numbers, but not "Undefined".</summary>
    private static bool TryParse<T>(string name, out T member) where T : struct, Enum =>
        Enum.TryParse(name, ignoreCase: true, out member) && Enum.IsDefined(member) && !member.Equals(default(T));
}
