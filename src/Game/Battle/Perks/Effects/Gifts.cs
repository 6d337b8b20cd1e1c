namespace Sproutmere;

/// <summary>Coins at once.</summary>
public sealed class GrantInstantCoinHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.RerollController != null && PerkBlackboard.GetActiveStage().CanStillPlace;

    protected override void OnApplied() =>
        PerkBlackboard.CurrencyManager.Add(CurrencyType.Coin, Value, ResourceInfo.Source(ResourceFrom.Perk, ""));
}

/// <summary>New offers without a price.</summary>
public sealed class GrantFreeRollHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => PerkBlackboard.RerollController != null && PerkBlackboard.GetActiveStage().CanStillPlace;

    protected override void OnApplied() => PerkBlackboard.RerollController.FreeCount += (int)Value;
}

/// <summary>Heals all farms that still stand by a share of their full health.</summary>
public sealed class HealPlayerBaseHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() =>
        PerkBlackboard.GetPlayerHealthTargets().Any(farm => !farm.IsDead && farm.CurrentHealth < farm.MaxHealth);

    protected override void OnApplied()
    {
        foreach (var farm in PerkBlackboard.GetPlayerHealthTargets())
            farm.Heal(farm.MaxHealth * Value / 100);
    }
}
