using Sproutmere.Engine;
using Sproutmere.LuckyDefense;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>A pass of three steps whose rewards are gems: each amount shows which rewards have been given.</summary>
public sealed class BattlePassTests : IDisposable
{
    private const int FirstFree = 1, SecondFree = 2, LastFree = 4;
    private const int FirstPremium = 8, SecondPremium = 16, LastPremium = 32;
    private const int FirstUltimate = 64, SecondUltimate = 128, LastUltimate = 256;
    private const int PremiumGift = 512, UltimateGift = 1024, Bonus = 2048;

    private static readonly BattlePassSettings Settings = new()
    {
        steps = [Step(100, FirstFree, FirstPremium, FirstUltimate), Step(200, SecondFree, SecondPremium, SecondUltimate), Step(300, LastFree, LastPremium, LastUltimate)],
        pointSources = new Dictionary<BattlePassPointEventType, int> { [BattlePassPointEventType.LevelWin] = 5 },
        instantPurchaseRewards = Gems(PremiumGift),
        instantUltimatePurchaseRewards = Gems(UltimateGift),
        completionBonusRewards = Gems(Bonus),
    };

    private readonly TestGame _game;
    private readonly BattlePassManager _pass;

    public BattlePassTests()
    {
        _game = new(data => data.store = new() { money = 100, lastPocketMoney = DateOnly.FromDateTime(DateTime.Today) });
        _game.Data.chapters.endlessLevelIndex = 20;
        _game.Open(new SceneTemplate("Any", () => []));
        _pass = Create(Settings);
        _game.Do(() => _pass.RefreshCycleRemainingTime());
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ASeasonMayLastAMonthAndKeepTheTickets()
    {
        var pass = Create(Settings with { resetMode = BattlePassResetMode.CalendarMonth, resetPremiumOnCycle = false });
        _game.Loop.Clock.Zone = TimeZoneInfo.Utc;
        _game.Data.battlePass = new() { currentXp = 150, isPremiumPurchased = true, cycleStartDate = new(2027, 1, 20, 0, 0, 0, DateTimeKind.Utc) };

        Assert.Equal((1, 150, true), See(new(2027, 1, 31)));
        Assert.Equal((28, 0, true), See(new(2027, 2, 1)));

        (double Days, int Points, bool HasTicket) See(DateTime day)
        {
            _game.Loop.Clock.SetUtc(day);
            var left = _game.Ask(pass.RefreshCycleRemainingTime);
            return (Math.Round(left.TotalDays, 3), _game.Data.battlePass.currentXp, pass.IsOpen(PassTrack.Premium));
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(299, 1)]
    [InlineData(300, 2)]
    [InlineData(9999, 2)]
    public void PointsLeadFromStepToStep(int points, int level)
    {
        AddPoints(points);
        Assert.Equal(level, _pass.GetCurrentLevel());
    }

    [Theory]
    [InlineData(new[] { PassTrack.Premium }, PremiumGift + FirstPremium + SecondPremium)]
    [InlineData(new[] { PassTrack.Ultimate }, UltimateGift + FirstUltimate + SecondUltimate + FirstPremium + SecondPremium)]
    [InlineData(
        new[] { PassTrack.Premium, PassTrack.Ultimate },
        PremiumGift + FirstPremium + SecondPremium + UltimateGift + FirstUltimate + SecondUltimate)]
    public void ATicketGivesWhatWasReachedEvenIfTheGameIsClosedAtOnce(PassTrack[] tickets, int gems)
    {
        AddPoints(150);
        Assert.True(_pass.IsAvailable);
        foreach (var track in tickets)
            Buy(track);
        Assert.Equal(!tickets.Contains(PassTrack.Ultimate), _pass.IsAvailable);

        using var next = new TestGame(savedGame: _game.SavedGame);
        next.Open(new SceneTemplate("Any", () => []));
        Assert.Equal(gems, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Equal([0, 1], next.Data.battlePass.claimedPremiumLevels);
        Assert.True(next.Data.battlePass.isPremiumPurchased);
        Assert.Empty(next.Data.battlePass.claimedFreeLevels);
    }

    [Fact]
    public void APassThatIsSwitchedOffBringsNothing()
    {
        var pass = Create(Settings with { isEnabled = false });
        _game.Do(() => pass.AddPoints(150));
        Assert.Equal((0, false, false), (pass.GetCurrentXp(), pass.IsAvailable, pass.HasUnclaimedRewards()));
    }

    [Fact]
    public void NobodyGetsASkinTwice()
    {
        var pass = _game.Service<BattlePassManager>();
        var (level, track, skin) = (
            from step in Enumerable.Range(0, pass.Steps.Count)
            from row in pass.Tracks
            from reward in pass.Steps[step].GetRewards(row)
            where reward.type == RewardType.SkinVariant
            select (step, row, reward)).First();
        Assert.Contains(skin, pass.GetStepTrackRewards(level, track));

        _game.Do(() => _game.Service<HeroSkinsManager>().UnlockVariant(skin.skinVariant.soldierType, skin.skinVariant.variantIndex));
        Assert.DoesNotContain(skin, pass.GetStepTrackRewards(level, track));
        Assert.NotEmpty(pass.GetStepTrackRewards(level, track));
    }

    [Fact]
    public void TheOfferStaysUntilThePlayerHasAllTickets()
    {
        var premium = _pass.GetPriceText(_pass.GetTicket(PassTrack.Premium));
        var ultimate = _pass.GetPriceText(_pass.GetTicket(PassTrack.Ultimate));
        _game.Do(_pass.ShowPopup);
        BuyHere(premium);
        Assert.Throws<InvalidOperationException>(() => _game.Click(premium)); // it is gone
        BuyHere(ultimate);
        Assert.False(_game.Find<BattlePassOfferPopup>().Shown);

        void BuyHere(string price)
        {
            _game.RunSeconds(0.5f);
            _game.Click(price);
            _game.RunSeconds(0.5f);
            _game.Click(LocalizationKey.buy); // on the card of the store
            _game.RunSeconds(2);
            _game.Click(LocalizationKey.tap_to_continue);
            _game.RunSeconds(3);
        }
    }

    [Fact]
    public void TheDotIsThereAsLongAsSomethingCanBeTaken()
    {
        AddPoints(150);
        Assert.True(_pass.HasUnclaimedRewards());
        Claim(0, PassTrack.Free);
        Claim(0, PassTrack.Free);
        Claim(0, PassTrack.Premium); // no ticket
        Claim(1, PassTrack.Free);
        Claim(2, PassTrack.Free); // not reached
        Assert.False(_pass.HasUnclaimedRewards());
        Assert.Equal(FirstFree + SecondFree, Gems());

        AddPoints(150);
        Assert.True(_pass.HasUnclaimedRewards());
        Claim(2, PassTrack.Free);
        Assert.True(_pass.HasUnclaimedRewards()); // the bonus
        _game.Do(_pass.ClaimCompletionBonus);
        _game.Do(_pass.ClaimCompletionBonus);
        Assert.False(_pass.HasUnclaimedRewards());
        Assert.Equal(FirstFree + SecondFree + LastFree + Bonus, Gems());
    }

    [Fact]
    public void AfterAMonthThePassBeginsAnewAndThePlayerGetsWhatHeLeft()
    {
        Buy(PassTrack.Premium);
        AddPoints(300);
        Claim(0, PassTrack.Free);
        Claim(1, PassTrack.Premium);
        var before = Gems();

        Assert.Equal(1, DaysLeftAfter(days: 29), tolerance: 0.01);
        Assert.Equal(300, _pass.GetCurrentXp());

        Assert.Equal(30, DaysLeftAfter(days: 45));
        Assert.Equal(0, _pass.GetCurrentXp());
        Assert.False(_pass.IsOpen(PassTrack.Premium));
        Assert.Equal(SecondFree + LastFree + LastPremium + Bonus, Gems() - before);
        Assert.Equal(RewardState.Ready, _pass.GetRewardState(0, PassTrack.Free));
    }

    [Fact]
    public void APassEndsWithItsPoints()
    {
        AddPoints(150);
        Assert.Equal(1, DaysLeftAfter(days: 29), tolerance: 0.001);
        Assert.Equal(150, _pass.GetCurrentXp());
        Assert.Equal(30, DaysLeftAfter(days: 400));
        Assert.Equal(0, _pass.GetCurrentXp());
    }

    [Fact]
    public void ATicketIsGoodForAWholeSeason()
    {
        AddPoints(150);
        _game.Loop.Clock.Offset += TimeSpan.FromDays(31); // nobody has looked at the pass since
        Buy(PassTrack.Premium);
        Assert.Equal(30, DaysLeftAfter(days: 0), tolerance: 0.01);
        Assert.True(_pass.IsOpen(PassTrack.Premium));
    }

    [Theory]
    [InlineData(GameMode.Default, true)]
    [InlineData(GameMode.SprinklerScramble, true)]
    [InlineData(GameMode.LuckyDefense, true)]
    [InlineData(GameMode.PvP, false)] // has a pass of its own
    public void WonBattlesBringPoints(GameMode mode, bool isCounted)
    {
        _game.Do(() =>
        {
            GameManager.Mode = mode;
            End(isWon: false);
            Assert.Equal(0, _pass.GetCurrentXp());
            End(isWon: true);
            Assert.Equal(isCounted, _pass.GetCurrentXp() > 0);
        });

        void End(bool isWon)
        {
            if (mode == GameMode.LuckyDefense)
                _game.Signals.Fire(new DefenseEndedSignal(isWon));
            else
                _game.Signals.Fire(new StageEndedSignal(isWon, 3, isWon ? null : "Base"));
        }
    }

    private static BattlePassStep Step(int points, int free, int premium, int ultimate) =>
        new() { xpRequired = points, freeRewards = Gems(free), premiumRewards = Gems(premium), ultimateRewards = Gems(ultimate) };

    private static Rewards Gems(int amount) => [RewardData.Of(CurrencyType.Gem, amount)];

    private BattlePassManager Create(BattlePassSettings settings) => new(
        settings, _game.Service<RewardManager>(), _game.Service<PurchaseService>(), _game.Service<Analytics>(), _game.Storage,
        _game.Signals, _game.Loop, _game.Service<ChapterManager>(), new() { BattlePass = 7 });

    private void AddPoints(int points) => _game.Do(() => _pass.AddPoints(points));

    private void Claim(int level, PassTrack track) => _game.Do(() => _pass.Claim(level, track));

    private void Buy(PassTrack track)
    {
        var ticket = _pass.GetTicket(track);
        _game.Do(() => _pass.Buy(ticket, () => { }));
        _game.RunSeconds(0.5f);
        _game.Click(_pass.GetPriceText(ticket));
        _game.RunSeconds(0.5f);
    }

    private double DaysLeftAfter(double days)
    {
        var left = 0.0;
        _game.Do(() =>
        {
            _game.Loop.Clock.Offset += TimeSpan.FromDays(days); // before the game's own pass hears of it
            left = _pass.RefreshCycleRemainingTime().TotalDays;
        });
        return left;
    }

    /// <summary>What the player has, and what he is just being shown.</summary>
    private int Gems()
    {
        _game.RunFrames(1);
        return (int)_game.Service<CurrencyManager>().Get(CurrencyType.Gem)
            + _game.Data.rewards.pending.Select(promise => RewardData.FromText(promise.reward))
                .Where(reward => reward.currency.currency.type == CurrencyType.Gem).Sum(reward => reward.GetAmount());
    }
}
