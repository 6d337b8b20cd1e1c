using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class TrailTests
{
    [Theory]
    [InlineData(6.9, true, 3)]
    [InlineData(7, false, 3)]
    [InlineData(7.9, false, 3)]
    [InlineData(8, true, 0)] // it has begun anew
    [InlineData(30, true, 0)]
    public void ATrailRestsAfterAWeekAndBeginsAnew(double days, bool isOffered, int claimed)
    {
        using var game = Start(claimed: 3);
        game.Loop.Clock.Offset += TimeSpan.FromDays(days);
        game.RunFrames(1);
        var trail = game.Service<FarmTrailManager>();
        Assert.Equal((isOffered, claimed), (trail.IsOffered, trail.ClaimedCount));
    }

    [Fact]
    public void StepsAreTakenInTurnAndOnlyOnceWhateverIsTappedMeanwhile()
    {
        using var game = Start(claimed: 2);
        game.Open<FarmTrailPopup>();
        var steps = game.Find<FarmTrailPopup>().Object.FindAll<TrailStepView>();
        game.Click(steps[1].Object.Find<BaseButton>().Object);
        Assert.Equal(2, game.Data.shop.farmTrail.claimedCount);

        game.Click(steps[0].Object.Find<BaseButton>().Object);
        game.RunSeconds(0.5f);
        game.Click(steps[1].Object.Find<BaseButton>().Object);
        Assert.Equal(3, game.Data.shop.farmTrail.claimedCount);
        game.RunSeconds(2);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal(GemsOf(step: 2), game.Service<CurrencyManager>().Get(CurrencyType.Gem));

        // The next one is for sale.
        game.ClickPrice(InAppPurchaseProductType.FarmTrail1);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.cancel);
        game.RunSeconds(0.5f);
        Assert.Equal(3, game.Data.shop.farmTrail.claimedCount);
        game.ClickPrice(InAppPurchaseProductType.FarmTrail1);
        game.RunSeconds(0.5f);
        game.ClickPrice(InAppPurchaseProductType.FarmTrail1); // on the card of the store
        game.RunSeconds(0.3f);
        using var next = new TestGame(savedGame: game.Close()); // during the celebration
        next.Open(new SceneTemplate("Another", () => []));
        Assert.Equal((4, GemsOf(step: 2) + GemsOf(step: 3)), (next.Data.shop.farmTrail.claimedCount, next.Service<CurrencyManager>().Get(CurrencyType.Gem)));
    }

    [Fact]
    public void TheGrandPrizeWaitsForWhoHasTakenAllSteps()
    {
        using var game = Start(claimed: 9);
        var trail = game.Service<FarmTrailManager>();
        game.Do(trail.ClaimPrize);
        Assert.False(trail.IsGrandPrizeClaimed);

        game.Data.shop.farmTrail.claimedCount = 10;
        game.Open<FarmTrailPopup>();
        game.Click(LocalizationKey.grand_prize);
        game.RunSeconds(1);
        Assert.True(trail.IsGrandPrizeClaimed);
        Assert.False(trail.IsOffered);
    }

    /// <summary>The chain of the shop ends after three days, the trail after seven; both rest for one.</summary>
    [Theory]
    [InlineData(3.5, ResourceFrom.ChainOfferRewardBar)]
    [InlineData(20, ResourceFrom.FarmTrail, ResourceFrom.ChainOfferRewardBar)]
    public void PrizesThatNobodyTookAreGivenWhenATrailEnds(double days, params ResourceFrom[] prizes)
    {
        using var game = Start(claimed: 10);
        game.Data.shop.chainOffers.claimedCount = 7;
        game.RunSeconds(1);
        game.Loop.Clock.Offset += TimeSpan.FromDays(days);
        game.RunSeconds(1.1f);
        Assert.Equal(prizes.Order(), game.Data.rewards.pending.Select(prize => prize.resourceInfo.from).Distinct().Order());
    }

    /// <summary>It ended during a battle, and the game was closed after that.</summary>
    [Fact]
    public void WhatWasLeftOnATrailWaitsForTheMenu()
    {
        using var game = Start(claimed: 10);
        game.RunSeconds(1);
        game.Loop.Clock.Offset += TimeSpan.FromDays(9);
        game.RunSeconds(2);
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);

        using var next = new TestGame(savedGame: game.Close());
        next.RunSeconds(2);
        Assert.Equal(0, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        next.OpenMenu();
        var prize = next.Find<PopupRewardsClaimed>();
        for (var news = 0; news < 20 && !prize.Shown; news++)
        {
            next.Do(() => PopupManager.Instance.CloseAllPopups());
            next.RunSeconds(1);
        }

        next.Click(LocalizationKey.tap_to_continue);
        next.RunSeconds(3);
        Assert.Equal(
            next.Service<FarmTrailManager>().GrandPrizeRewards.First(reward => reward.currency.currency.type == CurrencyType.Gem).GetAmount(),
            next.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    [Fact]
    public void ATrailThatBeginsAnewWhileItIsOpenShowsItsFirstSteps()
    {
        using var game = Start(claimed: 2);
        var popup = game.Open<FarmTrailPopup>();
        game.Loop.Clock.Offset += TimeSpan.FromDays(9); // the computer slept
        game.RunSeconds(0.1f);
        Assert.Contains($"x{FarmTrailSettings.Read().Steps[0].rewards[0].GetAmount()}", popup.Object.Find<TrailStepView>().Object.FindAll<Label>().Select(label => label.Text));
    }

    [Fact]
    public void TheChickenTrailEndsWithItsLastStepAndNeverRests()
    {
        using var game = new TestGame();
        game.Data.shop.pinballTrail.claimedCount = 9;
        var popup = game.Open<PinballTrailPopup>();
        var trail = game.Service<PinballTrailManager>();
        game.Click("FREE");
        for (var second = 0; second < 15; second++)
        {
            game.RunSeconds(1);
            if (game.Loop.Shared<PopupManager>().Front != popup)
                game.Do(() => game.Loop.Back.GoBack()); // from the pack that it brought
        }

        Assert.False(popup.Shown);
        Assert.False(trail.IsOffered);

        game.Loop.Clock.Offset += TimeSpan.FromDays(7);
        game.RunFrames(1);
        Assert.Equal((true, 0), (trail.IsOffered, trail.ClaimedCount));
    }

    private static int GemsOf(int step) => TestGame.Sum(FarmTrailSettings.Read().Steps[step].rewards, CurrencyType.Gem);

    private static TestGame Start(int claimed)
    {
        var game = new TestGame();
        game.Do(() =>
        {
            while (!game.Service<FarmTrailManager>().IsUnlocked)
                game.Service<ChapterManager>().ProgressNextLevel();
        });
        game.Data.shop.farmTrail.claimedCount = claimed;
        return game;
    }
}
