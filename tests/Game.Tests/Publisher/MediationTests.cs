using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Pelico.Sdk.Ads;
using Pelico.Sdk.AppHarbrMax;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.MediationMax;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class MediationTests
{
    private readonly List<string> _answers = [];
    private readonly Patches _patches = new();

    [Fact]
    public void TheLogTellsOfAnAdFromItsLoadToItsReward()
    {
        using var game = Begin();
        game.RunSeconds(4);
        Ask(game);
        game.RunSeconds(1);
        game.Click(new Vector2(540, 1100)); // on the hero
        game.RunSeconds(6);
        game.Click(LocalizationKey.claim);
        game.RunSeconds(1);
        game.Close();

        Assert.Equal(["earned"], _answers);
        var events = ReadLog(game).Where(line => Regex.IsMatch($"{line["value"]}", "gold|Revive")).ToArray();
        Assert.Equal(
            ["load_started", "load_succeeded", "ad_revenue", "ad_duration", "ad_answered", "load_started"],
            events.Select(line => (string)line["name"]));
        var log = events.Take(5).ToDictionary(line => (string)line["name"], line => line["value"]);
        Assert.Equal(2000, (double)log["load_succeeded"]["load_time_ms"], tolerance: 50);
        Assert.Equal((0.01, "exact"), ((double)log["ad_revenue"]["revenue"], (string)log["ad_revenue"]["precision"]));
        Assert.True((bool)log["ad_duration"]["was_clicked"]);
        Assert.Equal(7, (double)log["ad_duration"]["duration"], tolerance: 0.5);
    }

    [Theory]
    [InlineData("Start", "Refuses", "Rewarded ad is not ready yet")]
    [InlineData("Start", "Silent", "Advertisement is not initialized yet")]
    [InlineData("Loads", "Refuses", "Rewarded ad is not ready yet")]
    [InlineData("Loads", "Slow", "Rewarded ad is not ready yet")]
    [InlineData("Loads", "Silent", "Rewarded ad is not ready yet")]
    [InlineData("Loads", "Lies", "Rewarded ad is not ready yet")]
    [InlineData("Shows", "Refuses", "Failed to show rewarded ad")]
    [InlineData("Shows", "Silent", "Failed to show rewarded ad")]
    [InlineData("Shows", "Lies", "earned")] // who could tell?
    public void WhateverTheServiceDoesTheGameGoesOnAndSaysWhy(string step, string conduct, string answer)
    {
        using var game = Begin($$"""{ "{{step}}": "{{conduct}}" }""");
        game.RunSeconds(4);
        Ask(game);
        game.RunSeconds(5.5f);
        Assert.Equal([answer], _answers);
        Assert.Equal((1, false), (game.Loop.Time.Scale, game.Loop.Speaker.Paused));

        game.RunSeconds(20);
        _patches.Patch = [new("sdk-ads-local-network", step, "Answers")];
        game.Do(Config.RequestCatalogUpdate);
        game.RunSeconds(900); // who was silent is left alone for a while
        Assert.Single(_answers);
        Assert.Null(game.Loop.Persistent.Find<DummyRewardedAd>());
        Assert.Equal(conduct != "Refuses" || step != "Start", game.Service<Advertisement>().IsRewardedReady()); // nobody starts it twice
    }

    [Fact]
    public void NothingElseCanBePressedWhileTheGameWaitsForAnAd()
    {
        using var game = Begin("""{ "Shows": "Silent" }""");
        var presses = 0;
        var button = Ui.Button(LocalizationKey.fight).Size(400, 144).CentreAt(540, 960);
        button.Clicked += () => presses++;
        game.Do(() => game.Loop.Scene.Add(Ui.Canvas(0, button)));
        game.RunSeconds(4);
        Ask(game);
        game.RunSeconds(2);
        game.Click(new Vector2(540, 960));
        Assert.Equal(0, presses);

        game.RunSeconds(4);
        game.Click(new Vector2(540, 960));
        Assert.Equal(1, presses);
    }

    [Fact]
    public void TheServiceLearnsWhatItNeedsBeforeItsFirstAd()
    {
        using var game = Begin();
        var calls = new List<string>();
        var provider = new MaxServiceProvider(
            Recorder.Wrap<IMaxSdk>(game.Service<IMaxSdk>(), calls), game.Service<PelicoSdkAnalytics>(), game.Service<PrivacyService>(),
            game.Service<GameClock>(), game.Service<Preferences>(), [], [], []);

        game.Do(() => provider.RewardedAds.InitializeAsync().Forget());
        game.RunSeconds(1);
        game.Do(() => provider.RewardedAds.LoadAdAsync("gold").Forget());
        game.RunSeconds(3);
        game.Do(() => provider.RewardedAds.ShowAd("gold", "Revive"));

        Assert.Equal(
            [
                "SetHasUserConsent True", "SetExtraParameter disable_b2b_ad_unit_ids gold,silver,strip",
                $"SetUserId {game.Service<Identifiers>().PelicoGamesId}", "InitializeSdk System.String[]",
                "SetExtraParameter gold disable_auto_retries true", "Load gold",
            ],
            calls.SkipLast(1));
        Assert.StartsWith(
            """Show gold Revive {"placement":"Revive","impression_id":null,"zorvexid":"","segment_bit_array":"","total_playtime":4.""",
            calls[^1]);
    }

    [Fact]
    public void ABannerTellsWhatItTakesOfTheScreen()
    {
        using var game = Begin();
        game.RunSeconds(4);
        var banner = game.Service<PelicoNest>().BannerAds;
        Assert.Equal(default, banner.Space);

        game.Do(banner.Show);
        Assert.Equal(new(0, 1770, 1080, 150), banner.Space);

        game.Do(banner.Hide);
        Assert.Equal(default, banner.Space);
    }

    [Fact]
    public void AnExaminerBlocksBadAdsAndABidderPaysMore()
    {
        using var game = Begin("""{ "BadAdUnits": ["gold"] }""", new()
        {
            ["platform"] = "android",
            ["applovin_amazon.s_android_app_id"] = "farm",
            ["applovin_amazon.s_android_rewarded_video_ad_unit_id"] = "gifts",
        });
        game.RunSeconds(6);
        Ask(game);
        game.RunSeconds(1);
        game.Close();

        var log = ReadLog(game).ToLookup(line => (string)line["name"], line => line["value"]);
        Assert.Equal("gold", (string)log["appharbr_ad_blocked"].Single()["ad_unit_id"]);
        Assert.Equal(("silver", 0.02), ((string)log["ad_revenue"].Single()["ad_unit_id"], (double)log["ad_revenue"].Single()["revenue"]));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // it starts, but can't watch
    public void AnExaminerThatRunsOutOfTimeLetsAllAdsPass(bool isLateAtStart)
    {
        using var game = Begin();
        var sdk = new LateExaminer(isLateAtStart);
        var manifest = new PelicoNestManifestConfiguration(new Dictionary<string, string> { ["platform"] = "android" });
        game.Do(() =>
        {
            var examiner = new AppHarbrRewardedAdMonitor(sdk, new(sdk, manifest), game.Service<PelicoGames.PelicoNest.Analytics>());
            Assert.True(examiner.Initialize().IsCompletedSuccessfully);
            Assert.True(examiner.BeforeAdLoadAsync("gold").IsCompletedSuccessfully);
            Assert.True(examiner.ValidateAdLoadAsync("gold") is { IsCompletedSuccessfully: true, Result: true });
        });
    }

    [Fact]
    public async Task OneMonitorNeverSpoilsTheWorkOfOthers()
    {
        var asked = new List<string>();
        var bundle = new AdMonitorBundle<IRewardedAdMonitor>(
            [
                new Monitor("calm", asked, () => true),
                new Monitor("broken", asked, () => throw new NotSupportedException()),
                new Monitor("late", asked, () => throw new TaskCanceledException()),
                new Monitor("strict", asked, () => false),
            ],
            new("Test"));

        await bundle.Initialize();
        await bundle.BeforeAdLoadAsync(monitor => monitor.BeforeAdLoadAsync("gold"));
        Assert.False(await bundle.ValidateAdLoadAsync("gold"));
        Assert.False(bundle.ValidateAdCanShow("gold"));

        Assert.Equal(Enumerable.Repeat((string[])["calm", "broken", "late", "strict"], 4).SelectMany(names => names), asked);
    }

    private static IEnumerable<JObject> ReadLog(TestGame game) => File.ReadLines(Path.Combine(game.Loop.Folders.Data, "events.jsonl"))
        .Select(JObject.Parse).Where(line => (string)line["target"] == "PelicoNest");

    private TestGame Begin(string network = "{}", Dictionary<string, string> manifest = null) => new(_ =>
    {
        Config.Service.Initialize(
            $$"""
            {
              "sdk-ads-ad-provider-selection": { "Source": "Mediation" },
              "sdk-ads-rewarded-waterfall": { "Ads": [{ "AdUnitId": "gold" }, { "AdUnitId": "silver" }] },
              "sdk-ads-banner-waterfall": { "Ads": [{ "AdUnitId": "strip" }] },
              "appharbr-sdk-config": { "Enabled": true, "AndroidApiKey": "farm" },
              "sdk-max-ad-load-event": { "ShouldSendDiagnosticData": true },
              "sdk-ads-local-network": {{network}}
            }
            """,
            _patches);
        GameLoop.Current.Shared<AddedServices>().Install =
            bindings => bindings.Instance(new PelicoNestManifestConfiguration(manifest ?? []));
    });

    private void Ask(TestGame game) => game.Do(() => game.Service<Advertisement>().ShowRewarded(
        RewardedAdUnits.REVIVE, "test", (isEarned, message) => _answers.Add(isEarned ? "earned" : message)));

    private sealed class LateExaminer(bool isLateAtStart) : IAppHarbrSdk
    {
        public event Action<string> OnAdAnalyzedEvent { add { } remove { } }
        public event Action<string> OnAdBlockedEvent { add { } remove { } }

        public Task<string> Initialize(string apiKey, bool isDebug) =>
            isLateAtStart ? Task.FromException<string>(new TaskCanceledException()) : Task.FromResult<string>(null);

        public void Watch(AdType type, string adUnitId, string position) => throw new TaskCanceledException();

        public void UnwatchBanner(string adUnitId) { }

        public AppHarbrAdState GetState(AdType type, string adUnitId) => AppHarbrAdState.Unknown;
    }

    private sealed class Monitor(string name, List<string> asked, Func<bool> answer) : IRewardedAdMonitor
    {
        public Task Initialize() => Task.FromResult(Answer());

        public Task BeforeAdLoadAsync(string adUnitId) => Task.FromResult(Answer());

        public Task<bool> ValidateAdLoadAsync(string adUnitId) => Task.FromResult(Answer());

        public bool ValidateAdCanShow(string adUnitId) => Answer();

        private bool Answer()
        {
            asked.Add(name);
            return answer();
        }
    }
}

/// <summary>Passes calls on, and notes them with their arguments.</summary>
public class Recorder : DispatchProxy
{
    private object _inner;
    private List<string> _calls;

    public static T Wrap<T>(object inner, List<string> calls) => (T)Wrap(typeof(T), inner, calls);

    protected override object Invoke(MethodInfo method, object[] arguments)
    {
        if (!method!.IsSpecialName)
            _calls.Add($"{method.Name} {string.Join(' ', arguments!)}");
        var result = method.Invoke(_inner, arguments);
        return result is IMaxAds ? Wrap(method.ReturnType, result, _calls) : result;
    }

    private static object Wrap(Type type, object inner, List<string> calls)
    {
        var recorder = (Recorder)Create(type, typeof(Recorder));
        (recorder._inner, recorder._calls) = (inner, calls);
        return recorder;
    }
}
