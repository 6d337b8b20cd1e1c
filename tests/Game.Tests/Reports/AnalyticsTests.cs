using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class AnalyticsTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("sproutmere").FullName;

    private string LogFile => Path.Combine(_home, "data", "events.jsonl");

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void TheLogTellsOfTheStart()
    {
        Play(_ => { });

        var events = ReadLog().ToLookup(line => (string)line["name"]);
        Assert.Single(events["initialized"]);
        Assert.Single(events["main_menu_loaded"]);
        Assert.Equal(
            ["ByteBrewIntegration", "FirebaseIntegration", "StorageIntegration", "SceneLoad"],
            ((JObject)events["game_loaded"].Single()["value"]).Properties().Select(step => step.Name));
    }

    [Fact]
    public void TheGameGoesOnWhenNothingCanBeWritten()
    {
        Directory.CreateDirectory(LogFile); // where the log should be

        Play(game => game.Persistent.Services.Get<Analytics>().LogEvent("weeds", [new("count", 3), new("count", 4)]));

        Assert.Empty(Directory.EnumerateFiles(LogFile));
    }

    [Fact]
    public void SpendingAndOpeningIsReported()
    {
        Play(game =>
        {
            var currencies = game.Persistent.Services.Get<CurrencyManager>();
            currencies.Add(CurrencyType.Gem, 40.9f, ResourceInfo.Source(ResourceFrom.Shop, "pack"));
            currencies.Remove(CurrencyType.Gem, 12.7f, ResourceInfo.Sink(ResourceSink.Revive, "battle"));
            currencies.Remove(CurrencyType.Gem, 5, ResourceInfo.Undefined);
            game.Persistent.Services.Get<RewardManager>().Claim(
                RewardData.FromText("T1_Pack_Epic_Set"), ResourceInfo.Source(ResourceFrom.Shop, "offer"));
            game.Persistent.Services.Get<ChestManager>().OpenNext();
        });

        var pack = ReadLog().Single(line => (string)line["name"] == "seedpack_opened")["value"];
        Assert.Equal(("Epic", "offer"), ((string)pack["rarity"], (string)pack["source"]));

        var flows = ReadLog().Where(line => $"{line["name"]}".StartsWith("resource_") && $"{line["value"]["resource"]}" == "Gem").ToArray();
        Assert.Equal(["resource_source", "resource_sink"], flows.Select(line => (string)line["name"]));
        Assert.Equal(("-12", "Revive"), ((string)flows[1]["value"]["amount"], (string)flows[1]["value"]["sink"]));
    }

    [Fact]
    public void ReportsTellTheDeckFromWhatWaits()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            game.Service<SoldierManager>().ForceUnlock(SoldierType.Tomato);
            game.Service<SoldierManager>().ForceUnlock(SoldierType.Carrot);
            game.Service<DeckManager>().SetSlot(SoldierType.Carrot, 0);
        });

        var loadout = game.Service<AnalyticsCollectors>().Loadout;
        Assert.Equal(["carrot"], loadout.GetInfo().equipped.Select(item => item.name));
        Assert.Equal(["tomato"], loadout.GetInfo().inventory.Select(item => item.name));
        Assert.Equal(["Carrot"], loadout.GetActiveInfo().units.Keys);
    }

    [Fact]
    public void EqualRewardsAddUp()
    {
        using var game = new TestGame();
        var speedUp = new RewardData { type = RewardType.SpeedUp, speedUp = new(duration: 30, amount: 1) };

        var list = game.Service<Analytics>().GetRewardList(
        [
            RewardData.Of(CurrencyType.Coin, 100), RewardData.Of(CurrencyType.Coin, 50), speedUp, speedUp,
            RewardData.Of(SoldierType.Tomato, 3), new() { type = RewardType.CardPack },
        ]);

        Assert.Equal(new() { ["Coin"] = 150, ["SpeedUpMinutes"] = 60, ["Tomato"] = 3 }, list);
    }

    private JObject[] ReadLog() => [.. File.ReadLines(LogFile).Select(JObject.Parse)];

    private void Play(Action<GameLoop> act)
    {
        using var game = GameStart.Begin(new AppFolders(_home));
        SpinWait.SpinUntil(() => { game.Step(1 / 15.0); return game.Scene?.Name == "MainMenu"; }, 30_000);
        using var _ = game.Enter();
        act(game);
    }
}
