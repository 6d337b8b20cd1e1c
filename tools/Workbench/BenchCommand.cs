using System.CommandLine;
using System.Diagnostics;
using SkiaSharp;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Measures what a frame of a crowded battle costs. All figures are medians.</summary>
internal static class BenchCommand
{
    private const int Heroes = 30;
    private const int Enemies = 40;
    private const int Frames = 600;
    private const double FrameMs = 1000 / 60.0;

    public static Command Create()
    {
        var command = new Command("bench", $"Measure a battle of {Heroes} heroes and {Enemies} enemies.");
        command.SetAction(_ => Run());
        return command;
    }

    private static int Run()
    {
        using var game = SilentGame.Played(default);
        CombatShowcase.AddCrowd(Skirmish.Begin(game), Heroes, Enemies);
        game.RunSeconds(3); // until all are at it

        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo((int)Screen.Width, (int)Screen.Height));
        var view = new Viewport((int)Screen.Width, (int)Screen.Height).ToPixels;
        var (logic, frame, bare, allocated) = (new double[Frames], new double[Frames], new double[Frames], new double[Frames]);
        for (var i = 0; i < Frames; i++)
        {
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            logic[i] = Measure(() => game.RunFrames(1));
            frame[i] = logic[i] + Measure(Draw);
            allocated[i] = GC.GetAllocatedBytesForCurrentThread() - bytes;

            var record = painter.Record = new();
            Draw();
            painter.Record = null;
            bare[i] = Measure(() => record.Draw(surface.Canvas));
        }

        Console.WriteLine(Json.Write(new
        {
            frames = Frames,
            logicMs = Median(logic),
            frameMs = Median(frame),
            bareMs = Median(bare),
            allocatedBytes = Median(allocated),
            timesRealTime = FrameMs / Median(logic),
        }));
        return 0;

        void Draw()
        {
            using var _ = game.Loop.Enter();
            painter.Begin(surface.Canvas, view);
            game.Loop.Display.Draw(painter, view);
        }
    }

    private static double Measure(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double Median(double[] values) => Math.Round(values.Order().ElementAt(values.Length / 2), 3);
}
