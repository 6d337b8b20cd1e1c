using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public sealed class ComebackTests
{
    /// <summary>The workbench does the same with as many battles as one likes.</summary>
    [Theory]
    [InlineData(9, 1)]
    [InlineData(20, 2)]
    [InlineData(27, 3)] // two farms
    [InlineData(12, 0)] // the first wave
    public void ABattleGoesOnAsItWasLeft(int level, int seed)
    {
        var report = Comeback.Play(level, seed);
        Assert.NotNull(report.quitWave);
        Assert.Empty(report.differences);
    }
}
