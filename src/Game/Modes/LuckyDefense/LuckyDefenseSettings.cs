namespace Sproutmere.LuckyDefense;

/// <summary>The numbers that all levels share, from content/data/lucky-defense.json. The levels have a file of their own.</summary>
public sealed record LuckyDefenseSettings
{
    private const string File = "lucky-defense";

    /// <summary>Hours from the last claim until the rewards for wins begin anew.</summary>
    [AtLeast(0.1)] public float DailyWinRefreshIntervalHours { get; init; } = 24;
    public IReadOnlyList<LuckyDefenseDailyWinReward> DailyWinRewards { get; init; } = [];

    public HeroRepository Heroes { get; init; } = new();
    public SummonSettings Summoning { get; init; } = new();

    /// <summary>For a hero of each rarity, by his rank. Coins, if <see cref="SellCurrencies"/> names nothing else.</summary>
    public IReadOnlyDictionary<Rarity, IReadOnlyList<int>> SellPrices { get; init; } = new Dictionary<Rarity, IReadOnlyList<int>>();

    public IReadOnlyDictionary<Rarity, IReadOnlyList<CurrencyType>> SellCurrencies { get; init; } = new Dictionary<Rarity, IReadOnlyList<CurrencyType>>();

    public IReadOnlyList<UpgradeData> Upgrades { get; init; } = [];
    public IReadOnlyList<RouletteData> Roulettes { get; init; } = [];

    /// <summary>Of the numbers over the enemies. The more damage, the larger and warmer.</summary>
    public IReadOnlyList<DamageTextStyle> DamageTextStyles { get; init; } =
    [
        new() { Size = 36 },
        new() { MinimumDamage = 60, Size = 46, Top = Color.Parse("#FFF07A"), Bottom = Color.Parse("#FFF07A") },
        new() { MinimumDamage = 250, Size = 62, Top = Color.Parse("#FFF07A"), Bottom = Color.Parse("#FF8A1F") },
    ];

    /// <summary>What the player gets for a hero.</summary>
    public Currency GetSellPrice(Rarity rarity, int rank) =>
        new(SellCurrencies.GetValueOrDefault(rarity)?[rank - 1] ?? CurrencyType.DefenseCoin, SellPrices[rarity][rank - 1]);

    public TextStyle GetDamageStyle(float damage) =>
        DamageTextStyles.Where(style => style.MinimumDamage <= damage).MaxBy(style => style.MinimumDamage).Style;

    public static LuckyDefenseSettings Read() => Settings.Read<LuckyDefenseSettings>(File);

    internal static IEnumerable<ContentFault> FindFaults()
    {
        const string rates = $"{nameof(Summoning)}.{nameof(SummonSettings.Rates)}";
        var (settings, heroes) = (Read(), new SoldierRepository());
        return
        [
            .. from hero in settings.Heroes.Heroes.Keys
                where heroes.GetSettings(hero) == null
                select new ContentFault($"data/{File}.json", $"{nameof(Heroes)}.{hero}", "There is no such hero."),
            .. from rarity in settings.Heroes.Heroes.Keys.Select(hero => heroes.GetInfo(hero).rarity).Distinct()
                where settings.SellPrices.GetValueOrDefault(rarity)?.Count != HeroRepository.MaxRank
                select new ContentFault($"data/{File}.json", $"{nameof(SellPrices)}.{rarity}", "Each rank needs a price."),
            .. from row in settings.SellCurrencies
                where row.Value.Count != HeroRepository.MaxRank
                    || row.Value.Any(currency => currency is not (CurrencyType.DefenseCoin or CurrencyType.DefenseDiamond))
                select new ContentFault($"data/{File}.json", $"{nameof(SellCurrencies)}.{row.Key}", "Each rank needs a currency of the battle."),
            .. settings.DamageTextStyles.Any(style => style.MinimumDamage <= 0)
                ? Array.Empty<ContentFault>()
                : [new($"data/{File}.json", nameof(DamageTextStyles), "The smallest damage needs one, too.")],
            .. from type in Enum.GetValues<UpgradeType>().Skip(1)
                where settings.Upgrades.All(upgrade => upgrade.Type != type)
                select new ContentFault($"data/{File}.json", nameof(Upgrades), $"{type} is missing."),
            .. from rarity in RoulettePopup.Wheels
                where settings.Roulettes.All(roulette => roulette.Rarity != rarity)
                select new ContentFault($"data/{File}.json", nameof(Roulettes), $"{rarity} is missing."),
            .. from rarities in SummonRateInfoPopup.Groups
                where settings.Summoning.Rates.Where(rate => rate.Rarities.Any(rarities.Contains)).ToArray() is not [var row]
                    || !row.Rarities.Order().SequenceEqual(rarities)
                select new ContentFault($"data/{File}.json", rates, $"It needs one row for just {string.Join(" and ", rarities)}."),
            .. (from level in Enumerable.Range(1, SummonSettings.MaxLevel)
                let sum = settings.Summoning.Rates.Sum(rate => rate.GetPercent(level))
                where MathF.Abs(sum - 100) > 0.1f
                select new ContentFault($"data/{File}.json", rates, $"At level {level} the chances make {sum:0.##} %, not 100.")).Take(1),
        ];
    }
}

/// <param name="showAmount">Whether its cell tells how much it is.</param>
public sealed record LuckyDefenseDailyWinReward(RewardData reward, bool showAmount = true);

/// <summary>How the number of a damage looks, from a size of the damage on.</summary>
public sealed record DamageTextStyle
{
    public float MinimumDamage { get; init; }
    public float Size { get; init; } = 36;
    public Color Top { get; init; } = Color.White;
    public Color Bottom { get; init; } = Color.White;

    internal TextStyle Style => field ??= TextStyle.Label with { Size = Size, Fill = TextFill.Vertical(Top, Bottom) };
}
