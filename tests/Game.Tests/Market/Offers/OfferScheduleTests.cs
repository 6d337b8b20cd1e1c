using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class OfferScheduleTests
{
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
        var left = new Dictionary<string, int> // how often they may still come
        {
            [nameof(ShopBundleOfferPopup)] = 3, [nameof(ShopChainOffersPopup)] = 2, [nameof(FarmTrailPopup)] = 1,
            [nameof(HeroCardOffersPopup)] = 1, [nameof(MiniMidiMaxiPopup)] = 1, [nameof(OneOrAllPopup)] = 1,
        };
        for (var level = 1; level <= 40; level++)
        {
            game.Reach(level);
            game.Loop.Clock.Offset += TimeSpan.FromHours(18);
            game.RunFrames(1);
            game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 5, null)));
            game.Reach(level + 1);
            game.OpenMenu();
            var shown = LeaveAllPopups(game);
            var offers = shown.FindAll(left.ContainsKey);
            Assert.True(offers.Count == 0 || offers.Count == 1 && shown[^1] == offers[0], $"Level {level}: {string.Join(", ", shown)}");
            foreach (var offer in offers)
                left[offer]--;
        }

        Assert.All(left.Values, count => Assert.True(count >= 0));
        Assert.InRange(left.Values.Sum(), 0, 2); // some never come, because two were due at once
    }

    [Fact]
    public void GiftsAreRecalledAtTheStartOfTheGameButNotEachTime()
    {
        using var game = new TestGame();
        game.Reach(10);
        var recalled = new List<int>();
        for (var hour = 0; hour < 100; hour += 5)
        {
            game.Do(() => game.Signals.Fire(new PlayerLoginSignal(game.Loop.Clock.Now.AddHours(-5))));
            if (game.Data.shop.offerManager.pendingOffers.Count > 0)
                recalled.Add(hour);
            game.Data.shop.offerManager.pendingOffers.Clear();
            game.Loop.Clock.Offset += TimeSpan.FromHours(5);
            game.RunFrames(1);
        }

        Assert.Equal([0, 70], recalled);
    }

    private static List<string> LeaveAllPopups(TestGame game)
    {
        var shown = new List<string>();
        for (var quietLooks = 0; quietLooks < 3; quietLooks++)
        {
            game.RunSeconds(0.5f);
            if (game.Loop.Shared<PopupManager>().Front is not { } popup)
                continue;

            quietLooks = -1;
            if (shown.LastOrDefault() != popup.GetType().Name)
                shown.Add(popup.GetType().Name);
            game.Do(() => game.Loop.Back.GoBack());
        }

        return shown;
    }
}
