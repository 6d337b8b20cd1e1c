using System.CommandLine;
using System.Diagnostics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Kills a game again and again while it saves. The next one must find a whole farm every time, at most one change behind.
/// </summary>
internal static class CrashCommand
{
    public static Command Create()
    {
        var times = new Option<int>("--times") { Description = "How often.", DefaultValueFactory = _ => 100 };
        var victim = new Option<string>("--victim") { Description = "The folder in which to save without end.", Hidden = true };
        var command = new Command("crash", "Kill a saving game many times and look at what is left of the farm.") { times, victim };
        command.SetAction(result => result.GetValue(victim) is { } folder ? SaveWithoutEnd(folder) : Run(result.GetValue(times)));
        return command;
    }

    private static int Run(int times)
    {
        var random = new Random();
        var folder = Directory.CreateTempSubdirectory("sproutmere").FullName;
        var path = Path.Combine(folder, "data_storage.dat");
        File.WriteAllText(path, GrownFarm.Write());
        var farm = GrownFarm.ReadValues(File.ReadAllText(path)).ToArray();
        var (lost, cut) = (0, 0);
        for (var i = 0; i < times; i++)
        {
            var said = KillWhileSaving(folder, random.Next(1, 60));
            cut += Directory.GetFiles(folder, "*.tmp").Length;

            var found = Load(folder).Data.chapters.endlessLevelIndex;
            var changes = farm.Except(GrownFarm.ReadValues(File.ReadAllText(path))).Count(); // one is the level
            lost += found < said || changes > 1 ? 1 : 0;
            Console.WriteLine(Json.Write(new { run = i + 1, said, found, changes }));
        }

        lost += Directory.GetFiles(folder, "*.damaged*").Length;
        Directory.Delete(folder, recursive: true);
        Console.WriteLine(lost == 0
            ? $"succeeded: 1, a whole farm after {times} crashes, {cut} of them within a save"
            : $"{lost} of {times} crashes have damaged the farm.");
        return lost == 0 ? 0 : 1;
    }

    /// <summary>The last change that was reported as saved.</summary>
    private static int KillWhileSaving(string folder, int milliseconds)
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath, ["crash", "--victim", folder]) { RedirectStandardOutput = true });
        var said = int.Parse(game.StandardOutput.ReadLine());
        var reading = Task.Run(() =>
        {
            while (game.StandardOutput.ReadLine() is { } line)
                said = int.Parse(line);
        });
        Thread.Sleep(milliseconds);
        game.Kill();
        reading.Wait();
        return said;
    }

    private static int SaveWithoutEnd(string folder)
    {
        var storage = Load(folder);
        while (true)
        {
            storage.Data.chapters.endlessLevelIndex++;
            storage.SaveNow();
            Console.WriteLine(storage.Data.chapters.endlessLevelIndex);
        }
    }

    private static JsonStorage Load(string folder)
    {
        var storage = new JsonStorage(folder);
        storage.Load();
        return storage;
    }
}
