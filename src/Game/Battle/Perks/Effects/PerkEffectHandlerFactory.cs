using static Sproutmere.PerkEffectType;

namespace Sproutmere;

/// <summary>Knows the class for each effect of a perk.</summary>
public sealed class PerkEffectHandlerFactory(PerkBlackboard perkBlackboard)
{
    public BasePerkEffectHandler Create(PerkEffectType effectType)
    {
        BasePerkEffectHandler handler = effectType switch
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
            >= IncreaseCharacterHealth and <= IncreaseCharacterSpecial => new IncreaseCharacterStatHandler(),
            IncreaseSprinklerDamage => new IncreaseSprinklerDamageHandler(),
            EndlessOfferHero => new EndlessOfferHeroHandler(),
            EndlessOfferSprinkler => new EndlessOfferSprinklerHandler(),
            EndlessCoinProductionAmount => new EndlessCoinProductionAmountHandler(),
            EndlessCoinProductionSpeed => new EndlessCoinProductionSpeedHandler(),
            _ => throw new ArgumentOutOfRangeException(nameof(effectType), effectType, null),
        };
        handler.Construct(perkBlackboard);
        return handler;
    }
}
