namespace Sproutmere.LuckyDefense;

/// <summary>Draws whether a wheel brings a hero, and calls him.</summary>
public sealed class RouletteManager(
    LuckyDefenseSettings settings, HeroPool heroes, SummonManager summons, CurrencyManager currencies, SignalBus signalBus, Randomness random)
{
    /// <summary>So long a wheel turns before its hero comes: as long as its sound.</summary>
    public const float SpinSeconds = 1.9f;

    private Rarity _guaranteed;

    public RouletteData GetData(Rarity rarity) => settings.Roulettes.First(roulette => roulette.Rarity == rarity);

    /// <summary>The next spin of this rarity succeeds, if there is a hero.</summary>
    public void GuaranteeNextRoulette(Rarity rarity) => _guaranteed = rarity;

    public bool HasAvailableHero(RouletteData roulette) => roulette.Rates.Keys.Any(heroes.HasHero);

    /// <summary>How likely a spin is to bring anybody, from 0 to 1.</summary>
    public float GetChance(RouletteData roulette) => 1 - Draws(roulette).Aggregate(1f, (miss, draw) => miss * (1 - draw.Rate));

    public bool CanSpin(RouletteData roulette) => summons.HasRoom && CanAfford(roulette);

    public bool CanAfford(RouletteData roulette) => currencies.HasLevelEarn(CurrencyType.DefenseDiamond, roulette.Cost);

    /// <summary>Pays for a spin. Whom it brings is decided at once, and his place is kept; the wheel only shows it.</summary>
    /// <param name="hero">Who comes when the wheel stands still; null for nobody.</param>
    /// <returns>False if the player lacks room or diamonds. He hears which, and pays nothing.</returns>
    public bool TrySpin(RouletteData roulette, out Hero hero)
    {
        hero = null;
        if (!summons.HasRoom)
        {
            summons.NotifySummonRejectedByPopulationLimit();
            return false;
        }

        if (!CanAfford(roulette))
        {
            signalBus.Fire(new InsufficientCurrencySignal(CurrencyType.DefenseDiamond));
            return false;
        }

        currencies.RemoveForLevel(CurrencyType.DefenseDiamond, roulette.Cost, ResourceInfo.Undefined, isSaving: false);
        hero = summons.TrySummonRewardHero(Draw(roulette), SpinSeconds);
        return true;
    }

    /// <returns>Undefined for nothing.</returns>
    internal Rarity Draw(RouletteData roulette)
    {
        if (_guaranteed == roulette.Rarity && heroes.HasHero(roulette.Rarity))
        {
            _guaranteed = Rarity.Undefined;
            return roulette.Rarity;
        }

        return Draws(roulette).FirstOrDefault(draw => random.Chance(draw.Rate)).Rarity;
    }

    // The rarer one is tried first.
    private IEnumerable<(Rarity Rarity, float Rate)> Draws(RouletteData roulette) =>
        from rate in roulette.Rates
        where heroes.HasHero(rate.Key)
        orderby rate.Value
        select (rate.Key, rate.Value);
}
