using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The menu as players of different levels find it.</summary>
internal sealed class MenuShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<MainMenuPanel>(null, OpenMenu),
        .. from level in (int[])[2, 5, 11, 17, 60]
           select StateIn<MainMenuPanel>($"level-{level}", game =>
           {
               (game.Data.chapters, game.Data.soldier, game.Data.sprinkler, game.Data.deck) = (new(), new(), new(), new());
               game.Reach(level);
               OpenMenu(game);
           }),
    ];

    private static void OpenMenu(SilentGame game)
    {
        game.Open(MainMenuScene.Template());
        game.RunSeconds(1.5f);
    }
}
