namespace Sproutmere;

/// <summary>Brings a hero into the deck.</summary>
public sealed class EndlessOfferHeroHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.Endless?.GetOfferableSoldiers().Count > 0;

    protected override void OnApplied() => PerkBlackboard.Endless.AddDeckItem(((HeroOfferPerkData)PerkData).TargetCharacterType);
}

/// <summary>Brings a sprinkler into the deck.</summary>
public sealed class EndlessOfferSprinklerHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.Endless?.GetOfferableSprinklers().Count > 0;

    protected override void OnApplied() => PerkBlackboard.Endless.AddDeckItem(((SprinklerOfferPerkData)PerkData).TargetSprinklerType);
}

/// <summary>More coins at a time.</summary>
public sealed class EndlessCoinProductionAmountHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.Endless != null;

    protected override void OnApplied() => PerkBlackboard.Endless.AddCoinProductionAmountPerk((int)Value);
}

/// <summary>Coins more often.</summary>
public sealed class EndlessCoinProductionSpeedHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.Endless != null;

    protected override void OnApplied() => PerkBlackboard.Endless.AddCoinProductionSpeedPerk(Value);
}
