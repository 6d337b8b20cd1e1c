namespace Sproutmere;

/// <summary>A perk as it is offered, shown and owned in one battle: a card in one of its rarities.</summary>
public class PerkData(PerkCardConfig config, PerkRarity rarity)
{
    public PerkCardConfig Config { get; } = config;
    public PerkRarity Rarity { get; } = rarity;

    public PerkRarityData EffectParams => Config.GetEffectParams(Rarity);

    /// <summary>Its weight in the draw.</summary>
    public int Weight => EffectParams.weight;

    /// <summary>The tile on which it is shown, large or small.</summary>
    public Picture PerkBackground => Art.Get($"icons/rarity/square-{$"{Rarity}".ToLowerInvariant()}");

    public virtual PerkSaveData GetSaveData() => new(Config.effectType, Rarity, default, default);
}

/// <summary>A perk for all heroes of one kind.</summary>
public sealed class CharacterPerkData(CharacterPerkCardConfig config, PerkRarity rarity, SoldierType target) : PerkData(config, rarity)
{
    public CharacterPerkCardConfig CharacterConfig { get; } = config;
    public SoldierType TargetCharacterType => target;

    public override PerkSaveData GetSaveData() => new(Config.effectType, Rarity, target, default);
}

/// <summary>A hero for the deck of an endless battle.</summary>
public sealed class HeroOfferPerkData(HeroOfferPerkCardConfig config, PerkRarity rarity, SoldierType target) : PerkData(config, rarity)
{
    public SoldierType TargetCharacterType => target;

    public override PerkSaveData GetSaveData() => new(Config.effectType, Rarity, target, default);
}

/// <summary>A sprinkler for the deck of an endless battle.</summary>
public sealed class SprinklerOfferPerkData(SprinklerOfferPerkCardConfig config, PerkRarity rarity, SprinklerType target)
    : PerkData(config, rarity)
{
    public SprinklerType TargetSprinklerType => target;

    public override PerkSaveData GetSaveData() => new(Config.effectType, Rarity, default, target);
}

/// <summary>A perk in a saved battle.</summary>
public readonly record struct PerkSaveData(
    PerkEffectType PerkType, PerkRarity Rarity, SoldierType TargetCharacterType, SprinklerType TargetSprinklerType);

/// <summary>What a run level has brought in a saved battle.</summary>
public sealed class PerkOfferSaveData
{
    public List<PerkSaveData> perks = [];

    /// <summary>The player has paid for all of them.</summary>
    public bool isBought;
}
