namespace Sproutmere.LuckyDefense;

/// <summary>The heroes whom luck can bring: those of the player's collection that have a part in this mode, at each rank.</summary>
public sealed class HeroPool : IInitializable
{
    private readonly Dictionary<(SoldierType Type, int Rank), Pool<Hero>> _pools = [];
    private readonly ILookup<Rarity, SoldierType> _types;
    private readonly HeroRepository _repository;
    private readonly SoldierManager _soldiers;
    private readonly BattleField _field;
    private readonly Randomness _random;

    public HeroPool(LuckyDefenseSettings settings, SoldierManager soldiers, BattleField field, Randomness random)
    {
        (_repository, _soldiers, _field, _random) = (settings.Heroes, soldiers, field, random);
        _types = soldiers.GetUnlockeds().Where(_repository.Heroes.ContainsKey).ToLookup(type => soldiers.GetInfo(type).rarity);
    }

    // The first of each kind is ready before anybody calls it.
    public void Initialize()
    {
        foreach (var type in _types.SelectMany(types => types))
            PoolOf(type, rank: 1);
    }

    public bool HasHero(Rarity rarity) => _types.Contains(rarity);

    /// <summary>The player's heroes of these rarities. If he has none, all that there are.</summary>
    public IEnumerable<SoldierType> GetTypes(IReadOnlyList<Rarity> rarities)
    {
        var own = rarities.SelectMany(rarity => _types[rarity]).ToArray();
        return own.Length > 0 ? own : _repository.Heroes.Keys.Where(type => rarities.Contains(_soldiers.GetInfo(type).rarity));
    }

    /// <summary>A hero of this rarity whose kind is suitable, still switched off; or null.</summary>
    public Hero TryGetRandom(Rarity rarity, Func<SoldierType, bool> isSuitable) =>
        _types[rarity].Where(isSuitable).ToArray() is { Length: > 0 } types ? Get(_random.Pick(types), rank: 1) : null;

    /// <summary>A hero, still switched off.</summary>
    public Hero Get(SoldierType type, int rank) => PoolOf(type, rank).Pop();

    private Pool<Hero> PoolOf(SoldierType type, int rank)
    {
        if (_pools.TryGetValue((type, rank), out var pool))
            return pool;

        var settings = _repository.GetSettings(_soldiers.GetSettings(type), rank, _soldiers.Repository.MaxUpgradeLevel);
        var rarity = _soldiers.GetInfo(type).rarity;
        var figure = _soldiers.GetVariantInfo(type).path;
        return _pools[(type, rank)] = new(() => Hero.Template(settings, rarity, figure), _field.Object, amount: 1);
    }
}
