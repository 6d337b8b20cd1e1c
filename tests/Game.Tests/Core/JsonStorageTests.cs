using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class JsonStorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sproutmere").FullName;
    private readonly GameLoop _loop = new(seed: 1);

    public void Dispose()
    {
        _loop.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0)] // while a popup stops the game
    public void ASaveThatWaitsComesWithinASecondWhateverElseIsSaved(float timeScale)
    {
        using var _ = _loop.Enter();
        _loop.Time.Scale = timeScale;
        var storage = Open();
        storage.SaveSoon();
        Run(storage, 0.6);
        storage.Data.previousVersion = "2.0";
        storage.SaveSoon();
        Run(storage, 0.3);
        Assert.Equal("", Open().Data.previousVersion);
        Run(storage, 0.2);
        Assert.Equal("2.0", Open().Data.previousVersion);
    }

    [Fact]
    public void NothingIsWrittenBeforeTheSavedGameWasRead()
    {
        using var _ = _loop.Enter();
        var storage = Open();
        storage.Data.previousVersion = "1.0";
        storage.SaveNow();

        new JsonStorage(_folder).SaveNow();

        Assert.Equal("1.0", Open().Data.previousVersion);
    }

    [Fact]
    public void ADamagedGameThatStandsInTheWayIsNotOverwritten()
    {
        using var _ = _loop.Enter();
        var path = Path.Combine(_folder, "data_storage.dat");
        File.WriteAllText(path, "rotten");
        Directory.CreateDirectory(path + ".damaged1"); // where it would be set aside

        var storage = Open();
        Assert.True(storage.Data.firstLaunch);
        storage.SaveNow();

        Assert.Equal("rotten", File.ReadAllText(path));
    }

    [Fact]
    public void AFarmOutOfReachIsThereAgainAtTheNextStart()
    {
        using var _ = _loop.Enter();
        var storage = Open();
        storage.Data.previousVersion = "1.0";
        storage.SaveNow();
        using (new FileStream(Path.Combine(_folder, "data_storage.dat"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var locked = Open();
            Assert.Equal(SaveTrouble.OutOfReach, locked.Trouble);
            locked.Data.previousVersion = "2.0";
            locked.SaveNow();
        }

        Assert.Equal("1.0", Open().Data.previousVersion);
    }

    [Fact]
    public void AFarmOfANewerGameIsNeverWrittenByAnOlderOne()
    {
        using var _ = _loop.Enter();
        var path = Path.Combine(_folder, "data_storage.dat");
        const string Newer = """{ "lastVersion": "99.0", "isFromTheFuture": true }""";
        File.WriteAllText(path, Newer);

        var storage = Open();
        storage.SaveNow();

        Assert.Equal((Newer, SaveTrouble.NewerGame), (File.ReadAllText(path), storage.Trouble));
    }

    [Fact]
    public void WhatCantBeReadIsToldAndStaysInACopy()
    {
        using var _ = _loop.Enter();
        var path = Path.Combine(_folder, "data_storage.dat");
        const string Damaged = """{ "audio": 5, "previousVersion": "3.0" }""";
        File.WriteAllText(path, Damaged);

        var storage = Open();
        storage.SaveNow();

        Assert.Equal(("3.0", SaveTrouble.PartLost), (storage.Data.previousVersion, storage.Trouble));
        Assert.Equal(Damaged, File.ReadAllText(path + ".damaged1"));
        Assert.Equal(SaveTrouble.None, Open().Trouble);
    }

    [Fact]
    public void ThePlayerIsToldOnceThatTheFarmCantBeSaved()
    {
        using var _ = _loop.Enter();
        var storage = Open();
        var obstacle = Directory.CreateDirectory(Path.Combine(_folder, "data_storage.dat"));
        storage.SaveNow();
        Assert.Equal(SaveTrouble.NotWritten, storage.Trouble);

        storage.Trouble = SaveTrouble.None;
        storage.SaveNow();
        obstacle.Delete();
        storage.SaveNow();
        Assert.Equal(SaveTrouble.None, storage.Trouble);
    }

    [Fact]
    public void WhatAnotherProgramHoldsIsWrittenLaterWithoutAWord()
    {
        using var _ = _loop.Enter();
        var storage = Open();
        storage.Data.previousVersion = "1.0";
        using (new FileStream(Path.Combine(_folder, "data_storage.dat.tmp"), FileMode.Create, FileAccess.Write, FileShare.None))
            storage.SaveNow();
        Assert.Equal("", Open().Data.previousVersion);

        Run(storage, 1.1);
        Assert.Equal("1.0", Open().Data.previousVersion);
        Assert.Equal(SaveTrouble.None, storage.Trouble);
    }

    [Theory]
    [InlineData(5_000_000, true)] // more than thirty thousand runes
    [InlineData(15_000_000, false)]
    public void OnlyWhatCanBeReadAgainTakesThePlaceOfTheFarm(int letters, bool isWritten)
    {
        using var _ = _loop.Enter();
        var storage = Open();
        storage.SaveNow();
        storage.Data.previousVersion = new('1', letters);
        storage.SaveNow();

        Assert.Equal(isWritten ? SaveTrouble.None : SaveTrouble.NotWritten, storage.Trouble);
        Assert.Equal((isWritten ? letters : 0, SaveTrouble.None), (Open().Data.previousVersion.Length, Open().Trouble));
    }

    [Fact]
    public void ThePlayerReadsThatTheFarmWasDamaged()
    {
        using var game = new TestGame(savedGame: "rotten");
        Assert.NotNull(game.Loop.Persistent.Find<Toast>());
        game.RunSeconds(10);
        Assert.Null(game.Loop.Persistent.Find<Toast>());
    }

    private JsonStorage Open()
    {
        var storage = new JsonStorage(_folder);
        storage.Load();
        return storage;
    }

    private void Run(JsonStorage storage, double seconds)
    {
        for (var passed = 0.0; passed < seconds - 0.001; passed += 0.05)
            _loop.Step(0.05);
        storage.Writing.Wait();
    }
}
