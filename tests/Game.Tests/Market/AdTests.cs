using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class AdTests
{
    private const float SecondsToLoad = 4;

    private readonly List<bool> _earned = [];

    [Fact]
    public void AnAdPaysOnceWhileTheGameStandsStill()
    {
        using var game = new TestGame();
        var button = AddButton(game);
        game.Click(button);
        Assert.Equal("Rewarded ad is not ready yet", Said(game));

        game.RunSeconds(SecondsToLoad);
        game.Click(button);
        Assert.True(game.Loop.Speaker.Paused);
        Assert.Equal(0, game.Loop.Time.Scale);

        game.RunSeconds(4);
        game.Click(LocalizationKey.claim); // too early
        game.RunSeconds(2);
        Assert.Equal([false], _earned);

        game.Click(LocalizationKey.claim);
        game.RunSeconds(1);
        Assert.Equal([false, true], _earned);
        Assert.False(game.Loop.Speaker.Paused);
        Assert.Equal(1, game.Loop.Time.Scale);
        Assert.False(game.Service<Advertisement>().IsRewardedReady()); // the next one is on its way
    }

    [Fact]
    public void WhoClosesAnAdTooEarlyLearnsThatItBroughtNothing()
    {
        using var game = new TestGame();
        var heard = new List<RewardedAdCompletedSignal>();
        game.Signals.Subscribe<RewardedAdCompletedSignal>(heard.Add);
        var button = AddButton(game);
        game.RunSeconds(SecondsToLoad);

        game.Click(button);
        game.RunSeconds(2);
        game.Do(() => game.Loop.Persistent.Find<DummyRewardedAd>().CloseButton.Click());
        game.RunSeconds(1);

        Assert.Equal([false], _earned);
        Assert.Equal("Closed early, so no reward this time", Said(game));
        Assert.Equal([new(false, RewardedAdUnits.DAILY_GIFT, "test")], heard);
        Assert.Equal(1, game.Loop.Time.Scale);
    }

    [Fact]
    public void WhoClosesAnAdAfterItsEndIsPaidToo()
    {
        using var game = new TestGame();
        var button = AddButton(game);
        game.RunSeconds(SecondsToLoad);

        game.Click(button);
        game.RunSeconds(6);
        game.Do(() => game.Loop.Persistent.Find<DummyRewardedAd>().CloseButton.Click());
        game.RunSeconds(1);

        Assert.Equal([true], _earned);
    }

    [Fact]
    public void TestersDecideHowAdsLoadAndEnd()
    {
        using var game = new TestGame(_ =>
        {
            GameLoop.Current.Shared<DeveloperSwitch>().IsOn = true;
            Config.Service.Initialize("""{ "sdk-ads-dummy": { "ShowAdPrompts": true, "RewardedLoadDurationInSeconds": 60 } }""");
        });
        var button = AddButton(game);
        game.RunSeconds(SecondsToLoad);
        Assert.False(game.Service<Advertisement>().IsRewardedReady());

        Press(game.Loop.Persistent.Find<AdLoadPrompt>(), "Skip");
        game.Click(button);
        game.RunSeconds(1);
        Press(game.Loop.Persistent.Find<DummyRewardedAd>(), "Fail to show");

        Assert.Equal("Failed to show rewarded ad", Said(game));

        void Press(Component screen, string word)
        {
            game.Do(() => screen.Object.FindAll<BaseButton>().First(other => other.Object.Find<Label>()?.Text == word).Click());
            game.RunSeconds(1);
        }
    }

    [Fact]
    public void ASkipItTakesThePlaceOfTheAd()
    {
        using var game = new TestGame(data => data.currency.currencies = [new(CurrencyType.SkipIts, 1)]);
        var button = AddButton(game);
        var sign = button.Object.Find<RewardedAdCostVisual>().Icon;
        var mission = new MissionSave { type = MissionType.WatchAds, goal = 2 };
        game.Data.missions.dailyMissionSetStorage.missions.Add(mission);
        game.RunSeconds(SecondsToLoad);
        Assert.Equal("icons/skip-it", sign.Picture.Name);

        game.Click(button);

        Assert.Equal([true], _earned);
        Assert.Equal(1, mission.progress);
        Assert.Equal(0, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));
        Assert.Equal("icons/ad", sign.Picture.Name);
        Assert.Null(game.Loop.Persistent.Find<DummyRewardedAd>());
    }

    [Fact]
    public void TheWindowMayCloseDuringAnAd()
    {
        using var game = new TestGame();
        var button = AddButton(game);
        game.RunSeconds(SecondsToLoad);
        game.Click(button);
        game.RunSeconds(1);

        using var next = new TestGame(savedGame: game.Close());

        Assert.True(next.Service<AudioManager>().IsSoundsEnabled);
        Assert.True(next.Service<AudioManager>().IsMusicsEnabled);
        Assert.False(next.Loop.Speaker.Paused);
    }

    [Theory]
    [InlineData(3, 1, "2/3")]
    [InlineData(3, 3, "0/3")]
    public void AButtonCountsDownItsUses(int most, int used, string left)
    {
        using var game = new TestGame(data => data.currency.currencies = [new(CurrencyType.SkipIts, 9)]);
        var button = AddButton(game);
        game.Do(() => button.SetMaxUsage(most).SetUsedCount(used));

        game.Click(button);

        Assert.Equal(left, button.Object.Find<RewardedAdCostVisual>().Text.Text);
        Assert.Equal(used < most, _earned.Count == 1);
    }

    [Theory]
    [InlineData(GameState.Finish, 5, true)]
    [InlineData(GameState.Finish, 4, false)] // the player's level is too low
    [InlineData(GameState.Fail, 5, false)] // only after a win
    public void AStageBringsOneAdAtMost(GameState end, int level, bool isShown)
    {
        using var game = new TestGame(
            data =>
            {
                data.advertisement.hasShownAdNoticePopup = true;
                Config.Service.Initialize("""
                    { "advertisement": { "interstitialFirstShownLevel": 5, "interstitialShowAfterWinOnly": true } }
                    """);
            });
        game.RunSeconds(SecondsToLoad);
        game.Service<ChapterManager>().EndlessLevelIndex = level;
        var answers = new List<bool>();
        game.Do(() => game.Service<GameManager>().ChangeState(end));

        for (var i = 0; i < 2; i++)
        {
            game.Do(() => game.Service<Advertisement>().TryShowPendingStageInterstitial(answers.Add));
            game.RunSeconds(4);
            game.Do(() => game.Loop.Persistent.Find<DummyInterstitialAd>()?.CloseButton.Click());
            game.RunSeconds(4);
        }

        Assert.Equal([isShown, false], answers);
        Assert.Equal(isShown ? 1 : 0, game.Data.advertisement.shownInterstitialCount);
    }

    [Fact]
    public void WhoHasWatchedAnAdOfHisOwnWillIsSparedTheNextOneBetweenLevels()
    {
        using var game = new TestGame(data =>
        {
            data.advertisement.hasShownAdNoticePopup = true;
            Config.Service.Initialize("""{ "advertisement": {} }""");
        });
        var button = AddButton(game);
        game.RunSeconds(SecondsToLoad);
        game.Click(button);
        game.RunSeconds(6);
        game.Click(LocalizationKey.claim);
        game.RunSeconds(SecondsToLoad);
        Assert.Equal([true], _earned);

        var answers = new List<bool>();
        for (var stage = 0; stage < 2; stage++)
        {
            game.Do(() => game.Service<GameManager>().ChangeState(GameState.Finish));
            game.Do(() => game.Service<Advertisement>().TryShowPendingStageInterstitial(answers.Add));
            game.RunSeconds(4);
            game.Do(() => game.Loop.Persistent.Find<DummyInterstitialAd>()?.CloseButton.Click());
            game.RunSeconds(1);
        }

        Assert.Equal([false, true], answers);
    }

    [Fact]
    public void BeforeTheFirstAdThePlayerMayBuyAGameWithoutThem()
    {
        using var game = new TestGame(_ => Config.Service.Initialize("""{ "advertisement": {} }"""));
        game.RunSeconds(SecondsToLoad);
        var answers = new List<bool>();
        game.Do(() => game.Service<GameManager>().FinishLevel());
        game.Do(() => game.Service<Advertisement>().TryShowPendingStageInterstitial(answers.Add));
        game.RunSeconds(1);

        game.Click(LocalizationKey.no_ads);
        game.RunSeconds(1);
        game.ClickPrice(InAppPurchaseProductType.NoAdsPack1);
        game.RunSeconds(1);
        game.ClickPrice(InAppPurchaseProductType.NoAdsPack1);
        game.RunSeconds(2);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);

        Assert.Equal([false], answers);
        Assert.True(game.Service<Advertisement>().HasNoAds());
        Assert.False(game.Service<Advertisement>().IsInterstitialReady());
    }

    private static string Said(TestGame game) => game.Loop.Persistent.Find<Toast>().Object.Find<Label>().Text;

    private RewardedAdButton AddButton(TestGame game)
    {
        var button = Ui.AdButton(LocalizationKey.free, RewardedAdUnits.DAILY_GIFT).SetSource("test").SetOnResolved(_earned.Add);
        game.Do(() => game.Loop.Scene.Add(Ui.Canvas(0, button.CentreAt(500, 500))));
        game.RunFrames(1);
        return button;
    }
}
