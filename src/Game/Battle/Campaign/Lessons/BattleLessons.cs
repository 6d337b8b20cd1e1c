using static TobHelper.LocalizationKey;

namespace TobTutorial;

/// <summary>What the campaign teaches between waves, and when.</summary>
public static class BattleLessons
{
    private static readonly SlotIndexPair FirstRock = new(RingType.Middle, 1);

    public static IEnumerable<SceneObject> Templates() => Create().Select(chain => chain.Put().Object);

    private static TutorialChain[] Create() =>
    [
        new WaveTutorialChain("FirstPlants", level: 1, wave: 0,
            new PlaceSprinklerTutorialStep(item: 0) { Text = place_sprinkler_tutorial, Delay = 0.5f },
            new PlacePlantTutorialStep(item: 1, new(RingType.Inner, 0)) { Text = place_plant_tutorial },
            new PlacePlantTutorialStep(item: 2, new(RingType.Inner, 2)),
            new PlacePlantTutorialStep(item: 3, new(RingType.Inner, 4)),
            new FightTutorialStep { Text = start_fight_tutorial }),
        new WaveTutorialChain("FirstMerge", level: 1, wave: 1,
            new MovePlantTutorialStep { Text = merge_plants_tutorial, Delay = 0.5f },
            new PlacePlantTutorialStep(item: 0, new(RingType.Inner, 2), other: new(RingType.Inner, 0)), // the merge has left one of them free
            new RerollTutorialStep { Text = reroll_tutorial },
            new TutorialStep { Text = fight_again_tutorial, TapToContinue = true }),
        new WaveTutorialChain("FirstBlocker", level: 2, wave: 0,
            new PlaceSprinklerTutorialStep(item: 0, pipes: 2) { Text = scramble_short_hose_info, Delay = 0.5f },
            new UnlockBlockerTutorialStep(FirstRock)
            {
                Text = unlock_blocker_tutorial, Delay = 0.5f, CustomBehaviours = [new WorldMaskIndexBehaviour(FirstRock)],
            }),
        new SparksTutorialChain("Sparks", new() { TapToContinue = true }),
        new FullscreenBlockerTutorialChain("Mechanic"),
        new HammerTutorialChain("Hammer",
            new ToolButtonTutorialStep<HammerManager, HammerButton> { Text = hammer_button_tutorial, Delay = 0.3f },
            new UseHammerStep { Text = hammer_use_tutorial }),
        new ShovelTutorialChain("Shovel",
            new ShovelTextStep { Text = shovel_tutorial, Delay = 0.3f, TapToContinue = true },
            new ToolButtonTutorialStep<ShovelManager, ShovelButton> { Text = shovel_button_tutorial },
            new ShoveDigStep(new(RingType.Middle, 0)) { Text = shovel_dig_tutorial },
            new ShovelPlantStep(new(RingType.Inner, 3)) { Text = shovel_plant_tutorial }),
    ];
}

/// <summary>A slot of the first farm's board, by its ring and its place in it.</summary>
public readonly record struct SlotIndexPair(RingType ring, int index)
{
    /// <summary>Null if the board has no such slot.</summary>
    public Slot Find(StageManager stageManager)
    {
        var board = stageManager.ActiveStage.SlotsManagers[0];
        return ring == RingType.Sprinkler ? board.GetSprinklerSlot(index) : board.GetPlantSlot(ring, index);
    }
}
