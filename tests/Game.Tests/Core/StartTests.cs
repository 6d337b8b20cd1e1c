using Sproutmere.Engine;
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
        SpinWait.SpinUntil(() => { game.Step(1 / 15.0); return game.Scene?.Name == "MainMenu"; }, 30_000);
        Assert.Equal("MainMenu", game.Scene.Name);
        return game;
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
