using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class SkipItTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void InABattleTheCounterSellsMoreOrSaysWhatTheyAreFor(bool areEndless)
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        game.Open(GameScene.Template());
        game.RunSeconds(2);
        if (areEndless)
            game.Do(game.Service<SkipItsManager>().ActivateInfinite);
        game.Click(game.Find<NeedMoreSkipItButton>().Object);
        game.RunSeconds(0.5f);
        Assert.Equal((!areEndless, areEndless), (game.Find<NeedMoreSkipItPopup>().Shown, game.Find<MiniInfoPopup>().Shown));
    }
}
