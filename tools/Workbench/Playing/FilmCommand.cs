using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Draws a fight every few seconds, while a scripted player plays the level.</summary>
internal static class FilmCommand
{
    private const int Width = 540; // pixels

    public static Command Create()
    {
        var level = new Argument<int>("level") { Description = "The player level." };
        var folder = new Argument<string>("folder") { Description = "Where to write the pictures, named after wave and second." };
        var seconds = new Option<int>("--every") { Description = "Seconds between two pictures.", DefaultValueFactory = _ => 10 };
        var command = new Command("film", "Draw the fights of a level.") { level, folder, seconds };
        command.SetAction(result => Run(result.GetValue(level), result.GetValue(folder), result.GetValue(seconds)));
        return command;
    }

    private static void Run(int level, string folder, int every)
    {
        Directory.CreateDirectory(folder);
        using var game = new SilentGame();
        game.Reach(level);
        var player = new ScriptedPlayer(game);
        var (wave, start, next) = (0, 0d, 0d);
        game.Signals.Subscribe<WaveStateSignal>(signal => (wave, start, next) = (signal.index + 1, game.Loop.Time.Seconds, every));
        player.Fighting += () =>
        {
            var second = game.Loop.Time.Seconds - start;
            if (second < next)
                return;

            next += every;
            game.SavePicture(Path.Combine(folder, $"level-{level:00}-wave-{wave}-second-{second:000}.png"), Width);
        };
        player.Play();
    }
}
