namespace Sproutmere.Garden;

/// <summary>Knows which hero a seed becomes: mostly one that is not in the deck, and of these the one that is furthest behind.</summary>
public sealed class SeedHeroes(
    GardenSettings settings, PlantLooks looks, SoldierManager soldierManager, CardManager cardManager, DeckManager deckManager, Randomness random)
{
    /// <summary>The rarity of the heroes that grow for it: as long as there are no mythical ones, legendary ones do.</summary>
    public Rarity GetHeroCandidateRarity(Rarity rarity) =>
        rarity == Rarity.Mythical && !Heroes.Any(hero => hero.rarity == Rarity.Mythical) ? Rarity.Legendary : rarity;

    public bool HasUnlockedHeroCandidate(Rarity rarity) => GetUnlockedCandidates(rarity).Count > 0;

    /// <summary>Undefined if the player has none of this rarity.</summary>
    public SoldierType ResolveHero(Rarity rarity)
    {
        var candidates = GetUnlockedCandidates(rarity).ToLookup(hero => deckManager.IsActiveOnDeck(hero));
        return SelectByPriority([.. candidates[ChoosePool(candidates.Contains(true), candidates.Contains(false))]]);
    }

    private IReadOnlyList<SoldierInfo> Heroes => soldierManager.Repository.Infos;

    private List<SoldierType> GetUnlockedCandidates(Rarity rarity) =>
    [
        .. from hero in Heroes
           where hero.rarity == GetHeroCandidateRarity(rarity) && soldierManager.IsUnlocked(hero.type) && looks.Get(hero.type) != null
           select hero.type,
    ];

    /// <returns>Whether it is a hero of the deck.</returns>
    private bool ChoosePool(bool hasOnDeck, bool hasOffDeck)
    {
        if (!hasOnDeck || !hasOffDeck)
            return hasOnDeck;

        var (off, on) = (settings.Plants.UnlockedOffDeckPoolWeight, settings.Plants.UnlockedOnDeckPoolWeight);
        return random.Range(0, off + on) >= off && on > 0;
    }

    private SoldierType SelectByPriority(List<SoldierType> heroes)
    {
        if (heroes.Count == 0)
            return SoldierType.Undefined;

        var least = heroes.Min(Priority);
        return random.Pick(heroes.FindAll(hero => Priority(hero) == least));

        (int Level, int Cards) Priority(SoldierType hero) => (soldierManager.GetLevel(hero), cardManager.Get(hero));
    }
}
