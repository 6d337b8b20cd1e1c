using LevelEditor;

namespace Sproutmere;

/// <summary>Builds the field of a level with its farms, as the level's layout describes them.</summary>
public sealed class LevelProcedural(
    Scene scene, PlaceableSettingsRepository placeables, BattleRules rules, BattleField field)
{
    private const float SharedBarnScale = 0.62f; // where farms share the field

    // Of two farms that fight each other: outwards, so that the heroes have the ground between the boards
    private static readonly Vector2 PlayersBarn = new(-6.33f, 0.55f);
    private static readonly Vector2 OpponentsBarn = new(6.33f, -2.4f);

    // By the rings of the board: beside it, and fully visible while the player builds.
    private static readonly (Vector2 Place, float Scale)[] Barns =
        [(WorldView.PointAt(296, 1506), 0.6f), (WorldView.PointAt(262, 1532), 0.66f), (WorldView.PointAt(158, 1596), 0.72f)];

    /// <summary>Against an opponent, the first farm is the player's and all others are his.</summary>
    /// <param name="addFarm">Called with each farm before anything stands on its board.</param>
    public void GenerateLevel(LevelLayout layout, Action<BaseController> addFarm)
    {
        scene.Add(WorldView.Template(layout.background));
        foreach (var farm in layout.farms)
            BuildFarm(farm, FindPlace(farm, layout), CreateBarn(farm, layout), layout.background, addFarm);
    }

    // Several farms fill the field, and cards may cover its lower end.
    private Vector2 FindPlace(FarmData farm, LevelLayout layout) =>
        layout.farms.Count > 1 || rules.BuildsDuringFight ? farm.position : farm.position + new Vector2(0, field.Settings.BoardHeights[farm.ring - RingType.Inner]);

    private BaseController CreateBarn(FarmData farm, LevelLayout layout)
    {
        if (rules.HasOpponent)
        {
            var isOpponents = farm != layout.farms[0];
            var side = isOpponents ? OpponentsBarn : PlayersBarn;
            return BaseController.ForDuel(isOpponents).Put(side.X, side.Y, SharedBarnScale);
        }

        var (place, scale) = layout.farms.Count == 1 ? Barns[farm.ring - RingType.Inner] : (FindSharedPlace(farm), SharedBarnScale);
        return BaseController.Template().Put(place.X, place.Y, scale);
    }

    private void BuildFarm(FarmData farm, Vector2 place, BaseController barn, string world, Action<BaseController> addFarm)
    {
        var board = SlotsManager.Template(farm.ring, barn);
        board.Transform.LocalPoint = place;

        if (FindGround(farm, barn, world) is { } ground)
            board.Object.With(new Sprite { Picture = ground, Layer = BoardLayers.Yard }.Put(scale: BoardShape.Scale));
        foreach (var slot in farm.slots ?? [])
            PrepareSlot(board.CreateSlot(slot.ring, slot.index, slot.soil), slot);
        foreach (var sprinkler in farm.sprinklers ?? [])
            PrepareSprinkler(board.GetSprinklerSlots(), sprinkler);

        scene.Add(board.Object);
        addFarm(barn);
        board.Initialize();
    }

    /// <summary>What lies below a board, or null.</summary>
    private static Picture FindGround(FarmData farm, BaseController barn, string world)
    {
        if (barn.IsInDuel)
            return Art.Get(barn.IsPvPEnemy() ? "board/mat-enemy" : "board/mat-player");

        // A small board doesn't reach the end of the road, and one beside the road has none.
        var yard = $"board/yard-{world}{(farm.position == default ? "" : "-aside")}";
        return farm.ring == RingType.Inner && Art.Exists(yard) ? Art.Get(yard) : null;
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
            slots[data.index].SetupStartData(placeables.GetSprinklerSettingsForData(data.type), data.level);
    }
}
