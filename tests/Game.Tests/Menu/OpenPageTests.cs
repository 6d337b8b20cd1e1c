using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class OpenPageTests
{
    /// <summary>Packs are opened, and the computer sleeps for a day, while the page stays open.</summary>
    [Theory]
    [InlineData(TabContentType.Shop)]
    [InlineData(TabContentType.GameModes)]
    public void APageThatStaysOpenTellsTheSameAsOneThatIsOpenedAnew(TabContentType page)
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        game.Data.chapters = new() { endlessLevelIndex = 40, endlessChapterIndex = 9 };
        foreach (var mode in game.Service<GameModeManager>().Modules.OfType<StagedGameMode>())
        {
            mode.SetCompleted(0);
            (game.Data.gameModes.Get(mode.Mode).blitzChance, game.Data.gameModes.Get(mode.Mode).blitzUpdatedAt) = (0, game.Loop.Clock.Today);
        }

        game.OpenMenu();
        Show(game, page);
        var heroes = game.Service<SoldierManager>();
        game.Do(() => heroes.GetUnlockeds().ToList().ForEach(hero => game.Service<CardManager>().Add(hero, 7, default)));
        game.RunSeconds(2.5f);
        game.Do(game.Service<DailyOfferManager>().Refresh);
        game.RunSeconds(2);
        game.Loop.Clock.Offset += TimeSpan.FromHours(25);
        game.RunSeconds(3);
        var kept = Read(game, page);

        Show(game, TabContentType.MainMenu);
        Show(game, page);
        Assert.Equal(Read(game, page), kept);
    }

    private static void Show(SilentGame game, TabContentType page)
    {
        game.Do(() => game.Service<TabsNavigator>().ShowTabContent(page));
        game.RunSeconds(2);
    }

    private static string[] Read(SilentGame game, TabContentType page) =>
    [
        .. from content in game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<TabContentUI>())
           where content.TabContentType == page
           from label in content.Object.FindAll<Label>()
           where label.IsActive && label is not RemainingTimeLabel
           select label.Text,
    ];
}
