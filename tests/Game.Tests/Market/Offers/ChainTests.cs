using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ChainTests
{
    [Fact]
    public void EachThirdStepFillsTheBarWhoseRewardIsTakenOnce()
    {
        using var game = Start();
        var chain = game.Service<FirstChainOffersManager>();
        game.Data.shop.chainOffers.claimedCount = 5;
        Assert.True(chain.IsBarRewardReady);

        game.Do(chain.ClaimBarReward);
        Assert.Equal((false, 2), (chain.IsBarRewardReady, chain.BarProgress));
        game.Do(chain.ClaimBarReward);
        Assert.Equal(1, game.Data.shop.chainOffers.claimedBarRewards);

        // It begins anew after its time and a rest.
        game.Loop.Clock.Offset += TimeSpan.FromDays(4);
        game.RunFrames(1);
        Assert.Equal((0, 0), (chain.ClaimedCount, game.Data.shop.chainOffers.claimedBarRewards));
    }

    [Fact]
    public void CardsNeedAHeroOfTheirRarity()
    {
        using var game = Start();
        var chain = game.Service<FirstChainOffersManager>();
        game.Data.shop.chainOffers.claimedCount = 2; // next come uncommon cards
        game.Do(chain.ShowPopup);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.free);
        Assert.Equal(2, chain.ClaimedCount);

        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Mushroom, ResourceInfo.Undefined, out _));
        game.Click(LocalizationKey.free);
        Assert.Equal(3, chain.ClaimedCount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(11)] // the last one
    public void ASecondClickOnAStepDoesNothing(int claimed)
    {
        using var game = Start();
        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Lemon, ResourceInfo.Undefined, out _));
        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Carrot, ResourceInfo.Undefined, out _));
        game.Data.shop.chainOffers.claimedCount = claimed;
        game.Do(game.Service<FirstChainOffersManager>().ShowPopup);
        game.RunSeconds(0.5f);
        var button = game.Find<ShopChainOffersPopup>().Object.Find<ChainStepView>().Object.Find<BaseButton>().Object;
        game.Click(button);
        game.Click(button);
        game.RunFrames(1);
        Assert.Equal((claimed + 1, null), (game.Data.shop.chainOffers.claimedCount, game.FindWords(LocalizationKey.not_unlocked_yet)));
    }

    private static TestGame Start()
    {
        var game = new TestGame();
        game.Service<ChapterManager>().EndlessLevelIndex = 10;
        game.RunFrames(1);
        return game;
    }
}
