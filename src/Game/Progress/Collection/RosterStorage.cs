using Newtonsoft.Json;

namespace TobHelper;

/// <summary>The player's heroes or sprinklers, and their levels.</summary>
public abstract class RosterStorage<T> where T : struct, Enum
{
    /// <summary>In the order in which they came.</summary>
    [JsonProperty("_unlockeds")] public List<T> unlockeds = [];

    /// <summary>Unlocked, but not shown to the player yet.</summary>
    [JsonProperty("_unannounced")] public List<T> unannounced = [];

    [JsonProperty("_saves")] public List<LevelSave<T>> saves = [];

    /// <summary>Unlocks it without a popup or signal.</summary>
    public void Unlock(T type)
    {
        if (!unlockeds.Contains(type))
            unlockeds.Add(type);
    }

    public LevelSave<T> GetSave(T type)
    {
        var save = saves.Find(save => save.type.Equals(type));
        if (save == null)
            saves.Add(save = new() { type = type });
        return save;
    }
}

public sealed class LevelSave<T>
{
    public T type;
    public int level = 1;
}

public sealed class SoldierStorage : RosterStorage<SoldierType>;

public sealed class SprinklerStorage : RosterStorage<SprinklerType>;

partial class Data
{
    public SoldierStorage soldier = new();
    public SprinklerStorage sprinkler = new();
}
