using System.Globalization;

namespace Sproutmere.Engine;

/// <summary>All music of the game and the orchestra that plays it.</summary>
internal sealed record Repertoire
{
    public Dictionary<string, Instrument> Orchestra { get; init; } = [];
    public Dictionary<string, SoundLayer> Nature { get; init; } = []; // wind, water and animals
    public Dictionary<string, Song> Songs { get; init; } = [];
}

/// <summary>A piece of music, or a landscape of sounds, that starts again without a seam.</summary>
internal sealed record Song
{
    [Between(0, 1)] public float Volume { get; init; } = 0.5f;
    [AtLeast(20)] public float Tempo { get; init; } = 100; // beats per minute
    [AtLeast(1)] public int Beats { get; init; } = 4; // in a bar
    public float Swing { get; init; } = 0.5f; // where the second half of a beat starts: 0.5 even, 0.67 hopping
    public string Scale { get; init; } = "C D E F G A B";
    public Dictionary<string, float> Levels { get; init; } = []; // players who are louder or softer here than elsewhere
    public Dictionary<string, string> Tunes { get; init; } = []; // written once, played in several places
    public Dictionary<string, SongSection> Sections { get; init; } = [];
    public string Order { get; init; } = ""; // names of sections, one after the other
    public Dictionary<string, float> Nature { get; init; } = []; // what is heard all through the piece, and how loud

    public Score Write(Repertoire repertoire)
    {
        var score = new Score { Echo = 0.75f * Seconds(1), Room = 1.5f, Loudest = 3 };
        var beats = 0;
        foreach (var name in Order.Split(' '))
        {
            var place = $"Sections.{name}";
            score.Entries.Add(Seconds(beats));
            score.Write(place, () =>
            {
                var section = Score.Find(Sections, name);
                var chords = ReadChords(section.Chords);
                foreach (var (player, tune) in section.Parts)
                    score.Write($"{place}.Parts.{player}", () => score.Notes.AddRange(Play(repertoire, player, tune, chords, beats)));
                beats += chords.Count;
            });
        }

        score.Loop = Seconds(beats);
        foreach (var (name, level) in Nature)
        {
            score.Write($"Nature.{name}", () =>
            {
                var layer = Score.Find(repertoire.Nature, name);
                score.Notes.AddRange((layer with { Volume = layer.Volume * level }).Play(take: 0, score.Loop, seed: name.Length));
            });
        }

        return score;
    }

    /// <summary>The chord of each beat.</summary>
    private List<Chord> ReadChords(string text)
    {
        var chords = new List<Chord>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            chords.AddRange(Enumerable.Repeat(new Chord(parts[0], Scale), parts.Length > 1 ? int.Parse(parts[1]) : Beats));
        }

        return chords;
    }

    /// <summary>Plays a tune again and again until the chords end.</summary>
    private IEnumerable<Note> Play(Repertoire repertoire, string name, string tune, List<Chord> chords, int firstBeat)
    {
        var player = Score.Find(repertoire.Orchestra, name);
        var volume = player.Volume * Levels.GetValueOrDefault(name, 1);
        tune = Tunes.GetValueOrDefault(tune, tune);
        var signs = Notation.Read(tune, player.Grid * Beats, out var length);
        var chance = new Chance((uint)(firstBeat + tune.Length));
        var steps = chords.Count * player.Grid;
        for (var first = 0; first < steps && length > 0; first += length)
            foreach (var sign in signs.TakeWhile(sign => first + sign.At < steps))
            {
                var step = first + sign.At;
                var start = Seconds(firstBeat + (float)step / player.Grid);
                var end = Seconds(firstBeat + (float)(step + sign.Length) / player.Grid);
                foreach (var tone in sign.Tones)
                foreach (var voice in player.Voices)
                {
                    var pitch = player.Pitch(tone, chords[step / player.Grid], sign.Tones.Length > 1);
                    var note = new Note(voice, start, (end - start) * player.Hold, pitch, volume * sign.Volume, player.Pan);
                    yield return note.Vary(player.Spread.Draw(ref chance), chance.Seed());
                }
            }
    }

    private float Seconds(float beats)
    {
        var part = beats % 1;
        var swung = part < 0.5f ? 2 * part * Swing : 1 - 2 * (1 - part) * (1 - Swing);
        return (beats - part + swung) * 60 / Tempo;
    }
}

/// <summary>Some bars with their chords and what each player plays over them.</summary>
internal sealed record SongSection
{
    public string Chords { get; init; } = ""; // each lasts a bar, with ":2" two beats
    public Dictionary<string, string> Parts { get; init; } = []; // player and tune, or the name of a tune
}

internal sealed record Instrument
{
    public Voice[] Voices { get; init; } = []; // sound together at every note
    public float Volume { get; init; } = 1;
    public float Pan { get; init; }
    [AtLeast(1)] public int Grid { get; init; } = 2; // steps per beat
    public float Hold { get; init; } = 0.9f; // part of its written length that a note is held
    public int Octave { get; init; } // moves written notes
    public string Lowest { get; init; } = "G3"; // chords are built in the octave above
    public Spread Spread { get; init; } = new();

    public int Pitch(string tone, Chord chord, bool together)
    {
        if (tone == "x")
            return 60;

        return int.TryParse(tone, CultureInfo.InvariantCulture, out var number)
            ? chord.Pitch(number, Notation.Pitch(Lowest), together)
            : Notation.Pitch(tone) + 12 * Octave;
    }
}
