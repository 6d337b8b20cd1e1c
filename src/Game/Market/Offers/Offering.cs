namespace Sproutmere;

/// <summary>What designers list to be taken or bought.</summary>
internal static class Offering
{
    /// <summary>
    /// Leaves out what holds nothing, or players would pay for it. Only a published game gets that far; its log tells of it.
    /// </summary>
    public static IReadOnlyList<T> WithRewards<T>(this IReadOnlyList<T> entries, Func<T, Rewards> rewardsOf)
    {
        var sound = entries.Where(entry => rewardsOf(entry).Count > 0).ToList();
        if (sound.Count < entries.Count)
            Log.Warning($"{entries.Count - sound.Count} of {entries.Count} {typeof(T).Name} have no rewards, and are left out.");
        return sound;
    }
}
