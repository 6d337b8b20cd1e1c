using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class AccountLevelTests
{
    [Fact]
    public void WonBattlesFillALevelThatIsCelebratedInTheMenu()
    {
        using var game = new TestGame();
        game.Reach(4);
        var perWin = AccountLevelSettings.Read().experiencePerWin;
        game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 6, null)));
        game.Do(() => game.Signals.Fire(new StageEndedSignal(false, 2, "Defeat")));
        Assert.Equal((1, 0, perWin), Level(game));

        FillLevel(game);
        var gems = game.Service<CurrencyManager>().Get(CurrencyType.Gem);
        game.OpenMenu();
        game.RunSeconds(4);
        Assert.Equal((2, 0, perWin), Level(game)); // the rest comes when the player goes on
        Assert.True(game.Find<AccountLevelUpPopup>().Shown);

        game.Click(LocalizationKey.continue_);
        game.RunSeconds(5);
        Assert.Equal((2, perWin, 0), Level(game));
        Assert.Equal(gems + TestGame.Sum(AccountLevelSettings.Read().GetData(2).rewards, CurrencyType.Gem), game.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    [Fact]
    public void RewardsAreNotLostWithTheGame()
    {
        using var game = new TestGame();
        game.Reach(4);
        game.OpenMenu();
        var gems = game.Service<CurrencyManager>().Get(CurrencyType.Gem);
        FillLevel(game);
        game.RunSeconds(2);

        using var next = new TestGame(savedGame: game.Close());
        next.OpenMenu();
        Assert.Equal((2, 0, 0), Level(next));
        Assert.Equal(gems + TestGame.Sum(AccountLevelSettings.Read().GetData(2).rewards, CurrencyType.Gem), next.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    private static void FillLevel(SilentGame game)
    {
        var level = game.Service<AccountLevelManager>();
        game.Do(() => level.AddExperience(level.CurrentGoal));
    }

    private static (int Level, int Experience, int Waiting) Level(SilentGame game) =>
        (game.Data.accountLevel.currentLevel, game.Data.accountLevel.currentExperience, game.Data.accountLevel.experienceToAdd);
}
