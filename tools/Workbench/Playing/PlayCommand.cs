using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Lets a scripted player play levels of the campaign or stages of a side mode, as fast as the machine can. A line a run, or a row a level.</summary>
internal static class PlayCommand
{
    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "The player level, or several. In a side mode, the number of the stage or league.", DefaultValueFactory = _ => [1], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<GameMode> Mode = new("--mode")
    {
        Description = "What to play.", DefaultValueFactory = _ => GameMode.Default,
    };
    private static readonly Option<int> PlayerLevel = new("--player")
    {
        Description = "In Endless and Scramble: the level at which the player comes to the stage, if that is later than it is made for.",
    };
    private static readonly Option<int> Runs = new("--runs") { Description = "How often to play it.", DefaultValueFactory = _ => 1 };
    private static readonly Option<int> Seed = new("--seed") { Description = "Of the first run.", DefaultValueFactory = _ => 1 };
    private static readonly Dictionary<Option<bool>, PlayStyle> Styles = new()
    {
        [new("--careless") { Description = "Take any place, any pair and any perk without a thought." }] = PlayStyle.Careless,
        [new("--never-merges") { Description = "Leave every plant as it came." }] = PlayStyle.NeverMerges,
        [new("--any-place") { Description = "Plant wherever water comes, and merge any pair." }] = PlayStyle.AnyPlace,
        [new("--any-perk") { Description = "Take any perk." }] = PlayStyle.AnyPerk,
        [new("--hero-perks") { Description = "Always take the best perk for a hero." }] = PlayStyle.HeroPerks,
        [new("--leaves-rocks") { Description = "Pay for no rock, and merge as if none could open." }] = PlayStyle.LeavesRocks,
        [new("--idle") { Description = "Touch nothing that needn't be touched." }] = PlayStyle.Idle,
    };
    private static readonly Option<bool> Quit = new("--quit")
    {
        Description = "Close the game in a random wave, continue, and look for differences.",
    };
    private static readonly Option<bool> View = new("--view")
    {
        Description = "Also measure how much of the fighters and plants is hidden in the fights.",
    };
    private static readonly Option<bool> Table = new("--table") { Description = "Sum the runs of each level up in a row." };
    private static readonly Option<bool> Here = new("--here") { Description = "Play one after the other in this process.", Hidden = true };

    public static Command Create()
    {
        Mode.AcceptOnlyFromAmong(StringComparer.OrdinalIgnoreCase, [.. Enum.GetValues<GameMode>().Where(mode => int.IsPow2((int)mode)).Select(mode => $"{mode}")]);
        var command = new Command("play", "Let a scripted player play a level.") { Mode, Levels, PlayerLevel, Runs, Seed, Quit, View, Table, Here };
        foreach (var style in Styles.Keys)
            command.Add(style);
        command.SetAction(result =>
        {
            var (mode, levels, runs, seed) = (result.GetValue(Mode), result.GetValue(Levels), result.GetValue(Runs), result.GetValue(Seed));
            var (player, sumsUp) = (result.GetValue(PlayerLevel), result.GetValue(Table));
            if (mode == GameMode.Pinball)
                return RunPinball(runs, seed, result.GetValue(Here));

            var way = Styles.Keys.Append(Quit).Append(View).Where(result.GetValue).ToArray();
            if (sumsUp)
                Console.WriteLine(mode switch
                {
                    GameMode.PvP => MatchSummary.Head,
                    GameMode.LuckyDefense => TowerSummary.Head,
                    _ => LevelSummary.Head(way.Contains(View)),
                });
            return levels.Max(level => result.GetValue(Here) || runs == 1 && !sumsUp
                ? RunHere(mode, level, player, runs, seed, way)
                : RunSpread(mode, level, player, runs, seed, way, sumsUp));
        });
        return command;
    }

    // Volleys are short, so many share a game, and only their sum is printed.
    private static int RunPinball(int volleys, int seed, bool isHere)
    {
        if (isHere)
        {
            Console.WriteLine(Json.Write(PinballPlayer.Play(seed, volleys)));
            return 0;
        }

        var reports = new ConcurrentBag<PinballReport>();
        var areOver = Spread.Run(1, volleys, seed, ["--mode", $"{GameMode.Pinball}"], line => reports.Add(Json.Read<PinballReport>(line)));
        Console.WriteLine(Json.Write(PinballPlayer.SumUp(reports)));
        return areOver && reports.All(report => report.faults.Count == 0) ? 0 : 1;
    }

    private static int RunHere(GameMode mode, int level, int playerLevel, int runs, int seed, Option<bool>[] way)
    {
        var hasFailed = false;
        for (var run = seed; run < seed + runs; run++)
        {
            try
            {
                if (mode == GameMode.PvP)
                {
                    Console.WriteLine(Json.Write(MatchPlayer.Play((PvPLeagueType)level, run, StyleOf(way))));
                    continue;
                }

                if (mode == GameMode.LuckyDefense)
                {
                    Console.WriteLine(Json.Write(TowerPlayer.Play(level, run, StyleOf(way))));
                    continue;
                }

                var report = way.Contains(Quit) ? Comeback.Play(level, run, StyleOf(way)) : Play(mode, level, playerLevel, run, way);
                Console.WriteLine(Json.Write(report));
                hasFailed |= report.differences?.Count > 0;
            }
            catch (Exception fault) when (!WrongInput.Is(fault))
            {
                Log.Error($"{mode} {level} with seed {run} did not end.", fault);
                hasFailed = true;
            }
        }

        return hasFailed ? 1 : 0;
    }

    private static PlayStyle StyleOf(Option<bool>[] way) => Styles.GetValueOrDefault(way.FirstOrDefault(Styles.ContainsKey) ?? Quit);

    private static PlayReport Play(GameMode mode, int level, int playerLevel, int seed, Option<bool>[] way)
    {
        using var game = new SilentGame(seed: seed);
        if (mode == GameMode.Default)
        {
            game.Reach(level);
            game.Do(() => game.Service<ChapterManager>().TriedLevel = DeveloperTools.FindDraft(level));
        }
        else
        {
            game.Reach(mode, level);
            game.Reach(playerLevel);
        }

        var player = new ScriptedPlayer(game, StyleOf(way));
        using var view = way.Contains(View) ? new FightView(game) : null;
        if (view != null)
            player.Fighting += view.Follow;
        if (mode == GameMode.Default)
            player.Start();
        else
            player.Start(mode, level);
        var report = player.PlayOn();
        report.view = view?.Report;
        return report;
    }

    private static int RunSpread(GameMode mode, int level, int playerLevel, int runs, int seed, Option<bool>[] way, bool sumsUp)
    {
        var (battles, matches, towers) = (new ConcurrentBag<PlayReport>(), new ConcurrentBag<MatchReport>(), new ConcurrentBag<TowerReport>());
        var hasFailed = !Spread.Run(level, runs, seed, ["--mode", $"{mode}", "--player", $"{playerLevel}", .. way.Select(option => option.Name)], line =>
        {
            if (!sumsUp)
                Console.WriteLine(line);
            else if (mode == GameMode.PvP)
                matches.Add(Json.Read<MatchReport>(line));
            else if (mode == GameMode.LuckyDefense)
                towers.Add(Json.Read<TowerReport>(line));
            else
                battles.Add(Json.Read<PlayReport>(line));
        });
        if (!battles.IsEmpty)
            Console.WriteLine(LevelSummary.Describe(battles));
        if (!matches.IsEmpty)
            Console.WriteLine(MatchSummary.Describe(matches));
        if (!towers.IsEmpty)
            Console.WriteLine(TowerSummary.Describe(towers));
        return hasFailed ? 1 : 0;
    }
}
