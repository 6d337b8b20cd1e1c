using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>A sound or a piece of music that can be played.</summary>
public sealed class Sound
{
    private readonly Func<IEnumerable<Score>> _write;
    private readonly Lock _lock = new();
    private readonly WeakReference<Task<Recording[]>?> _takes = new(null);
    private Task<Recording[]>? _kept;

    internal Sound(string name, bool isMusic, bool isLoop, float volume, Vector2 pitch, Func<IEnumerable<Score>> write)
    {
        Name = name;
        IsMusic = isMusic;
        IsLoop = isLoop;
        Volume = volume;
        Pitch = pitch;
        _write = write;
    }

    public string Name { get; }

    /// <summary>The volume it was made for, from 0 to 1.</summary>
    public float Volume { get; }

    /// <summary>The lowest and the highest speed it was made for. Each play should draw its own.</summary>
    public Vector2 Pitch { get; }

    internal bool IsMusic { get; }

    /// <summary>All that music is made from, as a text that differs when it would sound different.</summary>
    internal string? Sheet { get; init; }
    internal MusicStore Store { get; init; } = MusicStore.OfTheGame;

    internal bool IsLoop { get; } // its end runs into its start

    /// <summary>About how long it plays, known without a recording.</summary>
    public float Seconds => field > 0 ? field : field = Scores.First().Length;

    /// <summary>The notes of each take.</summary>
    internal IEnumerable<Score> Scores => _write();

    /// <summary>Writes all takes one after the other, as loud as they were made for.</summary>
    public void WriteWave(Stream stream)
    {
        var samples = Scores.SelectMany(score => Tape.Record(score).Samples.ToArray()).ToArray();
        using var writer = new BinaryWriter(stream);
        writer.Write("RIFF"u8);
        writer.Write(36 + 2 * samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1); // plain samples
        writer.Write((short)2); // ears
        writer.Write(Recording.Rate);
        writer.Write(4 * Recording.Rate); // bytes a second
        writer.Write((short)4); // bytes for both ears
        writer.Write((short)16); // bits for one
        writer.Write("data"u8);
        writer.Write(2 * samples.Length);
        foreach (var sample in samples)
            writer.Write((short)(sample * Volume));
    }

    /// <summary>
    /// Recordings that differ a little. The first call begins to make them, in the background.
    /// Effects stay in memory; music comes from the disk, or stays as long as someone plays it.
    /// </summary>
    internal Task<Recording[]> Record()
    {
        lock (_lock)
        {
            if (!_takes.TryGetTarget(out var takes))
            {
                _takes.SetTarget(takes = Task.Run(() => Scores.Select(Record).ToArray()));
                _kept = IsMusic ? null : takes;
            }

            return takes;
        }
    }

    private Recording Record(Score score) => Sheet == null ? Tape.Record(score) : Store.Get(Name, Sheet, score);
}
