using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>The click that brings the window to the front is meant for what it hits, but nobody wants to pay for it.</summary>
public sealed class FirstClickTests
{
    [Theory]
    [InlineData("MainMenuContentView", "PLAY", true)]
    [InlineData("ContinuePopup", "Continue", true)]
    [InlineData("ContinuePopup", "Give Up", false)]
    [InlineData("RevivePopup", "Give Up", false)]
    [InlineData("WarningPopup", "Yes", false)]
    [InlineData("ConfirmPurchasePopup", "Buy", false)]
    [InlineData("PlantPopup", "Plant", false)]
    public void ItPressesWhatItHitsButPaysForNothing(string state, string words, bool isHeard)
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        game.Open(ScreenState.All.Single(known => $"{known}" == state));
        game.RunSeconds(1);
        var button = game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<BaseButton>())
            .First(button => button.IsActive && button.Object.FindAll<Label>().Any(label => label.Text == words));
        var answers = 0;
        button.Pressed += () => answers++; // with which it gives way
        button.Clicked += () => answers++;

        game.Loop.Hear(WindowNews.FocusGained);
        game.RunFrames(3); // some systems take their time
        game.Click(button.ScreenPoint);
        Assert.Equal(isHeard ? 2 : 0, answers);
        if (isHeard)
            return;

        game.RunSeconds(0.5f);
        game.Click(button.ScreenPoint);
        Assert.Equal(2, answers);
    }
}
