namespace Sproutmere.Engine;

/// <summary>The notes of a sound. What was written wrongly is left out and named as a fault.</summary>
internal sealed class Score
{
    public List<Note> Notes { get; } = [];
    public HashSet<(string Field, string Reason)> Faults { get; } = [];

    // In seconds
    public List<float> Entries { get; } = []; // where a play may begin; each takes the next one
    public float Loop { get; set; } // after which it starts again; 0 plays once
    public float Echo { get; init; } // between a note and its echo
    public float Room { get; init; } // until the answer of the room has died away
    public float Loudest { get; init; } // length of the part whose loudness counts

    /// <summary>Seconds until the end, without the answer of the room.</summary>
    public float Length => Loop > 0 ? Loop : Notes.Select(note => note.End).DefaultIfEmpty().Max();

    public void Write(string field, Action part)
    {
        try
        {
            part();
        }
        catch (FormatException fault)
        {
            Faults.Add((field, fault.Message));
        }
    }

    public IReadOnlyList<int> EntrySamples => [.. Entries.Select(entry => (int)(entry * Recording.Rate))];

    public static T Find<T>(Dictionary<string, T> family, string name) =>
        family.TryGetValue(name, out var found) ? found : throw new FormatException($"There is no '{name}'.");
}

/// <summary>One note to be played. <paramref name="Pitch"/> counts semitones; 60 is the C in the middle.</summary>
internal readonly record struct Note(
    Voice Voice, float Start, float Length, float Pitch, float Volume, float Pan = 0, uint Seed = 0)
{
    public float End => Start + Voice.Duration(Length);

    public Note Vary(Spread by, uint seed) => this with
    {
        Start = Start + by.Time,
        Pitch = Pitch + by.Pitch,
        Volume = Volume * (1 + by.Volume),
        Pan = Pan + by.Pan,
        Seed = seed,
    };
}
