namespace Sproutmere.LuckyDefense;

/// <summary>Brings heroes onto the field, merges three equal ones into a stronger one, and sells them.</summary>
public sealed class SummonManager(
    LuckyDefenseSettings settings, CurrencyManager currencies, HeroPool heroes, UpgradeManager upgrades, SlotsController slots, JumpTrails trails, LuckyMoments luck,
    FloatingTextController floatingText, BattleField field, SignalBus signalBus, HapticManager haptics, Randomness random) : ITickable
{
    private const string SummonId = "SUMMON";

    /// <summary>A hero has landed.</summary>
    public event Action<Hero> HeroAdded;

    /// <summary>Called with the new rank.</summary>
    public event Action<SoldierType, int> HeroMerged;

    public event Action SummonRejectedByPopulationLimit;

    /// <summary>Heroes on the field and in the air, as the player sees them.</summary>
    public Observable<int> Population { get; } = new();

    public int PopulationLimit => settings.Summoning.PopulationLimit;

    /// <summary>Also counts those for whom a wheel still turns.</summary>
    public bool IsPopulationFull => slots.HeroCount >= PopulationLimit;

    /// <summary>Whether anybody would find a place, whoever he is.</summary>
    public bool HasRoom => !IsPopulationFull && slots.HasEmptySlot();

    /// <summary>Those that were paid.</summary>
    public int SummonCount { get; private set; }

    public int CurrentPrice => settings.Summoning.GetPrice(SummonCount);
    public bool CanAffordCurrentSummon => currencies.HasLevelEarn(CurrencyType.DefenseCoin, CurrentPrice);

    /// <summary>Buys a hero. Who he is, luck decides.</summary>
    public bool TrySummon()
    {
        if (IsPopulationFull)
        {
            NotifySummonRejectedByPopulationLimit();
            return false;
        }

        if (!CanAffordCurrentSummon)
        {
            signalBus.Fire(new InsufficientCurrencySignal(CurrencyType.DefenseCoin));
            return false;
        }

        var rarity = settings.Summoning.GetRandomRarity(upgrades.GetLevel(UpgradeType.Summon_Rate), heroes.HasHero, random);
        var price = CurrentPrice;
        if (TrySummonRewardHero(rarity) == null) // all slots are taken, and none by his like
        {
            NotifySummonRejectedByPopulationLimit();
            return false;
        }

        SummonCount++;
        haptics.Vibrate(HapticType.Light);
        currencies.RemoveForLevel(CurrencyType.DefenseCoin, price, ResourceInfo.Sink(ResourceSink.LuckyDefense, SummonId), isSaving: false);
        return true;
    }

    /// <summary>Brings a hero of a rarity, if anyone of it finds a place.</summary>
    /// <param name="delay">Seconds until he comes. His place is kept from now on.</param>
    public Hero TrySummonRewardHero(Rarity rarity, float delay = 0) =>
        IsPopulationFull ? null : Bring(heroes.TryGetRandom(rarity, type => slots.FindAvailableSlot(type, rank: 1) != null), delay);

    /// <summary>Brings this hero, if there is a place.</summary>
    public Hero TrySummonHero(SoldierType type, int rank) =>
        IsPopulationFull || slots.FindAvailableSlot(type, rank) == null ? null : Bring(heroes.Get(type, rank));

    public bool CanMerge(Slot slot) => slot is { IsSettled: true, Heroes.Count: Slot.Capacity } && slot.FirstHero.Rank < HeroRepository.MaxRank;

    public bool Merge(Slot slot)
    {
        if (!CanMerge(slot))
            return false;

        var (type, rank) = (slot.FirstHero.SoldierType, slot.FirstHero.Rank + 1);
        foreach (var old in slot.Heroes)
            old.ReturnToPool();
        slot.Empty();
        Population.Value -= Slot.Capacity - 1;
        AudioManager.Instance.PlaySound(AudioType.SoldierMerge);
        field.Play("merge", slot.Transform.Point);
        var merged = heroes.Get(type, rank);
        slots.FindAvailableSlot(type, rank, fallback: slot).AddPendingHero(merged);
        Fly(merged, slot.Transform.Point);
        HeroMerged?.Invoke(type, rank);
        return true;
    }

    /// <summary>The last hero of a slot leaves for good.</summary>
    public void Sell(Slot slot)
    {
        if (slot is not { FirstHero: { } hero, IsSettled: true })
            return;

        slot.RemoveHero().ReturnToPool();
        Population.Value--;
        AudioManager.Instance.PlaySound(AudioType.Sell);
        var (currency, amount) = settings.GetSellPrice(hero.Rarity, hero.Rank);
        currencies.AddForLevel(currency, amount, ResourceInfo.Source(ResourceFrom.lucky_defense, "HeroSell"), isSaving: false);
    }

    public void Tick()
    {
        for (var i = 0; i < slots.Slots.Count; i++)
            RefreshMergeableFx(slots.Slots[i]);
    }

    internal void NotifySummonRejectedByPopulationLimit() => SummonRejectedByPopulationLimit?.Invoke();

    // A slot glows as long as its heroes can merge.
    private void RefreshMergeableFx(Slot slot)
    {
        var canMerge = CanMerge(slot);
        if (canMerge && !slot.IsMergeable)
            floatingText.ShowWord(slot.Transform.Point + new Vector2(0, TowerGround.Stride), LocalizationKey.mergeable);
        slot.IsMergeable = canMerge;
    }

    private Hero Bring(Hero hero, float delay = 0)
    {
        if (hero == null)
            return null;

        slots.FindAvailableSlot(hero.SoldierType, hero.Rank).AddPendingHero(hero);
        if (delay > 0)
            hero.After(delay, Come);
        else
            Come();
        return hero;

        void Come()
        {
            AudioManager.Instance.PlaySound(AudioType.Summon);
            Population.Value++;
            Fly(hero, trails.Start);
        }
    }

    private void Fly(Hero hero, Vector2 from) => trails.Play(from, hero.Place, hero.Rarity, () =>
    {
        hero.RevealFromSummon();
        haptics.Vibrate(HapticType.Light);
        if (hero.Rank == 1)
            luck.Celebrate(hero);
        HeroAdded?.Invoke(hero);
    });
}

/// <summary>The player lacks money of the battle for something.</summary>
public readonly record struct InsufficientCurrencySignal(CurrencyType CurrencyType);
