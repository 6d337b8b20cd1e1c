using LevelEditor;

namespace Sproutmere;

/// <summary>Builds the field of a level with its farms, as the level's layout describes them.</summary>
public sealed class LevelProcedural(Scene scene, PlaceableSettingsRepository placeables)
{
    private const float SharedBarnScale = 0.62f; // where farms share the field

    // By the rings of the board: beside it, and fully visible while the player builds.
    private static readonly (Vector2 Place, float Scale)[] Barns =
        [(WorldView.PointAt(296, 1506), 0.6f), (WorldView.PointAt(276, 1528), 0.74f), (WorldView.PointAt(172, 1592), 0.82f)];

    /// <param name="addFarm">Called with each farm before anything stands on its board.</param>
    public void GenerateLevel(LevelLayout layout, Action<BaseController> addFarm)
    {
        scene.Add(WorldView.Template(layout.background));
        foreach (var farm in layout.farms)
            BuildFarm(farm, isAlone: layout.farms.Count == 1, layout.background, addFarm);
    }

    private void BuildFarm(FarmData farm, bool isAlone, string world, Action<BaseController> addFarm)
    {
        var barn = BaseController.Template();
        var (place, scale) = isAlone ? Barns[farm.ring - RingType.Inner] : (FindSharedPlace(farm), SharedBarnScale);
        barn.Put(place.X, place.Y, scale);
        var board = SlotsManager.Template(farm.ring, barn);
        board.Transform.LocalPoint = farm.position;

        // A small board doesn't reach the end of the road.
        var yard = $"board/yard-{world}";
        if (farm.ring == RingType.Inner && Art.Exists(yard))
            board.Object.With(new Sprite { Picture = Art.Get(yard), Layer = BoardLayers.Yard }.Put(scale: BoardShape.Scale));
        foreach (var slot in farm.slots ?? [])
            PrepareSlot(board.CreateSlot(slot.ring, slot.index, slot.soil), slot);
        foreach (var sprinkler in farm.sprinklers ?? [])
            PrepareSprinkler(board.GetSprinklerSlots(), sprinkler);

        scene.Add(board.Object);
        addFarm(barn);
        board.Initialize();
    }

    // Below its board and a little outwards, so that there is room for another board in the middle.
    private static Vector2 FindSharedPlace(FarmData farm) =>
        farm.position.X == 0 ? new(0, 2.7f) : new(MathF.Sign(farm.position.X) * 1.2f, -5.6f);

    private void PrepareSlot(PlantSlot slot, SlotData data)
    {
        var (blocker, plant) = (data.blocker, data.prePlant);
        if (blocker.type != BlockerType.Undefined)
            slot.SetBlocker(blocker.type, blocker.level, blocker.surpriseData);
        if (plant.type != SoldierType.Undefined)
            slot.SetPrePlant(placeables.GetSoldierSettingsForData(plant.type, plant.level), plant.useDeckIfNotExists);
    }

    private void PrepareSprinkler(IReadOnlyList<SprinklerSlot> slots, SprinklerData data)
    {
        if (data.index >= slots.Count)
            return;
        if (data.fromDeck)
            slots[data.index].SetupStartDataFromDeck(data.level);
        else
            slots[data.index].SetupStartData(placeables.GetSprinklerSettings(data.type), data.level);
    }
}
