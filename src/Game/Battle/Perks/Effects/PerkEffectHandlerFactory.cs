using static Sproutmere.PerkEffectType;

namespace Sproutmere;

/// <summary>Knows the class for each effect of a perk.</summary>
public sealed class PerkEffectHandlerFactory(PerkBlackboard perkBlackboard)
{
    /// <summary>Null for a perk that does nothing yet.</summary>
    public BasePerkEffectHandler Create(PerkCardConfig card)
    {
        var handler = Find(card);
        handler?.Construct(perkBlackboard);
        return handler;
    }

    internal static BasePerkEffectHandler Find(PerkCardConfig card) => card.effectType switch
    {
        ClearBlockerExp => new ClearBlockerExpHandler(),
        ClearWaveExp => new ClearWaveExpHandler(),
        ClearWaveCoin => new ClearWaveCoinHandler(),
        GrantInstantCoin => new GrantInstantCoinHandler(),
        GrantFreeReroll => new GrantFreeRollHandler(),
        HealPlayerBase => new HealPlayerBaseHandler(),
        PerkEffectType.ReduceLevelRandomBlockers => new ReduceLevelRandomBlockers(),
        IncreaseMergeLevelRandom => new IncreaseMergeLevelRandomHandler(),
        IncreaseMergeLevelLowestCharacter => new IncreaseMergeLevelLowestCharacterHandler(),
        IncreaseMergeLevelHighestCharacter => new IncreaseMergeLevelHighestCharacterHandler(),
        IncreaseSprinklerDamage => new IncreaseSprinklerDamageHandler(),
        EndlessOfferHero => new EndlessOfferHeroHandler(),
        EndlessOfferSprinkler => new EndlessOfferSprinklerHandler(),
        EndlessCoinProductionAmount => new EndlessCoinProductionAmountHandler(),
        EndlessCoinProductionSpeed => new EndlessCoinProductionSpeedHandler(),
        _ => card is CharacterPerkCardConfig ? new IncreaseCharacterStatHandler() : null,
    };
}
