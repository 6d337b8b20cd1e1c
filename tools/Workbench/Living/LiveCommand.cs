using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets players live with the game for some weeks. A line a day, or a table of all players.</summary>
internal static class LiveCommand
{
    private static readonly Option<int> Days = new("--days") { Description = "How long.", DefaultValueFactory = _ => 30 };
    private static readonly Option<float> Minutes = new("--minutes") { Description = "How long they play each day.", DefaultValueFactory = _ => 30 };
    private static readonly Option<float> SideMinutes = new("--side") { Description = "How much longer for the side modes." };
    private static readonly Option<Spending> Spend = new("--spend") { Description = "How much of their play money." };
    private static readonly Option<FreeUse> Use = new("--use")
    {
        Description = "How much of what is free beside the campaign.", DefaultValueFactory = _ => FreeUse.All,
    };
    private static readonly Option<int> Runs = new("--runs") { Description = "How many players.", DefaultValueFactory = _ => 1 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first player.", DefaultValueFactory = _ => 1 };
    private static readonly Option<bool> Table = new("--table") { Description = "Compare all days with the targets." };
    private static readonly Option<string[]> Read = new("--read")
    {
        Description = "Files with days that were printed before, for the table instead of new players.", DefaultValueFactory = _ => [], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<string> Events = new("--events") { Description = "The folder for a file with every report about a player." };
    private static readonly Option<bool> Here = new("--here") { Description = "One after the other in this process.", Hidden = true };

    public static Command Create()
    {
        var command = new Command("live", "Let players live with the game for some weeks.") { Days, Minutes, SideMinutes, Spend, Use, Runs, Seed, Table, Read, Events, Here };
        command.SetAction(result =>
        {
            var (days, runs, seed, events) = (result.GetValue(Days), result.GetValue(Runs), result.GetValue(Seed), result.GetValue(Events));
            var lifestyle = new Lifestyle(result.GetValue(Minutes), result.GetValue(SideMinutes), result.GetValue(Spend), result.GetValue(Use));
            if (result.GetValue(Read) is { Length: > 0 } files)
            {
                Print(files.SelectMany(File.ReadLines).Select(Json.Read<DayReport>), lifestyle);
                return 0;
            }

            if (result.GetValue(Here) || runs == 1 && !result.GetValue(Table))
                return Enumerable.Range(seed, runs).Count(player => !TryLive(player, days, lifestyle, events)) == 0 ? 0 : 1;

            var reports = new ConcurrentBag<DayReport>();
            string[] command =
            [
                "live", "--here", Days.Name, $"{days}", Minutes.Name, $"{lifestyle.Minutes}", SideMinutes.Name, $"{lifestyle.SideMinutes}",
                Spend.Name, $"{lifestyle.Spending}", Use.Name, $"{lifestyle.Use}",
                .. events == null ? (string[])[] : [Events.Name, events],
            ];
            var isSound = Spread.Run([(command, runs)], seed, result.GetValue(Table) ? line => reports.Add(Json.Read<DayReport>(line)) : Console.WriteLine);
            if (!reports.IsEmpty)
                Print(reports, lifestyle);
            return isSound ? 0 : 1;
        });
        return command;
    }

    private static void Print(IEnumerable<DayReport> reports, Lifestyle lifestyle) =>
        Console.WriteLine(string.Join(Environment.NewLine, LifeTable.Describe(reports, lifestyle)));

    /// <returns>Whether nothing went wrong.</returns>
    private static bool TryLive(int seed, int days, Lifestyle lifestyle, string events)
    {
        string fault = null;
        Log.Failed += Note;
        try
        {
            using var player = new LivingPlayer(seed, lifestyle, events);
            for (var day = 1; day <= days && fault == null; day++)
                Console.WriteLine(Json.Write(player.LiveDay(day)));
        }
        catch (Exception exception)
        {
            Log.Error($"The player with seed {seed} can't go on.", exception);
        }
        finally
        {
            Log.Failed -= Note;
        }

        return fault == null;

        void Note(string text) => fault ??= text;
    }
}
