using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class DailyGiftsTests : IDisposable
{
    private readonly TestGame _game = new(_ => GameLoop.Current.Clock.SetUtc(new(2026, 3, 1, 8, 0, 0)));

    private DailyGiftsManager Gifts => _game.Service<DailyGiftsManager>();

    public DailyGiftsTests() => ReachLevel(4);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFreeGiftReturnsAfterFourHoursOrWithAllOthers()
    {
        Assert.True(TakeFreeAt(10));
        Assert.False(TakeFreeAt(13.9));
        Assert.True(TakeFreeAt(14));
        Assert.True(TakeFreeAt(18));
        Assert.False(TakeFreeAt(19.9));
        Assert.True(TakeFreeAt(20)); // all gifts are there again

        bool TakeFreeAt(double hour)
        {
            MoveTo(hour);
            var hasFree = Gifts.HasFree;
            _game.Do(Gifts.ClaimFree);
            return hasFree;
        }
    }

    [Fact]
    public void GiftsReturnWhileThePlayerLooks()
    {
        _game.Open<DailyGiftRVPopup>();
        foreach (var hour in new[] { 12, 16, 20 }) // the last one comes with all others
        {
            _game.Click(LocalizationKey.claim);
            Assert.False(Gifts.HasFree);
            _game.RunSeconds(1);
            _game.Click(LocalizationKey.tap_to_continue);
            _game.RunSeconds(3);
            MoveTo(hour);
            _game.RunSeconds(2);
        }

        _game.Click(LocalizationKey.claim);
        Assert.False(Gifts.HasFree);
    }

    [Fact]
    public void GiftsForAdsComeInTurnAndReturnTogether()
    {
        _game.Do(() => Gifts.ClaimRewarded(0));
        _game.Do(() => Gifts.ClaimRewarded(1));
        Assert.Equal(2, Gifts.CurrentIndex);
        MoveTo(20);
        Assert.Equal(0, Gifts.CurrentIndex);

        // An ad that had begun before takes none of the new gifts.
        _game.Do(() => Gifts.ClaimRewarded(2));
        Assert.Equal(0, Gifts.CurrentIndex);
    }

    [Fact]
    public void GiftsGrowWithThePlayerUntilHeHasSeenThem()
    {
        var levels = DailyGiftRVRepository.Read().Rewards.Select(chain => chain.startLevel).ToArray();
        ReachLevel(levels[1]);
        _game.Open<DailyGiftRVPopup>();
        ReachLevel(levels[2]);
        Assert.Equal(levels[1], Gifts.GetActiveRewards().startLevel);
        MoveTo(20);
        Assert.Equal(levels[2], Gifts.GetActiveRewards().startLevel);
    }

    private void ReachLevel(int level)
    {
        _game.Do(() =>
        {
            while (_game.Service<ChapterManager>().EndlessLevelIndex < level)
                _game.Service<ChapterManager>().ProgressNextLevel();
        });
        _game.RunFrames(1);
    }

    private void MoveTo(double hour)
    {
        _game.Loop.Clock.Offset = TimeSpan.FromHours(hour - 8);
        _game.RunFrames(1);
    }
}
