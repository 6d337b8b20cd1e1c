namespace TobHelper;

public enum UpgradeType
{
    Undefined = 0,
    Evolve = 1,
    FireRate = 2,
    Power = 3,
    Range = 4,
    Income = 5,
}

public sealed class UpgradeStorage
{
    public List<UpgradeSave> upgradeSaves = [];

    /// <summary>The record of an upgrade, a new one if it has none.</summary>
    public UpgradeSave GetUpgradeSave(UpgradeType type)
    {
        var save = upgradeSaves.Find(save => save.type == type);
        if (save == null)
            upgradeSaves.Add(save = new() { type = type });
        return save;
    }
}

public sealed class UpgradeSave
{
    public UpgradeType type;
    public int level = 1;

    // What the player had and paid last; -1 before the first purchase
    public float price = -1;
    public float value = -1;
}

partial class Data
{
    public UpgradeStorage upgrade = new();
}
