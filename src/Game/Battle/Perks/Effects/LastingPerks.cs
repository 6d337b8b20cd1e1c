namespace Sproutmere;

/// <summary>A perk that lasts until the end of the battle and reacts to events.</summary>
public abstract class LastingPerkHandler<T> : BasePerkEffectHandler
{
    public override bool IsLasting => true;

    public override void Dispose() => PerkBlackboard.SignalBus.Unsubscribe<T>(OnSignal);

    protected abstract void OnSignal(T signal);

    protected override void OnApplied() => PerkBlackboard.SignalBus.Subscribe<T>(OnSignal);
}

/// <summary>Experience for each blocker that is cleared.</summary>
public sealed class ClearBlockerExpHandler : LastingPerkHandler<BlockerUnlockedSignal>
{
    private const int FewestBlockers = 3; // fewer bring less than any other perk

    public override bool IsOfUse() =>
        PerkBlackboard.ExpManager != null && PerkBlackboard.GetActiveStage() is { CanStillPlace: true, IsLastWave: false }
        && PerkBlackboard.GetActiveBlockers().Count() >= FewestBlockers;

    protected override void OnSignal(BlockerUnlockedSignal signal) =>
        PerkBlackboard.ExpManager.AddExpWithVfx((int)Value, signal.blocker.Transform.Point);
}

/// <summary>Something for each wave that is cleared. What the last one brings is of no use.</summary>
public abstract class WavePayHandler : LastingPerkHandler<WaveEndedSignal>
{
    private const int FewestWaves = 3; // fewer bring less than any other perk

    public override bool IsOfUse() =>
        PerkBlackboard.GetActiveStage() is var battle && battle.WaveCount - 1 - battle.WaveIndex >= FewestWaves;
}

/// <summary>Experience for each wave that is cleared.</summary>
public sealed class ClearWaveExpHandler : WavePayHandler
{
    public override bool IsOfUse() => PerkBlackboard.ExpManager != null && base.IsOfUse();

    protected override void OnSignal(WaveEndedSignal _) =>
        PerkBlackboard.ExpManager.AddExpWithVfx((int)Value, PerkBlackboard.GetActiveStage().Transform.Point);
}

/// <summary>Coins for each wave that is cleared.</summary>
public sealed class ClearWaveCoinHandler : WavePayHandler
{
    public override bool IsOfUse() => PerkBlackboard.RerollController != null && base.IsOfUse();

    protected override void OnSignal(WaveEndedSignal _) =>
        PerkBlackboard.CurrencyManager.Add(CurrencyType.Coin, Value, ResourceInfo.Source(ResourceFrom.Perk, ""));
}

/// <summary>Makes all heroes of one kind better at something: those on the field and those to come.</summary>
public sealed class IncreaseCharacterStatHandler : LastingPerkHandler<PlayerSoldierSpawnedSignal>
{
    private CharacterPerkData HeroPerk => (CharacterPerkData)PerkData;

    public override IEnumerable<PlaceablePlant> FindPlants(PerkData perk) =>
        PerkBlackboard.GetPlants().Where(plant => plant.Settings.soldierType == ((CharacterPerkData)perk).TargetCharacterType);

    protected override void OnApplied()
    {
        foreach (var hero in PerkBlackboard.GetActivePlayerSoldiers())
            Improve(hero);
        base.OnApplied();
    }

    protected override void OnSignal(PlayerSoldierSpawnedSignal signal) => Improve(signal.playerSoldier);

    private void Improve(PlayerController hero)
    {
        if (hero.Settings.type != HeroPerk.TargetCharacterType || hero.IsPvPEnemy)
            return;

        foreach (var stat in HeroPerk.CharacterConfig.effectedStats)
            hero.AddFactorToStat(stat, (stat.IsLowerBetter() ? -Value : Value) / 100);
    }
}

/// <summary>Lets sprinklers hit harder: those on the boards and those that are put there later.</summary>
public sealed class IncreaseSprinklerDamageHandler : BasePerkEffectHandler
{
    private SprinklerSlot[] _slots = [];

    public override bool IsLasting => true;

    public override void Dispose()
    {
        foreach (var slot in _slots)
            slot.OnPlaced -= Improve;
    }

    protected override void OnApplied()
    {
        _slots = [.. PerkBlackboard.GetSprinklerSlots()];
        foreach (var slot in _slots)
        {
            Improve(slot);
            slot.OnPlaced += Improve;
        }
    }

    private void Improve(Slot slot)
    {
        if (slot.SlottedPlaceable.Exists())
            ((PlaceableSprinkler)slot.SlottedPlaceable).AddFactorToStat(StatType.Attack, Value / 100);
    }
}
