namespace Sproutmere;

/// <summary>Checks what the draw expects from the cards of perks.</summary>
internal static class PerkCheck
{
    private const string File = "data/perks.json";
    private const float MostToTake = 80; // percent of a stat that is better when it is low

    public static IEnumerable<ContentFault> FindFaults()
    {
        var cards = PerkRepository.Read().AllPerks;
        return
        [
            .. from type in Enum.GetValues<PerkEffectType>()
                let count = cards.Count(card => card.effectType == type)
                where count != (type == PerkEffectType.Undefined ? 0 : 1)
                select new ContentFault(File, $"{type}", $"It has {count} cards in place of {(type == PerkEffectType.Undefined ? 0 : 1)}."),
            .. cards.Where(card => card.effectType != PerkEffectType.Undefined).SelectMany(Check),
        ];
    }

    private static IEnumerable<ContentFault> Check(PerkCardConfig card)
    {
        var name = $"{card.effectType}";
        if (card.rarityData.Count == 0 || card.rarityData.DistinctBy(data => data.rarity).Count() < card.rarityData.Count)
            yield return new(File, $"{name}.rarityData", "It needs rarities, each of them once.");
        if (card.rarityData.Any(data => data.effectValue <= 0 || data.rarity == PerkRarity.None))
            yield return new(File, $"{name}.rarityData", "It does nothing in one of its rarities.");
        if (card.effectType is >= PerkEffectType.EndlessOfferHero and <= PerkEffectType.EndlessCoinProductionSpeed && card.gameMode != GameMode.Endless)
            yield return new(File, $"{name}.gameMode", "It only works in the endless mode.");
        if (PerkEffectHandlerFactory.Find(card) is not { } handler)
            yield return new(File, name, $"{nameof(PerkEffectHandlerFactory)} lacks a line for it. Only HeroCards need none.");
        else if (card is CharacterPerkCardConfig { effectedStats: var stats } && (stats.Count == 0 || handler is not IncreaseCharacterStatHandler))
            yield return new(File, name, "HeroCards are for what changes effectedStats of a hero.");
        if (card is CharacterPerkCardConfig hero && hero.effectedStats.Any(stat => stat.IsLowerBetter()) && card.rarityData.Sum(data => data.effectValue) > MostToTake)
            yield return new(File, $"{name}.rarityData", $"A hero can have all its rarities: together they take more than {MostToTake} %, and the last one does nothing.");
        if (!Art.Exists($"icons/perk/{card.icon}"))
            yield return new(File, $"{name}.icon", $"There is no icons/perk/{card.icon}.");
    }
}
