namespace Sproutmere;

/// <summary>Creates perks and their ids.</summary>
public sealed class PerkManager(PerkRepository perkRepository)
{
    /// <summary>Null if there is no such perk, for example in a battle saved by an older version.</summary>
    public PerkData GetPerkData(PerkEffectType type, PerkRarity rarity, SoldierType hero = default, SprinklerType sprinkler = default) =>
        perkRepository.GetPerkByType(type) is not { } card || card.GetEffectParams(rarity) == null ? null : card switch
        {
            CharacterPerkCardConfig heroCard => new CharacterPerkData(heroCard, rarity, hero),
            HeroOfferPerkCardConfig offer => new HeroOfferPerkData(offer, rarity, hero),
            SprinklerOfferPerkCardConfig offer => new SprinklerOfferPerkData(offer, rarity, sprinkler),
            _ => new PerkData(card, rarity),
        };

    /// <summary>"IncreaseCharacterDamage_Epic_Tomato". Two perks of one name are the same perk.</summary>
    public static string GetPerkId(PerkData perk)
    {
        var id = $"{perk.Config.effectType}_{perk.Rarity}";
        return perk switch
        {
            CharacterPerkData heroPerk => $"{id}_{heroPerk.TargetCharacterType}",
            HeroOfferPerkData offer => $"{id}_{offer.TargetCharacterType}",
            SprinklerOfferPerkData offer => $"{id}_{offer.TargetSprinklerType}",
            _ => id,
        };
    }

    /// <summary>Writes an id in numbers, for reports: "301_2_1". The perks of sprinklers have no such form.</summary>
    public static bool ConvertPerkIdToShortId(string id, out string shortId)
    {
        shortId = "";
        var parts = id.Split('_');
        if (parts.Length < 2 || !Enum.TryParse(parts[0], out PerkEffectType type) || !Enum.TryParse(parts[1], out PerkRarity rarity))
            return false;

        if (parts.Length == 2)
            shortId = $"{(int)type}_{(int)rarity}";
        else if (Enum.TryParse(parts[2], out SoldierType hero))
            shortId = $"{(int)type}_{(int)rarity}_{(int)hero}";
        return shortId != "";
    }
}
