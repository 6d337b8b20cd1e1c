using System.CommandLine;
using System.Text.RegularExpressions;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Prints a line for each fault in the files that designers edit, or else for what players have to wait for.</summary>
internal static class ContentCommand
{
    public static Command Create()
    {
        var command = new Command("content", "Check everything designers edit.");
        command.SetAction(_ => Run());
        return command;
    }

    private static int Run()
    {
        var faults = GameContent.Check();
        if (faults.Count == 0)
        {
            faults = ContentCheck.Run(() =>
            {
                using var game = new SilentGame();
                return game.Ask(() => GameContent.Check(game.Service<GameModeManager>(), game.Service<MissionTrackers>()).Concat(UnusedTexts.Find()).ToArray());
            });
        }

        foreach (var fault in faults)
            Console.WriteLine(Json.Write(new { file = fault.File, field = fault.Field, reason = fault.Reason }));
        if (faults.Count > 0)
            return 1;

        Console.Error.WriteLine("No faults.");
        foreach (var (file, line, reward) in FindPromises())
            Console.WriteLine(Json.Write(new { file, line, note = $"Nobody takes {reward} yet: it stays promised until a later version." }));
        return 0;
    }

    /// <summary>Rewards of kinds that the game can't give yet, written as <c>"Dice.Golden": 3</c> or <c>Dice.Golden=3</c>.</summary>
    private static IEnumerable<(string File, int Line, string Reward)> FindPromises()
    {
        using var game = new SilentGame();
        var kinds = Enum.GetValues<RewardType>().Where(kind => kind != RewardType.Undefined && !game.Service<RewardManager>().HasTaker(kind));
        var pattern = new Regex($@"(?<![\w.])(?<reward>({string.Join('|', kinds.DefaultIfEmpty())})(\.\w+)*)(""\s*:\s*|=)\d");
        return
        [
            .. from path in Directory.EnumerateFiles(Path.Combine(AppFolders.Content, "data"), "*", SearchOption.AllDirectories).Order()
            from line in File.ReadLines(path).Index()
            from found in pattern.Matches(line.Item)
            select (Path.GetRelativePath(AppFolders.Content, path), line.Index + 1, found.Groups["reward"].Value),
        ];
    }
}
