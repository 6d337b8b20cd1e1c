using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ToolTests
{
    [Fact]
    public void AHammerBreaksABlockerOnce()
    {
        using var game = Open(out var board);
        var blocker = board.GetPlantSlot(RingType.Middle, 2).Blocker;
        var (hammer, button, level) = (game.Service<HammerManager>(), game.Find<HammerButton>().ScreenPoint, blocker.Level);
        game.Do(() => hammer.AddFree(1));

        game.Click(button);
        Assert.False(game.Find<ShovelButton>().Object.Find<BaseButton>().Interactable);
        Touch(game, blocker.Slot, height: 0.8f); // which reaches over the blocker behind
        Touch(game, blocker.Slot); // an impatient player
        game.RunSeconds(0.5f);
        game.Click(button); // who asks for the next one too early
        game.RunSeconds(0.3f);

        Assert.Equal(level - 1, blocker.Level);
        Assert.Equal((1, 1, false), (game.Data.hammer.amount, game.Data.hammer.usedCount, game.Data.hammer.isFirst));
        Assert.False(hammer.IsActive);
        game.Click(button);
        Assert.True(hammer.IsActive);
    }

    [Fact]
    public void AHammerCanBeDraggedLikeACard()
    {
        using var game = Open(out var board);
        var blocker = board.GetPlantSlot(RingType.Middle, 2).Blocker;
        var (hammer, level) = (game.Find<HammerButton>().ScreenPoint, blocker.Level);

        Drag(game, hammer, hammer - new Vector2(0, 65)); // an unsteady click that ends on its number
        Assert.True(game.Service<HammerManager>().IsActive);
        Drag(game, game.Find<ShovelButton>().ScreenPoint, new(540, 300)); // the player has only one hand
        game.Do(() => game.Loop.Back.GoBack());
        Assert.False(game.Service<HammerManager>().IsActive);
        Drag(game, hammer, new(540, 300)); // to the grass
        Assert.False(game.Service<HammerManager>().IsActive);
        Drag(game, hammer, blocker.Slot.ScreenPoint, underway: () => game.Open<SettingsPopup>()); // which hides the blocker
        Assert.False(game.Service<HammerManager>().IsActive);
        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(1);
        Drag(game, hammer, blocker.Slot.ScreenPoint);
        game.RunSeconds(2);

        Assert.Equal((level - 1, 0), (blocker.Level, game.Data.hammer.amount));
    }

    [Fact]
    public void ThePlantThatTheShovelHasChosenCanBeDraggedToItsNewPlot()
    {
        using var game = Open(out var board);
        var (from, to) = (board.GetPlantSlot(RingType.Inner, 2), board.GetPlantSlot(RingType.Middle, 3));
        game.Click(game.Find<ShovelButton>().Object);
        Drag(game, from.ScreenPoint - new Vector2(72, 36), from.ScreenPoint - new Vector2(90, 36)); // an unsteady click, which ends on the next plot
        game.RunSeconds(2);
        Assert.True(from.IsOccupied());
        Drag(game, from.ScreenPoint, new(540, 300)); // not there
        Drag(game, from.ScreenPoint, to.ScreenPoint, underway: () => game.Open<SettingsPopup>()); // nor through a window
        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(1);
        Assert.Equal((true, true), (from.IsOccupied(), game.Service<ShovelManager>().IsActive));

        Drag(game, from.ScreenPoint, to.ScreenPoint);
        game.RunSeconds(2);
        Assert.True(to.IsOccupied() && !from.IsOccupied());

        game.Data.shovel.amount = 1;
        game.Do(() => game.Find<ShovelButton>().UpdateButton());
        game.Click(game.Find<ShovelButton>().Object);
        Touch(game, to);
        Touch(game, to); // he has changed his mind
        Assert.False(game.Service<ShovelManager>().IsActive);
    }

    /// <summary>However the dig ends, the farm has as many plants as before.</summary>
    [Theory]
    [InlineData(2f, true)]
    [InlineData(0.5f, true)] // the battle goes on while the plant is in the air
    [InlineData(0.1f, false)] // and before it was dug up
    public void AShovelMovesAPlant(float seconds, bool hasMoved)
    {
        using var game = Open(out var board);
        var from = board.GetPlantSlots().First(slot => slot.IsOccupied());
        var to = board.GetPlantSlots().First(slot => !slot.IsOccupied() && !slot.IsBlocked());
        var (plant, count) = (from.SlottedPlaceable.Settings, board.GetPlants().Count);

        game.Click(game.Find<ShovelButton>().Object);
        Touch(game, from);
        Touch(game, to);
        game.RunSeconds(seconds);
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Playing, 1, 6)));
        game.RunSeconds(1);

        Assert.Same(plant, (hasMoved ? to : from).SlottedPlaceable.Settings);
        Assert.Equal(count, board.GetPlants().Count);
        Assert.False(game.Service<ShovelManager>().IsActive);
    }

    [Fact]
    public void AToolIsPutAwayWithAnyOtherPressOrEscape()
    {
        using var game = Open(out var board);
        var (shovel, hammer) = (game.Service<ShovelManager>(), game.Service<HammerManager>());
        Action[] ways =
        [
            () => game.Do(() => game.Loop.Back.GoBack()),
            () => Touch(game, board.GetPlantSlots().First(slot => slot.IsBlocked())),
            () =>
            {
                game.Click(game.Find<ShovelButton>().ScreenPoint);
                game.Click(game.Find<ShovelButton>().ScreenPoint);
            },
            () => game.Click(game.Find<PlaceableSelectionPopup>().GetView(0).ScreenPoint),
            () => game.Click(game.Find<HammerButton>().ScreenPoint),
            () => game.Click(game.FindWords(LocalizationKey.fight).ScreenPoint), // which doesn't begin yet
        ];
        foreach (var putAway in ways)
        {
            game.Click(game.Find<ShovelButton>().ScreenPoint);
            game.Click(game.Find<ShovelButton>().ScreenPoint); // many press twice
            Assert.True(shovel.IsActive);
            game.RunSeconds(1);
            putAway();
            game.RunSeconds(1);
            Assert.False(shovel.IsActive);
        }

        game.Click(game.Find<ShovelButton>().ScreenPoint);
        game.RunSeconds(1);
        Drag(game, game.Find<ShovelButton>().ScreenPoint, board.GetPlantSlots().First(slot => slot.IsOccupied()).ScreenPoint);
        Assert.True(shovel.IsActive); // it has chosen a plant
        Assert.Equal((false, 1, 1), (hammer.IsActive, game.Data.shovel.amount, game.Data.hammer.amount));
    }

    /// <summary>Many drag the plant that they have just chosen. The lesson was over then, and they had learnt nothing.</summary>
    [Fact]
    public void TheShovelStaysInHandUntilItsLessonIsDone()
    {
        using var game = Open(out var board);
        var shovel = game.Service<ShovelManager>();
        Assert.True(board.GetPlantSlot(RingType.Inner, 3).IsOccupied()); // so the lesson takes another plot
        var from = board.GetPlantSlots().First(slot => slot.IsOccupied());
        var to = board.GetPlantSlots().First(slot => !slot.IsOccupied() && !slot.IsBlocked());

        game.Click(game.Find<ShovelButton>().Object);
        shovel.SetTutorialState(true);
        Touch(game, from);
        Touch(game, from);
        Assert.True(shovel.IsActive);

        Touch(game, to);
        game.RunSeconds(3);
        Assert.True(to.IsOccupied() && !from.IsOccupied());
    }

    /// <summary>Nothing grows there, so neither the shovel nor a hint or a perk may lead the player to it.</summary>
    [Fact]
    public void AFarmThatHasFallenBesideAnotherIsOfNoUse()
    {
        using var game = new TestGame();
        game.Reach(27);
        new ScriptedPlayer(game).Start();
        var stage = game.Service<StageManager>().ActiveStage;
        game.Do(() => stage.Bases[0].HealthTarget.ForceDamage(float.MaxValue));
        var fallen = Free(stage.SlotsManagers[0]);
        Plant(SoldierType.Carrot, fallen[..2]);
        Assert.False(game.Ask(game.Service<MergeHintManager>().HasMergeableGroup));

        Plant(SoldierType.Tomato, Free(stage.SlotsManagers[1]));
        Assert.Equal(LocalizationKey.no_empty_slot_info, game.Ask(game.Service<ShovelManager>().FindObstacle));
        var perks = game.Ask(() => game.Service<PerkSceneManager>().GetEligiblePerks(count: 99));
        Assert.Equal([SoldierType.Tomato], perks.OfType<CharacterPerkData>().Select(perk => perk.TargetCharacterType).Distinct());

        var hammer = game.Service<HammerManager>();
        Assert.True(game.Ask(hammer.IsOnlyWayToRoom));
        game.Do(() => stage.SlotsManagers[1].GetActiveBlockers().ToList().ForEach(blocker => blocker.ReduceBlocker(9, byHammer: true)));
        Plant(SoldierType.Tomato, Free(stage.SlotsManagers[1]));
        Assert.Equal((true, false), (game.Ask(hammer.HasBlockers), game.Ask(hammer.IsOnlyWayToRoom)));

        static PlantSlot[] Free(SlotsManager board) => [.. board.GetPlantSlots().Where(slot => !slot.IsOccupied() && !slot.IsBlocked())];

        void Plant(SoldierType hero, PlantSlot[] slots) => game.Do(() =>
        {
            foreach (var slot in slots)
                slot.Place(game.Service<PlaceableFactory>().Create(game.Service<SoldierRepository>().GetPlaceableSetting(hero)), playSound: false);
        });
    }

    [Fact]
    public void APriceThatChangesDuringABattleHoldsOnceThePlayerHasSeenIt()
    {
        using var server = new LiveOpsServer(LiveOpsServer.Say("404 Not Yet", ""));
        const string Held = """{ "ConfigHash": "old", "Config": { "hammer_rv_enabled": false } }""";
        using var game = Open(out _, LiveOpsTests.Open(server, Held));
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.Gem, 100));
        game.Data.hammer.amount = 0;
        game.Do(() => game.Find<HammerButton>().UpdateButton());

        game.Click(game.Find<HammerButton>().Object);
        server.Answer = LiveOpsServer.Values("""{ "hammer_rv_enabled": false, "hammer_cost": 35 }""");
        LiveOpsTests.Fetch(game);
        game.Click("<sprite=3> 20");
        Assert.Equal(80, game.Service<CurrencyManager>().Get(CurrencyType.Gem));

        game.Data.hammer.amount = 0;
        game.Do(() => game.Find<HammerButton>().UpdateButton());
        game.RunSeconds(1);
        game.Click(game.Find<HammerButton>().Object);
        game.Click("<sprite=3> 35");
        Assert.Equal(45, game.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    [Fact]
    public void WhoPutsAPlantBackWithAPressOnTheHammerPaysForNone()
    {
        using var game = Open(out var board);
        var offer = game.Find<PlaceableSelectionPopup>();
        var carrot = game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot);
        game.Do(() => offer.SetupForLevel([carrot, carrot, carrot, carrot]));
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.SkipIts, 2));
        game.Data.hammer.amount = 0;
        game.Do(() => game.Find<HammerButton>().UpdateButton());
        game.RunSeconds(1);

        game.Click(offer.GetView(3).ScreenPoint);
        Assert.False(game.Service<DragDropController>().CanPickPath);
        game.Click(game.Find<HammerButton>().ScreenPoint);
        game.RunSeconds(1);
        Assert.True(game.Service<DragDropController>().CanPickPath);
        Assert.Equal(2, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));

        game.Do(() => game.Find<CharacterInfoMiniPopup>().Show(carrot, screenPoint: default, onHide: null)); // above, beside the hammer
        game.RunSeconds(1);
        game.Click(game.Find<HammerButton>().ScreenPoint); // only closes it
        game.RunSeconds(1);
        Assert.Equal(2, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));

        game.Loop.Hear(WindowNews.FocusGained); // he only wanted to see the game
        game.Click(game.Find<HammerButton>().ScreenPoint);
        game.RunSeconds(1);
        Assert.Equal(2, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));

        game.Click(game.Find<HammerButton>().ScreenPoint);
        game.RunSeconds(1);
        Assert.Equal(1, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));

        // Nor does who would find nothing to use it on.
        game.Data.hammer.amount = 0;
        game.Do(() => board.GetActiveBlockers().ToList().ForEach(blocker => blocker.ReduceBlocker(9, byHammer: true)));
        game.Do(() => game.Find<HammerButton>().UpdateButton());
        game.RunSeconds(1);
        game.Click(game.Find<HammerButton>().ScreenPoint);
        game.RunSeconds(1);
        Assert.Equal(1, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));
    }

    [Fact]
    public void NobodyIsShownWhatMergesWhileHeHasAToolInHand()
    {
        using var game = Open(out var board);
        var carrot = game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot);
        foreach (var slot in board.GetPlantSlots().Where(slot => !slot.IsOccupied() && !slot.IsBlocked()).Take(2).ToArray())
            game.Do(() => slot.Place(game.Service<PlaceableFactory>().Create(carrot), playSound: false));
        game.RunSeconds(3);
        Assert.True(IsShown());

        game.Click(game.Find<ShovelButton>().ScreenPoint);
        game.RunSeconds(3);
        Assert.False(IsShown());

        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(3);
        Assert.True(IsShown());

        bool IsShown() => board.Object.FindAll<SlotGround>().Any(ground => ground.IsLit);
    }

    [Fact]
    public void TheHammerCallsAttentionWhenPlantsHaveNoRoom()
    {
        using var game = Open(out var board);
        var offer = game.Find<PlaceableSelectionPopup>();
        var carrot = game.Service<SoldierRepository>().GetPlaceableSetting(SoldierType.Carrot);
        game.Do(() => offer.SetupForLevel([carrot, carrot, carrot, carrot]));
        Assert.False(IsSuggested());

        game.Do(() =>
        {
            foreach (var slot in board.GetPlantSlots().Where(slot => slot.CanPlaceSettings(carrot) && !slot.IsOccupied()))
                slot.Place(game.Service<PlaceableFactory>().Create(carrot), playSound: false);
            game.Signals.Fire(new PlaceableDroppedSignal());
        });
        Assert.True(IsSuggested());

        game.Do(() => board.GetActiveBlockers()[0].ReduceBlocker(9, byHammer: true));
        Assert.False(IsSuggested());

        bool IsSuggested() => game.Find<HammerButton>().Object.Find<Rotator>().IsActive;
    }

    private static TestGame Open(out SlotsManager board, TestGame game = null)
    {
        game ??= new();
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.PlaceOffer();
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Constructing, 1, 6)));
        game.RunSeconds(1);
        board = game.Service<StageManager>().ActiveStage.SlotsManagers[0];
        return game;
    }

    private static void Drag(TestGame game, Vector2 from, Vector2 to, Action underway = null)
    {
        foreach (var point in new[] { from, Vector2.Lerp(from, to, 0.5f), to })
        {
            game.Loop.Input.MovePointer(point);
            game.Loop.Input.Press();
            game.RunFrames(1);
        }

        underway?.Invoke();
        game.Loop.Input.Release();
        game.RunFrames(1);
    }

    /// <param name="height">World units above the middle of the slot.</param>
    private static void Touch(TestGame game, PlantSlot slot, float height = 0) =>
        game.Click(game.Loop.Display.ToScreen(slot.Transform.Point + new Vector2(0, height)));
}
