using System.CommandLine;
using System.Numerics;
using SkiaSharp;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Shows what fighters can do: moments of a special attack, or of the fall of those who have none, side by side.</summary>
internal static class SpecialsCommand
{
    private const int Moments = 9;
    private const int Cell = 260; // pixels
    private const float Zoom = 0.62f; // pixels of a unit of the screen
    private const float LongestWait = 12; // seconds until a special attack has to come

    public static Command Create()
    {
        var file = new Argument<string>("file") { Description = "The PNG file to write." };
        var fighters = new Argument<SoldierType[]>("fighters") { Description = "Heroes and enemies, a row each.", Arity = ArgumentArity.OneOrMore };
        var rank = new Option<int>("--rank") { Description = "The rank of the heroes, from 1 to 10.", DefaultValueFactory = _ => 3 };
        var apart = new Option<float>("--apart") { Description = "Seconds between two moments.", DefaultValueFactory = _ => 0.15f };
        var command = new Command("specials", "Draw the special attacks of fighters as film strips.") { file, fighters, rank, apart };
        command.SetAction(result =>
            Draw(result.GetValue(file), result.GetValue(fighters), result.GetValue(rank), result.GetValue(apart)));
        return command;
    }

    private static void Draw(string file, SoldierType[] fighters, int rank, float secondsApart)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Moments * Cell, fighters.Length * Cell));
        using var painter = new Painter();
        for (var row = 0; row < fighters.Length; row++)
            DrawStrip(fighters[row], rank, secondsApart, row, surface.Canvas, painter);

        using var picture = surface.Snapshot().Encode();
        File.WriteAllBytes(file, picture.ToArray());
    }

    private static void DrawStrip(SoldierType type, int rank, float secondsApart, int row, SKCanvas canvas, Painter painter)
    {
        using var game = new SilentGame(data => data.soldier.GetSave(type).level = 10);
        var fighter = Skirmish.Begin(game).AddWithFoes(type, rank).Fighter;
        var animator = fighter.Figure.Animator;
        for (var waited = 0f; waited < LongestWait && animator.State != "special"; waited += 1 / 60f)
            game.RunFrames(1);
        if (animator.State != "special")
            game.Do(() => fighter.HealthTarget.ForceDamage(fighter.HealthTarget.CurrentHealth));

        var centre = game.Loop.Display.ToScreen(fighter.Transform.Point + new Vector2(0, fighter is PlayerController ? 1.6f : -0.6f));
        for (var moment = 0; moment < Moments; moment++)
        {
            game.RunSeconds(secondsApart);
            using var _ = game.Loop.Enter();
            canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(SKRect.Create(moment * Cell + 1, row * Cell + 1, Cell - 2, Cell - 2));
            painter.Begin(canvas, new(
                Zoom, 0, 0, -Zoom, (moment + 0.5f) * Cell - Zoom * centre.X, (row + 0.5f) * Cell + Zoom * centre.Y));
            game.Loop.Display.Draw(painter, painter.View);
            canvas.Restore();
        }
    }
}
