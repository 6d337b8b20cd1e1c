using System.CommandLine;
using System.Numerics;
using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets artists see effects without playing up to them: eight moments of each, side by side.</summary>
internal static class EffectsCommand
{
    private const int Moments = 8;
    private const int Cell = 240; // pixels
    private const double EndlessSeconds = 1.6; // shown of what doesn't end by itself

    public static Command Create()
    {
        var file = new Argument<string>("file") { Description = "The PNG file to write." };
        var names = new Argument<string[]>("names")
        {
            Description = "The effects to draw, a row each. Without any, all.",
            Arity = ArgumentArity.ZeroOrMore,
        };
        var figure = new Option<string>("--on") { Description = "A character to play them on, such as carrot." };
        var zoom = new Option<float>("--zoom") { Description = "Pixels of a unit.", DefaultValueFactory = _ => 0.5f }; // as on the field
        var dark = new Option<bool>("--dark") { Description = "Before the dark that lies behind a popup." };
        var command = new Command("effects", "Draw effects as film strips.") { file, names, figure, zoom, dark };
        command.SetAction(result =>
        {
            var chosen = result.GetValue(names) is { Length: > 0 } some ? some : [.. EffectLibrary.Game.Names];
            Draw(result.GetValue(file), chosen, result.GetValue(figure), result.GetValue(zoom), result.GetValue(dark));
        });
        return command;
    }

    private static void Draw(string file, string[] names, string figure, float zoom, bool isDark)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Moments * Cell, names.Length * Cell));
        using var painter = new Painter();
        surface.Canvas.Clear(Color.Parse(isDark ? "#4A2F45" : "#B6E265"));
        for (var row = 0; row < names.Length; row++)
            DrawStrip(names[row], row, figure, zoom, surface.Canvas, painter);

        using var picture = surface.Snapshot().Encode();
        File.WriteAllBytes(file, picture.ToArray());
    }

    private static void DrawStrip(string name, int row, string figure, float zoom, SKCanvas canvas, Painter painter)
    {
        using var loop = new GameLoop(seed: 1);
        var effect = new SceneObject(name).Add(new Engine.Effect(name) { Order = 1 });
        effect.Attractor = new SceneObject("target").Add<Attractor>();
        effect.Attractor.Transform.LocalPoint = new Vector2(Cell * 0.4f, Cell * 0.7f) / zoom;
        loop.Open(new(name, () => figure == null ? [effect, effect.Attractor] : [NewFigure(figure), effect, effect.Attractor]));
        loop.Step(0);
        effect.Play();

        var seconds = float.IsFinite(effect.Duration) ? effect.Duration : EndlessSeconds;
        for (var moment = 0; moment < Moments; moment++)
        {
            // Most happens at the beginning.
            var next = seconds * Math.Pow((moment + 0.25) / Moments, 1.3);
            while (loop.Time.Seconds < next)
                loop.Step(Math.Min(1 / 60.0, next - loop.Time.Seconds + 1e-6));

            canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(SKRect.Create(moment * Cell + 1, row * Cell + 1, Cell - 2, Cell - 2));
            painter.Begin(canvas, new(zoom, 0, 0, -zoom, (moment + 0.5f) * Cell, (row + 0.72f) * Cell));
            loop.Display.Draw(painter, painter.View);
            canvas.Restore();
        }
    }

    private static Rig NewFigure(string name)
    {
        var figure = new SceneObject(name);
        figure.Add<Animator>();
        return figure.Add(new Rig { Character = Cast.Get(name) });
    }
}
