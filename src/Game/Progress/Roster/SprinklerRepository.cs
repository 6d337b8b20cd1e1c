namespace Sproutmere;

/// <summary>All sprinklers.</summary>
public sealed class SprinklerRepository
{
    private readonly UpgradeCostsSet _upgradeCosts;

    public SprinklerRepository(UpgradeCostsConfigProvider remoteCosts)
    {
        var roster = RosterSettings.Read();
        var rows = Table.Read<SprinklerRow>("sprinklers.csv");
        _upgradeCosts = new(CurrencyType.Tool, UpgradeSettings.Read().Sprinklers, rarity => rarity switch
        {
            Rarity.Common => remoteCosts.SprinklerCommon,
            Rarity.Uncommon => remoteCosts.SprinklerUncommon,
            Rarity.Rare => remoteCosts.SprinklerRare,
            Rarity.Epic => remoteCosts.SprinklerEpic,
            Rarity.Legendary => remoteCosts.SprinklerLegendary,
            Rarity.Mythical => remoteCosts.SprinklerMythical,
            _ => null,
        });
        Infos = [.. rows.Select(row => row.ToInfo())];
        Settings = [.. rows.Select(row => row.ToSettings(roster))];
    }

    public IReadOnlyList<SprinklerInfo> Infos { get; }
    public IReadOnlyList<PlaceableSettings> Settings { get; }

    public SprinklerInfo GetInfo(SprinklerType type) => Infos.FirstOrDefault(info => info.type == type);

    public PlaceableSettings GetSettings(SprinklerType type) => Settings.FirstOrDefault(settings => settings.sprinklerType == type);

    public CurrencyCardCostPair GetUpgradeCost(Rarity rarity, int level) => _upgradeCosts.GetUpgradeCost(rarity, level);

    public bool TryGetInfoByUnlockLevel(int level, out SprinklerInfo info)
    {
        info = Infos.FirstOrDefault(info => info.unlockLevel == level);
        return info.type != SprinklerType.Undefined;
    }

    public int GetUnlockedSprinklerCount(int level) => Infos.Count(info => info.unlockLevel <= level);
}
