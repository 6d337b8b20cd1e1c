using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Makes the enemies of each level so strong that a sensible player wins as often as "data/levels.csv" wants. All levels are
/// played several times over; each time the table gets better enemy levels.
/// </summary>
internal static class BalanceCommand
{
    private const float Steepness = 0.22f; // how much an enemy level counts, in logits of the chance to win
    private const int Near = 4; // enemy levels; battles farther away say little
    private const int LargestStep = 6;
    private const float Sure = 0.985f; // levels that nearly everyone should win are left to their designers

    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "Only these player levels.", DefaultValueFactory = _ => [], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<int> Rounds = new("--rounds") { Description = "How often to play all levels.", DefaultValueFactory = _ => 4 };
    private static readonly Option<int> Runs = new("--runs") { Description = "Battles a level and round.", DefaultValueFactory = _ => 48 };

    public static Command Create()
    {
        var command = new Command("balance", "Fit the enemy levels of the campaign to its targets.") { Levels, Rounds, Runs };
        command.SetAction(result => Run(result.GetValue(Levels), result.GetValue(Rounds), result.GetValue(Runs)));
        return command;
    }

    private static int Run(int[] only, int rounds, int runs)
    {
        var table = new LevelTable(Path.Combine(AppFolders.Content, "data/levels.csv"));
        var levels = Enumerable.Range(1, table.Count).Where(level => table.TargetOf(level) < Sure && (only.Length == 0 || only.Contains(level))).ToArray();
        var results = levels.ToDictionary(level => level, _ => new List<(int EnemyLevel, int Won, int Runs)>());
        var isComplete = true;
        for (var round = 0; round < rounds; round++)
        {
            var battles = new ConcurrentBag<PlayReport>();
            isComplete &= Spread.Run([.. levels.Select(level => (level, runs))], 1 + round * runs, [], line => battles.Add(Json.Read<PlayReport>(line)));
            Console.WriteLine("level  target %  won %  enemy level");
            foreach (var level in levels)
            {
                var (played, enemyLevel) = (battles.Where(battle => battle.level == level).ToArray(), table.EnemyLevelOf(level));
                results[level].Add((enemyLevel, played.Count(battle => battle.won), played.Length));
                var better = FindEnemyLevel(results[level], table.TargetOf(level));
                Console.WriteLine($"{level,5}{100 * table.TargetOf(level),10:0}{100f * played.Count(battle => battle.won) / played.Length,7:0}{enemyLevel,13} -> {better}");
                table.SetEnemyLevel(level, better);
            }

            table.Save();
        }

        return isComplete ? 0 : 1;
    }

    /// <summary>The level at which the chance to win, as the battles so far suggest it, is nearest to the target.</summary>
    private static int FindEnemyLevel(IReadOnlyList<(int EnemyLevel, int Won, int Runs)> results, float target)
    {
        var present = results[^1].EnemyLevel;
        var near = results.Where(result => Math.Abs(result.EnemyLevel - present) <= Near).ToArray();

        // The more the curve is moved up, the more wins it expects.
        var (least, most) = (-20f, 20f);
        while (most - least > 0.001f)
        {
            var middle = (least + most) / 2;
            var surplus = near.Sum(result => result.Runs * Chance(middle, result.EnemyLevel - present) - result.Won) + Chance(middle, 0) - 0.5f;
            (least, most) = surplus > 0 ? (least, middle) : (middle, most);
        }

        var step = (least - MathF.Log(target / (1 - target))) / Steepness;
        return Math.Max(1, present + (int)MathF.Round(Math.Clamp(step, -LargestStep, LargestStep)));
    }

    private static float Chance(float height, int enemyLevels) => 1 / (1 + MathF.Exp(Steepness * enemyLevels - height));

    /// <summary>Changes single cells and leaves all others as they were written.</summary>
    private sealed class LevelTable
    {
        private readonly string _file;
        private readonly string[] _lines;
        private readonly int _target;
        private readonly int _enemyLevel;

        public LevelTable(string file)
        {
            _file = file;
            _lines = File.ReadAllLines(file);
            var names = _lines[0].Split(',');
            (_target, _enemyLevel) = (Array.IndexOf(names, "#TargetWinPercent"), Array.IndexOf(names, "EnemyLevel"));
        }

        public int Count => _lines.Length - 1;

        public float TargetOf(int level) => float.Parse(_lines[level].Split(',')[_target]) / 100;

        public int EnemyLevelOf(int level) => int.Parse(_lines[level].Split(',')[_enemyLevel]);

        public void SetEnemyLevel(int level, int enemyLevel)
        {
            var cells = _lines[level].Split(','); // texts with commas stand behind
            cells[_enemyLevel] = $"{enemyLevel}";
            _lines[level] = string.Join(',', cells);
        }

        public void Save() => File.WriteAllText(_file, string.Join('\n', _lines) + '\n');
    }
}
