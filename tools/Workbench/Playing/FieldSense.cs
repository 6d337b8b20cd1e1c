using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a player sees who understands the boards: where a card does most, what to merge first, which blocker is worth its coins.</summary>
internal sealed class FieldSense(SilentGame game)
{
    private const float OpenedSlot = 1.5f; // as good as so many young plants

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

    /// <summary>The cheapest rock that the coins are enough for, or null.</summary>
    public StandardBlocker ChooseBlocker(float coins) => PlantSlots
        .Where(slot => slot.IsBlocked() && slot.TakesDrops).Select(slot => slot.Blocker).OfType<StandardBlocker>()
        .Where(blocker => blocker.Level * game.Service<SlotSettings>().costPerBlockerLevel <= coins)
        .MinBy(blocker => (blocker.Level, blocker.Slot.Ring));

    // A merge spreads: each neighbour it reaches grows a level too, which counts the more the further it is grown.
    private float ValueOfMerge(PlantSlot to, PlaceableSettings plant, PlantSlot from) =>
        ValueOfPlace(to) / 10 + to.SlotsManager.GetMergeNeighbors(to, Plants.GetMerged(plant)).Where(neighbor => neighbor != from).Sum(neighbor =>
            neighbor.IsBlocked() ? OpenedSlot / neighbor.Blocker.Level
            : neighbor.IsOccupied() ? MathF.Pow(2, neighbor.SlottedPlaceable.Settings.mergeLevel)
            : 0);

    private static float ValueOfPlace(PlantSlot slot) =>
        (slot.SlotsManager.HasWater(slot.Ring) ? 10 : 0) + slot.GetWaterModifier() * 4
        + (slot is UpgradePlantSlot && !slot.IsOccupied() ? slot.Soil.upgradeLevel * 4 : 0) - (int)slot.Ring;
}
