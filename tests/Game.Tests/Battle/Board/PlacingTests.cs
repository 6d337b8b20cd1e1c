using System.Numerics;
using LevelEditor;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PlacingTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<object> _signals = [];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Carrot1=I3;Carrot1=M5", 2, null)]
    [InlineData("Carrot1=I3;Carrot2=M5", 2, false)]
    [InlineData("Carrot1=I3;Tomato1=M5", 1, true)]
    [InlineData("Carrot19=I3;Carrot19=M5", 19, null)]
    public void EqualPlantsMergeAndOthersSayWhyNot(string plants, int level, bool? explanation)
    {
        var board = BoardSample.Open(_game, plants);
        _game.Signals.Subscribe<MergeInfoSignal>(signal => _signals.Add(signal.isSameType));
        board.Drag("I3", "M5");
        board.Drop();

        Assert.Equal(level, board["M5"].SlottedPlaceable.Settings.mergeLevel);
        Assert.Equal(level == 2 && explanation == null, !board["I3"].IsOccupied());
        Assert.Equal(explanation is { } isSameType ? [isSameType] : Array.Empty<object>(), _signals);
    }

    /// <summary>The heads of plants reach over the slots behind them, and over the grass in the middle.</summary>
    [Fact]
    public void ThePlantThatIsTouchedIsThePlantThatIsMeant()
    {
        for (var sector = 0; sector < BoardShape.Sectors; sector++)
        {
            var (target, next) = ($"I{sector}", $"I{(sector + 1) % BoardShape.Sectors}");
            var others = Enumerable.Range(0, BoardShape.Sectors).Select(other => $"I{other}").Except([target, next]);
            var rocks = $"Standard1={string.Join(' ', others)}";
            var board = BoardSample.Open(_game, $"Carrot={target} O{sector};Mushroom={next}", rocks);
            foreach (var place in new[] { -40, 0, 40 }.Select(side => At(next, side, 30)))
            {
                Assert.Same(board[next].SlottedPlaceable, board.Board.FindPlant(place));
                Assert.Null(_game.Loop.Pointer.AreaAt(_game.Loop.Display.ToScreen(place))); // no rock beside it is paid instead
            }

            board.Drag($"O{sector}", target);
            _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(At(target, 0, 85)));
            _game.RunFrames(2);
            board.Drop();
            Assert.Equal((target, 1), (target, board[target].SlottedPlaceable.Settings.mergeLevel));

            Vector2 At(string slot, float x, float y) => Vector2.Transform(new(x, y), board[slot].SlottedPlaceable.Transform.ToWorld);
        }
    }

    [Theory]
    [InlineData("M2", 46, 67)] // the cap of the mushroom, before a rock
    [InlineData("M2", -31, 106)] // its edge
    [InlineData("M1", -55, 91)] // the corner of the broccoli's head, beside the tag of a rock
    [InlineData("M4", 71, 15)] // the badge of a plant, before the rock beside it
    [InlineData("O2", 0, 62)] // the lid of the jar, over the mushroom's slot
    public void WhatReachesOverAnotherSlotIsStillPressed(string slot, float x, float y)
    {
        var board = BoardSample.Open(_game, "Mushroom8=M2 M4;Broccoli8=M1", "Standard1=I1 I2 I4;Frozen3=O2");
        var place = board[slot].Transform.Point + new Vector2(x, y) * BoardShape.Scale;
        var blocker = _game.Loop.Pointer.AreaAt(_game.Loop.Display.ToScreen(place));
        Assert.Same(board[slot], blocker?.Object.FindAbove<PlantSlot>() ?? board.Board.FindPlant(place)?.Slot);
    }

    [Fact]
    public void AnExplanationStaysForWhoReadsSlowlyUntilTheNextPress()
    {
        BoardSample.Open(_game, "Carrot1=I3");
        Assert.InRange(SecondsUntilGone(new MergeInfoSignal(true), _game.Find<MergeInfoPopup>()), 3, 4.5f); // 7 words
        var (rock, info) = (new BlockerInfoSignal(BlockerType.Standard), _game.Find<BlockerInfoPopup>());
        Assert.InRange(SecondsUntilGone(rock, info), 7.5f, 9); // 15
        Assert.InRange(SecondsUntilGone(rock, info, pressAfter: 1), 1, 2);

        float SecondsUntilGone<T>(T signal, IInfoPopup explanation, float pressAfter = float.MaxValue)
        {
            _game.Do(() => _game.Signals.Fire(signal));
            var seconds = 0f;
            for (; explanation.IsActive; seconds += 0.1f)
            {
                if (seconds >= pressAfter)
                    _game.Click(new Vector2(540, 1900));
                _game.RunSeconds(0.1f);
            }

            return seconds;
        }
    }

    [Fact]
    public void NoExplanationCoversTheSettingsANewLevelOrALesson()
    {
        var board = BoardSample.Open(_game, "Carrot1=I3;Tomato1=M5");
        var explanation = _game.Find<MergeInfoPopup>();
        Explain();
        Assert.True(explanation.IsActive);
        Assert.Null(_game.Loop.Pointer.AreaAt(explanation.Object.ScreenBox.Centre)); // the next drag may begin below it

        _game.Do(explanation.Hide); // it takes its time, until a new level comes
        _game.Signals.Fire(new GameplayPauseSignal(true));
        _game.Loop.Time.Scale = 0;
        _game.RunSeconds(0.2f);
        Assert.False(explanation.IsActive);
        _game.Loop.Time.Scale = 1;
        Explain(); // the plant was still in the player's hand
        Assert.False(explanation.IsActive);

        _game.Signals.Fire(new GameplayPauseSignal(false));
        Explain();
        Assert.True(explanation.IsActive);
        _game.Loop.Input.Press(Key.Escape); // opens the settings
        _game.Loop.Input.Release(Key.Escape);
        _game.RunSeconds(0.5f);
        Assert.False(explanation.IsActive);

        Explain();
        Assert.True(explanation.IsActive);
        _game.Signals.Fire(new TutorialBubbleSignal(true));
        _game.RunSeconds(0.5f);
        Assert.False(explanation.IsActive);
        Explain();
        Assert.False(explanation.IsActive);

        void Explain()
        {
            board.Drag("I3", "M5");
            board.Drop();
        }
    }

    [Fact]
    public void APlantFromTheBoardNeverMovesToAnEmptySlot()
    {
        var board = BoardSample.Open(_game, "Carrot=I3");
        board.Drag("I3", "M5");
        Assert.False(board["I3"].Contents.Active);

        board.Drop();
        Assert.True(board["I3"].Contents.Active);
        Assert.False(board["M5"].IsOccupied());
        AssertSaid("Plants only move to merge");

        board.Drag("I3", "M6");
        board.Drop();
        AssertSaid("Plants only move to merge"); // not twice, one over the other
    }

    [Fact]
    public void APlantThatIsGrabbedAgainOnItsWayHomeLeavesItsSlot()
    {
        var board = BoardSample.Open(_game, "Carrot=I3");
        board.Drag("I3", "M5");
        _game.Loop.Input.Release();
        _game.RunFrames(3);
        board.Drag("I3", "M5");
        Assert.False(board["I3"].Contents.Active);
    }

    [Theory]
    [InlineData(SprinklerType.Fast, "Same kind only")]
    [InlineData(SprinklerType.Basic, "Max")] // the pipes are as long as they can be
    public void ASprinklerThatDoesNotFitSaysWhyNot(SprinklerType type, string reason)
    {
        var board = BoardSample.Open(_game, sprinkler: "Basic:3");
        board.Drag(_game.Service<SprinklerRepository>().GetSettings(type), "I3");
        board.Drop();
        AssertSaid(reason);
    }

    [Fact]
    public void ALostFarmTakesNoSprinkler()
    {
        var board = BoardSample.Open(_game, sprinkler: "Basic:0");
        _game.Do(() => board.Board.BaseController.HealthTarget.ForceDamage(float.MaxValue));
        board.Drag(_game.Service<SprinklerRepository>().GetSettings(SprinklerType.Basic), "I3");
        board.Drop();
        Assert.True(_game.Service<DragDropController>().CanPickPath); // the hand is free again
        Assert.All(board.Board.GetSprinklerSlots(), slot => Assert.Equal(0, slot.PipeCount));
    }

    [Fact]
    public void ATapAsksAboutTheHero()
    {
        var board = BoardSample.Open(_game, "Carrot=I3");
        _game.Signals.Subscribe<ShowCharacterInfoMiniPopupSignal>(signal => _signals.Add(signal.Settings.soldierType));
        _game.Signals.Subscribe<PlaceableActivatedSignal>(signal => _signals.Add(signal));
        board.Tap("I3");
        Assert.Equal([SoldierType.Carrot], _signals);
    }

    [Fact]
    public void ATapRightAfterAMergeAsksAboutTheNewHero()
    {
        var board = BoardSample.Open(_game, "Carrot=I3 M5");
        _game.Signals.Subscribe<ShowCharacterInfoMiniPopupSignal>(signal => _signals.Add(signal.Settings.mergeLevel));
        board.Drag("I3", "M5");
        _game.Loop.Input.Release();
        _game.RunFrames(2);
        board.Tap("M5");
        Assert.Equal([1], _signals);
    }

    [Fact]
    public void ATapOnFreeEarthSaysWhatItDoes()
    {
        var board = BoardSample.Open(_game, "Carrot=I3", "Standard2=I1", "Dry=M5 I3 I1;Water=M6;Upgrade2=M7");
        _game.Signals.Subscribe<SoilInfoSignal>(signal => _signals.Add(signal.type));
        foreach (var slot in (string[])["M5", "M6", "M7", "M1", "I3", "I1", "O1"])
            board.Tap(slot);
        Assert.Equal([SoilType.Dry, SoilType.Water, SoilType.Upgrade, SoilType.Standard], _signals); // the last one has no water

        board.Drag("I3", "M5"); // no tap
        board.Drop();
        _game.Do(() => board["M7"].TryTake(board["I3"].SlottedPlaceable.Settings));
        _game.Do(board["M7"].Empty);
        board.Tap("M7"); // is like any other now
        Assert.Equal(4, _signals.Count);

        _game.Loop.Input.MovePointer(Vector2.Zero);
        _game.RunFrames(1);
        _game.Do(() => _game.Service<DragDropController>().ActivatePlaceable(_game.Service<SprinklerRepository>().Settings[0]));
        _game.RunFrames(1); // a tap leaves it in hand
        board.Tap("M5");
        board.Tap("M5"); // a double click
        Assert.True(_game.Service<DragDropController>().CanPickPath);
        Assert.Equal(4, _signals.Count);
    }

    [Fact]
    public void ATapOnACardLeavesItsPlantInHandUntilTheNextPress()
    {
        using var game = new SilentGame();
        game.Reach(12);
        new ScriptedPlayer(game).Start();
        game.RunSeconds(1);
        var (offer, board) = (game.Find<PlaceableSelectionPopup>(), game.Service<StageManager>().ActiveStage.SlotsManagers[0]);
        var free = board.GetPlantSlots().First(slot => !slot.IsBlocked() && !slot.IsOccupied());
        var rock = board.GetPlantSlots().First(slot => slot.Blocker is StandardBlocker);
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.Coin, 50));
        var cards = Enumerable.Range(0, PlaceableSelectionPopup.CardCount).Select(offer.GetView)
            .Where(card => card.Settings.type == PlaceableType.Plant).Take(2).ToArray();

        game.Do(() => game.Signals.Fire(new SuperMergeSignal(SoldierType.Carrot))); // nobody has to wait for its banner
        Tap(cards[0]);
        Tap(cards[1]); // he would rather have this one
        Assert.Equal([false, true], cards.Select(card => card.IsHidden));
        DoubleClick(free);
        Assert.Equal(cards[1].Settings, free.SlottedPlaceable.Settings);
        Assert.False(game.Find<CharacterInfoMiniPopup>().Shown);

        Tap(cards[0]);
        DoubleClick(rock.Blocker);
        Assert.Equal([false, true], cards.Select(card => card.IsHidden));
        Assert.True(rock.IsBlocked()); // the press was for the plant

        Tap(cards[0]);
        DoubleClick(offer.FightButton);
        Assert.Equal((false, true), (cards[0].IsHidden, offer.Shown)); // there is still something to plant

        var others = board.GetPlantSlots().Where(slot => !slot.IsBlocked() && !slot.IsOccupied()).Take(3).ToArray();
        TapAndDrag(from: cards[0].ScreenPoint - new Vector2(0, 170), others[0]); // beside the card
        game.Do(() => offer.SetupForLevel([.. cards.Concat(cards).Select(card => card.Settings)]));
        game.RunSeconds(1);
        TapAndDrag(from: others[1].ScreenPoint, others[2]);
        Assert.False(others[1].IsOccupied());

        void TapAndDrag(Vector2 from, PlantSlot to)
        {
            Tap(cards[0]);
            game.Loop.Input.MovePointer(from);
            game.Loop.Input.Press(); // he drags it after all
            game.RunFrames(2);
            game.Loop.Input.MovePointer(to.ScreenPoint);
            game.RunFrames(2);
            game.Loop.Input.Release();
            game.RunFrames(2);
            Assert.Equal(cards[0].Settings, to.SlottedPlaceable?.Settings);
        }

        void DoubleClick(IPart part)
        {
            game.Click(part.ScreenPoint);
            game.RunSeconds(0.4f); // a slow one
            game.Loop.Input.Press();
            game.RunSeconds(0.15f);
            game.Loop.Input.Release();
            game.RunSeconds(0.6f);
        }

        void Tap(IPart part)
        {
            game.Click(part.ScreenPoint);
            game.RunSeconds(0.6f);
        }
    }

    [Fact]
    public void WhoStopsTheGameWhileHeDragsPutsThePlantBack()
    {
        var board = BoardSample.Open(_game, "Carrot1=I0 O1");
        board.Drag("I0", "O1");
        _game.Open<SettingsPopup>();
        Assert.Equal((0, true), (_game.Loop.Time.Scale, board["I0"].Contents.Active));
        board.Drop();
        Assert.Equal(1, board["O1"].SlottedPlaceable.Settings.mergeLevel);
    }

    [Fact]
    public void NoSprinklerStaysBehindTheWindowThatSentItBack()
    {
        BoardSample.Open(_game, "Carrot=I3");
        var hand = _game.Service<DragDropController>();
        _game.Do(() => hand.ActivatePlaceable(_game.Service<SprinklerRepository>().Settings[0]));
        _game.Loop.Time.Scale = 0;
        _game.Do(hand.CancelActiveDrag);
        _game.RunSeconds(0.5f);
        Assert.Empty(hand.Object.FindAll<PlaceableSprinkler>());
    }

    // The merged carrot spreads clockwise: a plant there grows, whoever it is, and a blocker loses a level.
    [Theory]
    [InlineData("Tomato4=M6", "", 5)]
    [InlineData("", "Standard3=M6", 2)]
    [InlineData("", "Lock3=M6", 2)] // counts the merge itself, not its spreading
    public void AMergeReachesItsNeighbour(string plants, string blockers, int level)
    {
        var board = BoardSample.Open(_game, $"Carrot2=I3 M5;{plants}", blockers);
        _game.Signals.Subscribe<PlantMergeSignal>(signal => _signals.Add(signal));
        board.Drag("I3", "M5");
        board.Drop();

        Assert.Equal(level, plants == "" ? board["M6"].Blocker.Level : board["M6"].SlottedPlaceable.Settings.mergeLevel);
        Assert.Single(_signals);
        Assert.True(_game.Service<DragDropController>().IsEnabled);
    }

    [Fact]
    public void SparksLandWhenTheNextPlantIsPressed()
    {
        var board = BoardSample.Open(_game, "Carrot2=I3 M5;Carrot1=I0 O1;Tomato4=M6");
        board.Drag("I3", "M5");
        _game.Loop.Input.Release();
        _game.RunFrames(3);
        Assert.False(_game.Service<DragDropController>().IsEnabled);

        board.Drag("I0", "O1");
        Assert.Equal(5, board["M6"].SlottedPlaceable.Settings.mergeLevel);
        board.Drop();
        Assert.Equal(2, board["O1"].SlottedPlaceable.Settings.mergeLevel);
    }

    [Fact]
    public void NoPlotStaysLitWhenASparkHasRaisedItsPlant()
    {
        var board = BoardSample.Open(_game, "Carrot2=I3 M5;Tomato4=M6 O1");
        var tomato = board["M6"].SlottedPlaceable.Settings;
        board.Drag("I3", "M5");
        _game.Loop.Input.Release();
        _game.RunFrames(3);
        board.Drag(tomato, "I0");
        Assert.Equal((5, false, true), (board["M6"].SlottedPlaceable.Settings.mergeLevel, IsLit("M6"), IsLit("O1")));

        bool IsLit(string slot) => board[slot].Object.FindAll<SlotGround>().Single().IsLit;
    }

    [Fact]
    public void WhoLetsGoWhileABossIsAnnouncedMergesNothingAfterwards()
    {
        var board = BoardSample.Open(_game, "Carrot1=I0 O1");
        var hand = _game.Service<DragDropController>();
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(board["I0"].SlottedPlaceable.Transform.Point));
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        hand.IsEnabled = false;
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(board["O1"].SlottedPlaceable.Transform.Point));
        board.Drop();
        hand.IsEnabled = true;
        _game.RunSeconds(1);
        Assert.Equal(1, board["O1"].SlottedPlaceable.Settings.mergeLevel);
    }

    [Fact]
    public void ABlockerOpensForItsPrice()
    {
        var board = BoardSample.Open(_game, "Asparagus=O2", "Standard2=M2"); // the tag hangs before the plant
        _game.Signals.Subscribe<BlockerInfoSignal>(signal => _signals.Add(signal.type));
        _game.Signals.Subscribe<BlockerUnlockedSignal>(signal => _signals.Add(signal.cost));
        board.Tap("M2");
        Assert.True(board["M2"].IsBlocked());

        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Coin, 50));
        _game.Loop.Input.MovePointer(board["M2"].ScreenPoint - new Vector2(0, 150));
        _game.RunFrames(1);
        var explanation = _game.Find<MergeInfoPopup>();
        _game.Do(() => _game.Signals.Fire(new MergeInfoSignal(true)));
        _game.RunSeconds(0.5f);
        Assert.True(explanation.Object.ScreenBox.Contains(board["M2"].ScreenPoint));
        board.Tap("M2");
        Assert.True(board["M2"].IsBlocked());
        _game.RunSeconds(0.5f);

        var card = _game.Ask(() => _game.Loop.Scene.Popup<ConfirmTooltip>());
        _game.Do(card.Show);
        _game.RunFrames(2);
        board.Tap("M2"); // only closes what the player has read
        Assert.True(board["M2"].IsBlocked());
        board.Tap("M2");
        Assert.False(board["M2"].IsBlocked());
        Assert.Equal(20, _game.Service<CurrencyManager>().Get(CurrencyType.Coin));
        Assert.Equal([BlockerType.Standard, 30], _signals);
    }

    [Fact]
    public void ASurpriseLeavesWhatItHid()
    {
        var board = BoardSample.Open(_game, blockers: "Surprise1>Tomato=M5");
        _game.Do(() => board["M5"].Blocker.ReduceBlocker(1, byHammer: true));
        _game.RunFrames(2);
        Assert.False(board["M5"].IsBlocked());
        Assert.Equal(SoldierType.Tomato, board["M5"].SlottedPlaceable.Settings.soldierType);
    }

    [Fact]
    public void ASurpriseCanHideGoldWithAPlantBelow()
    {
        var board = BoardSample.Open(_game, blockers: "Surprise1>Golden2>Tomato=M5");
        _game.Do(() => board["M5"].Blocker.ReduceBlocker(1, byHammer: true));
        _game.RunFrames(2);
        Assert.Equal((BlockerType.Golden, 2), (board["M5"].Blocker.BlockerType, board["M5"].Blocker.Level));
        Assert.Empty(board.Board.GetPlants());

        _game.Do(() => board["M5"].Blocker.ReduceBlocker(2, byHammer: true));
        _game.RunFrames(2);
        Assert.Equal(SoldierType.Tomato, board.Board.GetPlants().Single().Settings.soldierType);
    }

    [Theory]
    [InlineData("Surprise1>Tomato3")]
    [InlineData("Surprise1>Golden2>Tomato3")]
    [InlineData("Surprise1>Surprise1>Tomato")]
    public void ASurpriseWithWhatItCannotHideIsRefused(string written) =>
        Assert.Throws<FormatException>(() => BlockerData.Parse(written));

    [Fact]
    public void UpgradeSoilLiftsOnlyItsFirstPlant()
    {
        var board = BoardSample.Open(_game, soils: "Upgrade2=M5");
        var carrot = _game.Service<PlaceableSettingsRepository>().GetSoldierSettingsForData(SoldierType.Carrot, 1);
        Assert.Equal([3, 1], new[] { PlaceCarrot(), PlaceCarrot() });

        int PlaceCarrot()
        {
            _game.Do(board["M5"].Empty);
            board.Drag(carrot, "M5");
            board.Drop();
            return board["M5"].SlottedPlaceable.Settings.mergeLevel;
        }
    }

    [Fact]
    public void AnIdlePlayerIsShownWhatMerges()
    {
        var board = BoardSample.Open(_game, "Carrot=I1 I2;Tomato=M1 M2 M3;Corn=O1");
        _game.RunSeconds(2);
        Assert.Equal(["M1", "M2", "M3"], Glowing());

        _game.RunSeconds(4);
        Assert.Equal(["I1", "I2"], Glowing());

        _game.Loop.Input.Press();
        _game.RunFrames(1);
        Assert.Empty(Glowing());

        var carrot = board["I1"].SlottedPlaceable.Settings;
        _game.Do(() => _game.Service<DragDropController>().ActivatePlaceable(carrot));
        _game.RunFrames(2);
        _game.Loop.Input.Release(); // a tap leaves it in hand
        _game.RunSeconds(3);
        Assert.Empty(Glowing());

        IEnumerable<string> Glowing() =>
            from ring in "IMO"
            from sector in Enumerable.Range(0, BoardShape.Sectors)
            let slot = $"{ring}{sector}"
            where board[slot].SlottedPlaceable?.Object.FindAll<Engine.Effect>().Exists(effect => effect is { Name: "merge-hint", IsPlaying: true }) == true
            select slot;
    }

    private void AssertSaid(string words) =>
        Assert.Single(_game.Service<FloatingTextController>().Object.FindAll<Label>(), label => label.IsActive && label.Text == words);
}
