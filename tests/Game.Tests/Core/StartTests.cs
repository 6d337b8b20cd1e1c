using Pelico.Sdk.Accounts;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class StartTests : IDisposable
{
    private readonly TemporaryFolder _home = new();

    public void Dispose() => _home.Dispose();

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

    /// <summary>However long it stands.</summary>
    [Fact]
    public void WhoClicksOnTheTitleDoesNotPlayYet()
    {
        using var game = GameStart.Begin(new AppFolders(_home.Path));
        using (game.Enter())
            IntegrationContext.Instance.integrations.Add(new SavingStep());
        game.Step(0); // the window opens with the title
        SpinWait.SpinUntil(() =>
        {
            game.Input.Press();
            game.Input.Release();
            game.Input.Press(Key.Space);
            game.Step(1);
            return game.Scene?.Name == "MainMenu";
        }, 180_000);
        game.Step(1);
        game.Step(1);
        var account = game.Persistent.Services.Get<IStorage>().Data.account;
        Assert.True(account.IsUnplayed);

        game.Input.Press();
        game.Persistent.Services.Get<IStorage>().Data.chapters.isLevelWon = true;
        game.Persistent.Services.Get<IStorage>().SaveNow();
        Assert.False(account.IsUnplayed);
    }

    /// <summary>What the start itself changes doesn't count.</summary>
    [Fact]
    public void WhoOnlyPressesAKeyInTheMenuHasNotPlayed()
    {
        using (var first = Start())
        {
            first.Step(1);
            first.Step(1);
            first.Input.Press(Key.A);
            var farm = first.Persistent.Services.Get<IStorage>().Data;
            farm.firstLaunch = false;
            farm.chapters.isLevelWon = true;
        }

        using var game = Start();
        var storage = game.Persistent.Services.Get<IStorage>();
        var save = storage.Data.account.SaveId;
        game.Step(1);
        game.Step(1);
        game.Input.Press(Key.A);
        game.Step(1);
        storage.SaveNow();
        Assert.Equal(save, storage.Data.account.SaveId);
    }

    [Fact]
    public async Task AnAccountThatDoesNotAnswerKeepsNobodyWaiting()
    {
        Task<LoginResult> login;
        using (var game = Start())
        {
            using (game.Enter())
                login = game.Persistent.Services.Get<AccountLogin>().Login();
            SpinWait.SpinUntil(() => { game.Step(0.1); return login.IsCompleted; }, 180_000);
        }

        Assert.Equal(LoginResult.LoggedIn, await login);
        using var next = GameStart.Begin(new AppFolders(_home.Path));
        using var _ = next.Enter();
        PlatformAccount.Current.AnswerSeconds = 1000;
        RunToMenu(next);
        var cloud = next.Persistent.Services.Get<CloudSaveManager>();
        Assert.Equal((true, false), (cloud.HasAccount, cloud.StartupLoad.IsCompleted));
        PlatformAccount.Current.AnswerSeconds = 0; // or it would be waited for at the end
    }

    [Fact]
    public void AFarmOutOfReachLetsThePlayerChooseWhatToDo()
    {
        Start().Dispose();
        var farm = Path.Combine(new AppFolders(_home.Path).Data, "data_storage.dat");
        var before = File.ReadAllText(farm);
        using (new FileStream(farm, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (var game = GameStart.Begin(new AppFolders(_home.Path)))
        {
            FarmOutOfReachPopup popup = null;
            SpinWait.SpinUntil(() => { game.Step(0.1); return (popup = game.Persistent?.Find<FarmOutOfReachPopup>()) != null; }, 180_000);
            for (var frame = 0; frame < 50; frame++)
                game.Step(0.1);
            Assert.Equal(("Splash", true), (game.Scene.Name, popup.Shown));

            using (game.Enter())
                popup.Object.FindAll<BaseButton>()[0].Click(); // "Play Anyway"
            RunToMenu(game);
            game.Persistent.Services.Get<IStorage>().SaveNow();
        }

        Assert.Equal(before, File.ReadAllText(farm));
    }

    [Fact]
    public void AStartThatCannotSucceedEndsTheGame()
    {
        using var game = GameStart.Begin(new AppFolders(_home.Path));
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
    [InlineData("rewards", """{ "pending": [{ "reward": "CardPack.Rare=2..99999999999" }, { "reward": "RunePack=2..2000000000" }, { "reward": "RunePack=2000000000" }] }""")]
    [InlineData("rewards", """{ "pending": [{ "reward": "Rune.RuneSickle=2000000000" }, { "reward": "RuneChest=2000000000" }, { "reward": "T1_Pack_Common_Set=2000000000" }] }""")]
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
        var game = GameStart.Begin(new AppFolders(_home.Path));
        using (game.Enter())
            IntegrationContext.Instance.integrations.AddRange(furtherSteps);
        RunToMenu(game);
        return game;
    }

    private static void RunToMenu(GameLoop game)
    {
        SpinWait.SpinUntil(() => { game.Step(1 / 15.0); return game.Scene?.Name == "MainMenu"; }, 180_000);
        Assert.Equal("MainMenu", game.Scene.Name);
    }

    private sealed class BrokenStep : IIntegration
    {
        protected override Task<bool> OnStart() => throw new InvalidOperationException("rotten");
    }

    private sealed class SavingStep : IIntegration
    {
        protected override Task<bool> OnStart()
        {
            var storage = IntegrationContext.Instance.GetIntegration<StorageIntegration>().Storage;
            storage.Data.firstLaunch = false;
            storage.SaveNow();
            return Task.FromResult(true);
        }
    }

    private sealed class HangingStep : IIntegration
    {
        protected override Task<bool> OnStart() => new TaskCompletionSource<bool>().Task;
    }
}
