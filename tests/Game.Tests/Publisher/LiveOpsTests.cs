using Newtonsoft.Json.Linq;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.LiveOps;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class LiveOpsTests
{
    private const string Held = """
        {
          "VariantIds": ["spring"], "SegmentBitArray": "0110",
          "ConfigGroups": [{
            "Id": "general", "Type": "general", "Hash": "old",
            "Config": { "hammer_cost": 35, "seed_showdown_config": { "energyCost": 9 } }
          }]
        }
        """;

    public static TheoryData<string> BadAnswers =>
    [
        "...", // silence
        "HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\n{ ...", // silence in mid-sentence
        "HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\n{ ",
        LiveOpsServer.Values($$"""{ "hammer_cost": 1, "news": "{{new string('x', 5_000_000)}}" }"""),
        LiveOpsServer.Say("200 OK", "<html>Welcome to our hotel</html>"),
        LiveOpsServer.Say("200 OK", "[1, 2]"),
        LiveOpsServer.Say("200 OK", "{}"),
        LiveOpsServer.Say("500 Oh", "{}"),
        LiveOpsServer.Say("302 Found\r\nLocation: http://localhost/", "{}"),
        LiveOpsServer.Values("5"),
        LiveOpsServer.Values("""{ "hammer_cost": "a lot", "shovel_cost": 15 }"""),
        LiveOpsServer.Values("""{ "hammer_cost": -5 }"""),
        LiveOpsServer.Values("""{ "hammer_cost": null }"""),
        LiveOpsServer.Values("""{ "hammer_cost": { "gems": 5 } }"""),
        LiveOpsServer.Values("""{ "hammer_cost": 99999999999 }"""),
    ];

    [Theory]
    [MemberData(nameof(BadAnswers), DisableDiscoveryEnumeration = true)]
    public void AfterABadAnswerTheGamePlaysOnWithTheLastGoodValues(string answer)
    {
        using var server = new LiveOpsServer(answer) { Patience = TimeSpan.FromSeconds(answer.EndsWith("...") ? 0.5 : 180) };
        using var game = Open(server, Held);

        Fetch(game);

        var tools = game.Service<SegmentationConfigProvider>();
        Assert.Equal((35, answer.Contains("shovel") ? 15 : 20, true), (tools.HammerCost, tools.ShovelCost, tools.HammerRVEnabled));
        var next = new LiveOpsResponseCache(game.Loop.Folders.Data).Load(); // what the next start begins with
        Assert.Equal(35, Assert.Single(next.ConfigGroups).Config["hammer_cost"]);
    }

    [Fact]
    public void WhatWasHeardLastHoldsFromTheStartAndForSideModesToo()
    {
        using var server = new LiveOpsServer("...");
        using var game = Open(server, Held);

        var endless = game.Service<SideModeConfigService>().Get(GameMode.Endless);
        var own = game.Service<GameModeRepository>().Rules[GameMode.Endless].UnlockLevel;
        Assert.Equal((9, own), (endless.EnergyCost, endless.UnlockLevel));
        var segments = game.Service<SegmentationIdentifiers>();
        Assert.Equal(("spring", "0110"), (segments.ZorvexId, segments.PlayerSegmentsId));
        Assert.Equal(ConfigSource.LocalCache, game.Service<LiveOpsService>().Source);
        Assert.Empty(server.Requests);

        game.RunSeconds(3);
        Assert.True(SpinWait.SpinUntil(() => server.Requests.Count > 0, server.Patience));
        game.RunSeconds(60);
        Assert.Single(server.Requests); // one question a start
    }

    [Fact]
    public void TheServiceHearsWhoAsksAndWhatHeHolds()
    {
        using var server = new LiveOpsServer(LiveOpsServer.Say("200 OK", """
            {
              "config_groups": [{ "id": "general", "hash": "old" }, { "id": "shop", "hash": "1" }],
              "segmentation": { "segment_bit_array": "1", "segmentation_event_names": ["level_started", "ads:ad_view", "a:b:c"] }
            }
            """));
        using var game = Open(server, Held);
        var liveOps = game.Service<LiveOpsService>();
        game.Do(() => liveOps.PushAttributes("me", new Dictionary<string, object> { ["level"] = 5 }).Forget());
        Assert.Empty(server.Requests);

        Fetch(game);
        Fetch(game);

        Assert.Equal(JObject.Parse("""
            {
              "user_agent": "OTHER", "app_version": "1.0.0", "token_id": "farm", "device_id": "me", "environment": "live",
              "debug": { "force_config_refresh": false, "show_validation_details": false },
              "current_config_groups": [{ "id": "general", "hash": "old" }], "attributes": { "level": 5 }
            }
            """), server.Requests[0], JToken.EqualityComparer);
        Assert.Empty(server.Requests[1]["attributes"]!);
        Assert.Single(server.Requests[1]["current_config_groups"]!); // what the shop has never came
        Assert.Equal(35, liveOps.GeneralConfigGroup.Config["hammer_cost"]); // unchanged, so nobody repeated it
        Assert.Equal([new("level_started"), new("ad_view", "ads")], liveOps.SegmentationInfo.SegmentationEventPredicates);
        Assert.Equal(ConfigSource.Remote, liveOps.Source);

        server.Answer = LiveOpsServer.Say("200 OK", """
            { "config_groups": [{ "id": "general", "hash": "old" }, { "id": "shop", "hash": "1", "conf": { "a": 1 } }] }
            """);
        Fetch(game);
        Assert.Equal(1, liveOps.GetConfigGroupById("shop").Config["a"]);

        var next = new LiveOpsResponseCache(game.Loop.Folders.Data).Load();
        Assert.Equal(["general", "shop"], next.ConfigGroups.Select(group => group.Id));
    }

    [Theory]
    [InlineData("503 Busy", "", 3, "Server returned code: ServiceUnavailable.", "Error code 503: Busy")]
    [InlineData("404 Gone", """{ "status": "unknown", "message": "no such farm" }""", 1,
        "Server returned code: NotFound, Status unknown Message: no such farm.", "Error code 404: Gone")]
    [InlineData("404 Gone", """{ "status": "unknown", "message": "no such farm", "hint": 1 }""", 1,
        "Server returned code: NotFound.", "Error code 404: Gone")]
    public async Task AServerInTroubleIsAskedAgainAndAnyOtherIsBelieved(
        string status, string body, int attempts, string message, string report)
    {
        using var server = new LiveOpsServer(LiveOpsServer.Say(status, body));
        var time = new PromptTime();
        var client = new LiveOpsClient(server.Config with { RequestRetryCount = 2, Time = time });
        var reports = new List<string>();
        client.RequestCompleted += request => reports.Add(request.Error);
        var question = new PostConfigRequestBody
        {
            UserAgent = "OTHER", AppVersion = "1.0.0", TokenId = "farm", DebugParameter = new(false, false), CurrentConfigGroups = [],
            UserId = "me", Attributes = new Dictionary<string, object>(),
        };

        var fault = await Assert.ThrowsAsync<LiveOpsRequestException>(() => client.GetConfig(question, TestContext.Current.CancellationToken));

        Assert.Equal((message, attempts, false), (fault.Message, server.Requests.Count, fault.HttpRequestTimeout));
        Assert.Equal([report], reports);
        Assert.Equal(attempts == 3 ? [3.25, 4.5] : [], time.Waits);
    }

    [Fact]
    public void FilesOfEarlierVersionsAreTakenOver()
    {
        var folder = Directory.CreateTempSubdirectory("sproutmere").FullName;
        var old = Path.Combine(folder, "zor-vex", "remote-config-cache.json");
        Directory.CreateDirectory(Path.GetDirectoryName(old)!);
        File.WriteAllText(old, """{ "ConfigGroups": null, "ConfigHash": "1", "Config": { "hammer_cost": 9 } }""");

        var group = Assert.Single(new LiveOpsResponseCache(folder).Load().ConfigGroups);

        Assert.Equal(("general", "1", 9), (group.Id, group.Hash, (int)group.Config["hammer_cost"]));
        Assert.False(File.Exists(old));
        Assert.NotNull(new LiveOpsResponseCache(folder).Load());
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void SingleValuesComeFromLiveOpsOrElseFromTheGame()
    {
        using var server = new LiveOpsServer("...");
        using var game = Open(server, """
            {
              "ConfigHash": "1",
              "Config": {
                "hammer_cost": 35, "shovel_cost": "a lot", "bundle_offers_start_level": 12, "lucky_defense_config": { "energyCost": 9 }
              }
            }
            """);
        using var _ = game.Loop.Enter();

        Assert.Equal((35, 20, 0.1), (DVR.HammerCost.Value, DVR.ShovelCost.Value, DVR.LevelRewardPacksCardMultiplier.Value));
        Assert.Equal("""{"energyCost":9}""", JObject.Parse(DVR.LuckyDefenseConfig.Value).ToString(Newtonsoft.Json.Formatting.None));
        Assert.Equal(480_000, (int)JObject.Parse(DVR.UpgradeCostsSoldierMythical.Value)["upgradeCosts"]![18]!["currencyCost"]!["amount"]);
        var variables = RemoteConfigService.Instance.Variables;
        Assert.Same(variables.Ints.GetOrCreate("i_HAMMER_COST", 1), DVR.HammerCost);
        Assert.NotSame(variables.Ints.GetOrCreate("x_HAMMER_COST", 1), DVR.HammerCost);
        Assert.Equal((12, 7), (new IntRemoteVariable("BUNDLE_OFFERS_START_LEVEL", 5).Value, new IntRemoteVariable("NOBODY_KNOWS", 7).Value));
        Assert.Equal(3, new IntRemoteVariable(null, 3).Value); // a designer has written no key
    }

    internal static TestGame Open(LiveOpsServer server, string held) => new(_ =>
    {
        var loop = GameLoop.Current;
        SafeFile.Write(Path.Combine(loop.Folders.Data, "LiveOps", "remote-config-cache.json"), held);
        loop.Shared<AddedServices>().Install = bindings => bindings.Instance(server.Config);
    });

    internal static void Fetch(TestGame game)
    {
        var fetching = game.Ask(() => game.Service<LiveOpsService>().FetchConfig("me"));
        while (!fetching.IsCompleted)
        {
            Thread.Sleep(1);
            game.Loop.Step(0); // or the game would ask by itself
        }
    }

    /// <summary>Waits between attempts are over at once. Time limits stay as they are.</summary>
    private sealed class PromptTime : TimeProvider
    {
        public List<double> Waits { get; } = [];

        public override ITimer CreateTimer(TimerCallback callback, object state, TimeSpan dueTime, TimeSpan period)
        {
            if (dueTime < TimeSpan.FromSeconds(10))
            {
                Waits.Add(dueTime.TotalSeconds);
                dueTime = TimeSpan.Zero;
            }

            return System.CreateTimer(callback, state, dueTime, period);
        }
    }
}
