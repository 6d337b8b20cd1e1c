using System.Numerics;
using SkiaSharp;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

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

    [Fact]
    public void HeroesStandInTheColorOfTheirPlantsBadge()
    {
        using var game = new TestGame();
        var field = Skirmish.Begin(game);
        int[] levels = [1, 2, 3, 4, 5];
        game.Do(() =>
        {
            var badges = levels.Select(level => TintOf(painter => painter.Draw(MergeBadgeRepository.GetBadge(level), Matrix3x2.Identity)));
            var rings = levels.Select(level => TintOf(painter => DrawRing(painter, field.AddHero(SoldierType.Carrot, default, rank: level + 1))));
            Assert.Equal(levels, rings.Select(ring => levels.MinBy(level => Vector3.Distance(ring, badges.ElementAt(level - 1)))));
        });

        static void DrawRing(Painter painter, SoldierController hero)
        {
            var rig = hero.Figure.Rig;
            foreach (var part in rig.Character.Parts)
                rig.Show(part.Slot, false);
            rig.Transform.LocalScale *= 2 * BoardShape.ArtUnits;
            rig.Draw(painter);
        }
    }

    // How much redder, greener and bluer a drawing is than grey.
    private static Vector3 TintOf(Action<Painter> draw)
    {
        using var bitmap = new SKBitmap(200, 200);
        using var canvas = new SKCanvas(bitmap);
        using var painter = new Painter();
        painter.Begin(canvas, Matrix3x2.CreateTranslation(100, 100));
        draw(painter);
        var sum = bitmap.Pixels.Where(color => color.Alpha > 200 && Math.Max(color.Green, color.Blue) > 150) // without shadows and outlines
            .Aggregate(Vector3.Zero, (sum, color) => sum + new Vector3(color.Red, color.Green, color.Blue));
        return 3 * sum / Vector3.Dot(sum, Vector3.One) - Vector3.One;
    }
}
