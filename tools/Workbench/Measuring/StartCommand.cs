using System.CommandLine;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Measures how soon the game shows its first frame and its menu, in turn with the barest program that has a window; then what the
/// ways to the garden and to a battle take, a battle's memory, and a menu that nobody touches. All these figures are medians. The last
/// ones are the memory of a first session in its menu, and after half an hour in all modes.
/// </summary>
internal static partial class StartCommand
{
    private const int Runs = 7;
    private const int Strolls = 3; // half a minute each

    private static readonly string Root = Path.GetDirectoryName(AppFolders.Content);
    private static readonly string Game = Path.Combine(Root, "src", "Desktop");
    private static readonly string Bare = Path.Combine(Root, "tools", "BareWindow");
    private static readonly string Stroll = Path.Combine(Root, "tools", "Stroll");
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    public static Command Create()
    {
        var command = new Command("start", "Measure the start of the game against a bare window program, then waits, memory and a quiet menu.");
        command.SetAction(_ => Run());
        return command;
    }

    private static void Run()
    {
        Build(Game);
        Build(Bare);
        Build(Stroll);
        var home = Directory.CreateTempSubdirectory("start").FullName;
        var (game, menu, bare) = (new List<double>(), new List<double>(), new List<double>());
        for (var run = 0; run < Runs; run++)
        {
            bare.Add(Start(Bare, "Sproutmere.BareWindow", home)["First frame"]);
            var reached = Start(Game, "Sproutmere", home, until: "Menu");
            game.Add(reached["First frame"]);
            menu.Add(reached["Menu"]);
        }

        Console.WriteLine(Json.Write(new { runs = Runs, firstFrameMs = Median(game), menuMs = Median(menu), bareMs = Median(bare) }));
        MeasureStrolls(home);
        Directory.Delete(home, recursive: true);

        home = Directory.CreateTempSubdirectory("start").FullName; // where nothing has been made yet
        GrowFarm(home);
        Console.WriteLine(Json.Write(TakeStroll(home, "--long")));
        Directory.Delete(home, recursive: true);
    }

    private static void MeasureStrolls(string home)
    {
        GrowFarm(home);
        TakeStroll(home); // paints pictures that later ones find
        var strolls = Enumerable.Range(0, Strolls).Select(_ => TakeStroll(home)).ToArray();
        Console.WriteLine(Json.Write(strolls[0].Keys.ToDictionary(what => what, what => Median([.. strolls.Select(stroll => stroll[what])]))));
    }

    private static void GrowFarm(string home)
    {
        using var farm = SilentGame.Played(LocalizationLanguage.en);
        farm.Storage.SaveNow();
        File.WriteAllText(Path.Combine(new AppFolders(home).Data, "data_storage.dat"), farm.SavedGame);
    }

    private static Dictionary<string, double> TakeStroll(string home, string arguments = "")
    {
        var start = StartOf(Stroll, "Sproutmere.Stroll", home);
        (start.Arguments, start.RedirectStandardError) = (arguments, false); // so its faults are shown
        using var process = Process.Start(start);
        var report = process.StandardOutput.ReadToEnd().Split('\n').FirstOrDefault(line => line.StartsWith('{'));
        process.WaitForExit();
        return Json.Read<Dictionary<string, double>>(report ?? throw new InvalidOperationException("The stroll came to no end."));
    }

    private static void Build(string project)
    {
        var configuration = new DirectoryInfo(OutputOf(project)).Parent.Parent.Name;
        using var build = Process.Start("dotnet", ["build", project, "-c", configuration, "-v:q", "-nologo", "-clp:ErrorsOnly"]);
        build.WaitForExit();
        if (build.ExitCode != 0)
            throw new InvalidOperationException($"{project} does not build.");
    }

    /// <summary>The same place as that of the workbench in its own project.</summary>
    private static string OutputOf(string project) => Path.TrimEndingDirectorySeparator(
        AppContext.BaseDirectory.Replace(Path.Combine(Root, "tools", "Workbench"), project));

    /// <summary>Starts a program of this solution without a display, and ends it when its log says that it got far enough.</summary>
    /// <returns>The milliseconds that it took to everything on the way.</returns>
    private static Dictionary<string, double> Start(string project, string name, string home, string until = "First frame")
    {
        var log = Path.Combine(new AppFolders(home).Data, "sproutmere.log");
        File.Delete(log);

        using var process = Process.Start(StartOf(project, name, home));
        // The output isn't needed, but the process may wait until it is read.
        process.BeginErrorReadLine();
        process.BeginOutputReadLine();

        var waited = Stopwatch.StartNew();
        Dictionary<string, double> reached;
        do
        {
            Thread.Sleep(20);
            reached = Reached().Matches(File.Exists(log) ? ReadShared(log) : "")
                .ToDictionary(line => line.Groups[1].Value, line => double.Parse(line.Groups[2].Value, CultureInfo.InvariantCulture));
        }
        while (!reached.ContainsKey(until) && !process.HasExited && waited.Elapsed < Patience);

        process.Kill();
        process.WaitForExit();
        return reached.ContainsKey(until) ? reached : throw new InvalidOperationException($"{name} never came to this: {until}.");
    }

    private static ProcessStartInfo StartOf(string project, string name, string home)
    {
        var start = new ProcessStartInfo(Path.Combine(OutputOf(project), name)) { RedirectStandardError = true, RedirectStandardOutput = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        start.Environment[AppFolders.HomeVariable] = home;
        return start;
    }

    private static string ReadShared(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        return new StreamReader(stream).ReadToEnd();
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    [GeneratedRegex(@"(First frame|Menu) after (\d+) ms")]
    private static partial Regex Reached();
}
