namespace Sproutmere.Engine;

/// <summary>A chord such as "C", "Am7" or "Gsus4", and the tones it offers.</summary>
internal sealed class Chord
{
    // Semitones from the root to the third, the fifth and the seventh
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [4, 7], ["7"] = [4, 7, 10], ["maj7"] = [4, 7, 11], ["6"] = [4, 7, 9],
        ["m"] = [3, 7], ["m7"] = [3, 7, 10], ["m6"] = [3, 7, 9],
        ["sus2"] = [2, 7], ["sus4"] = [5, 7], ["dim"] = [3, 6],
    };

    private readonly int _root;
    private readonly int[] _steps = new int[7]; // semitones from the root to tones 1 to 7

    public Chord(string name, string scale)
    {
        _root = Notation.Class(name);
        var kind = Kinds.GetValueOrDefault(name[1..].TrimStart('#', 'b'))
            ?? throw new FormatException($"'{name}' is no known chord.");
        for (var i = 0; i < kind.Length; i++)
            _steps[2 * i + 2] = kind[i];

        // Between the tones of the chord lie those of the scale.
        var classes = scale.Split(' ').Select(Notation.Class).ToHashSet();
        for (var i = 1; i < 7; i++)
            if (_steps[i] == 0)
                _steps[i] = Enumerable.Range(_steps[i - 1] + 1, 12).First(step => classes.Contains((_root + step) % 12));
    }

    /// <summary>
    /// Tones count up from the root (1), which lies in the octave above <paramref name="lowest"/>; 8 is the root again.
    /// Tones played together are moved into that octave, so that chords follow one another in small steps.
    /// </summary>
    public int Pitch(int tone, int lowest, bool together)
    {
        var octave = (tone - 1) / 7 * 12;
        var step = _steps[(tone - 1) % 7];
        return octave + lowest + (together ? Above(_root + step - lowest) : Above(_root - lowest) + step);
    }

    private static int Above(int semitones) => (semitones % 12 + 12) % 12;
}
