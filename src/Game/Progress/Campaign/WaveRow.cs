namespace Sproutmere;

/// <summary>A wave as designers write it: a row of "data/waves.csv", or of the table of another mode.</summary>
internal sealed record WaveRow
{
    public int Level { get; init; }

    /// <summary>From 1 on.</summary>
    public int Wave { get; init; }

    public float HealthFactor { get; init; }
    public float AttackFactor { get; init; }
    [AtLeast(0)] public int RewardGold { get; init; }
    [AtLeast(0)] public int RewardToken { get; init; }
    [AtLeast(0)] public int RewardTool { get; init; }
    public IReadOnlyList<Offer> Offers { get; init; } = [Offer.Parse("4H")]; // without any, no battle begins
    public IReadOnlyList<SpawnGroup> Groups { get; init; } = [];

    public WaveData ToWave(EnemyRepository enemies, PlaceableSettingsRepository placeables) => new()
    {
        rewardGold = RewardGold,
        rewardToken = RewardToken,
        rewardTool = RewardTool,
        placeableGroups = [.. Offers.Select(offer => offer.ToGroup(placeables))],
        spawns = [.. Groups.Select(group => group.ToSpawn(enemies))],
    };
}

/// <summary>Enemies that come together.</summary>
internal sealed record SpawnGroup(IReadOnlyList<SoldierType> Enemies, float Delay)
{
    /// <summary>"2xFarmer+Chicken@3": two farmers and a chicken, and the next group 3 seconds later.</summary>
    public static SpawnGroup Parse(string text)
    {
        var (enemies, delay) = text.SplitIn('@');
        return new(ParseEnemies(enemies), ShortForm.Amount(delay));
    }

    public override string ToString() => FormattableString.Invariant($"{string.Join('+', ShortForm.Count(Enemies, "x"))}@{Delay}");

    /// <summary>"2xFarmer+Chicken".</summary>
    public static IReadOnlyList<SoldierType> ParseEnemies(string text) => [.. text.Split('+').SelectMany(ParseKind)];

    public SpawnData ToSpawn(EnemyRepository enemies) =>
        new([.. Enemies.Select(enemies.GetSettings).Where(settings => settings != null)], Delay);

    private static IEnumerable<SoldierType> ParseKind(string text)
    {
        var (count, name) = text.Contains('x') && char.IsDigit(text[0]) ? text.SplitIn('x') : ("1", text);
        return Enumerable.Repeat(Written.Kind<SoldierType>(name), ShortForm.Number(count));
    }
}

/// <summary>What the player can choose from before a wave.</summary>
internal sealed record Offer(IReadOnlyList<string> Items)
{
    private const string DeckHero = "H";
    private const string DeckSprinkler = "S";

    /// <summary>"Basic Tomato1 2H S": a basic sprinkler, a tomato of merge level 1, any two heroes and any sprinkler of the deck.</summary>
    public static Offer Parse(string text) =>
        new([.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(ParseItems)]);

    public override string ToString() => string.Join(' ', ShortForm.Count(Items, ""));

    public PlaceableGroup ToGroup(PlaceableSettingsRepository placeables) => new([.. Items.Select(item => item switch
    {
        DeckHero => new StoreItemData { isDeckItem = true, deckType = DeckType.Soldier },
        DeckSprinkler => new StoreItemData { isDeckItem = true, deckType = DeckType.Sprinkler },
        _ => new() { setting = Find(item, placeables) },
    })]);

    private static PlaceableSettings Find(string item, PlaceableSettingsRepository placeables)
    {
        if (Enum.TryParse<SprinklerType>(item, out var sprinkler))
            return placeables.GetSprinklerSettingsForData(sprinkler);

        var (hero, mergeLevel) = item.SplitNumber();
        return placeables.GetSoldierSettingsForData(Enum.Parse<SoldierType>(hero), mergeLevel);
    }

    private static IEnumerable<string> ParseItems(string text)
    {
        var name = text.TrimStart([.. "0123456789"]);
        if (name is not (DeckHero or DeckSprinkler) && !Enum.TryParse<SprinklerType>(name, out _))
            Written.Kind<SoldierType>(name.SplitNumber().Name);
        return Enumerable.Repeat(name, name == text ? 1 : int.Parse(text[..^name.Length]));
    }
}
