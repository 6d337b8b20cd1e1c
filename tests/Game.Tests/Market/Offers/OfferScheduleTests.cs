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
        var state = new ShopBundleOfferTriggerState();
        var results = battles.Split(' ').Select(battle => trigger.IsMet(battle[^1] == '+', int.Parse(battle[..^1]), state)).ToList();
        Assert.Equal(results.Count - 1, results.IndexOf(true));
    }

    [Theory] // the bundles of each place at level 20, where the rare pack needs no rule
    [InlineData("LeekDeal,StarterPack EpicPack", "StarterPack EpicPack")]
    [InlineData("EpicPack EpicPack,StarterPack", "EpicPack StarterPack")]
    [InlineData("StarterPack LeekDeal", "StarterPack RarePack")]
    [InlineData("StarterPack EpicPack", "StarterPack", 1)]
    [InlineData("StarterPack EpicPack", "RarePack", 0, 19)]
    [InlineData("RarePack", "StarterPack EpicPack", 0, 99, 20)] // the cheapest and the dearest
    [InlineData("StarterPack", "StarterPack", 0, 99, 21)]
    public void OffersStandBesideTheMapByRules(string slots, string expected, int slotCount = 0, int maxLevel = 99, int threshold = 0)
    {
        using var game = new TestGame();
        game.Reach(20);
        var settings =
            from bundle in ShopBundleOffersSectionSettings.Read().settings
            where bundle.type is ShopBundleOffersSectionItemType.StarterPack or ShopBundleOffersSectionItemType.RarePack or ShopBundleOffersSectionItemType.EpicPack
            select bundle with { showMenuButtonWithoutRule = bundle.type == ShopBundleOffersSectionItemType.RarePack, unlockRequirements = [] };
        var bundles = new ShopBundleOffersSectionManager(
            new() { settings = [.. settings] }, game.Service<SoldierManager>(), game.Service<OfferServices>());
        var menu = new OfferMenuSettings
        {
            slotCount = slotCount, afterLevelThreshold = threshold, useCheapestBundleAfterThreshold = true,
            useMostExpensiveBundleAfterThreshold = true,
            rules = [new() { maxLevel = maxLevel, slots = [.. slots.Split(' ').Select(slot => slot.Split(',').Select(Bundle).ToArray())] }],
        };
        game.Do(new OfferManager(
            new() { menuSettings = menu }, [], bundles, game.Service<ChapterManager>(), game.Service<IStorage>(), game.Loop.Clock,
            new SignalBus()).Initialize);
        Assert.Equal(expected, string.Join(' ', game.Data.shop.offerManager.menuOffers.Select(offer => offer.productType)));

        static OfferKeyReference Bundle(string name) => OfferKeyReference.Parse($"Bundles.{name}");
    }

    /// <summary>The fifth step is the first that is for sale.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void AStepOfAChainCanBeOfferedByItself(int claimed, bool isOffered)
    {
        using var game = new TestGame();
        game.Reach(20);
        game.Data.shop.chainOffers.claimedCount = claimed;
        var chain = game.Service<ShopChainOffersSectionManagerV1>();
        var offers = new OfferManager(
            new() { menuSettings = new() { rules = [new() { slots = [[OfferKeyReference.Parse("ChainOffers.ChainOffer1")]] }] } }, [chain],
            game.Service<ShopBundleOffersSectionManager>(), game.Service<ChapterManager>(), game.Storage, game.Loop.Clock, new SignalBus());
        game.Do(offers.Initialize);
        Assert.Equal(isOffered, offers.CanShowMenuOffer(chain.Key));
    }

    /// <summary>Forty levels with a clock that jumps by weeks and back again.</summary>
    [Fact]
    public void OffersComeOnceEachWhenNothingElseWaitsAndGoWithEscape()
    {
        using var game = new TestGame();
        var levels = new List<int>();
        for (var level = 1; level <= 40; level++)
        {
            game.Reach(level);
            game.Loop.Clock.Offset += TimeSpan.FromHours(level % 2 == 0 ? -400 : 400);
            game.RunFrames(1);
            game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 5, null)));
            game.Reach(level + 1);
            game.Open(MainMenuScene.Template());
            if (LookAtMenu(game))
                levels.Add(level);
        }

        var expected = OfferManagerSettings.Read().triggerOffers.OrderBy(entry => entry.triggers[0].triggerLevel);
        Assert.Equal(expected.Select(entry => entry.triggers[0].triggerLevel), levels);
        Assert.Equal(expected.Select(entry => entry.offer), game.Data.shop.offerManager.shownOnce);
    }

    [Fact]
    public void OffersComeOneAtATimeAndNeitherWithANewHeroNorAfterASideMode()
    {
        using var game = new TestGame();
        game.Reach(20);
        game.Open(MainMenuScene.Template());
        Assert.False(LookAtMenu(game)); // announces what has opened

        var offers = new List<bool>();
        game.Data.shop.offerManager.pendingOffers = [OfferKeyReference.Parse("FarmTrail"), OfferKeyReference.Parse("ChainOffers")];
        foreach (var (visit, mode) in new[] { GameMode.Default, GameMode.LuckyRoll, GameMode.Default, GameMode.Default, GameMode.Default }.Index())
        {
            game.Do(() => GameManager.Mode = mode);
            game.Open(MainMenuScene.Template());
            if (visit == 0)
                game.Do(() => game.Service<CardManager>().Add(SoldierType.Durian, 1, default));
            offers.Add(LookAtMenu(game));
        }

        Assert.Equal([false, false, true, true, false], offers);
    }

    [Fact]
    public void AnOfferWaitsUntilAMessageIsRead()
    {
        using var game = new TestGame();
        game.Reach(20);
        game.Open(MainMenuScene.Template());
        LookAtMenu(game);
        game.Data.shop.offerManager.pendingOffers = [OfferKeyReference.Parse("FarmTrail")];
        game.Open(MainMenuScene.Template());
        game.Do(() => Toast.Show("Your battle counts as lost."));
        while (game.Loop.Persistent.Find<Toast>() != null)
        {
            Assert.Null(game.Loop.Shared<PopupManager>().Front);
            game.RunFrames(1);
        }

        Assert.True(LookAtMenu(game));
    }

    [Theory]
    [InlineData(GameMode.Default, true)]
    [InlineData(GameMode.PvP, false)]
    public void OnlyLevelsOfTheCampaignBringOffers(GameMode mode, bool isOffered)
    {
        using var game = new TestGame();
        game.Reach(OfferManagerSettings.Read().triggerOffers[0].triggers[0].triggerLevel);
        game.Do(() => GameManager.Mode = mode);
        game.Do(() => game.Signals.Fire(new StageEndedSignal(true, 5, null)));
        Assert.Equal(isOffered, game.Data.shop.offerManager.pendingOffers.Count > 0);
    }

    [Theory] // hours between starts of the game, and at which starts a gift is recalled
    [InlineData("5 5 5 5 5 5 5 5 5 5 5 5 5 5 5 5", "0 14")]
    [InlineData("-10 -9000 19 48 2", "0 5")] // a clock set back neither doubles nor buries it
    [InlineData("9000 -9000 67 2", "0 1 4")]
    public void GiftsAreRecalledAtTheStartOfTheGameButNotEachTime(string hours, string recalled)
    {
        using var game = new TestGame();
        game.Reach(ShopChainOffersSettings.Read().ChainOffers.UnlockLevel);
        game.Data.shop.chainOffers.offerStartDate = game.Loop.Clock.UtcNow; // its gifts have just come
        var (chain, signals) = (game.Service<ShopChainOffersSectionManagerV1>(), new SignalBus());
        var rules = new OfferLoginSettings
        {
            globalCooldownHours = 20, perOfferCooldownHours = 68, offers = [new() { offer = chain.Key, requireFreeChainOffer = true }],
        };
        game.Do(new OfferManager(
            new() { loginOffers = rules }, [chain], game.Service<ShopBundleOffersSectionManager>(), game.Service<ChapterManager>(), game.Storage,
            game.Loop.Clock, signals).Initialize);
        var starts = new List<int>();
        foreach (var (start, pause) in hours.Split(' ').Prepend("0").Index())
        {
            game.Loop.Clock.Offset += TimeSpan.FromHours(int.Parse(pause));
            game.RunFrames(1);
            game.Do(() => signals.Fire(new PlayerLoginSignal(game.Loop.Clock.Now.AddHours(-5))));
            if (game.Data.shop.offerManager.pendingOffers.Count > 0)
                starts.Add(start);
            game.Data.shop.offerManager.pendingOffers.Clear();
        }

        Assert.Equal(recalled, string.Join(' ', starts));
    }

    /// <summary>Leaves one popup after the other, and tells whether the last one was an offer.</summary>
    private static bool LookAtMenu(TestGame game)
    {
        IPopup offer = null;
        for (var quietLooks = 0; quietLooks < 10; quietLooks++)
        {
            game.RunSeconds(0.35f); // never in step with what is shown after a pause
            if (game.Loop.Shared<PopupManager>().Front is not { } popup)
                continue;

            Assert.True(offer == null, $"{popup.GetType().Name} had to wait for {offer?.GetType().Name}.");
            quietLooks = -1;
            game.Do(() => game.Loop.Back.GoBack());
            if (popup is LimitedOfferPopup or StepsPopup or BattlePassOfferPopup)
                offer = popup;
        }

        return offer != null;
    }
}
