namespace TobHelper;

/// <summary>
/// Turns a saved seed into a number. It has to stay the same for as long as there are saved games, so this is our own generator:
/// Knuth's subtractive one.
/// </summary>
internal static class SeededDraw
{
    private const int Largest = int.MaxValue;
    private const int Golden = 161803398;

    /// <summary>The first number of this seed. The end is excluded.</summary>
    public static int First(int seed, int least, int end)
    {
        var state = CreateState(seed);
        var sample = state[1] - state[22];
        if (sample == Largest)
            sample--;
        if (sample < 0)
            sample += Largest;
        return least + (int)(sample * (1.0 / Largest) * (end - least));
    }

    private static int[] CreateState(int seed)
    {
        var state = new int[56]; // the first place stays unused
        var previous = Golden - (seed == int.MinValue ? Largest : Math.Abs(seed));
        var next = 1;
        state[55] = previous;
        for (var i = 1; i < 55; i++)
        {
            var place = 21 * i % 55;
            state[place] = next;
            next = Wrap(previous - next);
            previous = state[place];
        }

        for (var pass = 0; pass < 4; pass++)
        {
            for (var i = 1; i < 56; i++)
                state[i] = Wrap(state[i] - state[1 + (i + 30) % 55]);
        }

        return state;
    }

    private static int Wrap(int value) => value < 0 ? value + Largest : value;
}
