using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a player sees who understands the boards: where a card does most, what to merge first, which blocker is worth its coins.</summary>
internal sealed class FieldSense(SilentGame game, bool opensRocks = true)
{
    // As good as so many young plants
    private const float OpenedSlot = 1.5f;
    private const float Coin = 0.3f;

    private const float WorthMoving = 0.2f; // of its strength

    public const float Growth = 2.4f; // of a plant with each merge level

    private Battle Stage => game.Service<StageManager>().ActiveStage;
    private IEnumerable<PlantSlot> PlantSlots => Stage.SlotsManagers.SelectMany(board => board.GetPlantSlots());
    private PlaceableSettingsRepository Plants => game.Service<PlaceableSettingsRepository>();

    /// <summary>Whether a plant could be put somewhere that needs no merge.</summary>
    public bool HasRoom => PlantSlots.Any(slot => !slot.IsBlocked() && !slot.IsOccupied());

    /// <summary>Where to put a card: onto its twin, if many others grow with it, or where it gets most water. Null for nowhere.</summary>
    public PlantSlot ChooseSlot(PlaceableSettings plant, bool merges = true) => PlantSlots
        .Where(slot => slot.TakesDrops && slot.CanPlaceSettings(plant) && (merges || !slot.IsOccupied()))
        .MaxBy(slot => slot.IsOccupied() ? 1000 + ValueOfMerge(slot, plant, from: null) : ValueOfPlace(slot));

    /// <summary>All pairs of equal plants, those first whose merge brings most.</summary>
    public IEnumerable<(PlantSlot From, PlantSlot To)> FindMerges() =>
        from slot in PlantSlots
        where slot.IsOccupied() && !slot.IsBlocked()
        from other in PlantSlots
        where other != slot && other.IsOccupied() && slot.SlottedPlaceable.CanMerge(other.SlottedPlaceable.Settings) && !other.IsBlocked()
        orderby ValueOfMerge(slot, slot.SlottedPlaceable.Settings, other) descending
        select (other, slot);

    /// <summary>The plant that gains most from a better place that is free, or null.</summary>
    public (PlantSlot From, PlantSlot To)? ChooseMove() => (
        from slot in PlantSlots
        where slot.IsOccupied() && !slot.IsBlocked()
        let level = slot.SlottedPlaceable.Settings.mergeLevel
        from free in PlantSlots
        where !free.IsOccupied() && !free.IsBlocked() && free.TakesDrops && free.CanPlaceSettings(slot.SlottedPlaceable.Settings)
        let gain = StrengthOn(free, level + RiseOn(free)) - StrengthOn(slot, level)
        where gain > StrengthOn(slot, level) * WorthMoving
        orderby gain descending
        select ((PlantSlot, PlantSlot)?)(slot, free)).FirstOrDefault();

    /// <summary>The rock whose plot is most worth its coins, or null. Soil and plants can be seen below all but surprises.</summary>
    public StandardBlocker ChooseBlocker(float coins)
    {
        if (!opensRocks)
            return null;

        var price = game.Service<SlotSettings>().costPerBlockerLevel;
        return PlantSlots
            .Where(slot => slot.IsBlocked() && slot.TakesDrops && slot.SlotsManager.HasWater(slot.Ring))
            .Select(slot => slot.Blocker).OfType<StandardBlocker>()
            .Where(blocker => blocker.Level * price <= coins && (!HasRoom || Gain(blocker) > 0)).MaxBy(Gain);

        float Gain(StandardBlocker blocker) => OpenedSlot + ValueBelow(blocker) - blocker.Level * price * Coin;
    }

    // A merge spreads: each neighbour it reaches grows a level too, which counts the more the further it is grown.
    private float ValueOfMerge(PlantSlot to, PlaceableSettings plant, PlantSlot from) =>
        ValueOfPlace(to) / 10 + to.SlotsManager.GetMergeNeighbors(to, Plants.GetMerged(plant)).Where(neighbor => neighbor != from).Sum(neighbor =>
            neighbor.IsBlocked() ? opensRocks ? (OpenedSlot + ValueBelow(neighbor.Blocker)) / neighbor.Blocker.Level : 0
            : neighbor.IsOccupied() ? MathF.Pow(2, neighbor.SlottedPlaceable.Settings.mergeLevel)
            : 0);

    /// <summary>What opens with a blocker, in young plants.</summary>
    private float ValueBelow(IBlocker blocker)
    {
        var slot = blocker.Slot;
        var rise = MathF.Pow(Growth, slot is UpgradePlantSlot ? slot.Soil.upgradeLevel : 0);
        var plant = slot.IsOccupied() ? MathF.Pow(Growth, slot.SlottedPlaceable.Settings.mergeLevel) : rise - 1;
        var gold = blocker is GoldenBlocker or GoldMineBlocker ? blocker.StartLevel * game.Service<SlotSettings>().goldenBlockerGoldPerLevel : 0;
        return plant + gold * Coin + (blocker is SurpriseBlocker ? rise : 0) + slot.GetWaterModifier() - 1;
    }

    private static float StrengthOn(PlantSlot slot, int mergeLevel) =>
        slot.SlotsManager.HasWater(slot.Ring) ? MathF.Pow(Growth, Math.Min(mergeLevel, MergeRule.HighestMergeLevel)) * slot.GetWaterModifier() : 0;

    /// <summary>The levels that the next plant there gains. Soil raises only the first.</summary>
    private static int RiseOn(PlantSlot slot) =>
        slot is UpgradePlantSlot && slot.GetSaveData() is UpgradePlantSlotSaveData { hasUsedUpgrade: false } ? slot.Soil.upgradeLevel : 0;

    private static float ValueOfPlace(PlantSlot slot) =>
        (slot.SlotsManager.HasWater(slot.Ring) ? 10 : 0) + slot.GetWaterModifier() * 4
        + (slot.IsOccupied() ? 0 : RiseOn(slot) * 4) - (int)slot.Ring;
}
