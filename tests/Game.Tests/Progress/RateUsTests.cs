using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class RateUsTests
{
    private const int FirstLevel = 60; // where no offer comes up

    [Theory]
    [InlineData("W", FirstLevel, true)]
    [InlineData("W", FirstLevel - 1, false)]
    [InlineData("WL", FirstLevel, false)]
    [InlineData("", FirstLevel, false)]
    public void ThePlayerIsAskedOnceAfterAWin(string battles, int level, bool isAsked)
    {
        using var game = Start(level);
        Play(game, battles);
        Assert.Equal(isAsked, game.Find<RateUsPopup>().Shown);

        Play(game, battles);
        Assert.False(game.Find<RateUsPopup>().Shown);
    }

    [Fact]
    public void WhateverElseComesUpTakesItsPlaceUntilTheNextWin()
    {
        using var game = Start(FirstLevel);
        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Kiwi, default, out _));
        Play(game, "W");
        Assert.True(game.Find<SoldierUnlockPopup>().Shown);
        game.RunSeconds(2);
        game.Do(game.Find<SoldierUnlockPopup>().Hide);
        game.RunSeconds(4);
        Assert.False(game.Find<RateUsPopup>().Shown);

        Play(game, "W");
        Assert.True(game.Find<RateUsPopup>().Shown);
    }

    [Fact]
    public void TheFirstStarCountsAndEndsWithThanks()
    {
        using var game = new TestGame();
        var popup = game.Open<RateUsPopup>();
        var stars = popup.Object.Find<RateUsStarsAnimator>().Object.Children;
        game.Click(stars[3]);
        game.Click(stars[0]);
        Assert.Equal(4, stars.Count(star => star.Get<Image>().Picture.Name == "icons/star"));
        game.RunSeconds(1);
        Assert.False(popup.Shown);
        Assert.True(game.Find<RateUsFeedbackPopup>().Shown);
    }

    [Fact]
    public void WhoGivesFiveStarsIsNeverAskedAgain()
    {
        using var game = new TestGame();
        game.Click(game.Open<RateUsPopup>().Object.Find<RateUsStarsAnimator>().Object.Children[^1]);
        game.RunSeconds(1);
        Assert.False(game.Ask(game.Service<RateUsManager>().ShowManual));
    }

    [Fact]
    public void WhoClosesItIsLeftAlone()
    {
        using var game = new TestGame();
        var popup = game.Open<RateUsPopup>();
        game.Do(popup.CloseButton.Click);
        game.RunSeconds(1);
        Assert.False(popup.Shown);
        Assert.False(game.Find<RateUsFeedbackPopup>().Shown);
    }

    private static TestGame Start(int level)
    {
        var game = new TestGame(_ => Config.Service.Initialize(
            $$"""{ "rate_us": { "ratingPopupEnabled": true, "ratingPopupFirstLevelAppearance": {{FirstLevel}} } }"""));
        game.Do(() =>
        {
            while (game.Service<ChapterManager>().EndlessLevelIndex < level)
                game.Service<ChapterManager>().ProgressNextLevel();
            foreach (var feature in game.Service<FeatureUnlockManager>().CollectPendingPopups())
                game.Service<FeatureUnlockManager>().ClearPendingPopup(feature);
        });
        return game;
    }

    /// <summary>Wins or loses some battles and returns to the menu.</summary>
    private static void Play(TestGame game, string battles)
    {
        foreach (var end in battles)
            game.Do(() => game.Signals.Fire(new StageEndedSignal(end == 'W', 3, end == 'W' ? null : "Base")));
        game.OpenMenu();
        game.RunSeconds(1);
    }
}
