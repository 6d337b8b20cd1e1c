using Sproutmere.Workbench;

namespace Sproutmere.Tests;

/// <summary>The workbench does the same with as many payments as one likes.</summary>
public sealed class HastyPlayerTests
{
    public static TheoryData<string, int> Deals { get; } = [.. HastyPlayer.Deals.Index().Select(deal => (deal.Item.Name, deal.Index))];

    [Theory]
    [MemberData(nameof(Deals))]
    public void WhoClosesTheWindowHasWhatHePaidForOrHisMoney(string deal, int seed)
    {
        var report = HastyPlayer.Pay(seed);
        Assert.Equal((deal, null), (report.deal, report.fault));
    }
}
