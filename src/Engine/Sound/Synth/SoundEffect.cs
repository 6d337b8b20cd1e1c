namespace Sproutmere.Engine;

/// <summary>A short sound of the game, or one that loops, made of layers.</summary>
internal sealed record SoundEffect
{
    [Between(0, 1)] public float Volume { get; init; } = 0.5f;
    [Between(0.25, 4)] public float[] Pitch { get; init; } = [1, 1]; // each play draws its speed from this range
    [AtLeast(1)] public int Takes { get; init; } = 1; // recordings that differ a little
    [AtLeast(0)] public float Loop { get; init; } // seconds after which it starts again; 0 plays once
    public float EchoTime { get; init; } = 0.12f;
    public SoundLayer[] Layers { get; init; } = [];

    public Score Write(int take)
    {
        var score = new Score { Loop = Loop, Echo = EchoTime, Room = 0.8f, Loudest = 0.1f };
        for (var i = 0; i < Layers.Length; i++)
            score.Write($"Layers[{i}].Notes", () => score.Notes.AddRange(Layers[i].Play(take, Loop, seed: 100 * take + i)));
        return score;
    }
}

/// <summary>A voice that plays its own notes, once or again and again.</summary>
internal sealed record SoundLayer : Voice
{
    public string Notes { get; init; } = "C4"; // " / " parts what successive takes, and times, play
    public float Step { get; init; } = 0.1f; // seconds
    [AtLeast(0)] public float At { get; init; } // seconds after the start
    public int Times { get; init; } = 1;
    [AtLeast(0)] public float Every { get; init; } // seconds from one time to the next
    public bool Endless { get; init; } // fills the whole loop: with one long note or, given Every, with many times
    public Spread Spread { get; init; } = new();

    public IEnumerable<Note> Play(int take, float loop, int seed)
    {
        var chance = new Chance((uint)seed);
        var tunes = Notes.Split(" / ");
        var times = Endless && Every > 0 ? (int)MathF.Round(loop / Every) : Times;
        for (var time = 0; time < times; time++)
        {
            var spread = Spread.Draw(ref chance);
            foreach (var sign in Notation.Read(tunes[(take + time) % tunes.Length], 1, out _))
            foreach (var tone in sign.Tones)
            {
                var start = At + time * Every + sign.At * Step;
                var length = Endless && Every == 0 ? loop : sign.Length * Step;
                yield return new Note(this, start, length, Notation.Pitch(tone), sign.Volume).Vary(spread, chance.Seed());
            }
        }
    }
}
