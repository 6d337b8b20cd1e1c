using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>
/// The farm of a player who has come far, as each version has written it. "next" is what the coming version writes: <c>workbench save</c>
/// adds new fields to it. It gets the version's number when that is published, and never changes again.
/// </summary>
public sealed class SavedGameTests
{
    public static TheoryData<string> Versions { get; } =
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "SavedGames")).Select(Path.GetFileNameWithoutExtension)];

    [Theory]
    [MemberData(nameof(Versions))]
    public void NothingOfAFarmIsLost(string version) => Assert.Equal([], GrownFarm.ReadValues(Read(version)).Except(GrownFarm.ReadValues(LoadAndSave(Read(version)))));

    [Fact]
    public void AllThatIsSavedStandsInASavedGame()
    {
        var missing = new TypedJson<Data>().FindMissing(Versions.Select(version => Read(version.Data)));
        Assert.True(!missing.Any(), $"Nobody would notice if players lost {string.Join(", ", missing)}. Run 'workbench save'.");
    }

    [Fact]
    public void AWrongValueCostsNothingElse()
    {
        object[] wrongValues = ["?", "", -1, 0.5, 1e300, true, null, new int[0], new[] { 7 }, new { }, new { a = new[] { new { b = 1 } } }];
        var farm = Read("next");
        var values = CountValues(farm);
        var format = new TypedJson<Data>();
        Parallel.For(0, 300, seed =>
        {
            var random = new Random(seed);
            var damaged = GrownFarm.Parse(farm);
            var parts = damaged.Descendants().Where(part => part is not JProperty).ToArray();
            var part = parts[random.Next(parts.Length)];
            var path = part.Path;
            var whole = path.EndsWith("$type") ? part.Parent.Parent : part; // without its kind, a record loses what only this kind has
            var own = whole is JContainer container ? container.Descendants().OfType<JValue>().Count() : 1;
            var wrong = wrongValues[random.Next(wrongValues.Length)];
            part.Replace(wrong == null ? JValue.CreateNull() : JToken.FromObject(wrong));

            var left = CountValues(format.Write(format.Read($"{damaged}")));
            var lost = values.Sum(value => Math.Max(0, value.Value - left.GetValueOrDefault(value.Key)));
            Assert.True(lost <= own, $"With {JsonConvert.SerializeObject(wrong)} as {path}, {lost} values are lost instead of {own}.");
        });

        // A list closes the gap that a wrong item leaves.
        static Dictionary<string, int> CountValues(string savedGame) =>
            GrownFarm.ReadValues(savedGame).CountBy(value => Regex.Replace(value, @"\[\d+\]", "[]")).ToDictionary();
    }

    /// <summary>
    /// Whoever gives a record another name or folder takes nothing from anyone. Only where a list holds several kinds, such as missions,
    /// their names must stay.
    /// </summary>
    [Fact]
    public void RecordsCanBeRenamed()
    {
        var farm = Read("1.0.0");
        var renamed = farm.Replace("TobHelper.", "Elsewhere.").Replace(".List`1", ".LinkedList`1");
        Assert.Equal([], GrownFarm.ReadValues(farm).Except(GrownFarm.ReadValues(LoadAndSave(renamed))));
    }

    /// <summary>What older versions saved in another form than this one.</summary>
    [Fact]
    public void AnOldFarmIsNotDamaged()
    {
        var farm = GrownFarm.Parse(LoadAndSave("""
            {
                "artifacts": { "saves": [{ "artifactId": "big-button", "level": 0 }] },
                "garden": { "need": { "currentDayId": "", "waterUsesToday": 2 } },
                "luckyRoll": { "treasuryStorage": { "treasuryRewards": { "$type": "System.Collections.Generic.List`1[Reward]", "$values": [
                    { "$type": "Reward", "type": 2, "currencyType": 6, "currencyAmount": 12.5 },
                    { "$type": "Reward", "type": 101, "chestSetName": "T2_Pack_Epic_Set", "chestAmount": 2 },
                    { "$type": "Reward", "type": 109, "diceType": 2, "diceAmount": 3 }] } } },
                "luckyDefense": { "rewards": {
                    "pendingProgressRewardSnapshots": [{ "type": 103, "cardType": 1, "soldierType": 1, "cardAmount": 4 }],
                    "pendingLevelRewardSnapshot": null } }
            }
            """));

        Assert.Equal(1, (int)farm["artifacts"]["saves"]["$values"][0]["level"]);
        Assert.Equal(2, (int)farm["garden"]["need"]["waterUsesToday"]);
        var rewards = farm["luckyRoll"]["treasuryStorage"]["treasuryRewards"]["$values"].Concat(farm["luckyDefense"]["rewards"]["pendingProgressRewardSnapshots"]["$values"]);
        Assert.Equal(["Gem=12.5", "T2_Pack_Epic_Set=2", "Dice.Golden=3", "Tomato=4"], rewards.Select(reward => RewardData.FromText($"{reward}").ToText()));
    }

    [Fact]
    public void APlayerFindsTheFarmAgainAndContinuesTheBattle()
    {
        // His language would hold for the whole program, and so for all tests that run beside this one.
        using var game = new TestGame(data => data.localization.language = LocalizationLanguage.en, Read("1.0.0"));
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
        Assert.Equal(SaveTrouble.None, storage.Trouble);
        storage.SaveNow();
        var saved = File.ReadAllText(path);
        Directory.Delete(folder, recursive: true);
        return saved;
    }

    private static string Read(string version) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "SavedGames", version + ".json"));
}
