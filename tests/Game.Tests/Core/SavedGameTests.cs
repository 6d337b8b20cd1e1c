using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>
/// The farm of a player who has come far, as each version has written it. Add one whenever records have changed; never change one.
/// </summary>
public sealed class SavedGameTests
{
    public static TheoryData<string> Versions { get; } =
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "SavedGames")).Select(Path.GetFileNameWithoutExtension)];

    [Theory]
    [MemberData(nameof(Versions))]
    public void NothingOfAFarmIsLost(string version) => Assert.Equal([], Flatten(Read(version)).Except(Flatten(LoadAndSave(Read(version)))));

    /// <summary>Whoever gives a record another name or folder takes nothing from anyone.</summary>
    [Fact]
    public void RecordsCanBeRenamed()
    {
        var farm = Read("1.0.0");
        var renamed = farm.Replace("TobHelper.", "Elsewhere.").Replace(".List`1", ".LinkedList`1");
        Assert.Equal([], Flatten(farm).Except(Flatten(LoadAndSave(renamed))));
    }

    [Fact]
    public void APlayerFindsTheFarmAgainAndContinuesTheBattle()
    {
        using var game = new TestGame(savedGame: Read("1.0.0"));
        game.Open(SceneList.Template(Scenes.MainMenu));

        Assert.Equal(49, game.Service<ChapterManager>().EndlessLevelIndex); // 47 when chapters 11 and 12 were drawn
        Assert.Equal(540 + 25, game.Service<CurrencyManager>().Get(CurrencyType.Gem)); // 25 were promised
        Assert.Equal(27, game.Service<SoldierManager>().GetUnlockeds().Count());
        Assert.Equal(6, game.Service<SoldierManager>().GetLevel(SoldierType.Tomato));
        Assert.True(game.Service<HeroSkinsManager>().IsVariantUnlocked(SoldierType.Tomato, 1));
        Assert.StartsWith("Leek 2 Durian 2 Pitaya 2 Pineapple 2 Sunflower 2", game.DescribeDeck());
        Assert.False(game.Service<AudioManager>().IsMusicsEnabled);
        Assert.Equal("T3_Pack_Epic_Set=2", game.Service<ChestManager>().GetNextReward().ToText());

        var player = new ScriptedPlayer(game);
        player.Start();

        var stage = game.Service<StageManager>().ActiveStage;
        Assert.Equal(3, stage.WaveIndex);
        Assert.Equal(9, stage.SlotsManagers[0].GetPlantSlots().Count(slot => slot.IsOccupied())); // the level is another now, and lacks the plots of two plants
    }

    private static string LoadAndSave(string savedGame)
    {
        var folder = Directory.CreateTempSubdirectory("sproutmere").FullName;
        var path = Path.Combine(folder, "data_storage.dat");
        File.WriteAllText(path, savedGame);
        var storage = new JsonStorage(folder);
        storage.Load();
        storage.Save(false);
        var saved = File.ReadAllText(path);
        Directory.Delete(folder, recursive: true);
        return saved;
    }

    private static string Read(string version) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedGames", version + ".json"));

    /// <summary>Each value with its place, without the names of types. Days were once written with their midnight.</summary>
    private static IEnumerable<string> Flatten(string savedGame) =>
        from value in JObject.Parse(savedGame).Descendants().OfType<JValue>()
        where !value.Path.EndsWith("$type", StringComparison.Ordinal)
        select $"{value.Path.Replace(".$values", "", StringComparison.Ordinal)}: {(value.Value is DateTime { TimeOfDay.Ticks: 0 } day ? $"{day:yyyy-MM-dd}" : value)}";
}
