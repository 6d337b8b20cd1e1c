using System.Numerics;
using LevelEditor;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class LayoutEditorTests : IDisposable
{
    private readonly TestGame _game = new(isForDevelopers: true);
    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly string _levels = File.ReadAllText(Path.Combine(AppFolders.Content, "data", "levels.csv"));

    public LayoutEditorTests()
    {
        foreach (var file in (string[])["levels.csv", "waves.csv"])
            File.Copy(Path.Combine(AppFolders.Content, "data", file), Path.Combine(_folder, file));
    }

    private LevelDesk Desk => _game.Service<LevelDesk>();

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void ANewLevelIsMadeTriedAndWon()
    {
        _game.Reach(12);
        _game.Loop.Input.Press(Key.F6);
        _game.RunSeconds(0.5f);
        Press("icons/plus");
        _game.Click("Water");
        PressSlot(RingType.Middle, 3);
        Press("icons/hammer");
        _game.Click("Rock 1");
        PressSlot(RingType.Middle, 1);
        PressSlot(RingType.Inner, 4);
        Press("board/sprinkler-basic");
        _game.Click("From deck");
        _game.Click("+");
        PressSlot(RingType.Inner, 0);

        var level = Desk.Draft.Level;
        Assert.Equal(
            ("Water=0.M3", "Standard1=0.M1 0.I4", "deck:2"),
            ($"{level.Soils[0].What}={level.Soils[0].Slots[0]}", $"{level.Blockers[0].What}={string.Join(' ', level.Blockers[0].Slots)}", $"{level.Sprinklers[0]}"));

        var player = new ScriptedPlayer(_game);
        _game.Click("Try it");
        player.PlayOn();
        _game.RunSeconds(4);
        Assert.True(_game.Find<TrialWonPanel>().Object.Active);
        Assert.Equal(12, _game.Data.chapters.endlessLevelIndex);

        _game.Click("Edit");
        _game.RunSeconds(0.5f);
        Assert.Same(level, Desk.Draft.Level);
        Assert.Null(_game.Service<ChapterManager>().TriedLevel);

        new LevelTables(_folder).Save(Desk.Draft);
        Assert.StartsWith(_levels, Read("levels.csv")); // a new level changes no other row
    }

    /// <summary>Also that everything that designers have written so far can be written by the editor.</summary>
    [Fact]
    public void SavingChangesOnlyWhatIsDifferent()
    {
        var tables = new LevelTables(_folder);
        var (levels, waves) = (Read("levels.csv"), Read("waves.csv"));
        foreach (var level in tables.Levels.ToArray())
            tables.Save(level);
        Assert.Equal((levels, waves), (Read("levels.csv"), Read("waves.csv")));

        var count = tables.Levels.Count;
        foreach (var (index, level) in tables.Levels.ToArray().Index())
        {
            var number = count + index + 1;
            tables.Save(new(level.Level with { Level = number }, [.. level.Waves.Select(wave => wave with { Level = number })]));
        }

        var (written, writtenWaves) = (new TableText(Read("levels.csv")), new TableText(Read("waves.csv")));
        foreach (var column in (string[])["Chapter", "Farms", "Sprinklers", "Soils", "Blockers", "PrePlants", "BossFactors", "PackRewards"])
            Assert.All(Enumerable.Range(0, count), row => Assert.Equal(written[row, column], written[count + row, column]));
        foreach (var column in (string[])["HealthFactor", "Offers", "Groups"])
            Assert.All(Enumerable.Range(0, writtenWaves.RowCount / 2), row => Assert.Equal(writtenWaves[row, column], writtenWaves[writtenWaves.RowCount / 2 + row, column]));
    }

    [Fact]
    public void WhatFewLevelsHaveIsWrittenAsItWillBeRead()
    {
        var tables = new LevelTables(_folder);
        var level = tables.Levels[1].Level with
        {
            RerollCoins = [0, 7],
            RerollGems = [5],
            DropRates = [1, 0.5f],
            AutomaticRate = 0.25f,
            Blockers = [Placed<BlockerData>.Parse("Surprise1>Golden2>Pear*=M3")],
        };
        tables.Save(new(level, [tables.Levels[1].Waves[0] with { Offers = [Offer.Parse("2Pear3 2H")] }]));
        ContentCheck.Draft("data/levels.csv", Read("levels.csv"));
        ContentCheck.Draft("data/waves.csv", Read("waves.csv"));

        var (read, game) = (new LevelTables(_folder).Levels[1], GameTables.OfTheGame);
        var stage = read.Level.ToStage(game.Chapters.Settings, read.Waves, game.Enemies, game.Placeables);
        Assert.Equal([0, 7, 5], stage.rerollSettings.softCosts.Concat(stage.rerollSettings.hardCosts));
        Assert.Equal([1, 0.5f, 0.125f], Enumerable.Range(1, 3).Select(losses => DynamicDifficultyManager.GetFactor(stage.dynamicDifficultySettings, losses)));
        Assert.Equal(level.Blockers[0].What, read.Level.Blockers[0].What);
        Assert.Equal([3, 3], stage.waves[0].placeableGroups[0].datas.Take(2).Select(card => card.setting.mergeLevel));
    }

    [Fact]
    public void BrushesMakeEveryLevelOfTheCampaign()
    {
        var written = Read("levels.csv");
        var tables = new LevelTables(_folder);
        var brushes = _game.Ask(FindBrushes);
        foreach (var draft in tables.Levels.ToArray())
            tables.Save(draft with { Level = MakeAnew(draft.Level) });
        Assert.Equal(written, Read("levels.csv"));

        LevelRow MakeAnew(LevelRow model)
        {
            var level = Clear(model) with { Farms = [new(RingType.Middle, Vector2.Zero)] };
            foreach (var _ in model.Farms.Skip(1))
                level = level.AddFarm();
            foreach (var (farm, place) in model.Farms.Index())
            {
                level = level.Resize(farm, place.Ring).MoveFarm(farm, place.Position - level.Farms[farm].Position);
                level = brushes[$"{model.Sprinklers.GetClamped(farm)}"].Paint(level, new(farm, RingType.Inner, 0));
            }

            var things = model.Soils.Select(soil => ($"{soil.What}", soil.Slots))
                .Concat(model.Blockers.Select(blocker => ($"{blocker.What}", blocker.Slots)))
                .Concat(model.PrePlants.Select(plant => ($"{plant.What}", plant.Slots)));
            foreach (var (thing, slots) in things)
                level = slots.Aggregate(level, (before, slot) => brushes[thing].Paint(before, slot));
            return level;
        }

        // By what they put on an empty field.
        static Dictionary<string, Brush> FindBrushes()
        {
            var field = Clear(new LevelRow { Farms = [new(RingType.Middle, Vector2.Zero)] });
            var found = new Dictionary<string, Brush>();
            foreach (var brush in LevelTool.All.SkipLast(1).SelectMany(tool => Enumerable.Range(0, LevelTool.MostLevel + 1).SelectMany(tool.GetBrushes)))
            {
                var painted = brush.Paint(field, new(0, RingType.Inner, 0));
                found[$"{painted.Soils.FirstOrDefault()?.What}{painted.Blockers.FirstOrDefault()?.What}{painted.PrePlants.FirstOrDefault()?.What}"
                    + $"{(painted.Sprinklers == field.Sprinklers ? "" : painted.Sprinklers[0])}"] = brush;
            }

            return found;
        }

        static LevelRow Clear(LevelRow level) => level with { Sprinklers = [new(0, false, SprinklerType.Basic, 1)], Soils = [], Blockers = [], PrePlants = [] };
    }

    [Fact]
    public void ThingsStayWithTheirFarm()
    {
        var level = new LevelRow { Farms = [new(RingType.Outer, Vector2.Zero)], Sprinklers = [new(0, true, default, 1)] };
        level = level with { Soils = level.Soils.Put(new(0, RingType.Outer, 2), new(SoilType.Dry)).Put(new(0, RingType.Inner, 2), new(SoilType.Dry)) };
        level = level.AddFarm();
        Assert.Equal([new SlotPlace(0, RingType.Inner, 2)], level.Soils.Single().Slots);

        level = level with { Blockers = level.Blockers.Put(new(1, RingType.Inner, 5), new(BlockerType.Lock, 1)) };
        level = level.Put(1, new(0, false, SprinklerType.Wine, 1)).RemoveFarm(0);
        Assert.Equal(("Lock1", "0.I5", "Wine:1", 0), ($"{level.Blockers[0].What}", $"{level.Blockers[0].Slots[0]}", $"{level.Sprinklers.Single()}", level.Soils.Count));
        Assert.Empty(level.Blockers.Put(new(0, RingType.Inner, 5), default));
    }

    private string Read(string file) => File.ReadAllText(Path.Combine(_folder, file));

    private void Press(string icon) => _game.Click(_game.Find<LayoutEditorView>().Object.FindAll<BaseButton>()
        .First(button => button.Object.FindAll<Image>().Exists(image => image.Picture.Name == icon)));

    private void PressSlot(RingType ring, int sector) => _game.Click(_game.Ask(() =>
        _game.Loop.Display.ToScreen(_game.Loop.Scene.Find<SlotsManager>().Transform.Point + BoardShape.SlotPoint(ring, sector))));
}
