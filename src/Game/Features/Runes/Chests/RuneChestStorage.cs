namespace Core;

public sealed class RuneChestStorage
{
    public List<RuneChestSave> saves = [];

    public RuneChestSave GetSave(RuneChestType type)
    {
        var save = saves.Find(save => save.type == type);
        if (save == null)
            saves.Add(save = new() { type = type });
        return save;
    }
}

public sealed class RuneChestSave
{
    public RuneChestType type;

    /// <summary>UTC.</summary>
    public DateTime lastFreeClaimAt;

    /// <summary>The runes that were ever asked of it.</summary>
    public int openCount;
}
