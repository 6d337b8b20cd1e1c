using System.CommandLine;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Measures how soon the game shows its first frame and its menu, in turn with the barest program that has a window.</summary>
internal static partial class StartCommand
{
    private const int Runs = 7;

    private static readonly string Root = Path.GetDirectoryName(AppFolders.Content);
    private static readonly string Game = Path.Combine(Root, "src", "Desktop");
    private static readonly string Bare = Path.Combine(Root, "tools", "BareWindow");
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    public static Command Create()
    {
        var command = new Command("start", "Measure the start of the game against a bare window program.");
        command.SetAction(_ => Run());
        return command;
    }

    private static void Run()
    {
        Build(Game);
        Build(Bare);
        var home = Directory.CreateTempSubdirectory("start").FullName;
        var (game, menu, bare) = (new List<double>(), new List<double>(), new List<double>());
        for (var run = 0; run < Runs; run++)
        {
            bare.Add(Start(Bare, "Sproutmere.BareWindow", home)["First frame"]);
            var reached = Start(Game, "Sproutmere", home, until: "Menu");
            game.Add(reached["First frame"]);
            menu.Add(reached["Menu"]);
        }

        Directory.Delete(home, recursive: true);
        Console.WriteLine(Json.Write(new { runs = Runs, firstFrameMs = Median(game), menuMs = Median(menu), bareMs = Median(bare) }));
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

        var start = new ProcessStartInfo(Path.Combine(OutputOf(project), name)) { RedirectStandardError = true };
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
        start.Environment[AppFolders.HomeVariable] = home;
        using var process = Process.Start(start);
        process.BeginErrorReadLine(); // the output isn't needed, but the process may wait until it is read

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

    private static string ReadShared(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        return new StreamReader(stream).ReadToEnd();
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);

    [GeneratedRegex(@"(First frame|Menu) after (\d+) ms")]
    private static partial Regex Reached();
}
