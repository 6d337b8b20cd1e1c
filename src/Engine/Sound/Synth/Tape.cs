namespace Sproutmere.Engine;

/// <summary>Plays notes onto a tape, adds the room around them and brings the whole to the common loudness.</summary>
internal static class Tape
{
    private const float ReelSeconds = 6; // a long piece is played on several reels at the same time

    // Half of the cores stay with the game, which may be running meanwhile.
    private static readonly ParallelOptions Players = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    public static Recording Record(Score score)
    {
        using var sound = Play(score);
        return new(sound.Span, score.Loop > 0) { Entries = score.EntrySamples };
    }

    /// <summary>Records to a file from which it can be played, and takes no memory after that.</summary>
    public static void Record(Score score, string path)
    {
        using var sound = Play(score);
        Recording.Save(path, sound.Span, score.Loop > 0);
    }

    /// <summary>What sounds on after the end of a loop runs into its start.</summary>
    private static RoughSamples<float> Play(Score score)
    {
        if (score.Notes.Count == 0)
            throw new FormatException("There are no notes.");

        var notes = score.Notes.SelectMany(note => Echoes(note, score.Echo)).Concat(score.Notes);
        var reels = notes.GroupBy(note => (int)(note.Start / ReelSeconds)).Select(group => new Reel([.. group], score.Room)).ToArray();
        var length = score.Loop > 0 ? (int)(score.Loop * Recording.Rate) : reels.Max(reel => reel.End);
        var sound = new RoughSamples<float>(2 * length);
        foreach (var some in reels.Chunk(Players.MaxDegreeOfParallelism))
        {
            Parallel.ForEach(some, Players, reel => reel.Play());
            foreach (var reel in some)
            {
                reel.Copy(sound.Span);
                reel.Dispose();
            }
        }

        if (score.Loop == 0)
            Cut(sound);
        Loudness.Level(sound.Span, score.Loudest);
        return sound;
    }

    /// <summary>The same note again from the left, the right, the left, softer each time.</summary>
    private static IEnumerable<Note> Echoes(Note note, float seconds)
    {
        var side = -0.7f;
        for (var volume = note.Voice.Echo; volume > 0.03f; volume /= 2)
        {
            note = note with { Start = note.Start + seconds };
            yield return note with { Volume = note.Volume * volume, Pan = side };
            side = -side;
        }
    }

    /// <summary>Ends the sound softly where nothing more can be heard.</summary>
    private static void Cut(RoughSamples<float> sound)
    {
        var samples = sound.Span;
        while (samples.Length > 2 && MathF.Abs(samples[^1]) + MathF.Abs(samples[^2]) < 0.0005f)
            samples = samples[..^2];

        for (var i = 1; i <= Math.Min(samples.Length, 480); i++)
            samples[^i] *= i / 480f;

        sound.Cut(samples.Length);
    }
}
