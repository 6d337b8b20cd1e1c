using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Sproutmere.Engine;

/// <summary>Some notes that start within the same few seconds, and the answer of the room.</summary>
internal sealed class Reel : IDisposable
{
    private const int Block = 32; // samples between two looks at the slow curves

    private readonly Note[] _notes;
    private readonly float _roomSeconds;
    private readonly int _start; // samples after the start of the piece
    private readonly int _length; // samples
    private RoughSamples<float> _left = null!, _right = null!, _room = null!; // from Play on

    public Reel(Note[] notes, float roomSeconds)
    {
        _notes = notes;
        _roomSeconds = notes.Any(note => note.Voice.Room > 0) ? roomSeconds : 0;
        _start = Place(notes.Min(note => note.Start));
        _length = Place(notes.Max(note => note.End) + _roomSeconds) + 2 * Block - _start;
    }

    public int End => _start + _length;

    public void Play()
    {
        (_left, _right, _room) = (new(_length), new(_length), new(_length));
        foreach (var note in _notes)
            Play(note);

        if (_roomSeconds > 0)
            Room.Add(_room.Span, _roomSeconds, _left.Span, _right.Span);
        Lighten(_left.Span);
        Lighten(_right.Span);
    }

    /// <summary>Adds the reel to a whole piece. What is too long goes on at the start.</summary>
    public void Copy(Span<float> piece)
    {
        var left = _left.Span;
        var right = _right.Span;
        var at = 2 * _start % piece.Length;
        for (var i = 0; i < left.Length; i++)
        {
            piece[at] += left[i];
            piece[at + 1] += right[i];
            at += 2;
            if (at == piece.Length)
                at = 0;
        }
    }

    public void Dispose()
    {
        _left.Dispose();
        _right.Dispose();
        _room.Dispose();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Play(in Note note)
    {
        var voice = note.Voice;
        var source = WaveSource.For(voice, note.Length, note.Seed);
        var resonator = new Resonator();
        Span<float> block = stackalloc float[Block];

        var side = (Math.Clamp(note.Pan + voice.Pan, -1, 1) + 1) * MathF.PI / 4;
        var volume = note.Volume * voice.Volume;
        var left = MathF.Cos(side) * 1.414f * volume;
        var right = MathF.Sin(side) * 1.414f * volume;

        var start = Place(note.Start) - _start;
        var end = start + Place(voice.Duration(note.Length));
        var level = 0f;
        for (var at = start; at < end; at += Block)
        {
            var time = (float)(at - start) / Recording.Rate;
            var wobble = voice.Wobble.At(time);
            var pitch = note.Pitch + voice.Tune + voice.Bend.At(time) + wobble * voice.Wobble.Pitch;
            source.Fill(block, 440 * float.Exp2((pitch - 69) / 12), time);
            if (voice.Filter != Filter.None)
            {
                resonator.Tune(voice.Cutoff.At(time) * float.Exp2(wobble * voice.Wobble.Cutoff), voice.Resonance);
                resonator.Pass(voice.Filter, block);
            }

            var next = voice.LevelAt(time + (float)Block / Recording.Rate, note.Length);
            next *= 1 - voice.Wobble.Volume * (0.5f - 0.5f * wobble);
            for (var i = 0; i < Block; i++)
                block[i] *= level + (next - level) * i / Block;
            level = next;

            if (voice.Drive > 0)
                foreach (ref var sample in block)
                    sample = MathF.Tanh(sample * (1 + voice.Drive));

            Add(block, left, _left.Span[at..]);
            Add(block, right, _right.Span[at..]);
            if (voice.Room > 0)
                Add(block, voice.Room * volume, _room.Span[at..]);
        }
    }

    private static void Add(ReadOnlySpan<float> block, float volume, Span<float> track)
    {
        var from = MemoryMarshal.Cast<float, Vector<float>>(block);
        var to = MemoryMarshal.Cast<float, Vector<float>>(track[..Block]);
        for (var i = 0; i < from.Length; i++)
            to[i] += from[i] * volume;
    }

    /// <summary>Takes away what is too deep to hear and only moves the loudspeaker.</summary>
    private static void Lighten(Span<float> track)
    {
        var deep = 0f;
        foreach (ref var sample in track)
        {
            deep = 0.997f * deep + 0.003f * sample;
            sample -= deep;
        }
    }

    private static int Place(float seconds) => (int)(seconds * Recording.Rate);
}
