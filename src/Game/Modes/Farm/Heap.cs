namespace Sproutmere.Farm;

internal static class Heap
{
    /// <summary>Several of the same thing on a heap.</summary>
    /// <param name="rows">How many lie in each row, from the top.</param>
    public static SceneObject Of(string icon, float size, params ReadOnlySpan<int> rows)
    {
        var heap = Ui.Column(size * -0.3f);
        foreach (var count in rows)
            heap.With(Ui.Row(size * -0.2f, [.. Enumerable.Range(0, count).Select(_ => Ui.Image(icon).Size(size).Object)]));
        return heap;
    }
}
