using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class OfferScheduleTests
{
    private static readonly string[] Offers =
    [
        nameof(ShopBundleOfferPopup), nameof(FarmTrailPopup), nameof(HeroCardOffersPopup), nameof(MiniMidiMaxiPopup), nameof(OneOrAllPopup),
    ];

    [Theory] // battles in a row as level and result; the last one of them lets the offer come
    [InlineData("LevelSuccess", "9+ 10- 10+")]
    [InlineData("LevelFail", "10+ 10-")]
    [InlineData("LevelEnd", "9- 10-")]
    [InlineData("FirstFailInRange", "4- 5+ 6-")]
    [InlineData("FirstFailInRange", "5+ 7+ 8+")] // never lost: it comes at the end of the range
    [InlineData("FirstSuccessInRange", "4+ 8- 8+")]
    [InlineData("ConsecutiveFails", "4- 5- 6- 6+ 7- 8- 8-")]
    [InlineData("ConsecutiveSuccesses", "5+ 6+ 7- 7+ 8+ 9+ 5+ 6+ 7+")]
    public void TriggersWaitForTheirBattle(string type, string battles)
    {
        var trigger = new ShopBundleOfferTriggerSettings
        {
            type = Enum.Parse<ShopBundleOfferTriggerType>(type), triggerLevel = 10, rangeStartLevel = 5, rangeEndLevel = 8,
            fallbackOnRangeEnd = true, requiredCount = 3,
        };
        var state = new OfferTriggerState();
        var results = battles.Split(' ').Select(battle => trigger.IsMet(battle[^1] == '+', int.Parse(battle[..^1]), state)).ToList();
        Assert.Equal(results.Count - 1, results.IndexOf(true));
    }

    /// <summary>Forty levels in a month. All that a menu visit brings is left with Escape.</summary>
    [Fact]
    public void OffersComeOnceAndAfterAllNews()
    {
        using var game = new TestGame(data => data.lastLoginTime = new DateTime(2026, 1, 1));
        var offers = new List<string>();
        for (var level = 1; level <= 40; level++)
        {
            game.Reach(level);
            game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 5, null)));
            game.Reach(level + 1);
            game.Loop.Clock.Offset += TimeSpan.FromHours(18);
            game.OpenMenu();
            var shown = LeaveAllPopups(game);
            var shownOffers = shown.FindAll(popup => Offers.Contains(popup));
            Assert.True(shownOffers.Count <= 1, $"Level {level}: {string.Join(", ", shown)}");
            Assert.Equal(shownOffers, shown.TakeLast(shownOffers.Count));
            offers.AddRange(shownOffers.Select(offer => $"{level} {offer}"));
        }

        Assert.Equal(
            [
                "6 ShopBundleOfferPopup", "12 FarmTrailPopup", "15 ShopBundleOfferPopup", "24 ShopBundleOfferPopup", // it rested at 23
                "25 HeroCardOffersPopup", "27 MiniMidiMaxiPopup", "30 OneOrAllPopup",
            ],
            offers);
    }

    private static List<string> LeaveAllPopups(TestGame game)
    {
        var shown = new List<string>();
        for (var quietSeconds = 0; quietSeconds < 2; quietSeconds++)
        {
            game.RunSeconds(1);
            if (game.Loop.Shared<PopupManager>().Front is not { } popup)
                continue;

            quietSeconds = -1;
            if (shown.LastOrDefault() != popup.GetType().Name)
                shown.Add(popup.GetType().Name);
            game.Do(() => game.Loop.Back.GoBack());
        }

        return shown;
    }
}
