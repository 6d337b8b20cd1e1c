namespace Sproutmere.Engine;

internal enum Wave
{
    Sine, Triangle, Saw, Pulse,
    White, Pink, Brown, // noise, from hissing to rumbling
    Pluck, // a plucked string
    Bell, // one sine shaking another: bells, mallets, metal, wood
    Throat, // someone who speaks vowels
}

internal enum Filter { None, Low, Band, High }

/// <summary>How one note sounds. Times are in seconds, pitches in semitones.</summary>
internal record Voice
{
    public Wave Wave { get; init; }
    public float Volume { get; init; } = 1;
    public float Pan { get; init; } // -1 left, 1 right
    public float Room { get; init; } // how much of it the room answers
    public float Echo { get; init; }
    public float Tune { get; init; }

    // Without Sustain a note dies away by itself, however long it is written.
    [AtLeast(0)] public float Attack { get; init; } = 0.002f;
    [AtLeast(0.001)] public float Decay { get; init; } = 0.2f;
    [Between(0, 1)] public float Sustain { get; init; } // level that is held until the note ends
    [AtLeast(0.001)] public float Release { get; init; } = 0.05f;

    public Glide Bend { get; init; } = 0;
    public Wobble Wobble { get; init; } = new();

    public Filter Filter { get; init; }
    public Glide Cutoff { get; init; } = 1000; // Hz
    [Between(0, 1)] public float Resonance { get; init; } // 0 to 1
    [AtLeast(0)] public float Drive { get; init; } // from 0 (clean) to about 10 (crushed)

    public float Width { get; init; } = 0.5f; // Pulse: the part of each cycle that is up
    public float Brightness { get; init; } = 0.5f; // Pluck: 0 is a soft thumb, 1 a hard pick
    public float Ratio { get; init; } = 1; // Bell: pitch of the shaking sine; uneven values clang
    public Glide Depth { get; init; } = 1; // Bell: how hard it shakes
    public Speech Vowels { get; init; } = Speech.Parse("a"); // Throat: "ao" goes from one to the other within the note
    [AtLeast(0.1)] public float Size { get; init; } = 1; // Throat: 0.7 a mouse, 1.5 an ogre

    /// <summary>Seconds until a note that is held for <paramref name="length"/> has died away.</summary>
    public float Duration(float length) => Sustain > 0 ? length + Release : Attack + Decay;

    public float LevelAt(float time, float length)
    {
        var rise = time < Attack ? MathF.Sin(MathF.PI / 2 * time / Attack) : 1;
        var fall = Sustain + (1 - Sustain) * Fade((time - Attack) / Decay);
        if (Sustain == 0 || time < length)
            return rise * fall;

        // Sine and cosine: where the end of a loop fades into its start, the loudness stays even.
        return rise * fall * MathF.Cos(MathF.PI / 2 * MathF.Min(1, (time - length) / Release));
    }

    private static float Fade(float part) => (MathF.Exp(-5 * Math.Clamp(part, 0, 1)) - 0.0067f) / 0.9933f;
}

/// <summary>What a throat says: where the mouth rings at each vowel, in Hz.</summary>
internal sealed class Speech(float[][] mouths)
{
    private static readonly Dictionary<char, float[]> Mouths = new()
    {
        ['a'] = [800, 1200, 2600],
        ['e'] = [520, 1850, 2500],
        ['i'] = [290, 2250, 2950],
        ['o'] = [500, 850, 2500],
        ['u'] = [320, 750, 2300],
        ['m'] = [250, 500, 1500],
    };

    public static Speech Parse(string vowels) => vowels != "" && vowels.All(Mouths.ContainsKey)
        ? new Speech([.. vowels.Select(vowel => Mouths[vowel])])
        : throw new FormatException($"'{vowels}' is not made of {string.Join(", ", Mouths.Keys)}.");

    /// <summary>The pitch of one of the mouth's three tones; <paramref name="part"/> of the whole has been said.</summary>
    public float Tone(int number, float part)
    {
        var place = Math.Clamp(part, 0, 0.999f) * (mouths.Length - 1);
        var from = mouths[(int)place][number];
        var to = mouths[Math.Min((int)place + 1, mouths.Length - 1)][number];
        return from + (to - from) * (place - (int)place);
    }
}

/// <summary>A slow swing of a held note.</summary>
internal sealed record Wobble
{
    public float Rate { get; init; } = 5; // swings per second
    public float Delay { get; init; } // seconds until it has fully set in
    public float Pitch { get; init; } // semitones up and down
    public float Volume { get; init; } // 1 swings down to silence
    public float Cutoff { get; init; } // octaves up and down

    public float At(float time) =>
        MathF.Sin(MathF.Tau * Rate * time) * (time < Delay ? time / Delay : 1);
}

/// <summary>How far repeated notes may differ from one another.</summary>
internal sealed record Spread
{
    public float Time { get; init; } // seconds later
    public float Pitch { get; init; } // semitones up or down
    public float Volume { get; init; } // share, up or down
    public float Pan { get; init; }

    /// <summary>Draws how far one of them differs.</summary>
    public Spread Draw(ref Chance chance) => new()
    {
        Time = Time * (0.5f + 0.5f * chance.Next()),
        Pitch = Pitch * chance.Next(),
        Volume = Volume * chance.Next(),
        Pan = Pan * chance.Next(),
    };
}
