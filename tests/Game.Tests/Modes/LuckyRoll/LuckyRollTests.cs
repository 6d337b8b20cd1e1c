using Sproutmere.Engine;
using Sproutmere.LuckyRoll;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>Rounds on the dice board, as a player plays them.</summary>
public sealed class LuckyRollTests
{
    private const float RoundSeconds = 6;

    [Theory]
    [InlineData(28, false, 4, "29 0 1 2", true)] // around the corner, and straight on
    [InlineData(0, false, 1, "1", false)] // the way is chosen when the pawn leaves
    [InlineData(1, false, 6, "2 3 4 5 10 11", true)]
    [InlineData(1, true, 3, "6 7 8", false)]
    [InlineData(4, true, 2, "5 10", true)]
    public void TheRoadForksAtTheDirectionTile(int from, bool goesUp, int steps, string route, bool goesUpNext)
    {
        using var game = Enter(board => (board.currentTileIndex, board.isFirstDirectionPassCompleted) = (from, goesUp));
        var controller = game.Service<BoardController>();
        var target = controller.FindTarget(steps);
        Assert.Equal(route, string.Join(' ', game.Ask(() => controller.GetNextTiles(steps))));
        Assert.Equal(target, controller.CurrentTileIndex);
        Assert.Equal(goesUpNext, controller.GoesUpNext);
    }

    /// <summary>The player closes the game or the computer fails: the round ends as it would have ended anyway.</summary>
    [Theory]
    [InlineData(0.02f)] // the die is in the air
    [InlineData(1)]
    [InlineData(2)] // the pawn is on its way
    [InlineData(3.5f)] // rewards are being shown
    [InlineData(5)]
    public void ARoundIsWholeWheneverTheGameEnds(float seconds)
    {
        var milestone = LuckyRollSettings.Read().Milestones[0];
        using var whole = Enter(PrepareRound);
        Throw(whole, DiceType.Default);
        whole.RunSeconds(RoundSeconds);
        var expected = Describe(whole.Close());
        Assert.Equal($"{9 - 1 + milestone.reward.GetAmount()} dice, {milestone.requiredAmount} rolls, 70 tokens", expected[..expected.IndexOf(" at", StringComparison.Ordinal)]);

        using var game = Enter(PrepareRound);
        Throw(game, DiceType.Default);
        game.RunSeconds(seconds);
        foreach (var savedGame in (string[])[game.SavedGame, game.Close()])
            Assert.Equal(expected, Describe(savedGame));

        // The next roll reaches a milestone, which brings dice, and the next tile is a multiplier.
        void PrepareRound(LuckyRollStorage board)
        {
            board.currentTileIndex = 19;
            board.diceStorage.normalAmount = 9;
            board.diceRewardStorage.diceProgressCount = milestone.requiredAmount - 1;
            board.treasuryStorage.treasuryRewards = ["BoardToken=70", "Dice.Golden=1"];
        }

        static string Describe(string savedGame)
        {
            using var next = new TestGame(savedGame: savedGame);
            next.OpenMenu();
            var board = next.Data.luckyRoll;
            return $"{board.diceStorage.normalAmount} dice, {board.diceRewardStorage.diceProgressCount} rolls, "
                + $"{next.Service<CurrencyManager>().Get(CurrencyType.BoardToken)} tokens at {board.currentTileIndex}: "
                + string.Join(' ', board.treasuryStorage.treasuryRewards);
        }
    }

    [Fact]
    public void TheFirstRollOfAllBringsSomething()
    {
        using var game = Enter(_ => { });
        for (var i = 0; i < 10; i++)
        {
            game.Data.luckyRoll.currentTileIndex = -1;
            Assert.NotNull(game.Ask(() => game.Service<BoardMatchController>().PlayRound(DiceType.Default)).Prize);
        }
    }

    [Fact]
    public void AGoldenDieShowsWhatThePlayerWants()
    {
        using var game = Enter(board => board.currentTileIndex = 10);
        Throw(game, DiceType.Golden);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.cancel);
        game.RunSeconds(0.5f);
        Assert.Equal((10, 2), (game.Data.luckyRoll.currentTileIndex, game.Data.luckyRoll.diceStorage.goldenAmount));

        Throw(game, DiceType.Golden);
        game.RunSeconds(0.5f);
        game.Click(game.Find<DiceGoldenChooseView>().Object.FindAll<BaseButton>()[5]);
        Assert.Equal((16, 1), (game.Data.luckyRoll.currentTileIndex, game.Data.luckyRoll.diceStorage.goldenAmount));
    }

    [Fact]
    public void WhoHasReadABubbleThrowsWithTheNextPress()
    {
        using var game = Enter(_ => { });
        var (pad, throws) = (game.Find<DiceGameContentView>().Object.Find<DiceButton>(), 0);
        pad.Clicked += () => throws++;
        game.Do(() => game.Find<MiniInfoPopup>().Show("Gems", "They are rare.", new(540, 1700)));
        game.RunSeconds(1);
        game.Click(pad.Object.ScreenPoint);
        Assert.Equal(1, throws);
    }

    [Fact]
    public void EqualRewardsMergeInTheTreasury()
    {
        using var game = Enter(board => board.treasuryStorage.treasuryRewards = ["ArtifactKey=2", "T1_Pack_Common_Set=1"]);
        var treasury = game.Service<TreasuryManager>();
        var tiles = game.Service<LuckyRollSettings>().Tiles;
        List<string> stored = ["ArtifactKey=2", "T1_Pack_Common_Set=1"];
        game.Do(() => stored.AddRange(
            from tile in Enumerable.Range(0, tiles.Count)
            let reward = treasury.TryStoreRewardFromTile(tile)
            where reward != null
            select reward.Value.ToText()));

        Assert.Equal(
            from reward in stored
            let parts = reward.Split('=')
            group int.Parse(parts[1]) by parts[0] into equal
            select $"{equal.Key}={equal.Sum()}",
            game.Data.luckyRoll.treasuryStorage.treasuryRewards.Select(reward => reward.Text));
    }

    [Theory]
    [InlineData(6.9, 2, 12)]
    [InlineData(7.1, 0, 0)]
    [InlineData(40, 0, 0)]
    [InlineData(-300, 2, 12)]
    public void AfterAWeekMilestonesAndLimitsBeginAnew(double days, int cards, int rolls)
    {
        using var game = Enter(board =>
        {
            GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
            GameLoop.Current.Clock.SetUtc(new(2026, 3, 1, 0, 0, 1, DateTimeKind.Utc));
            board.rewardResetStartedAt = GameLoop.Current.Clock.Today;
            board.diceRewardStorage.diceProgressCount = 12;
            board.luckyRollShopStorage.purchases[ShopItemType.RareHeroCard] = 2;
        });
        game.Loop.Clock.Offset += TimeSpan.FromDays(days);
        game.RunSeconds(1.5f);

        var card = game.Service<LuckyRollSettings>().Shop.Single(item => item.type == ShopItemType.RareHeroCard);
        Assert.Equal((card.WholeLimit - cards, rolls), (game.Service<ShopManager>().GetRemainingLimit(card), game.Service<DiceProgress>().Count));
        Assert.InRange(game.Service<LuckyRollWeek>().RemainingSeconds, 0, 7 * 24 * 3600);
    }

    /// <summary>After a week there are more.</summary>
    [Theory]
    [InlineData(0.5, false, false)]
    [InlineData(1, true, false)]
    [InlineData(8, true, true)]
    public void WhoComesBackOnAnotherDayFindsDice(double days, bool isNewDay, bool isNewWeek)
    {
        using var game = Enter(_ => { });
        game.Loop.Clock.Offset += TimeSpan.FromDays(days);
        for (var i = 0; i < 2; i++)
        {
            game.Open(LuckyRollScene.Entry.Template());
            game.Loop.Input.Press(Key.A);
            game.RunSeconds(1.5f);
            if (game.Ask(() => PopupManager.Instance.Front) != null)
                game.Click(LocalizationKey.tap_to_continue);
            game.RunSeconds(1.5f);
        }

        var settings = game.Service<LuckyRollSettings>();
        Assert.Equal(12 + CountOf(isNewDay, settings.DailyDice) + CountOf(isNewWeek, settings.WeeklyDice),
            game.Data.luckyRoll.diceStorage.normalAmount + game.Data.luckyRoll.diceStorage.goldenAmount);

        static int CountOf(bool isGiven, Rewards dice) => isGiven ? dice.Sum(reward => reward.dice.amount) : 0;
    }

    [Fact]
    public void TheTapTooManyBuysNothing()
    {
        using var game = Enter(board => board.treasuryStorage.treasuryRewards = []);
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.BoardToken, 500));
        game.Do(() => game.Find<LuckyRollView>().Object.Find<TabsUI>().ShowTabContent(TabContentType.Shop));
        game.RunSeconds(0.5f);
        var keys = game.Find<ShopContentView>().Object.FindAll<ShopItemView>()[4];
        game.Click(keys);
        game.RunSeconds(1);
        var tokens = game.Service<CurrencyManager>().Get(CurrencyType.BoardToken);

        game.Loop.Input.MovePointer(keys.Object.ScreenPoint);
        for (var tap = 0; tap < 2; tap++)
        {
            game.Loop.Input.Press();
            game.RunFrames(3);
            game.Loop.Input.Release();
            game.RunFrames(6);
        }

        game.RunSeconds(1);
        Assert.Null(game.Ask(() => PopupManager.Instance.Front));
        Assert.Equal(tokens, game.Service<CurrencyManager>().Get(CurrencyType.BoardToken));
    }

    [Fact]
    public void TokensBuyThingsAFewTimesAWeek()
    {
        using var game = Enter(_ => { });
        var (shop, keys) = (game.Service<ShopManager>(), game.Service<LuckyRollSettings>().Shop[0]);
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.BoardToken, (keys.WholeLimit + 1) * keys.cost));
        for (var i = 0; i <= keys.WholeLimit; i++)
            game.Do(() => shop.Purchase(keys));
        Assert.True(shop.IsSoldOut(keys));
        Assert.Equal(keys.cost, game.Service<CurrencyManager>().Get(CurrencyType.BoardToken));
        Assert.Equal(Enumerable.Repeat(keys.reward.ToText(), keys.WholeLimit), game.Data.rewards.pending.Select(promise => promise.reward));
    }

    [Fact]
    public void WhoHasNoDiceCanBuySome()
    {
        using var game = Enter(board => board.diceStorage.normalAmount = 0);
        Throw(game, DiceType.Default);
        game.RunSeconds(0.5f);
        game.Click(game.Find<NeedMoreDiceDefaultPopup>().Object.Find<ShopPackageView>());
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.buy);
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(1);
        Assert.Equal(ShopSettings.OfTheGame.Dice[0].Rewards[0].GetAmount(), game.Data.luckyRoll.diceStorage.normalAmount);
        Assert.Null(game.Ask(() => PopupManager.Instance.Front));
    }

    [Fact]
    public void TheFirstRollIsALessonWhoseRestComesAlsoAtTheNextVisit()
    {
        using var first = Visit(null);
        new Newcomer(first).FinishLesson(until: () => first.Data.tutorial.tutorialSaves.Exists(save => save.stepMap[0]));
        using var game = Visit(first.Close());
        new Newcomer(game).FinishLesson();
        var dice = game.Service<LuckyRollSettings>().InitialDice.ConvertAll(reward => reward.GetAmount());
        Assert.Equal((dice[0] - 1, dice[1]), (game.Data.luckyRoll.diceStorage.normalAmount, game.Data.luckyRoll.diceStorage.goldenAmount));
        Assert.True(game.Data.tutorial.tutorialSaves.Single(save => save.chainID == "LuckyRoll").IsComplete);

        static TestGame Visit(string savedGame)
        {
            var game = new TestGame(data => data.tutorial.areLessonsOff = false, savedGame);
            game.Open(LuckyRollScene.Entry.Template());
            game.RunSeconds(1);
            return game;
        }
    }

    private static TestGame Enter(Action<LuckyRollStorage> prepare)
    {
        var game = new TestGame(data =>
        {
            data.luckyRoll.isActivated = true;
            data.luckyRoll.diceStorage = new() { isInitialized = true, lastGift = GameLoop.Current.Clock.Today, normalAmount = 10, goldenAmount = 2 };
            data.luckyRoll.rewardResetStartedAt = GameLoop.Current.Clock.Today;
            prepare(data.luckyRoll);
        });
        game.Open(LuckyRollScene.Entry.Template());
        game.RunSeconds(0.5f);
        return game;
    }

    private static void Throw(TestGame game, DiceType type) =>
        game.Click(game.Find<DiceGameContentView>().Object.FindAll<DiceButton>().Find(dice => dice.Type == type));
}
