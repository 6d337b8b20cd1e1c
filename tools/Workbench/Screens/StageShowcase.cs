using Sproutmere.Engine;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Workbench;

/// <summary>A battle in all its phases, as a player brings it about.</summary>
internal sealed class StageShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<PlaceableSelectionPopup>(null, game => Enter(game)),
        StateIn<PlaceableSelectionPopup>("placed", game => Enter(game).PlaceOffer()),
        StateIn<PlaceableSelectionPopup>("tools", game => EnterSecondWave(game)),
        StateIn<PlaceableSelectionPopup>("hammer", game => Use<HammerButton>(game)),
        StateIn<PlaceableSelectionPopup>("hammer-strikes", game => Use<HammerButton>(game, seconds: 0.05f, slot => slot.IsBlocked())),
        StateIn<PlaceableSelectionPopup>("shovel", game => Use<ShovelButton>(game)),
        StateIn<PlaceableSelectionPopup>("shovel-carries", game => Use<ShovelButton>(game, seconds: 0.45f, HasPlant, IsFree)),
        StateIn<PlaceableSelectionPopup>("no-room", game => FillBoard(game)),
        StateIn<PlaceableSelectionPopup>("free-reroll", game =>
        {
            Enter(game);
            game.Do(() => game.Service<RerollController>().FreeCount = 1);
        }),
        StateIn<PlaceableSelectionPopup>("extra", game =>
        {
            Enter(game).PlaceOffer();
            game.Do(() => game.Loop.Scene.Find<StoreSelectionRVController>().Show(prefersHot: true));
            game.RunSeconds(0.5f);
        }),
        StateIn<GamePanel>(null, game => Fight(game, 12)),
        StateIn<GamePanel>("late", game => Fight(game, 20)),
        StateIn<NotEnoughCoinPopup>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new ShowNotEnoughCoinPopupSignal(null, CurrencyType.Gem, 20, 1, 0)));
        }),
        StateIn<GameSpeedPopup>(null, game => Enter(game)),
        StateIn<CharacterInfoMiniPopup>(null, game =>
        {
            Enter(game).PlaceOffer();
            var plant = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0];
            game.Do(() => game.Signals.Fire(new ShowCharacterInfoMiniPopupSignal(plant.Settings, plant.ScreenPoint, null)));
        }),
        StateIn<MergeInfoPopup>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new MergeInfoSignal(true)));
        }),
        StateIn<TutorialPanel>("sparks", game =>
        {
            var player = Enter(game);
            player.PlaceOffer();
            game.Data.tutorial.areLessonsOff = false;
            var slot = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Slot;
            for (var merge = 0; merge < 3; merge++)
                game.Do(() => slot.TryMerge(slot.SlottedPlaceable.Settings, withNeighbors: true));
            player.Wait(6); // they have brought a perk
        }),
        StateIn<BlockerInfoPopup>(null, game =>
        {
            Enter(game);
            var nugget = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetActiveBlockers().First(blocker => blocker is GoldenBlocker);
            game.Click(game.Loop.Display.ToScreen(nugget.Transform.Point));
            game.RunSeconds(0.5f);
        }),
        StateIn<SoilInfoPopup>(null, game =>
        {
            Enter(game, level: 17);
            var plot = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlantSlots().First(slot => slot.HasInfo);
            game.Click(game.Loop.Display.ToScreen(plot.Transform.Point));
            game.RunSeconds(0.5f);
        }),
        StateIn<ExperienceHint>(null, game =>
        {
            Enter(game);
            game.Data.tutorial.areLessonsOff = false;
            game.Do(() => game.Service<ExpManager>().AddExp(5));
            game.RunSeconds(0.5f);
        }),
        StateIn<DryPlantHint>(null, game =>
        {
            game.Data.chapters = new();
            game.Reach(2);
            game.Data.tutorial.dryPlantHintShown = false;
            game.Data.tutorial.storeNotUsedHintShown = game.Data.tutorial.coinsNotUsedHintShown = true;
            var player = new ScriptedPlayer(game);
            player.Start();
            player.Wait(1);
            game.Do(() =>
            {
                var board = game.Service<StageManager>().ActiveStage.SlotsManagers[0];
                board.GetEmptyPlantSlot(RingType.Middle).TryTake(game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot));
            });
            game.Click(LocalizationKey.fight);
            game.RunSeconds(1.5f);
        }),
        StateIn<WitheredPlantHint>(null, game =>
        {
            game.Data.tutorial.witheredPlantHintShown = false;
            var player = Enter(game);
            game.Data.tutorial.areLessonsOff = false;
            player.PlaceOffer();
            game.Click(LocalizationKey.fight);
            game.RunSeconds(8);
            game.Do(() =>
            {
                var stage = game.Service<StageManager>().ActiveStage;
                stage.SlotsManagers[0].GetPlants()[0].HealthTarget.TakeDamage(9999, stage.EnemySoldiers[0]);
            });
            game.RunSeconds(0.7f);
        }),
        StateIn<SuperMergeView>(null, game =>
        {
            Enter(game);
            game.Do(() => game.Signals.Fire(new SuperMergeSignal(SoldierType.Broccoli)));
            game.RunSeconds(0.5f);
        }),
        StateIn<GamePanel>("boss", game =>
        {
            Enter(game);
            game.Do(() => game.Loop.Scene.Find<GamePanel>().ShowWave(5, 6, game.Service<EnemyRepository>().GetSettings(SoldierType.ZombieEggplantBoss)));
            game.RunSeconds(1);
        }),
    ];

    /// <summary>The middle of a fight, to be measured.</summary>
    public static SilentGame OpenFight()
    {
        var game = new SilentGame();
        Fight(game, 20);
        return game;
    }

    public static ScriptedPlayer Enter(SilentGame game, int level = 12)
    {
        game.Reach(level);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.Wait(1);
        return player;
    }

    private static void EnterSecondWave(SilentGame game)
    {
        Enter(game).PlaceOffer();
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Constructing, 1, 6)));
    }

    /// <summary>Plants on every free slot, and one more is offered.</summary>
    private static void FillBoard(SilentGame game)
    {
        EnterSecondWave(game);
        var board = game.Service<StageManager>().ActiveStage.SlotsManagers[0];
        var carrot = game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot);
        game.Do(() =>
        {
            foreach (var slot in board.GetPlantSlots().Where(IsFree))
                slot.Place(game.Service<PlaceableFactory>().Create(carrot), playSound: false);
            game.Find<PlaceableSelectionPopup>().SetupForLevel([carrot, carrot, carrot, carrot]);
        });
        game.RunSeconds(0.5f);
    }

    /// <summary>Takes a tool, and touches the first slot that fits each condition.</summary>
    private static void Use<T>(SilentGame game, float seconds = 0.3f, params Func<PlantSlot, bool>[] conditions) where T : ToolButton
    {
        EnterSecondWave(game);
        game.Click(game.Find<T>().Object);
        var board = game.Service<StageManager>().ActiveStage.SlotsManagers[0];
        foreach (var fits in conditions)
            game.Click(game.Loop.Display.ToScreen(board.GetPlantSlots().First(fits).Transform.Point));
        game.RunSeconds(seconds);
    }

    private static bool HasPlant(PlantSlot slot) => slot.IsOccupied() && !slot.IsBlocked();

    private static bool IsFree(PlantSlot slot) => !slot.IsOccupied() && !slot.IsBlocked();

    private static void Fight(SilentGame game, float seconds)
    {
        var player = Enter(game);
        player.PrepareWave();
        player.Wait(seconds);
    }
}
