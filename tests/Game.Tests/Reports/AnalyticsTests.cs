using Core;
using Newtonsoft.Json.Linq;
using Pelico.Sdk.Analytics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class AnalyticsTests : IDisposable
{
    private readonly TemporaryFolder _home = new();

    private string LogFile => Path.Combine(_home.Path, "data", "events.jsonl");

    public void Dispose() => _home.Dispose();

    [Fact]
    public void TheLogTellsOfTheStart()
    {
        Play(_ => { });

        var events = ReadLog().ToLookup(line => (string)line["name"]);
        Assert.Single(events["initialized"]);
        Assert.Single(events["main_menu_loaded"]);
        var seconds = (JObject)events["game_loaded"].Single()["value"];
        Assert.Equal(["ByteBrewIntegration", "FirebaseIntegration", "StorageIntegration", "SceneLoad"], seconds.Properties().Select(step => step.Name));
        Assert.True((float)seconds["StorageIntegration"] > 0);
        Assert.True((float)seconds["SceneLoad"] > 0);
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
    public void RunesAndArtifactsAreReported()
    {
        Play(game =>
        {
            var (runes, artifacts) = (game.Persistent.Services.Get<RuneManager>(), game.Persistent.Services.Get<ArtifactManager>());
            var ids = runes.GrantRunes([new(ItemIdentifier.RuneRam, Rarity.Common, Tier.Undefined, 2)]);
            Assert.True(runes.TryMerge(ids[0], [ids[1]]));
            artifacts.PullFree();
            var chests = game.Persistent.Services.Get<RuneChestManager>();
            chests.Open(chests.Chests[0], chests.Chests[0].batchOptions[0], ResourceInfo.Source(ResourceFrom.RuneChest, "shop"));
        });

        var log = ReadLog().ToLookup(line => (string)line["name"], line => line["value"]);
        Assert.Equal("Artifact", (string)log["item_obtained"].Single()["item_type"]);
        Assert.Equal(("Normal", "shop", "Gems", (int)RuneChestsRepository.OfTheGame.Chests[0].batchOptions[0].cost.amount), Describe(log["gacha_roll"].Single()));
        Assert.Equal("-2", (string)log["resource_sink"].Single()["amount"]);
        Assert.Equal(["1", "1"], log["resource_source"].Where(flow => (string)flow["resource"] == "Rune").Select(flow => (string)flow["amount"]));

        static (string, string, string, int) Describe(JToken roll) =>
            ((string)roll["type"], (string)roll["source"], (string)roll["payment"], (int)roll["cost"]);
    }

    [Fact]
    public void ThePublisherHearsOfFirstTimesOnce()
    {
        Play(game => Lose(game, level: 3));
        Play(game =>
        {
            Lose(game, level: 3);
            Win(game, level: 3);
            Win(game, level: 3);
        });

        var events = ReadLog("PelicoNest").ToLookup(line => (string)line["name"], line => line["value"]);
        Assert.Equal([3, 3, 3, 3], events["level_started"].Select(level => (int)level["level_id"]));
        Assert.Equal("Time", events["level_failed"].First()["reason"]);
        Assert.Equal(2, events["level_completed"].Count());
        Assert.Equal(3, (int)events["level_first_completion"].Single()["attempts"]);
        Assert.Single(events["tutorial_step_started"]);

        static void Lose(GameLoop game, int level)
        {
            var analytics = game.Persistent.Services.Get<Analytics>();
            analytics.TutorialStepStarted(4);
            analytics.LevelStarted(new() { level = level });
            analytics.LevelFailed(new() { level = level, percentage = 0.5f, endRun = new() { loss_reason = "Time" } });
        }

        static void Win(GameLoop game, int level)
        {
            var analytics = game.Persistent.Services.Get<Analytics>();
            analytics.LevelStarted(new() { level = level });
            analytics.LevelCompleted(new() { level = level });
        }
    }

    [Fact]
    public void EachMilestoneIsReportedOnce()
    {
        for (var run = 0; run < 2; run++)
        {
            Play(game =>
            {
                var milestones = game.Persistent.Services.Get<AttributionEventsTracker>();
                milestones.RecordLevelAchieved(4);
                milestones.RecordRewardedAdWatched();
                milestones.RecordRewardedAdWatched();
                game.Persistent.Services.Get<IStorage>().SaveNow();
            });
        }

        Assert.Equal(
            ["Level_achieved_1", "Level_achieved_2", "Level_achieved_3", "Level_achieved_4", "RV_watched_3", "RV_watched_4"],
            ReadLog("Attribution").Select(line => (string)line["name"]));
    }

    [Fact]
    public void OffersAreReportedWhenTheyShowThemselvesAndInListsInTheMiddleOfTheScreen()
    {
        Play(game =>
        {
            var list = Ui.Scroll(Ui.Area(
                Ui.AdButton(LocalizationKey.free, RewardedAdUnits.REVIVE).Size(300, 100).At(top: 1900),
                Ui.Area().Size(300, 100).At(top: 1900).Also(new IAPSuggestedSender(InAppPurchaseProductType.StarterPack, "shop")),
                Ui.Area().Size(300, 100).At(top: 1900).Also(new IAPSuggestedSender(InAppPurchaseProductType.None, "shop"))).Height(3840));
            var corner = Ui.AdButton(LocalizationKey.free, RewardedAdUnits.SHOVEL).Size(300, 100).At(left: 0, bottom: 0);
            game.Open(new SceneTemplate("Shop", () => [Ui.Canvas(CanvasOrder.Panels, list.Fill(), corner)]));
            game.Step(1 / 60.0);
            foreach (var place in (float[])[1, 0.5f, 0.4f, 1, 0.5f])
            {
                list.NormalizedPosition = new(0, place);
                corner.Object.Active = place < 1;
                game.Step(1 / 60.0);
            }
        });

        var events = ReadLog().ToLookup(line => (string)line["name"], line => line["value"]);
        Assert.Equal(["Shovel", "Revive", "Shovel", "Revive", "Shovel"], events["rewarded_ad_suggested"].Select(ad => (string)ad));
        Assert.Equal(["StarterPack shop", "StarterPack shop"], events["iap_suggested"].Select(offer => $"{offer["product"]} {offer["from"]}"));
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

    [Fact]
    public void APopupIsReportedWhenItComesAndWhenItGoes()
    {
        Play(game =>
        {
            var notice = game.Persistent.Popup<AdNoticePopup>();
            notice.Show();
            Run(game);
            notice.Hide();
            Run(game);
        });

        var reports = ReadLog().Where(line => $"{line["value"]}" == "popup_ad_notice");
        Assert.Equal(["menu_opened", "menu_closed"], reports.Select(line => (string)line["name"]));

        static void Run(GameLoop game)
        {
            for (var i = 0; i < 10; i++)
                game.Step(1 / 15.0);
        }
    }

    [Fact]
    public void APageWithinAPageIsReportedEachTime()
    {
        var reports = new List<string>();
        using var game = new TestGame();
        game.Do(() => EventLog.Current.Written += (news, _) => reports.Add($"{news.name} {news.value}"));
        game.WinFirstLevel();
        game.OpenMenu();
        foreach (var page in (TabContentType[])[TabContentType.Deck, TabContentType.Shop, TabContentType.Deck, TabContentType.Shop])
        {
            game.Do(() => game.Find<TabsNavigator>().ShowTabContent(page));
            game.RunFrames(1);
        }

        Assert.Equal(
            ["menu_opened deck_troops", "menu_closed deck_troops", "menu_opened deck_troops", "menu_closed deck_troops"],
            reports.Where(report => report.EndsWith(" deck_troops")));
    }

    private JObject[] ReadLog(string target = ByteBrewAnalyticsAdapter.Target) =>
        [.. File.ReadLines(LogFile).Select(JObject.Parse).Where(line => (string)line["target"] == target)];

    private void Play(Action<GameLoop> act)
    {
        using var game = GameStart.Begin(new AppFolders(_home.Path));
        SpinWait.SpinUntil(() => { game.Step(1 / 15.0); return game.Scene?.Name == "MainMenu"; }, 180_000);
        using var _ = game.Enter();
        act(game);
    }
}
