using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public class LivingPlayerTests
{
    [Fact]
    public void SomebodyComesBackAndGetsOn()
    {
        using var player = new LivingPlayer(seed: 1, new Lifestyle(Minutes: 6));

        var days = Enumerable.Range(1, 2).Select(day => player.LiveDay(day)).ToArray();

        Assert.All(days, day => Assert.InRange(day.minutes.Values.Sum(), 5, 9));
        Assert.True(days[1].level > days[0].level && days[0].level > 1);
    }
}
