namespace Sproutmere.Engine;

/// <summary>Plays notes onto a tape, adds the room around them and brings the whole to the common loudness.</summary>
internal static class Tape
{
    private const float ReelSeconds = 6; // a long piece is played on several reels at the same time

    // Half of the cores stay with the game, which may be running meanwhile.
    private static readonly ParallelOptions Players = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    /// <summary>What sounds on after the end of a loop runs into its start.</summary>
    public static Recording Record(Score score)
    {
        if (score.Notes.Count == 0)
            throw new FormatException("There are no notes.");

        var notes = score.Notes.SelectMany(note => Echoes(note, score.Echo)).Concat(score.Notes);
        var reels = notes.GroupBy(note => (int)(note.Start / ReelSeconds)).Select(group => new Reel([.. group], score.Room)).ToArray();
        Parallel.ForEach(reels, Players, reel => reel.Play());

        var length = score.Loop > 0 ? (int)(score.Loop * Recording.Rate) : reels.Max(reel => reel.End);
        var sound = new float[2 * length];
        foreach (var reel in reels)
            reel.Copy(sound);

        if (score.Loop == 0)
            sound = Cut(sound);
        Loudness.Level(sound, score.Loudest);
        return new Recording(sound, score.Loop > 0) { Entries = score.EntrySamples };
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
    private static float[] Cut(float[] sound)
    {
        var end = sound.Length;
        while (end > 2 && MathF.Abs(sound[end - 1]) + MathF.Abs(sound[end - 2]) < 0.0005f)
            end -= 2;

        for (var i = 1; i <= Math.Min(end, 480); i++)
            sound[end - i] *= i / 480f;

        return sound[..end];
    }
}
