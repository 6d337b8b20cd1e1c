using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class NotificationTests
{
    private static readonly DateTime Start = new(2026, 3, 1, 22, 0, 0, DateTimeKind.Utc);

    [Fact]
    public void TheFarmCallsInTheFirstWeekAndAfterTheSecond()
    {
        using var game = Open(Start);
        var plan = game.Service<NotificationManager>().Plan().ToArray();
        var days = plan.Select(call => (call.Time - Start.Date).Days);
        Assert.Equal([.. Enumerable.Range(1, 7), .. Enumerable.Range(14, 17)], days);
        Assert.All(plan, call => Assert.Equal(new(18, 30, 0), call.Time.TimeOfDay));
        Assert.Equal(24, plan.DistinctBy(call => call.Text).Count());
        Assert.Equal(plan, game.Service<NotificationManager>().Plan());
    }

    [Theory]
    [InlineData(0.9, null)] // he was here yesterday
    [InlineData(3.1, LocalizationKey.notification_day_3)]
    [InlineData(10, LocalizationKey.notification_day_7)]
    public void WhoReturnsHearsTheLastCall(double days, LocalizationKey? text)
    {
        using var first = Open(Start);
        first.WinFirstLevel();
        using var game = Open(Start.AddDays(days), first.Close());
        game.OpenMenu();
        game.RunSeconds(0.5f);
        Assert.Equal(text != null, game.Loop.Persistent.Find<Toast>() != null);
        Assert.True(text == null || game.FindWords(text.Value) != null);
    }

    private static TestGame Open(DateTime now, string saved = null) => new(_ =>
    {
        GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
        GameLoop.Current.Clock.SetUtc(now);
    }, saved);
}
