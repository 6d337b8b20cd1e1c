using System.CommandLine;
using SDL;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Measures the frames of heavy scenes, a line each.</summary>
internal static class BenchCommand
{
    public static Command Create()
    {
        var name = new Argument<string>("scene")
        {
            Description = $"{string.Join(" or ", BenchScene.All.Select(scene => scene.Name))}. Without one, all.",
            Arity = ArgumentArity.ZeroOrOne,
        };
        var command = new Command("bench", "Measure the frames of heavy scenes.") { name };
        command.SetAction(result => Run(result.GetValue(name)));
        return command;
    }

    private static void Run(string name)
    {
        var scenes = BenchScene.All.Where(scene => name == null || scene.Name == name).ToArray();
        foreach (var scene in scenes)
            Run(scene);
        if (scenes.Length == 0)
            throw new WrongInput($"There is no scene '{name}'.");
    }

    private static void Run(BenchScene scene)
    {
        // A hidden window, so that frames are drawn in the same way as on a player's desktop.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen");
        var folder = Directory.CreateTempSubdirectory("bench");
        using var game = scene.Open();
        using var meter = new FrameMeter(game);
        using (var window = new GameWindow("Bench", folder.FullName) { Frames = meter })
        {
            meter.Finished += window.Close;
            window.Run();
        }

        folder.Delete(recursive: true);
        Console.WriteLine(Json.Write(new
        {
            scene = scene.Name,
            frames = meter.Frames,
            logicMs = meter.LogicMs,
            frameMs = meter.FrameMs,
            bareMs = meter.BareMs,
            allocatedBytes = meter.AllocatedBytes,
            pictures = meter.Drawn.Pictures,
            texts = meter.Drawn.Texts,
            shapes = meter.Drawn.Shapes,
            layers = meter.Drawn.Layers,
            timesRealTime = Math.Round(1000 * FrameMeter.FrameSeconds / meter.FrameMs, 1),
        }));
    }
}
