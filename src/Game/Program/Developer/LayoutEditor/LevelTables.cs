/*
 * Reads the campaign's levels with their waves from two CSV files and writes single levels back.
 * The drafts are read once, at first use, and Save then keeps that list in step with the files.
 * For saving, it opens both files as text and replaces only cells whose text differs between the
 * stored draft and the new one, so other rows and cells keep their wording. The two dictionaries
 * say how each column is written.
 */
using System.Globalization;
using LevelEditor;

namespace Sproutmere;

/// <summary>A level as designers write it.</summary>
internal sealed record LevelDraft(LevelRow Level, IReadOnlyList<WaveRow> Waves);

/// <summary>The tables of the campaign, from which the editor takes levels and into which it writes them. What it doesn't change stays as it was.</summary>
internal sealed class LevelTables(string folder)
{
    private const string LevelFile = "levels.csv";
    private const string WaveFile = "waves.csv";

    /// <summary>
    /// Maps the heading of a column to the text of its cell. Write goes through these entries
    /// alone, so a property without one never reaches the file.
    /// </summary>
    private static readonly Dictionary<string, Func<LevelRow, string>> LevelCells = new()
    {
        [nameof(LevelRow.Level)] = level => Text(level.Level),
        [nameof(LevelRow.Chapter)] = level => Text(level.Chapter),
        [nameof(LevelRow.World)] = level => level.World ?? "",
        [nameof(LevelRow.Difficulty)] = level => $"{level.Difficulty}",
        [nameof(LevelRow.EnemyLevel)] = level => Text(level.EnemyLevel),
        [nameof(LevelRow.BaseHealth)] = level => Text(level.BaseHealth),
        [nameof(LevelRow.StartMoney)] = level => Text(level.StartMoney),
        [nameof(LevelRow.Farms)] = level => Join(level.Farms),
        [nameof(LevelRow.Sprinklers)] = level => Join(level.Sprinklers),
        [nameof(LevelRow.Soils)] = level => Join(level.Soils, level),
        [nameof(LevelRow.Blockers)] = level => Join(level.Blockers, level),
        [nameof(LevelRow.PrePlants)] = level => Join(level.PrePlants, level),
        [nameof(LevelRow.BossFactors)] = level => Join(level.BossFactors),
        [nameof(LevelRow.PackRewards)] = level => Join(level.PackRewards.Select(pack => $"{pack.Key}={pack.Value}")),
        [nameof(LevelRow.RerollCoins)] = level => Join(level.RerollCoins ?? []),
        [nameof(LevelRow.RerollGems)] = level => Join(level.RerollGems ?? []),
        [nameof(LevelRow.DropRates)] = level => Join(level.DropRates ?? []),
        [nameof(LevelRow.AutomaticRate)] = level => FormattableString.Invariant($"{level.AutomaticRate}"),
    };

    private static readonly Dictionary<string, Func<WaveRow, string>> WaveCells = new()
    {
        [nameof(WaveRow.Level)] = wave => Text(wave.Level),
        [nameof(WaveRow.Wave)] = wave => Text(wave.Wave),
        [nameof(WaveRow.HealthFactor)] = wave => Text(wave.HealthFactor),
        [nameof(WaveRow.AttackFactor)] = wave => Text(wave.AttackFactor),
        [nameof(WaveRow.RewardGold)] = wave => Text(wave.RewardGold),
        [nameof(WaveRow.RewardToken)] = wave => Text(wave.RewardToken),
        [nameof(WaveRow.RewardTool)] = wave => Text(wave.RewardTool),
        [nameof(WaveRow.Offers)] = wave => Join(wave.Offers),
        [nameof(WaveRow.Groups)] = wave => Join(wave.Groups),
    };

    /// <summary>In the order of their numbers.</summary>
    public IReadOnlyList<LevelDraft> Levels => AllLevels;

    /// <summary>
    /// Holds the drafts by number, level 1 at index 0. LevelDesk compares its draft with this list
    /// to tell whether it is saved.
    /// </summary>
    private List<LevelDraft> AllLevels => field ??= Read();

    /// <summary>Writes a level in place of the one with its number, or behind the last one.</summary>
    /// <exception cref="IOException">The tables can't be written.</exception>
    public void Save(LevelDraft draft)
    {
        // Relies on numbers without gaps: level 12 lies at index 11. A new level has to take the
        // number after the last one, as LevelDesk.BeginNew does.
        var index = draft.Level.Level - 1;
        var before = index < AllLevels.Count ? AllLevels[index] : null;
        // Read afresh at each save, so cells that were changed in the files meanwhile survive
        // unless this save writes them.
        var (levels, waves) = (Open(LevelFile), Open(WaveFile));
        if (before == null)
            levels.Insert(index);
        // Without an earlier draft, every column in the dictionary is written.
        Write(levels, index, LevelCells, before?.Level, draft.Level);

        // The first row with this level's number, or the end of the table if there is none. The
        // waves of a level are taken to lie in consecutive rows from there.
        var first = Enumerable.Range(0, waves.RowCount)
            .FirstOrDefault(row => waves[row, nameof(WaveRow.Level)] == Text(draft.Level.Level), waves.RowCount);
        // Goes over the old rows and inserts one for each further wave: from 5 waves to 7, new
        // rows come at first + 5 and first + 6.
        for (var i = 0; i < draft.Waves.Count; i++)
        {
            var old = before?.Waves.ElementAtOrDefault(i);
            if (old == null)
                waves.Insert(first + i);
            Write(waves, first + i, WaveCells, old, draft.Waves[i]);
        }

        // Removes the same row each time, because the following ones move up: from 7 waves to 5,
        // it takes row first + 5 twice. For a new level the comparison with null is false, and
        // nothing is removed.
        for (var i = draft.Waves.Count; i < before?.Waves.Count; i++)
            waves.Remove(first + draft.Waves.Count);

        // Both texts are complete before anything is written. The list in memory changes only
        // after both writes, so if one throws, the draft still counts as unsaved.
        SafeFile.Write(Path.Combine(folder, LevelFile), $"{levels}", keepsOlder: false);
        SafeFile.Write(Path.Combine(folder, WaveFile), $"{waves}", keepsOlder: false);
        if (before == null)
            AllLevels.Add(draft);
        else
            AllLevels[index] = draft;
    }

    private static List<LevelDraft> Read()
    {
        // A level without waves gets an empty list, as a lookup gives no error for a missing key.
        var waves = Table.Read<WaveRow>(WaveFile).ToLookup(wave => wave.Level);
        return [.. Table.Read<LevelRow>(LevelFile).Select(level => new LevelDraft(level, [.. waves[level.Level]]))];
    }

    // A cell is only written anew when it says something else.
    private static void Write<T>(TableText table, int row, Dictionary<string, Func<T, string>> cells, T before, T now) where T : class
    {
        // Compares the written texts, not the values, so values that come out alike leave the cell
        // untouched.
        foreach (var (column, text) in cells)
        {
            if (before == null || text(before) != text(now))
                table[row, column] = text(now);
        }
    }

    /// <summary>
    /// Independent of the computer's culture, so that decimal points stay points.
    /// </summary>
    private static string Join<T>(IEnumerable<T> items) => string.Join(';', items.Select(item => FormattableString.Invariant($"{item}")));

    /// <summary>
    /// Gives entries such as thing=slot slot, separated by semicolons. With a single farm, the
    /// first two characters of each slot's text are left out.
    /// </summary>
    private static string Join<T>(IEnumerable<Placed<T>> items, LevelRow level) where T : struct, IShortForm<T> =>
        Join(items.Select(item => $"{item.What}={string.Join(' ', item.Slots.Select(slot => level.Farms.Count > 1 ? $"{slot}" : $"{slot}"[2..]))}"));

    // What is empty keeps its default.
    private static string Text(IFormattable number) =>
        number.ToString("0.#######", CultureInfo.InvariantCulture) is var text && text != "0" ? text : "";

    private TableText Open(string file) => new(File.ReadAllText(Path.Combine(folder, file)));
}
