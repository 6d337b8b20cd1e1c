using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>What clocks do that aren't always right, to a farm with everything in it.</summary>
public sealed class SavedTimesTests
{
    private static readonly DateTime Noon = new(2030, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The player closes the game, and opens it again while the clock shows something else. Nothing is locked, given or lost: all that was
    /// saved is the same, and each time is as long ago or as far ahead as before.
    /// </summary>
    [Theory]
    [InlineData("2031-03-02", "2030-05-06")] // it was ahead, and somebody has set it right
    [InlineData("2030-05-07", "2030-05-06")]
    [InlineData("2030-05-06", "1970-01-01", "1970-01-01", "2030-05-06")] // the battery is empty
    [InlineData("2030-05-06", "2029-07-10", "2030-05-06")]
    [InlineData("2030-05-06", "2030-05-06 Asia/Tokyo", "2030-05-06 Pacific/Honolulu", "2030-05-06")]
    public void AClockThatIsWrongChangesNothing(params string[] visits)
    {
        var farm = Visit(visits[0], null, data =>
        {
            foreach (var showcase in Showcase.All)
                showcase.Fill(data);
        });
        for (var i = 0; i < 3; i++)
            farm = Visit(visits[0], farm); // until he has seen all that is new
        var before = Describe(farm, visits[0]);
        Assert.True(before.Count(line => line.Contains(" ago", StringComparison.Ordinal)) > 30);

        foreach (var visit in visits.Skip(1))
        {
            farm = Visit(visit, farm);
            Assert.Equal(before, Describe(farm, visit));
        }
    }

    [Fact]
    public void ADayBeginsOnceWhereverThePlayerIs()
    {
        var clock = new Clock(TimeZoneInfo.Utc);
        clock.SetUtc(Noon.AddHours(6));
        var day = default(DateOnly);
        Assert.True(clock.BeginsDay(ref day));
        clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Asia/Tokyo"); // it is past midnight there
        Assert.True(clock.BeginsDay(ref day));
        clock.Zone = TimeZoneInfo.Utc;
        Assert.False(clock.BeginsDay(ref day));
        clock.SetUtc(Noon.AddDays(1));
        Assert.False(clock.BeginsDay(ref day));
        clock.SetUtc(Noon.AddDays(2));
        Assert.True(clock.BeginsDay(ref day));
    }

    /// <param name="visit">The day, and perhaps the time zone.</param>
    private static string Visit(string visit, string farm, Action<Data> prepare = null)
    {
        using var game = new TestGame(
            data =>
            {
                var clock = GameLoop.Current.Clock;
                clock.Zone = TimeZoneInfo.FindSystemTimeZoneById(visit.Split(' ').ElementAtOrDefault(1) ?? "UTC");
                clock.SetUtc(NoonOf(visit));
                prepare?.Invoke(data);
            },
            farm);
        game.OpenMenu();
        return game.Close();
    }

    private static DateTime NoonOf(string visit) => DateTime.Parse(visit.Split(' ')[0], CultureInfo.InvariantCulture) + Noon.TimeOfDay;

    /// <summary>Each value of a save, and times as the player feels them.</summary>
    private static List<string> Describe(string farm, string visit)
    {
        using var reader = new JsonTextReader(new StringReader(farm)) { DateParseHandling = DateParseHandling.None };
        return
        [
            .. from value in JObject.Load(reader).Descendants().OfType<JValue>()
            where !value.Path.StartsWith("times.", StringComparison.Ordinal)
                && !value.Path.Contains(".menuOffers", StringComparison.Ordinal) // they take turns by the hour
            select $"{value.Path}: {Feel(value)}",
        ];

        string Feel(JValue value)
        {
            var text = value.ToString(CultureInfo.InvariantCulture);
            var isTicks = value.Path.EndsWith("Ticks", StringComparison.Ordinal) && text != "0";
            if (!isTicks && (value.Type != JTokenType.String || text.StartsWith("0001", StringComparison.Ordinal)
                || !DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out _)))
                return text;

            var time = isTicks ? new DateTime((long)value) : DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);
            return text.Length == 10
                ? $"{(NoonOf(visit).Date - time).Days} days ago"
                : $"{Math.Round((NoonOf(visit) - time).TotalHours, 1) + 0.0:0.0} hours ago"; // never -0
        }
    }
}
