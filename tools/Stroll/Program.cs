// Takes the whole game, window and all, from the menu to the garden, back and into a battle, and prints what that took.
using Sproutmere.Desktop;
using Sproutmere.Engine;
using Sproutmere.Stroll;
using TobHelper;

var folders = AppFolders.OfPlayer();
folders.Use();

GameWindow window = null;
var view = new GameView(() =>
{
    var game = GameStart.Begin(folders);
    using (game.Enter())
        new Walker(game).Walk(leave: () => window.Close());
    return game;
});
using (window = new("Stroll", folders.Data) { Frames = view })
    window.Run();
