using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>Players who close the game, or lose power, at any moment of what is shown after they have done something.</summary>
internal static class Interruptions
{
    /// <param name="describe">What the player owns.</param>
    /// <param name="deeds">Some of them are done, in this order.</param>
    public static void LoseAndDoubleNothing(Func<Data, string> describe, params Action<SilentGame>[] deeds) => Parallel.For(0, 40, run =>
    {
        var random = new Random(run);
        using var game = SilentGame.Played(LocalizationLanguage.en);
        game.Storage.SaveNow();
        var states = new List<string> { describe(game.Data) };
        foreach (var deed in deeds)
        {
            if (random.Next(4) == 0)
                continue;

            game.Do(() => deed(game));
            Assert.NotEqual(states[^1], describe(game.Data));
            states.Add(describe(game.Data));
            game.RunFrames(random.Next(1, 150));
        }

        var isClosed = random.Next(2) == 0;
        using var next = new TestGame(savedGame: isClosed ? game.Close() : game.SavedGame);
        if (isClosed)
            Assert.Equal(states[^1], describe(next.Data));
        else
            Assert.Contains(describe(next.Data), states);
    });
}
