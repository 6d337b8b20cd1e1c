using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Makes the waves of each level so strong that a sensible player wins as often as "data/levels.csv" wants. All levels are played
/// several times over; each time the tables get better factors for waves and bosses. Enemy levels are left to their designers.
/// </summary>
internal static class BalanceCommand
{
    private const float Steepness = 16; // how much health and attack count, in logits of the chance to win for each e-fold
    private const float Near = 0.15f; // battles against waves that differ more say little
    private const float LargestStep = 0.15f;
    private const float Sure = 0.955f; // levels that nearly everyone should win are left to their designers

    private static readonly Option<int[]> Levels = new("--level")
    {
        Description = "Only these player levels.", DefaultValueFactory = _ => [], AllowMultipleArgumentsPerToken = true,
    };
    private static readonly Option<int> Rounds = new("--rounds") { Description = "How often to play all levels.", DefaultValueFactory = _ => 4 };
    private static readonly Option<int> Runs = new("--runs") { Description = "Battles a level and round.", DefaultValueFactory = _ => 48 };

    public static Command Create()
    {
        var command = new Command("balance", "Fit the waves of the campaign to its targets.") { Levels, Rounds, Runs };
        command.SetAction(result => Run(result.GetValue(Levels), result.GetValue(Rounds), result.GetValue(Runs)));
        return command;
    }

    private static int Run(int[] only, int rounds, int runs)
    {
        var tables = new CampaignTables(Path.Combine(AppFolders.Content, "data"));
        var levels = Enumerable.Range(1, tables.LevelCount).Where(level => tables.TargetOf(level) < Sure && (only.Length == 0 || only.Contains(level))).ToArray();
        var results = levels.ToDictionary(level => level, _ => new List<Result>());
        var strengths = levels.ToDictionary(level => level, _ => 0f); // against those of the beginning, as a logarithm
        var isComplete = true;
        for (var round = 0; round < rounds; round++)
        {
            var battles = new ConcurrentBag<PlayReport>();
            isComplete &= Spread.Run([.. levels.Select(level => (level, runs))], 1 + round * runs, [], line => battles.Add(Json.Read<PlayReport>(line)));
            Console.WriteLine("level  target %  won %  stronger by %");
            foreach (var level in levels)
            {
                var played = battles.Where(battle => battle.level == level).ToArray();
                results[level].Add(new(strengths[level], played.Count(battle => battle.won), played.Length));
                var step = FindStep(results[level], tables.TargetOf(level));
                Console.WriteLine($"{level,5}{100 * tables.TargetOf(level),10:0}{100f * results[level][^1].Won / played.Length,7:0}{100 * (MathF.Exp(step) - 1),15:0.0}");
                tables.Strengthen(level, MathF.Exp(step));
                strengths[level] += step;
            }

            tables.Save();
        }

        return isComplete ? 0 : 1;
    }

    /// <summary>To where the chance to win, as the battles so far suggest it, is nearest to the target.</summary>
    private static float FindStep(IReadOnlyList<Result> results, float target)
    {
        var present = results[^1].Strength;
        var near = results.Where(result => Math.Abs(result.Strength - present) <= Near).ToArray();

        // The more the curve is moved up, the more wins it expects.
        var (least, most) = (-20f, 20f);
        while (most - least > 0.001f)
        {
            var middle = (least + most) / 2;
            var surplus = near.Sum(result => result.Runs * Chance(middle, result.Strength - present) - result.Won) + Chance(middle, 0) - 0.5f;
            (least, most) = surplus > 0 ? (least, middle) : (middle, most);
        }

        return Math.Clamp((least - MathF.Log(target / (1 - target))) / Steepness, -LargestStep, LargestStep);
    }

    private static float Chance(float height, float strength) => 1 / (1 + MathF.Exp(Steepness * strength - height));

    private readonly record struct Result(float Strength, int Won, int Runs);

    /// <summary>Changes the factors of waves and bosses, and leaves all else as it was written.</summary>
    private sealed class CampaignTables(string folder)
    {
        private readonly CsvFile _levels = new(Path.Combine(folder, "levels.csv"));
        private readonly CsvFile _waves = new(Path.Combine(folder, "waves.csv"));

        public int LevelCount => _levels.RowCount;

        public float TargetOf(int level) => float.Parse(_levels[level, "#TargetWinPercent"]) / 100;

        /// <param name="factor">For health and attack.</param>
        public void Strengthen(int level, float factor)
        {
            _levels[level, "BossFactors"] = string.Join(';', _levels[level, "BossFactors"].Split(';', StringSplitOptions.RemoveEmptyEntries)
                .Select(boss => string.Join(':', boss.Split(':').Select(Grow))));
            for (var row = 1; row <= _waves.RowCount; row++)
            {
                if (_waves[row, "Level"] != $"{level}")
                    continue;

                foreach (var column in (string[])["HealthFactor", "AttackFactor"])
                    _waves[row, column] = Grow(_waves[row, column]);
            }

            string Grow(string cell) => $"{(1 + (cell == "" ? 0 : float.Parse(cell))) * factor - 1:0.###}";
        }

        public void Save()
        {
            _levels.Save();
            _waves.Save();
        }
    }

    /// <summary>Rows count from 1, as the line of names is the first.</summary>
    private sealed class CsvFile(string path)
    {
        private readonly string[] _lines = File.ReadAllLines(path);

        public int RowCount => _lines.Length - 1;

        public string this[int row, string column]
        {
            get => _lines[row].Split(',')[ColumnOf(column)];
            set
            {
                var cells = _lines[row].Split(','); // texts with commas stand behind
                cells[ColumnOf(column)] = value;
                _lines[row] = string.Join(',', cells);
            }
        }

        public void Save() => File.WriteAllText(path, string.Join('\n', _lines) + '\n');

        private int ColumnOf(string name) => Array.IndexOf(_lines[0].Split(','), name);
    }
}
