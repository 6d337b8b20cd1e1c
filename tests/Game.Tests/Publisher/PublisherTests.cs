using Newtonsoft.Json.Linq;
using Pelico.Sdk.Configuration;
using PelicoGames.PelicoNest;
using Sproutmere.Engine;

namespace Sproutmere.Tests;

public sealed class PublisherTests
{
    [Fact]
    public async Task AnyThreadMayReportButNotEveryPlayerReportsEverything()
    {
        const string Catalog = """{ "sdk-analytics-sampling": { "Shares": { "menu_closed": 0, "gameplay_started": 1 } } }""";
        using var game = new TestGame(_ => Config.Service.Initialize(Catalog));
        var reports = game.Service<Analytics>();
        await Task.Run(() => reports.MenuOpened("shop"), TestContext.Current.CancellationToken);
        game.Do(() =>
        {
            reports.LiveOpsEnvironment = "spring";
            reports.MenuClosed("shop", null);
            reports.GameplayStarted();
        });
        game.RunFrames(1);
        game.Close();

        var log = File.ReadLines(Path.Combine(game.Loop.Folders.Data, "events.jsonl")).Select(JObject.Parse);
        Assert.Equal(
            ["gameplay_started spring", "menu_opened spring"],
            log.Where(line => (string)line["target"] == "PelicoNest").Select(line => $"{line["name"]} {line["value"]["liveops_env"]}"));
    }

    [Fact]
    public void ConsentFollowsTheConfiguration()
    {
        const string Catalog = """{ "pelico-privacy-config": { "Answers": { "Tracking": "Denied", "AboveRequiredAge": "DoesNotApply" } } }""";
        var source = new Patches();
        using var game = new TestGame(_ => Config.Service.Initialize(Catalog, source));
        var privacy = game.Service<PrivacyService>();
        var changes = new List<string>();
        privacy.ConsentStatusChanged += (kind, status) => changes.Add($"{kind} {status}");
        Assert.Equal(
            [ConsentStatus.NotDetermined, ConsentStatus.Denied, ConsentStatus.Granted, ConsentStatus.NotDetermined],
            Enum.GetValues<ConsentKind>().Select(privacy.GetConsentStatus));

        source.Patch = [new("pelico-privacy-config", "Answers.AdsTailoring", "Restricted")];
        game.Do(Config.RequestCatalogUpdate);

        Assert.Equal(["AdsTailoring Restricted"], changes);
    }

    [Theory]
    [InlineData(0)] // a minimised window gets no frames
    [InlineData(3)]
    public void TimeOutOfSightIsNoPlay(float secondsOfFrames)
    {
        using var game = new TestGame();
        var clock = game.Service<GameClock>();
        var before = clock.UnpausedUnscaledTime;

        game.Loop.Hear(WindowNews.Minimised);
        game.RunSeconds(secondsOfFrames);
        game.Loop.Hear(WindowNews.Restored);
        game.RunSeconds(2);
        game.Loop.Hear(WindowNews.Restored); // once more without having been away

        Assert.Equal(before + 2, clock.UnpausedUnscaledTime, tolerance: 0.01);
    }

    [Fact]
    public async Task WaitingEndsWithItsReasonOrWhenItIsGivenUp()
    {
        var asked = 0;
        await TaskUtils.WaitUntil(() => ++asked == 2, TestContext.Current.CancellationToken);

        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => TaskUtils.WaitUntil(() => false, new(canceled: true)));
        Assert.Throws<ArgumentNullException>("predicate", () => { _ = TaskUtils.WaitUntil(null); });
    }
}
