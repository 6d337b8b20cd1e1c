using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class CheatTests : IDisposable
{
    private readonly TestGame _game = new(isForDevelopers: true);

    private Cheat[] Cheats => [.. _game.Service<IEnumerable<ICheats>>().SelectMany(Cheat.AllOf)];

    public CheatTests() => _game.Reach(12);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryCheatWorksOrSaysWhatItNeeds(bool isInBattle)
    {
        _game.Open(isInBattle ? GameScene.Template() : MainMenuScene.Template());
        Assert.DoesNotContain(Cheats, cheat => cheat.Name is "Initialize" or "Tick");
        foreach (var name in Cheats.Select(cheat => cheat.Name).ToArray())
        {
            Run(name);
            _game.RunSeconds(0.3f);
            if (_game.Loop.Scene.Name == SceneLoader.Loading)
                _game.Open(isInBattle ? GameScene.Template() : MainMenuScene.Template());
        }
    }

    [Fact]
    public void ABattleCanBeWonWithKeys()
    {
        _game.Open(GameScene.Template());
        _game.Loop.Input.Press(Key.Left);
        _game.RunFrames(1);
        _game.Loop.Input.Press(Key.Left);
        _game.RunFrames(1);
        Assert.Equal(0, _game.Loop.Time.Scale);

        _game.Loop.Input.Press(Key.Right);
        _game.RunFrames(1);
        _game.Loop.Input.Press(Key.Control);
        _game.Loop.Input.Press(Key.X);
        _game.RunSeconds(4);
        Assert.Equal(GameState.Finish, _game.Service<GameManager>().State);
        Assert.True(_game.Data.chapters.isLevelWon);
    }

    [Fact]
    public void TheLeagueBooksAMatchThatIsLostWithKeys()
    {
        _game.EnterMatch(PvPLeagueType.Bronze, DifficultyType.Easy);
        _game.RunSeconds(2); // while the opponent is introduced
        _game.Loop.Input.Press(Key.Control);
        _game.Loop.Input.Press(Key.C);
        _game.RunSeconds(9);
        Assert.Equal(GameState.Fail, _game.Service<GameManager>().State);
        Assert.Equal((0, false), (_game.Loop.Scene.Find<PvPMatchController>().PlayerLives, _game.Data.pvp.isMatchInProgress));
        Assert.False(_game.Loop.Scene.Find<PvPItemSelectionView>().Shown);
    }

    [Fact]
    public void APlayerHasNoCheats()
    {
        using var game = new TestGame();
        game.Reach(12);
        game.Open(GameScene.Template());
        game.Loop.Input.Press(Key.F1);
        game.Loop.Input.Press(Key.Control);
        game.Loop.Input.Press(Key.X);
        game.RunSeconds(4);

        Assert.Empty(game.Service<IEnumerable<ICheats>>());
        Assert.Null(game.Loop.Scene.Find<OptionsPopup>());
        Assert.Equal(GameState.Playing, game.Service<GameManager>().State);
    }

    [Fact]
    public void ALevelIsWhereTheCampaignHasIt()
    {
        _game.Open(MainMenuScene.Template());
        var cheat = Cheats.Single(cheat => cheat.Name == "Set level");
        Assert.False(cheat.Options[0].TrySet("many"));
        Assert.True(cheat.Options[0].TrySet("200"));
        _game.Do(() => cheat.Run().Forget());

        // The next start would correct what doesn't fit.
        var (chapter, level) = (_game.Data.chapters.endlessChapterIndex, _game.Data.chapters.currentLevelIndex);
        Assert.Equal(200, _game.Ask(() => _game.Service<ChapterManager>().CalculateLevelCountTillChapter(chapter)) + level + 1);
    }

    private void Run(string name) => _game.Do(() => Cheats.Single(cheat => cheat.Name == name).Run().Forget());
}
