namespace Sproutmere.LuckyDefense;

/// <summary>Draws whether a wheel brings a hero, and calls him.</summary>
public sealed class RouletteManager(LuckyDefenseSettings settings, HeroPool heroes, SummonManager summons, CurrencyManager currencies, Randomness random)
{
    private Rarity _guaranteed;

    public RouletteData GetData(Rarity rarity) => settings.Roulettes.First(roulette => roulette.Rarity == rarity);

    /// <summary>The next spin of this rarity succeeds, if there is a hero.</summary>
    public void GuaranteeNextRoulette(Rarity rarity) => _guaranteed = rarity;

    public bool HasAvailableHero(RouletteData roulette) => roulette.Rates.Keys.Any(heroes.HasHero);

    /// <summary>How likely a spin is to bring anybody, from 0 to 1.</summary>
    public float GetChance(RouletteData roulette) => 1 - Draws(roulette).Aggregate(1f, (miss, draw) => miss * (1 - draw.Rate));

    public bool CanAfford(RouletteData roulette) => currencies.HasLevelEarn(CurrencyType.DefenseDiamond, roulette.Cost);

    /// <summary>Pays for a spin.</summary>
    /// <returns>What it will bring; Undefined for nothing.</returns>
    public Rarity Spin(RouletteData roulette)
    {
        currencies.RemoveForLevel(CurrencyType.DefenseDiamond, roulette.Cost, ResourceInfo.Undefined, isSaving: false);
        if (_guaranteed == roulette.Rarity && heroes.HasHero(roulette.Rarity))
        {
            _guaranteed = Rarity.Undefined;
            return roulette.Rarity;
        }

        return Draws(roulette).FirstOrDefault(draw => random.Chance(draw.Rate)).Rarity;
    }

    /// <summary>Calls the hero of a spin.</summary>
    /// <returns>Null if he finds no place any more.</returns>
    public Hero TrySummonRolledHero(Rarity rarity) => rarity == Rarity.Undefined ? null : summons.TrySummonRewardHero(rarity);

    // The rarer one is tried first.
    private IEnumerable<(Rarity Rarity, float Rate)> Draws(RouletteData roulette) =>
        from rate in roulette.Rates
        where heroes.HasHero(rate.Key)
        orderby rate.Value
        select (rate.Key, rate.Value);
}
