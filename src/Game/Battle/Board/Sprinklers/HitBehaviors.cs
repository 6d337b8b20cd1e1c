namespace Sproutmere;

/// <summary>What a plant gets when the pipe of a sprinkler passes over it.</summary>
public interface ISprinklerPlantHitBehavior
{
    void Hit(PlaceableSprinkler owner, PlaceablePlant target);
}

/// <summary>What a hero of the sprinkler's own side gets.</summary>
public interface ISprinklerAllyHitBehavior
{
    void Hit(PlaceableSprinkler owner, SoldierController target);
}

/// <summary>What an enemy gets besides the damage.</summary>
public interface ISprinklerEnemyHitBehavior
{
    void Hit(PlaceableSprinkler owner, SoldierController target);
}

/// <summary>Knows the extra effects of sprinklers. All sprinklers of a battle share them.</summary>
public sealed class SprinklerHitBehaviorBuilder(VFXManager effects)
{
    private readonly RepairSprinklerBehavior _repair = new(effects);
    private readonly MaxHealthIncrementSprinklerBehavior _maxHealth = new(effects);
    private readonly PoisonSprinklerBehavior _poison = new();

    public ISprinklerPlantHitBehavior BuildPlantHit(PlaceableSettings sprinkler) =>
        sprinkler.sprinklerEffects.Contains(SprinklerEffect.Repair) ? _repair : null;

    public ISprinklerAllyHitBehavior BuildAllyHit(PlaceableSettings sprinkler) =>
        sprinkler.sprinklerEffects.Contains(SprinklerEffect.MaxHealth) ? _maxHealth : null;

    public ISprinklerEnemyHitBehavior BuildEnemyHit(PlaceableSettings sprinkler) =>
        sprinkler.sprinklerEffects.Contains(SprinklerEffect.Poison) ? _poison : null;
}

/// <summary>Repairs the farm a little with each plant.</summary>
public sealed class RepairSprinklerBehavior(VFXManager effects) : ISprinklerPlantHitBehavior
{
    public void Hit(PlaceableSprinkler owner, PlaceablePlant target)
    {
        var farm = owner.Slot.BaseController;
        if (farm.HealthTarget.HealthRatio >= 1)
            return;

        BattleCalculator.CalculateHeal(StatType.HealingDone, farm.HealthTarget, owner, farm, 1);
        AudioManager.Instance.PlaySound(AudioType.ClockworkSprinklerRepair);
        effects.PlayClockworkHeal(farm.Transform.Point);
    }
}

/// <summary>Raises the maximum health of heroes with each touch, until they fall.</summary>
public sealed class MaxHealthIncrementSprinklerBehavior(VFXManager effects) : ISprinklerAllyHitBehavior
{
    private readonly Dictionary<SoldierController, Particles> _buffs = [];

    public void Hit(PlaceableSprinkler owner, SoldierController target)
    {
        var amount = owner.Stats.GetCurrentValue(StatType.SpecialAttack);
        target.Stats.AddAddition(StatType.Health, amount);
        target.HealthTarget.SetMax(target.Stats.GetCurrentValue(StatType.Health));
        target.HealthTarget.Heal(amount);
        if (_buffs.ContainsKey(target))
            return;

        AudioManager.Instance.PlaySound(AudioType.DivineSprinklerBuff);
        var buff = effects.PlayParticle("sprinkler-divine-buff", target.Transform.Point);
        target.Object.Add(buff.Object, keepWorldPlace: true);
        _buffs[target] = buff;
        buff.Ended += () => _buffs.Remove(target); // also when the hero leaves the field and loses all effects
    }
}

/// <summary>Poisons for some seconds. A new touch restarts the time.</summary>
public sealed class PoisonSprinklerBehavior : ISprinklerEnemyHitBehavior
{
    private const float Duration = 4;

    public void Hit(PlaceableSprinkler owner, SoldierController target)
    {
        target.StatusEffects.AddEffect(new PoisonEffect(owner, Duration, 0));
        AudioManager.Instance.PlaySound(AudioType.VineSprinklerPoison);
    }
}
