using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class BoardTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>What is left of its water when a hero comes is lost. Of a long frame, that would be more.</summary>
    [Fact]
    public void PlantsGrowAsManyHeroesOnASlowComputer()
    {
        Assert.Equal(CountHeroes(framesPerSecond: 60), CountHeroes(framesPerSecond: 15));

        int CountHeroes(int framesPerSecond)
        {
            using var game = new TestGame();
            var count = 0;
            game.Signals.Subscribe<PlayerSoldierSpawnedSignal>(_ => count++);
            BoardSample.Open(game, "Tomato=I1 I3", sprinkler: "Fast:2").Fight(0);
            for (var frame = 0; frame < 60 * framesPerSecond; frame++)
                game.Loop.Step(1.0 / framesPerSecond);
            return count;
        }
    }

    [Theory]
    [InlineData("M3", "M4 M5", "clockwise 2")]
    [InlineData("M0", "M7 M6", "counterClockwise 2")]
    [InlineData("I3", "M3 O3", "up 3")] // there is nothing beyond the last ring
    [InlineData("I3", "M4 O5", "cwUp 2")]
    [InlineData("O0", "M7", "counterCwDown 1")]
    [InlineData("M0", "M1 M2 M3 M4 M7 M6 M5 M4", "clockwise 4, counterClockwise 4")] // reached from two sides, it grows twice
    public void MergesSpread(string from, string reached, string pattern)
    {
        var board = BoardSample.Open(_game);
        var merged = new PlaceableSettings();
        foreach (var part in pattern.Split(", "))
        {
            var (name, steps) = (part.Split(' ')[0], int.Parse(part.Split(' ')[1]));
            merged = name switch
            {
                "clockwise" => merged with { clockwiseEffect = steps },
                "counterClockwise" => merged with { counterClockwiseEffect = steps },
                "up" => merged with { upEffect = steps },
                "cwUp" => merged with { cwUpEffect = steps },
                _ => merged with { counterCwDownEffect = steps },
            };
        }

        Assert.Equal(reached.Split(' ').Select(slot => board[slot]), board.Board.GetMergeNeighbors(board[from], merged));
    }

    [Theory]
    [InlineData("Broccoli", "")]
    [InlineData("Broccoli1", "M2")]
    [InlineData("Tomato1", "M4")]
    [InlineData("Tomato3", "M4 O3")]
    [InlineData("Starfruit6", "I3 M2 M4 O3")]
    public void TheSlotsThatAMergeWillReachLightUpBeforeIt(string plants, string reached)
    {
        string[] others = [.. "IMO".SelectMany(ring => Enumerable.Range(0, BoardShape.Sectors), (ring, sector) => $"{ring}{sector}").Except(["M3", "O7"])];
        var board = BoardSample.Open(_game, $"{plants}=M3 O7", $"Golden2={string.Join(' ', others)}");

        board.Drag("O7", "M3");
        Assert.Equal(reached, string.Join(' ', others.Where(IsLit)));

        board.Drop();
        Assert.Equal(reached, string.Join(' ', others.Where(slot => board[slot].Blocker.Level == 1)));
        Assert.DoesNotContain(others, IsLit);

        bool IsLit(string slot) => board[slot].Object.Get<SlotGround>().IsInReach;
    }

    [Fact]
    public void EverySlotIsFoundWhereItIsDrawn()
    {
        var board = BoardSample.Open(_game).Board;
        foreach (var slot in board.GetPlantSlots())
            Assert.Same(slot, board.FindPlantSlot(slot.Transform.Point));
        Assert.Null(board.FindPlantSlot(board.Transform.Point));
        Assert.Null(board.FindPlantSlot(board.Transform.Point + new Vector2(7, 0)));
    }

    [Theory]
    [InlineData(0, 7)]
    [InlineData(44.9f, 7)]
    [InlineData(45, 6)]
    [InlineData(359.9f, 0)]
    [InlineData(360, 0)]
    public void TheSprinklerLooksAtASector(float angle, int sector) =>
        Assert.Equal(sector, SlotsManager.GetSlotIndexForAngle(angle));

    [Fact]
    public void ASprinklerPoursItsWaterWhileItCrossesASector()
    {
        var board = BoardSample.Open(_game, "Tomato=I7 M7 O7", soils: "Water=M7");
        board.Fight(0);
        _game.Do(() => Array.ForEach([false, true], board.Board.SetPlantsSpawnState)); // now they are dry
        _game.RunSeconds(0.2f);
        Assert.Equal([20, 30, 0], Plants("I7", "M7", "O7").Select(plant => plant.CurrentFill)); // the pipes end before the last ring

        _game.RunSeconds(0.4f);
        Assert.Equal(0, Plants("I7")[0].CurrentFill);
        Assert.Equal([10, 15, 0], Plants("I7", "M7", "O7").Select(plant => MathF.Round(plant.Water, 3)));

        PlaceablePlant[] Plants(params string[] slots) => [.. slots.Select(slot => (PlaceablePlant)board[slot].SlottedPlaceable)];
    }

    [Fact]
    public void AWateredPlantSendsOutHeroesUntilItIsHeldBack()
    {
        var board = BoardSample.Open(_game, "Tomato2=I7");
        var plant = (PlaceablePlant)board["I7"].SlottedPlaceable;
        board.Fight(0);
        Pour(2.5f * plant.Settings.fillAmount); // it has some at the start

        var heroes = Heroes();
        Assert.Equal(3, heroes.Count);
        Assert.All(heroes, hero => Assert.Equal(3, hero.Level));

        // The same holds for a plant that takes its place meanwhile.
        _game.Do(() => board.Board.SetPlantsSpawnState(false));
        Pour(plant.Settings.fillAmount);
        _game.Do(() =>
        {
            board["I7"].Empty();
            board["I7"].Place(plant = (PlaceablePlant)_game.Service<PlaceableFactory>().Create(plant.Settings), playSound: false);
        });
        Pour(plant.Settings.fillAmount);
        Assert.Equal(3, Heroes().Count);

        void Pour(float amount)
        {
            _game.Do(() => plant.AddWithTime(1, amount));
            _game.RunSeconds(1.1f);
        }
    }

    [Fact]
    public void ADiamondPlantHasOneHeroAtATime()
    {
        var board = BoardSample.Open(_game, "Tomato9=I7");
        var plant = (PlaceablePlant)board["I7"].SlottedPlaceable;
        board.Fight(0);
        Pour();
        Pour();
        var hero = Assert.Single(Heroes());

        _game.Do(() => hero.HealthTarget.ForceDamage(1e6f));
        Pour();
        Assert.Single(Heroes(), living => !living.HealthTarget.IsDead);

        void Pour()
        {
            _game.Do(() => plant.AddWithTime(1, plant.Settings.fillAmount + 1));
            _game.RunSeconds(1.5f);
        }
    }

    [Fact]
    public void ASecondSprinklerOfItsKindMakesThePipeLonger()
    {
        var board = BoardSample.Open(_game, sprinkler: "Basic:2");
        var slot = board.Board.GetSprinklerSlot(0);
        var kinds = _game.Service<PlaceableSettingsRepository>();

        board.Drag(kinds.GetSprinklerSettingsForData(SprinklerType.Wine), "I0");
        board.Drop();
        Assert.Equal(2, slot.PipeCount);

        board.Drag(kinds.GetSprinklerSettingsForData(SprinklerType.Basic), "I0");
        board.Drop();
        Assert.Equal(3, slot.PipeCount);
        Assert.True(slot.IsOccupied());
    }

    [Fact]
    public void ASavedBoardComesBack()
    {
        const string Plants = "Tomato3=I7;Corn12=M2";
        const string Blockers = "Golden3=O0;Frozen2=O1";
        const string Soils = "Upgrade2=M0";
        var board = BoardSample.Open(_game, Plants, Blockers, Soils, "Basic:1");
        board.Drag(_game.Service<PlaceableSettingsRepository>().GetSoldierSettingsForData(SoldierType.Carrot, 1), "M0");
        board.Drop();
        _game.Do(() => board["O0"].Blocker.ReduceBlocker(2, byHammer: false));
        var (slots, pipes) = (board.Board.GetPlantSlotsSaveData(), board.Board.GetSprinklerSlotsSaveData());

        board = BoardSample.Open(_game, Plants, Blockers, Soils, "Basic:3");
        _game.Do(() =>
        {
            board.Board.LoadPlantSlotsSaveData(slots);
            board.Board.LoadPipeSlotsSaveData(pipes);
        });

        Assert.Equal([3, 12, 3], new[] { "I7", "M2", "M0" }.Select(slot => board[slot].SlottedPlaceable.Settings.mergeLevel));
        Assert.Equal([1, 2], new[] { "O0", "O1" }.Select(slot => board[slot].Blocker.Level));
        Assert.Equal(3, board["O0"].Blocker.StartLevel); // what its gold is worth
        Assert.Equal(1, board.Board.GetSprinklerSlot(0).PipeCount);
    }

    private List<PlayerController> Heroes() =>
        [.. _game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<PlayerController>()).Where(hero => hero.Object.ActiveInTree)];
}
