// Takes the whole game, window and all, from the menu to the garden, back and into a battle, and prints what that took. With "--long" it
// plays for half an hour, faster than the clock, and prints what memory that took.
using Sproutmere.Desktop;
using Sproutmere.Engine;
using Sproutmere.Stroll;
using TobHelper;

var isLong = args.Contains("--long");
var folders = AppFolders.OfPlayer();
folders.Use();

GameWindow window = null;
var view = new GameView(() =>
{
    var game = GameStart.Begin(folders);
    using (game.Enter())
    {
        if (isLong)
            new Wanderer(game).Walk(leave: () => window.Close());
        else
            new Walker(game).Walk(leave: () => window.Close());
    }

    return game;
});
using (window = new("Stroll", folders.Data) { Frames = isLong ? new Haste(view) : view })
    window.Run();
