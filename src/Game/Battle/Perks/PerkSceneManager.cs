namespace Sproutmere;

/// <summary>The perks of one battle: draws the offers, applies the chosen ones, and remembers both.</summary>
public sealed class PerkSceneManager(
    PerkEffectHandlerFactory handlers, PerkRepository perkRepository, PerkManager perkManager, PerkBlackboard blackboard,
    MasteryManager masteryManager, SoldierRepository soldiers, SprinklerRepository sprinklers, SignalBus signalBus, BattleRules rules)
    : IInitializable
{
    private readonly List<string> _suggestedPerks = [];
    private readonly Dictionary<string, PerkData> _appliedPerks = [];
    private readonly Dictionary<string, BasePerkEffectHandler> _activePerkHandlers = []; // those that last
    private List<PerkOfferSaveData> _offers = []; // since the battle was saved; after the present one those that will come again
    private int _offerCount; // up to the present one

    /// <summary>The ids of all perks that were offered, in their order; some more than once.</summary>
    public IReadOnlyList<string> SuggestedPerks => _suggestedPerks;

    /// <summary>All perks that the player took, by their ids.</summary>
    public IReadOnlyDictionary<string, PerkData> AppliedPerks => _appliedPerks;

    public void Initialize() => signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);

    /// <summary>How often each perk was offered and taken, for reports.</summary>
    public Dictionary<string, SkillInfo> CountSkills()
    {
        var counts = new EndRunSkillsInfo();
        foreach (var perk in _suggestedPerks)
            counts.AddSuggested(perk);
        foreach (var perk in _appliedPerks.Keys)
            counts.AddTaken(perk);
        return counts.skills;
    }

    public bool HasPerk(string perkId) => _appliedPerks.ContainsKey(perkId);

    /// <summary>The offer for a new run level. Whoever has come back to the battle gets the one that he has left.</summary>
    /// <param name="isBought">All of them have been paid for.</param>
    public List<PerkData> OpenOffer(int count, out bool isBought)
    {
        if (_offerCount == _offers.Count)
            _offers.Add(new());
        var offer = _offers[_offerCount++];
        isBought = offer.isBought;
        var left = Load(offer.perks).Where(perk => !HasPerk(PerkManager.GetPerkId(perk))).ToList();
        return left.Count > 0 ? left : Note(GetEligiblePerks(count));
    }

    /// <summary>Other perks in place of those that are offered.</summary>
    public List<PerkData> RerollOffer(int count, PerkRarity guaranteedRarity) => Note(GetEligiblePerks(count, guaranteedRarity));

    /// <summary>The player has paid for all that are offered.</summary>
    public void BuyOffer() => _offers[_offerCount - 1].isBought = true;

    /// <summary>Draws perks that do different things and would have an effect now; fewer if there are no more.</summary>
    /// <param name="guaranteedRarity">One of them has this rarity, as long as there is such a perk.</param>
    public List<PerkData> GetEligiblePerks(int count, PerkRarity guaranteedRarity = PerkRarity.None)
    {
        List<PerkData> candidates = [.. GetCandidates(), .. GetOffers()];
        List<PerkData> pool = [.. candidates];
        var drawn = new List<PerkData>();
        while (drawn.Count < count && pool.Count > 0)
            drawn.Add(Draw(pool));

        var guaranteed = candidates.FindAll(perk => perk.Rarity == guaranteedRarity);
        if (guaranteed.Count > 0 && drawn.Count > 0 && !drawn.Exists(perk => perk.Rarity == guaranteedRarity))
        {
            var perk = Draw(guaranteed);
            drawn.RemoveAt(Math.Max(drawn.FindIndex(other => DoTheSame(perk, other)), 0));
            drawn.Add(perk);
            drawn.Shuffle();
        }

        _suggestedPerks.AddRange(drawn.Select(PerkManager.GetPerkId));
        return drawn;
    }

    /// <summary>The plants that are sure to gain from a perk, the most grown first.</summary>
    public IReadOnlyList<PlaceablePlant> FindPlants(PerkData perk) =>
    [
        .. handlers.Create(perk.Config).FindPlants(perk)
            .Where(plant => perk is not CharacterPerkData heroPerk || CanImprove(plant.Settings, heroPerk))
            .OrderByDescending(plant => plant.Settings.mergeLevel),
    ];

    /// <summary>Applies a perk that the player has chosen, unless it is applied already.</summary>
    public void ApplyPerk(PerkData perk)
    {
        if (TryApply(perk))
            signalBus.Fire(new PerkActivatedSignal(perk));
    }

    /// <summary>Removes all perks. Fighters that are already on the field keep what they got.</summary>
    public void ClearAllEffects()
    {
        foreach (var handler in _activePerkHandlers.Values)
            handler.Dispose();
        _activePerkHandlers.Clear();
        _appliedPerks.Clear();
        _suggestedPerks.Clear();
        (_offers, _offerCount) = ([], 0);
    }

    // A saved battle

    public List<string> GetSuggestedPerksForSaving() => [.. _suggestedPerks];

    /// <summary>The perks with a lasting effect.</summary>
    public Dictionary<string, PerkSaveData> GetActivePerksForSaving() =>
        _activePerkHandlers.ToDictionary(pair => pair.Key, pair => pair.Value.PerkData.GetSaveData());

    public Dictionary<string, PerkSaveData> GetAppliedPerksForSaving() =>
        _appliedPerks.ToDictionary(pair => pair.Key, pair => pair.Value.GetSaveData());

    /// <summary>The offers from now on. The list goes on growing, so that whatever is paid for is saved together with its price.</summary>
    public List<PerkOfferSaveData> GetOffersForSaving()
    {
        _offers.RemoveRange(0, _offerCount);
        _offerCount = 0;
        return _offers;
    }

    public void LoadOffers(List<PerkOfferSaveData> saved) => (_offers, _offerCount) = (saved, 0);

    public void LoadSuggestedPerks(IEnumerable<string> saved) => _suggestedPerks.AddRange(saved);

    /// <summary>Applies perks again after the boards have been loaded.</summary>
    public void LoadActivePerks(IReadOnlyDictionary<string, PerkSaveData> saved)
    {
        foreach (var perk in Load(saved.Values))
            TryApply(perk);
    }

    /// <summary>Only remembers them.</summary>
    public void LoadAppliedPerks(IReadOnlyDictionary<string, PerkSaveData> saved)
    {
        foreach (var perk in Load(saved.Values))
            _appliedPerks.TryAdd(PerkManager.GetPerkId(perk), perk);
    }

    private bool TryApply(PerkData perk)
    {
        var id = PerkManager.GetPerkId(perk);
        if (_activePerkHandlers.ContainsKey(id))
            return false;

        try
        {
            var handler = handlers.Create(perk.Config);
            handler.Apply(perk);
            if (handler.IsLasting)
                _activePerkHandlers[id] = handler;
            _appliedPerks.TryAdd(id, perk);
            return true;
        }
        catch (Exception exception)
        {
            TobLogger.Exception(exception, $"{id} has no effect."); // the player still gets the others
            return false;
        }
    }

    private List<PerkData> Note(List<PerkData> offered)
    {
        _offers[_offerCount - 1].perks = offered.ConvertAll(perk => perk.GetSaveData());
        return offered;
    }

    private IEnumerable<PerkData> Load(IEnumerable<PerkSaveData> saved) => saved
        .Select(perk => perkManager.GetPerkData(perk.PerkType, perk.Rarity, perk.TargetCharacterType, perk.TargetSprinklerType))
        .Where(perk => perk != null);

    private static PerkData Draw(List<PerkData> pool)
    {
        var perk = pool.GetWeightedRandom(perk => perk.Weight);
        pool.RemoveAll(other => DoTheSame(perk, other));
        return perk;
    }

    // They may do it more or less strongly.
    private static bool DoTheSame(PerkData one, PerkData other) =>
        one.GetSaveData() with { Rarity = default } == other.GetSaveData() with { Rarity = default };

    private IEnumerable<PerkData> GetCandidates()
    {
        var heroes = blackboard.GetPlants().Select(plant => plant.Settings.soldierType).Distinct().ToArray();
        return
            from card in perkRepository.AllPerks
            where card is not (HeroOfferPerkCardConfig or SprinklerOfferPerkCardConfig) && CanOffer(card)
            from data in card.rarityData
            from perk in CreatePerks(card, data.rarity, heroes)
            where !HasPerk(PerkManager.GetPerkId(perk))
            select perk;
    }

    private bool CanOffer(PerkCardConfig card) => card.gameMode.HasFlag(rules.PerksOf) && handlers.Create(card)?.IsOfUse() == true;

    // One hero and one sprinkler for the deck. They come again as long as there is room, each time for another card.
    private IEnumerable<PerkData> GetOffers()
    {
        if (CanOffer(perkRepository.HeroOffer))
        {
            var hero = blackboard.Random.Pick(blackboard.Endless.GetOfferableSoldiers());
            yield return new HeroOfferPerkData(perkRepository.HeroOffer, PerkRepository.ConvertRarity(soldiers.GetInfo(hero).rarity), hero);
        }

        if (CanOffer(perkRepository.SprinklerOffer))
        {
            var sprinkler = blackboard.Random.Pick(blackboard.Endless.GetOfferableSprinklers());
            yield return new SprinklerOfferPerkData(
                perkRepository.SprinklerOffer, PerkRepository.ConvertRarity(sprinklers.GetInfo(sprinkler).rarity), sprinkler);
        }
    }

    private IEnumerable<PerkData> CreatePerks(PerkCardConfig card, PerkRarity rarity, SoldierType[] heroes) =>
        card is CharacterPerkCardConfig heroCard
            ? heroes.Select(hero => new CharacterPerkData(heroCard, rarity, hero)).Where(perk => FindPlants(perk).Count > 0)
            : [new PerkData(card, rarity)];

    private bool CanImprove(PlaceableSettings plant, CharacterPerkData perk)
    {
        var (hero, card) = (plant.soldierSettings, perk.CharacterConfig);
        var hitsArea = hero.special.Radius > 0 || plant.IsDiamond && hero.special.DiamondRadius > 0;
        return !(hero.attackType == AttackType.Melee && card.effectedStats.Contains(StatType.Range))
            && masteryManager.IsPerkRarityUnlocked(hero.type, perk.Rarity)
            && (card.effectType != PerkEffectType.IncreaseCharacterSpecial || masteryManager.HasUnlockedSkill(hero.type))
            && card.effectedStats.Any(stat =>
                stat == StatType.AreaOfEffect && hitsArea && masteryManager.HasUnlockedSkill(hero.type) || hero.Uses(stat));
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state is GameState.Fail or GameState.Finish)
            ClearAllEffects();
    }
}
