namespace Sproutmere.Engine.Tests;

internal static class Garbage
{
    /// <summary>
    /// The bytes that a round leaves behind once it has what it keeps. All tests share the pixels of pictures, and any round may
    /// have to paint some anew, so the best one counts.
    /// </summary>
    public static long Of(Action round, int rounds = 10) => Enumerable.Range(0, rounds).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        round();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
