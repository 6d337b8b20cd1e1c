namespace Sproutmere.Engine;

/// <summary>
/// Reads written music. A sign lasts one step, with ":3" three steps. Signs are notes ("C5", "F#4", "Bb3"), tones of
/// the chord ("1", "3", "5"), "x" for the instrument's own pitch and "." for a rest. "+" sounds them together,
/// "!" at the end is loud, "?" is soft. "|" stands where a bar ends.
/// </summary>
internal static class Notation
{
    public readonly record struct Sign(int At, int Length, string[] Tones, float Volume);

    public static List<Sign> Read(string tune, int stepsPerBar, out int length)
    {
        var signs = new List<Sign>();
        length = 0;
        foreach (var word in tune.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (length % stepsPerBar != 0)
                    throw new FormatException($"The bar that ends after {length} steps is not full: {tune}");
                continue;
            }

            var parts = word.TrimEnd('!', '?').Split(':');
            var steps = parts.Length > 1 ? int.Parse(parts[1]) : 1;
            if (parts[0] != ".")
            {
                var volume = word[^1] switch { '!' => 1.35f, '?' => 0.6f, _ => 1 };
                signs.Add(new Sign(length, steps, parts[0].Split('+'), volume));
            }

            length += steps;
        }

        return signs;
    }

    /// <summary>Semitones of a note such as "F#4"; the C in the middle, "C4", is 60.</summary>
    public static int Pitch(string note) =>
        note.Length is 2 or 3 && char.IsDigit(note[^1]) && (note.Length == 2 || note[1] is '#' or 'b')
            ? 12 * (note[^1] - '0' + 1) + Class(note)
            : throw new FormatException($"'{note}' is no note.");

    /// <summary>Semitones from C up to the note a name starts with.</summary>
    public static int Class(string name)
    {
        var steps = name == "" ? -1 : "C D EF G A B".IndexOf(name[0]);
        if (steps < 0)
            throw new FormatException($"'{name}' is no note.");

        return steps + (name.Length > 1 ? name[1] switch { '#' => 1, 'b' => -1, _ => 0 } : 0);
    }
}
