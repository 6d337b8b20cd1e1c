using System.Numerics;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Pelico.Sdk.Configuration;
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
        var events = File.ReadLines(Path.Combine(game.Loop.Folders.Data, "events.jsonl")).Select(JObject.Parse)
            .Where(line => (string)line["target"] == "PelicoNest" && Regex.IsMatch($"{line["value"]}", "gold|Revive")).ToArray();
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
        game.RunSeconds(40);
        Assert.Single(_answers);
        Assert.Null(game.Loop.Persistent.Find<DummyRewardedAd>());
        Assert.Equal(conduct != "Refuses" || step != "Start", game.Service<Advertisement>().IsRewardedReady()); // nobody starts it twice
    }

    private TestGame Begin(string network = "{}") => new(_ => Config.Service.Initialize(
        $$"""
        {
          "sdk-ads-ad-provider-selection": { "Source": "Mediation" },
          "sdk-ads-rewarded-waterfall": { "Ads": [{ "AdUnitId": "gold" }, { "AdUnitId": "silver" }] },
          "sdk-max-ad-load-event": { "ShouldSendDiagnosticData": true },
          "sdk-ads-local-network": {{network}}
        }
        """,
        _patches));

    private void Ask(TestGame game) => game.Do(() => game.Service<Advertisement>().ShowRewarded(
        RewardedAdUnits.REVIVE, "test", (isEarned, message) => _answers.Add(isEarned ? "earned" : message)));
}
