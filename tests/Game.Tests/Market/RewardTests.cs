using Newtonsoft.Json;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class RewardTests
{
    [Theory]
    [InlineData("Gem=50")]
    [InlineData("SeedToken=7.5")]
    [InlineData("Broccoli=4")]
    [InlineData("Clockwork=2")]
    [InlineData("T2_Pack_Epic_Set=3")]
    [InlineData("CardPack.Rare.Sprinkler=5")]
    [InlineData("UniversalCards.Epic.Soldier=2")]
    [InlineData("SpeedUp.60=2")]
    [InlineData("Energy.GameMode.Capacity=5")]
    [InlineData("SkinVariant.Carrot.1=1")]
    [InlineData("Rune.RuneSickle.Rare.Tier2=1")]
    [InlineData("RunePack.Undefined.Rare.Undefined=2")]
    [InlineData("RuneChest.Golden=1")]
    [InlineData("CardPack.Rare.Plant=2..4")]
    [InlineData("CardPack.Rare.Plant.3.Locked.IgnoreUnlockWorld=2..4")]
    [InlineData("RunePack.Power.Rare.Tier2.2.Locked=1..3")]
    [InlineData("Pinball.Egg=3")]
    [InlineData("NoAds=1")]
    public void WhatWasWrittenIsReadAgain(string text) => Assert.Equal(text, RewardData.FromText(text).ToText());

    [Theory]
    [InlineData("Gems=5")]
    [InlineData("Dice.Silver=1")]
    [InlineData("SpeedUp=1")]
    [InlineData("5=5")]
    [InlineData("Gem=2..4")] // only packs draw
    [InlineData("CardPack.Rare=4..2")]
    [InlineData("CardPack.Rare.Plant.1.Lokced=2")]
    public void UnknownRewardsAreFaults(string text) => Assert.Throws<FormatException>(() => RewardData.FromText(text));

    [Theory]
    [InlineData("""{ "Gem@icons/chset": 50 }""")]
    [InlineData("""["Gem@icons/chset=50"]""")]
    public void AMisspeltPictureIsNamedWhereItIsWrittenAndCostsNobodyHisReward(string written)
    {
        Assert.Contains("icons/chset", Assert.Throws<JsonException>(() => Json.Read<Rewards>(written)).Message);
        Assert.True(RewardData.TryRead("Gem@icons/chset=50", out _));
    }

    [Theory]
    [InlineData("Gem=5", 0.5f, "Gem=2")] // halves go to the even neighbour
    [InlineData("Gem=7", 0.5f, "Gem=4")]
    [InlineData("T1_Pack_Common_Set=1", 0.2f, "T1_Pack_Common_Set=1")] // something never becomes nothing
    [InlineData("Carrot=3", 0, "Carrot=0")]
    [InlineData("CardPack.Rare.Plant=4", 2, "CardPack.Rare.Plant=8")]
    [InlineData("CardPack.Rare.Plant=2..4", 2, "CardPack.Rare.Plant=4..8")]
    [InlineData("SkinVariant.Carrot.1=1", 3, "SkinVariant.Carrot.1=1")]
    public void RewardsGrow(string reward, float factor, string grown) =>
        Assert.Equal(grown, RewardData.FromText(reward).Scale(factor).ToText());

    [Fact]
    public void LikeRewardsAreAddedUpInTheirOrder()
    {
        string[] rewards = ["Gem=100", "Energy.Main=5", "Carrot=3", "Gem=50", "Energy.Main=5", "Carrot=4", "SeedToken=20"];

        var merged = RewardManager.MergeRewards([.. rewards.Select(RewardData.FromText)]);

        Assert.Equal(
            ["Gem=150", "Energy.Main.Amount=5", "Carrot=7", "Energy.Main.Amount=5", "SeedToken=20"], merged.Select(reward => reward.ToText()));
    }

    [Fact]
    public void PacksOfSeveralWorldsAreShownTogetherAndEachIsOpened()
    {
        using var game = new TestGame();
        Claim(game, () => { }, "T2_Pack_Rare_Set=1", "SkipIts=5", "T3_Pack_Rare_Set=2");
        game.RunSeconds(1);
        var popup = game.Find<PopupRewardsClaimed>();
        Assert.Equal(["x3", "x5"], popup.Object.FindAll<RewardCell>().Select(cell => cell.Amount.Text).Order());

        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal(3, game.Data.chests.unopened.Sum(packs => RewardData.FromText(packs.reward).GetAmount()));
    }

    [Fact]
    public void EqualArtifactsShareACard()
    {
        using var game = new TestGame();
        var (boot, wool) = ($"Artifact.{ArtifactsRepository.OfTheGame.Artifacts[0].id}", $"Artifact.{ArtifactsRepository.OfTheGame.Artifacts[1].id}");
        Claim(game, () => { }, boot, wool, boot, boot);
        game.RunSeconds(1);

        var cards = game.Find<PopupRewardsClaimed>().Object.FindAll<ArtifactsItemView>();
        Assert.Equal([true, false], cards.Select(card => card.Object.FindAll<Label>().Exists(label => label.Text == "x3")));

        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(1);
        Assert.Equal([2, 0], game.Data.artifacts.saves.Select(save => save.duplicateProgress));
    }

    [Fact]
    public void CoinsLandBeforeTheCounterRises()
    {
        using var game = new TestGame();
        var closed = 0;
        Claim(game, () => closed++, "Gem=100", "SeedToken=20", "Gem=50");
        game.RunSeconds(1);
        Assert.Equal(0, Gems(game));

        Tap(game);
        game.RunSeconds(0.3f);
        Tap(game); // in vain
        Assert.Equal(0, Gems(game));

        game.RunSeconds(5);
        Assert.Equal(150, Gems(game));
        Assert.Equal(20, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);
        Assert.Equal(1, closed);

        Claim(game, () => closed++, "Gem=100"); // needs no tap
        game.RunSeconds(0.9f);
        Tap(game); // doesn't want to wait for the coins either
        Assert.Equal(250, Gems(game));
        game.RunSeconds(0.5f);
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);
        game.RunSeconds(5);
        Assert.Equal((250, 2), (Gems(game), closed));
    }

    [Fact]
    public void ClaimsAreShownInTurnAlsoThoseMadeWhileOneCloses()
    {
        using var game = new TestGame();
        var closed = new List<int>();
        Claim(game, () => Note(() => Claim(game, () => Note(null), "Gem=7")), "Gem=100");
        Claim(game, () => Note(null), "Gem=5");

        game.RunSeconds(12);
        Assert.Equal([100, 105, 112], closed);
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);
        Assert.Empty(game.Data.rewards.pending);

        void Note(Action then)
        {
            closed.Add(Gems(game));
            then?.Invoke();
        }
    }

    /// <summary>The tap that closes the bubble buys nothing.</summary>
    [Fact]
    public void ATapOnARewardSaysWhatItIsUnlessItStandsOnAButton()
    {
        using var game = new TestGame();
        var story = "";
        var (won, sold) = (Ui.RewardCell(), Ui.RewardCell());
        var dot = Ui.Image("icons/ui/dot").Size(50);
        sold.With(dot.CentreAt(70, -60));
        var goods = Ui.Area(sold).Size(200).Also(new BaseButton());
        BaseButton[] prices = [Ui.PriceButton(LocalizationKey.buy), Ui.GoodsCard(300)];
        goods.Get<BaseButton>().Clicked += () => story += "goods ";
        foreach (var price in prices)
            price.Clicked += () => story += "bought ";
        game.Do(() => game.Loop.Scene.Add(Ui.Canvas(0,
            won.CentreAt(200, 500), goods.CentreAt(500, 500), prices[0].CentreAt(300, 1500), prices[1].CentreAt(800, 1500))));
        foreach (var cell in (RewardCell[])[won, sold])
            game.Do(() => game.Service<RewardManager>().Show(cell, RewardData.Of(CurrencyType.Tool, 30)));

        var bubble = game.Find<MiniInfoPopup>();
        Press(game, sold);
        Press(game, dot);
        Assert.Equal(("goods goods ", false), (story, bubble.Shown));
        foreach (var price in prices)
        {
            story = "";
            Press(game, won);
            Assert.Equal(["Tools x30", "They upgrade sprinklers and artifacts."], bubble.Object.FindAll<Label>().Select(label => label.Text));
            Press(game, price);
            Assert.Equal(("", false), (story, bubble.Shown));
            Press(game, price);
            Assert.Equal("bought ", story);
        }
    }

    [Fact]
    public void PacksOfCardsAndRunesAreShownWithTheirContents()
    {
        using var game = new TestGame(data => data.soldier.Unlock(SoldierType.Carrot));
        Claim(game, null, "CardPack.Common=3", "RunePack.Power=2", "Carrot=4");

        Assert.Equal("Carrot=7", game.Data.rewards.pending[0].reward);
        Assert.All(game.Data.rewards.pending.Skip(1), rune => Assert.StartsWith("Rune.", rune.reward));
    }

    [Fact]
    public void ARuneChestOpensAfterTheSeedPacks()
    {
        using var game = new TestGame(data => data.soldier.Unlock(SoldierType.Carrot));
        Claim(game, null, "RuneChest", "T1_Pack_Common_Set", "RuneChest");
        game.RunSeconds(1);
        Tap(game);

        var seen = new HashSet<string>();
        for (var i = 0; i < 60; i++)
        {
            game.RunSeconds(0.5f);
            IPopup[] open = [game.Find<ChestPopup>(), game.Find<RunePackPopup>()];
            seen.Add(string.Join(" and ", open.Where(popup => popup is { Shown: true }).Select(popup => popup.GetType().Name)));
            game.Do(() => game.Loop.Back.GoBack());
        }

        Assert.Equal(["", "ChestPopup", "RunePackPopup"], seen.Order());
        Assert.Empty(game.Data.rewards.pending);
    }

    [Fact]
    public void CoinsFindAPlaceWhenTheirCounterHasGone()
    {
        using var game = new TestGame();
        var shop = game.Open<NeedMoreSkipItPopup>();
        game.Do(() => shop.With(Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false)));
        Claim(game, null, "Gem=100", "Energy.Main=5");
        game.RunSeconds(1);
        game.Do(shop.Hide);
        game.RunSeconds(1);
        Tap(game);
        game.RunSeconds(0.1f);
        Assert.Single(game.Find<PopupRewardsClaimed>().Object.FindAll<CurrencyLabel>());
        game.RunSeconds(4);

        Assert.Equal(100, Gems(game));
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);
    }

    [Fact]
    public void AFaultWithOneRewardStopsNeitherTheOthersNorThePopup()
    {
        using var game = new TestGame();
        game.Signals.Subscribe<RewardClaimedSignal>(signal =>
        {
            if (signal.reward.type != RewardType.Cards)
                throw new InvalidOperationException();
        });
        Claim(game, null, "Gem=1", "Energy.Main=2", "Carrot=3");
        game.RunSeconds(1);
        Tap(game);
        game.RunSeconds(4);

        Assert.Equal(3, game.Service<CardManager>().Get(SoldierType.Carrot));
        Assert.False(game.Find<PopupRewardsClaimed>().Shown);
    }

    [Fact]
    public void WhatNobodyTakesComesOnceWhenSomebodyDoes()
    {
        using var old = new TestGame();
        var nobody = new Lazy<IEnumerable<IRewardTaker>>([]);
        old.Do(() => new RewardManager(old.Signals, old.Storage, null, null, null, null, null, null, null, nobody, old.Loop)
            .Claim(RewardData.FromText("Gem=100"), ResourceInfo.Undefined));
        Assert.Equal(0, Gems(old));

        using var update = new TestGame(savedGame: old.Close());
        Assert.Equal(100, Gems(update));
        using var next = new TestGame(savedGame: update.Close());
        Assert.Equal(100, Gems(next));
    }

    [Theory]
    [InlineData("Gem=100", 1)] // for a later version
    [InlineData("Moonbeam=3", 0)] // of an older one
    public void TheMenuNeverShowsWhatItCantGive(string reward, int left)
    {
        using var game = new TestGame(data => data.rewards.pending.Add(new() { reward = reward, isKept = true }));
        var nobody = new Lazy<IEnumerable<IRewardTaker>>([]);
        game.Do(() =>
        {
            var rewards = new RewardManager(game.Signals, game.Storage, null, null, null, null, null, null, null, nobody, game.Loop);
            Assert.False(rewards.ShowKept());
        });
        game.Open(new SceneTemplate("Next", () => []));

        Assert.Equal(left, game.Data.rewards.pending.Count);
    }

    /// <summary>What is written for a beginner grows as the packs of the campaign do, and no further than they.</summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(5, 3)]
    [InlineData(1000, int.MaxValue)]
    public void GiftsGrowWithTheWorldOfThePlayer(int chapter, int world)
    {
        using var game = new TestGame();
        game.Data.chapters.endlessChapterIndex = chapter;
        var tier = PackTable.Read().tiers.Last(tier => tier.tier <= world);
        Rewards written = [.. new[] { "SeedToken=100", "Tool=100", "Gem=100" }.Select(RewardData.FromText)];
        Assert.Equal([100 * tier.seed, 100 * tier.tool, 100], game.Service<RewardManager>().Grow(written).Select(reward => (float)reward.GetAmount()));
    }

    /// <summary>Whoever names a kind must also add it to what the player has.</summary>
    [Fact]
    public void WhoeverTakesAKindGivesIt()
    {
        string[] samples =
        [
            "Gem=1", "NoAds", "InfiniteSkipIts", "T1_Pack_Common_Set", "CardPack.Common", "Carrot=1", "UniversalCards.Common", "SpeedUp.60",
            "Energy.Main", "SkinVariant.Carrot.1", "Artifact.cow-bell", "Dice", "Rune.RuneSickle", "RunePack.Power", "RuneChest", "Pinball.Ball",
        ];
        Assert.DoesNotContain(samples.Select(RewardData.FromText), reward =>
        {
            using var game = new TestGame(data => data.soldier.Unlock(SoldierType.Carrot));
            var before = Json.Write(game.Data);
            game.Do(() => game.Service<RewardManager>().Claim(reward, ResourceInfo.Undefined));
            return before == Json.Write(game.Data) || game.Service<RewardManager>().HasTaker(reward.type) != (game.Data.rewards.pending.Count == 0);
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the coins are on their way
    public void ANewSceneGivesWhatTheLastOneStillShowed(bool isTapped)
    {
        using var game = new TestGame();
        Claim(game, null, "Gem=100");
        game.RunSeconds(0.5f);
        if (isTapped)
            Tap(game);

        game.Do(() => game.Loop.Open(new("Other", () => [])));
        game.RunFrames(2);

        Assert.Equal(100, Gems(game));
    }

    /// <summary>The player closes the game, or the computer fails, at any moment from the claim to the last coin and beyond.</summary>
    [Fact]
    public void WheneverTheGameEndsEachRewardIsGivenOnce()
    {
        Parallel.For(0, 60, run =>
        {
            var random = new Random(run);
            using var game = new TestGame(data => data.currency.currencies = [new(CurrencyType.Gem, 10)]);
            game.Storage.SaveNow();
            Claim(game, null, "Gem=100", "SeedToken=20", "SkipIts=3");
            var (tap, end) = (random.Next(1, 60), random.Next(1, 300));
            game.RunFrames(Math.Min(tap, end));
            if (tap < end)
            {
                Tap(game);
                game.RunFrames(end - tap);
            }

            using var next = new TestGame(savedGame: run % 2 == 0 ? game.SavedGame : game.Close());
            var currencies = next.Service<CurrencyManager>();
            var owned = (currencies.Get(CurrencyType.Gem), currencies.Get(CurrencyType.SeedToken), currencies.Get(CurrencyType.SkipIts));
            Assert.True(owned == (110, 20, 3), $"Run {run}, tap in frame {tap}, end in frame {end}: {owned}");
            Assert.Empty(next.Data.rewards.pending);
        });
    }

    [Fact]
    public void WhoClosesTheGameAfterAPurchaseSeesItAtTheNextStart()
    {
        using var game = new TestGame();
        game.Reach(5);
        game.Do(() => game.Service<RewardManager>().ClaimWithPopup(
            [RewardData.FromText("Gem=100"), RewardData.FromText("SeedToken=20")], ResourceInfo.Undefined, isPurchase: true));

        using var next = new TestGame(savedGame: game.Close());
        next.OpenMenu();
        next.RunSeconds(3);
        Assert.True(next.Find<PopupRewardsClaimed>().Shown);
        Tap(next);
        next.RunSeconds(4);
        Assert.Equal((100, 0), (Gems(next), next.Data.rewards.pending.Count));
    }

    private static int Gems(TestGame game) => (int)game.Service<CurrencyManager>().Get(CurrencyType.Gem);

    private static void Claim(TestGame game, Action onHide, params string[] rewards) => game.Do(() =>
        game.Service<RewardManager>().ClaimWithPopup([.. rewards.Select(RewardData.FromText)], ResourceInfo.Undefined, onHide));

    private static void Press(TestGame game, Component thing)
    {
        game.Loop.Input.MovePointer(thing.Object.ScreenBox.Centre);
        game.Loop.Input.Press();
        game.RunFrames(2);
        game.Loop.Input.Release();
        game.RunSeconds(0.5f);
    }

    private static void Tap(TestGame game) => game.Click(LocalizationKey.tap_to_continue);
}
