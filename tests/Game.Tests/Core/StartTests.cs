using System.Diagnostics;
using Pelico.Sdk.Accounts;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class StartTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("sproutmere").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void AChoiceIsThereAfterTheWindowWasClosedAtOnce()
    {
        using (var game = Start())
        {
            using var _ = game.Enter();
            game.Persistent.Services.Get<SettingsManager>().SetMusic(false);
        }

        using (var game = Start())
        {
            using var _ = game.Enter();
            Assert.False(game.Persistent.Services.Get<SettingsManager>().IsMusicEnabled);
        }
    }

    [Fact]
    public void AFailingOrHangingStepNeverKeepsThePlayerOut()
    {
        using var game = Start(new BrokenStep(), new HangingStep());
        Assert.Equal(["BrokenStep", "HangingStep"], Steps(game).Where(step => !step.IsAvailable).Select(step => step.GetType().Name));
    }

    [Fact]
    public async Task AnAccountThatDoesNotAnswerKeepsNobodyWaiting()
    {
        Task<LoginResult> login;
        using (var game = Start())
        {
            using (game.Enter())
                login = game.Persistent.Services.Get<CloudSaveManager>().Login();
            SpinWait.SpinUntil(() => { game.Step(0.1); return login.IsCompleted; }, 30_000);
        }

        Assert.Equal(LoginResult.LoggedIn, await login);
        var (quick, silent) = (TimeSpan.MaxValue, TimeSpan.MaxValue);
        for (var i = 0; i < 3; i++)
        {
            quick = Min(quick, MeasureStart(answerSeconds: 0));
            silent = Min(silent, MeasureStart(answerSeconds: 1000));
        }

        TestContext.Current.TestOutputHelper?.WriteLine($"Menu after {quick}, without an answer after {silent}");
        Assert.True(silent < 2 * quick, $"Without an answer, the menu came after {silent} instead of {quick}.");

        static TimeSpan Min(TimeSpan one, TimeSpan other) => one < other ? one : other;
    }

    [Fact]
    public void AStartThatCannotSucceedEndsTheGame()
    {
        using var game = GameStart.Begin(new AppFolders(_home));
        game.FaultHandler = _ => { }; // as for players
        using (game.Enter())
            IntegrationContext.Instance.integrations.Clear(); // no farm
        Assert.Throws<InjectionException>(() => RunToMenu(game));
    }

    [Fact]
    public void ABattleThatCannotBeLoadedLeadsBackToTheMenu()
    {
        using var game = Start();
        using (game.Enter())
        {
            game.Persistent.Services.Get<IStorage>().Data.deck.soldierSlots[0].type = 9999;
            SceneLoader.LoadAsync(Scenes.GameScene);
        }

        game.Step(0.1);
        Assert.Equal("Loading", game.Scene.Name);
        RunToMenu(game);
    }

    /// <summary>Texts that can be read, but hold what no game would write.</summary>
    [Theory]
    [InlineData("chapters", """{ "endlessChapterIndex": 2000000000, "endlessLevelIndex": 12, "currentLevelIndex": 2 }""")]
    [InlineData("chapters", """{ "endlessChapterIndex": -5, "currentChapterIndex": 70, "currentLevelIndex": 2, "endlessLevelIndex": 12, "randomSeeds": null }""")]
    [InlineData("deck", """{ "soldierSlots": [] }""")]
    [InlineData("rewards", """{ "pending": [{ "reward": null }, null] }""")]
    [InlineData("gameSpeed", """{ "startedAt": "9999-12-31T23:59:59", "duration": 10 }""")]
    public void AbsurdPartsOfTheFarmKeepNobodyOut(string part, string value)
    {
        using var game = new TestGame(savedGame: $$"""{ "firstLaunch": false, "soldier": { "_unlockeds": [1] }, "sprinkler": { "_unlockeds": [1] }, "{{part}}": {{value}} }""");
        new ScriptedPlayer(game).Start();
        Assert.Equal(part == "chapters" ? 12 : 1, game.Service<ChapterManager>().EndlessLevelIndex);
    }

    private static IEnumerable<IIntegration> Steps(GameLoop game)
    {
        using var _ = game.Enter();
        return IntegrationContext.Instance.integrations;
    }

    private GameLoop Start(params IIntegration[] furtherSteps)
    {
        var game = GameStart.Begin(new AppFolders(_home));
        using (game.Enter())
            IntegrationContext.Instance.integrations.AddRange(furtherSteps);
        RunToMenu(game);
        return game;
    }

    private TimeSpan MeasureStart(float answerSeconds)
    {
        var watch = Stopwatch.StartNew();
        using var game = GameStart.Begin(new AppFolders(_home));
        using var _ = game.Enter();
        PlatformAccount.Current.AnswerSeconds = answerSeconds;
        RunToMenu(game);
        var passed = watch.Elapsed;
        Assert.Equal(PlatformAccount.Profiles[0], game.Persistent.Services.Get<IStorage>().Data.account.CloudSaveUserId);
        PlatformAccount.Current.AnswerSeconds = 0; // or it would be waited for at the end
        return passed;
    }

    private static void RunToMenu(GameLoop game)
    {
        SpinWait.SpinUntil(() => { game.Step(1 / 15.0); return game.Scene?.Name == "MainMenu"; }, 30_000);
        Assert.Equal("MainMenu", game.Scene.Name);
    }

    private sealed class BrokenStep : IIntegration
    {
        protected override Task<bool> OnStart() => throw new InvalidOperationException("rotten");
    }

    private sealed class HangingStep : IIntegration
    {
        protected override Task<bool> OnStart() => new TaskCompletionSource<bool>().Task;
    }
}
