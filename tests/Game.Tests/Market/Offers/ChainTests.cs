using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ChainTests
{
    [Fact]
    public void EachThirdStepFillsTheBarWhoseRewardIsTakenOnce()
    {
        using var game = Start();
        var chain = game.Service<ShopChainOffersSectionManagerV1>();
        game.Data.shop.chainOffers.claimedCount = 5;
        Assert.True(chain.IsBarRewardReady);

        game.Do(chain.ClaimPrize);
        Assert.Equal((false, 2), (chain.IsBarRewardReady, chain.BarProgress));
        game.Do(chain.ClaimPrize);
        Assert.Equal([0], game.Data.shop.chainOffers.rewardBarClaimedRewardIndexes);

        // It begins anew after its time and a rest.
        game.Loop.Clock.Offset += TimeSpan.FromDays(4);
        game.RunFrames(1);
        Assert.Equal((0, 0, 3), (chain.ClaimedCount, chain.BarProgress, chain.BarLength));
        Assert.Empty(game.Data.shop.chainOffers.rewardBarClaimedRewardIndexes);
    }

    [Fact]
    public void ATapTakesTheRewardOfTheFullBar()
    {
        using var game = Start();
        var chain = game.Service<ShopChainOffersSectionManagerV1>();
        game.Data.shop.chainOffers.claimedCount = 3;
        game.Do(chain.ShowPopup);
        game.RunSeconds(2);
        game.Click(game.Find<ShopChainOffersPopup>().Object.Find<RewardCell>().Object.ScreenBox.Centre);
        Assert.Equal([0], game.Data.shop.chainOffers.rewardBarClaimedRewardIndexes);
    }

    /// <summary>One popup shows both chains.</summary>
    [Fact]
    public void TheBarShowsItsOwnRewardFromTheFirstPictureOn()
    {
        using var game = Start();
        game.Do(game.Service<ShopChainOffersSectionManagerV1>().ShowPopup);
        game.RunSeconds(1);
        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(1);

        var chain = game.Service<ShopChainOffersSectionManagerV2>();
        game.Do(chain.ShowPopup);
        var reward = game.Ask(() => game.Service<RewardManager>().GetIcon(chain.BarReward.rewards[0]));
        Assert.Equal(reward, game.Find<ShopChainOffersPopup>().Object.Find<RewardCell>().Icon.Picture);
    }

    /// <summary>The bar of the first chain asks for 3 points each time.</summary>
    [Theory]
    [InlineData(2, 0, 2)]
    [InlineData(4, 1, 0)]
    [InlineData(7, 2, 0)] // what is left over is gone
    [InlineData(99, 4, 0)]
    public void AStepMayFillTheBarSeveralTimes(int points, int rewards, int left)
    {
        using var game = Start();
        var settings = ShopChainOffersSettings.Read();
        var steps = settings.ChainOffers.Steps.Select(step => step with { rewardBarPoints = points }).ToArray();
        var chain = game.Ask(() => new ShopChainOffersSectionManagerV1(
            settings with { ChainOffers = settings.ChainOffers with { Steps = steps } }, game.Service<SoldierManager>(), game.Service<OfferServices>()));
        game.Data.shop.chainOffers.claimedCount = 1;

        Assert.Equal(rewards > 0, chain.IsBarRewardReady);
        Assert.Equal(rewards, game.Data.shop.chainOffers.rewardBarPendingRewardIndexes.Count);
        Assert.Equal(left, game.Data.shop.chainOffers.rewardBarProgressPoints);
    }

    [Theory] // steps taken and rewards of the bar, as older versions saved them
    [InlineData(5, 1, 2, false)]
    [InlineData(5, 0, 3, true)]
    [InlineData(12, 4, 1, false)] // all of it is taken
    public void AnOlderBarGoesOnWhereItWas(int steps, int rewards, int progress, bool isReady)
    {
        var start = DateTime.MaxValue; // counts as now
        using var game = new TestGame(savedGame: $$"""
            { "shop": { "chainOffers": { "offerStartDate": "{{start:s}}", "claimedCount": {{steps}}, "claimedBarRewards": {{rewards}} } } }
            """);
        var chain = game.Service<ShopChainOffersSectionManagerV1>();
        Assert.Equal((progress, isReady), (chain.BarProgress, chain.IsBarRewardReady));
    }

    [Fact]
    public void CardsNeedAHeroOfTheirRarity()
    {
        using var game = Start();
        var chain = game.Service<ShopChainOffersSectionManagerV1>();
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
        game.Do(game.Service<ShopChainOffersSectionManagerV1>().ShowPopup);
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
