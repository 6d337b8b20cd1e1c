namespace Sproutmere;

public static class ListExtension
{
    private static Randomness Random => GameLoop.Current.Random;

    /// <summary>The item at the nearest index that the list has.</summary>
    public static T GetClamped<T>(this IReadOnlyList<T> list, int index) => list[Math.Clamp(index, 0, list.Count - 1)];

    /// <summary>A random item, or the default value if the list is empty.</summary>
    public static T GetRandom<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : Random.Pick(list);

    /// <summary>A random item; a greater weight makes it more likely. The last one if all weights are 0.</summary>
    public static T GetWeightedRandom<T>(this IReadOnlyList<T> list, Func<T, int> weight)
    {
        var rest = Random.Range(0, list.Sum(weight));
        foreach (var item in list)
        {
            rest -= weight(item);
            if (rest < 0)
                return item;
        }

        return list[^1];
    }

    public static void Shuffle<T>(this IList<T> list) => Random.Shuffle(list);
}
