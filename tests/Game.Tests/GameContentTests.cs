using Sproutmere.Engine;
using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public sealed class GameContentTests
{
    [Fact]
    public void AllContentIsSound()
    {
        Assert.Empty(GameContent.Check().Concat(UnusedTexts.Find()));
        using var game = new TestGame();
        Assert.Empty(game.Ask(() => GameContent.Check(game.Service<GameModeManager>(), game.Service<MissionTrackers>()).ToList()));
    }
}
