using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public class FightViewTests
{
    // Percent of a fighter. About 7 as things are; when all meet on top of the board, 16 to 20.
    private const float MostHidden = 12;

    [Theory]
    [InlineData(3)]
    [InlineData(12)]
    public void FightersLeaveEachOtherRoomToBeSeen(int level)
    {
        using var game = new TestGame();
        game.Reach(level);
        using var view = new FightView(game);
        var player = new ScriptedPlayer(game);
        player.Fighting += view.Follow;
        player.Play();

        Assert.InRange(view.Report.hiddenFighters, 1, MostHidden); // in 0, nobody has been looked at
    }
}
