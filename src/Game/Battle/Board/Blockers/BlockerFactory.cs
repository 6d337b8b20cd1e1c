using LevelEditor;

namespace Sproutmere;

/// <summary>Makes the blockers that a level puts on its slots.</summary>
public sealed class BlockerFactory(PlaceableSettingsRepository placeables)
{
    public IBlocker Create(BlockerType type, PlantSlot slot, int level, SurpriseBlockerData surprise)
    {
        IBlocker blocker = type switch
        {
            BlockerType.Golden => new GoldenBlocker(),
            BlockerType.GoldMine => new GoldMineBlocker(),
            BlockerType.Frozen => new IceBlocker(),
            BlockerType.Surprise => new SurpriseBlocker(surprise, placeables.GetSoldierSettingsForData(surprise.soldier, 0)),
            BlockerType.Lock => new LockBlocker(),
            _ => new StandardBlocker(),
        };
        blocker.Build(slot, type == BlockerType.Frozen ? Math.Min(level, IceBlocker.HighestLevel) : level);
        slot.Object.Add(blocker.Object);
        return blocker;
    }
}
