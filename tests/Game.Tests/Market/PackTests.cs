using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PackTests
{
    /// <summary>
    /// What the player reads before he buys a pack is what he gets, in chance and in number, and the heroes of its name are among it:
    /// in all packs of the shop, and in those that he has just won.
    /// </summary>
    [Fact]
    public void PacksHoldWhatTheyPromise() => Parallel.ForEach([1, 3, 9, 17, 30], level =>
    {
        using var game = new TestGame();
        var (chapters, packs) = (game.Service<ChapterManager>(), new List<ChestSettingsSet>());
        game.Reach(level);
        game.Do(() => packs.AddRange(chapters.GetCurrentLevelData().stageSettings.packRewards.Select(pack => pack.reward.chest.ChestSet)));
        game.Reach(level + 1);
        packs.AddRange(ChestSettingsSetRepository.OfTheGame.Sets.Where(pack => pack.Id.StartsWith($"T{chapters.EndlessWorldIndex}")));
        foreach (var pack in packs)
            CheckPromises(game, pack, $"{pack.Id} after level {level}");
    });

    [Theory]
    [InlineData(1, "Asparagus Frostberry Coconut")] // who has nobody gets one of the next who come
    [InlineData(1, "Pear", SoldierType.Pear)] // his own, whatever world they are from
    [InlineData(5, "Asparagus Frostberry Coconut", SoldierType.Pear)]
    [InlineData(5, "Asparagus Frostberry Coconut", SoldierType.Asparagus, SoldierType.Frostberry, SoldierType.Coconut)]
    public void PacksOfTheShopBringOneNewHeroOfTheirRarity(int chapter, string names, params SoldierType[] own)
    {
        using var game = new TestGame(data =>
        {
            data.chapters.endlessChapterIndex = chapter;
            foreach (var hero in own)
                data.soldier.Unlock(hero);
        });
        var pack = RewardData.FromText("T3_Pack_Epic_Set").chest;

        var heroes = new HashSet<string>();
        game.Do(() =>
        {
            for (var i = 0; i < 50; i++)
                heroes.Add(game.Service<ChestManager>().Draw(pack).Single(reward => KeyOf(game, reward) == "Plant Epic").cards.soldierType.ToString());
        });

        Assert.Equal(names.Split(' ').Order(), heroes.Order());
    }

    [Fact]
    public void AGiftIsNewAndLiesInTheFirstPackOnly()
    {
        using var game = new TestGame();
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("L1_Pack_Common_Set.Inherit.Asparagus.4=2"), ResourceInfo.Undefined));

        List<PackReward> first = null, second = null;
        game.Do(() => (first, second) = (game.Service<ChestManager>().OpenNext(), game.Service<ChestManager>().OpenNext()));

        Assert.Equal(("Asparagus=4", true), (first[0].Reward.ToText(), first[0].IsNew));
        Assert.DoesNotContain(second, content => content.IsNew);
        Assert.True(game.Service<SoldierManager>().IsUnlocked(SoldierType.Asparagus));
        Assert.False(game.Service<ChestManager>().HasReward());
    }

    [Fact]
    public void ThreePacksAreOpenedOneAfterTheOtherWithoutMusic()
    {
        using var game = new TestGame(OwnAll);
        game.Do(() => game.Service<AudioManager>().PlayMusic(AudioType.Music));
        var music = game.Loop.Speaker.Playing.Single();
        var opened = 0;
        game.Signals.Subscribe<CardPackOpenedSignal>(_ => opened++);
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("T3_Pack_Epic_Set=3"), ResourceInfo.Undefined));
        var popup = game.Find<ChestPopup>();

        for (var i = 1; i <= 3; i++)
        {
            game.RunSeconds(2);
            Assert.Equal((i - 1, true), (opened, music.Muted));
            game.Click(popup);
            game.RunSeconds(2);
            game.Click(LocalizationKey.skip);
            game.RunSeconds(3);
            Assert.Equal((i, i, i), (opened, game.Loop.Speaker.TimesPlayed("RewardPopOut"), game.Loop.Speaker.TimesPlayed("RewardAllRevealed")));
            game.Click(LocalizationKey.continue_);
        }

        game.RunSeconds(1);
        Assert.False(popup.Shown || music.Muted);
    }

    /// <summary>"Play" opens what waits, and did nothing from then on. Rewards wait until the player has seen all cards, and never came.</summary>
    [Fact]
    public void APackCanStillBeOpenedAfterSomethingHasClosedItsPopup()
    {
        using var game = new TestGame();
        var (packs, popup) = (game.Service<ChestManager>(), game.Find<ChestPopup>());
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("L1_Pack_Common_Set"), ResourceInfo.Undefined));
        game.RunSeconds(2);
        Interrupt();
        game.Click(popup);
        game.RunSeconds(1);
        Assert.False(packs.HasReward());

        Interrupt();
        Assert.True(popup.Shown);

        void Interrupt()
        {
            game.Do(() => PopupManager.Instance.CloseAllPopups());
            game.RunSeconds(1);
            game.Do(() => packs.ShowUnopened());
            game.RunSeconds(1);
        }
    }

    [Fact]
    public void TheCounterOfANewCardOnlyGoesUp()
    {
        using var game = new TestGame();
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("L1_Pack_Common_Set.Inherit.Asparagus.4"), ResourceInfo.Undefined));
        var seen = new List<string>();
        for (var frame = 1; frame < 800; frame++)
        {
            game.RunFrames(1);
            if (frame is 200 or 500) // tears the pack, passes the known cards
                game.Click(game.Find<ChestPopup>());
            var cards = game.Find<ChestPopup>().Object.FindAll<ChestCardView>();
            if (cards.Find(card => card.IsActive && card.RewardData.cards.soldierType == SoldierType.Asparagus) is { } asparagus)
                seen.Add(asparagus.Card.CounterText.Text.Split('/')[0]);
        }

        Assert.Equal(["0", "1", "2", "3", "4"], seen.Distinct());
    }

    [Fact]
    public void WhoTapsOnQuicklySeesAllHisCards()
    {
        using var game = new TestGame();
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("L1_Pack_Epic_Set"), ResourceInfo.Undefined));
        var popup = game.Find<ChestPopup>();
        game.RunSeconds(2);
        game.Click(popup);
        game.RunSeconds(2);
        game.Click(LocalizationKey.skip);
        while (game.FindWords(LocalizationKey.continue_) == null)
            game.RunFrames(1);
        game.RunFrames(6);

        game.Click(LocalizationKey.continue_);
        game.RunFrames(1);
        Assert.All(popup.Object.FindAll<ChestCardView>(), card => Assert.Equal(1, card.Transform.LocalScale.X));
        game.Click(LocalizationKey.continue_);
        game.RunSeconds(1);
        Assert.False(popup.Shown);
    }

    [Fact]
    public void AClaimEndsWhenItsPacksAreClosed()
    {
        using var game = new TestGame(OwnAll);
        Task claim = null;
        game.Do(() => claim = game.Service<RewardManager>().ClaimWithPopup(RewardData.FromText("T1_Pack_Common_Set"), ResourceInfo.Undefined));
        game.RunSeconds(2);
        Assert.False(game.Find<PopupRewardsClaimed>().Shown); // the pack shows itself

        game.Click(game.Find<ChestPopup>());
        game.RunSeconds(2);
        game.Click(LocalizationKey.skip);
        game.RunSeconds(3);
        Assert.False(claim.IsCompleted);
        game.Click(LocalizationKey.continue_);
        game.RunSeconds(1);
        Assert.True(claim.IsCompletedSuccessfully);
    }

    /// <summary>A pack is there until it is torn, and its contents from then on, whenever the game ends.</summary>
    [Fact]
    public void NoPackIsLostOrOpenedTwice()
    {
        var expected = 2 * OpenSmallPack(economyGroup: 0);
        Parallel.For(0, 40, run => Assert.Equal(expected, OpenTwoAndLeave(run)));
    }

    private static float OpenTwoAndLeave(int run)
    {
        var random = new Random(run);
        using var game = new TestGame(OwnAll);
        var tokens = game.Service<CurrencyManager>().Get(CurrencyType.SeedToken);
        game.Do(() => game.Service<RewardManager>().ClaimWithPopup(RewardData.FromText("T1_Pack_Common_Set=2"), ResourceInfo.Undefined));
        game.RunSeconds(0.5f);
        for (var i = random.Next(20); i > 0; i--)
        {
            game.RunFrames(random.Next(1, 60));
            if (game.Find<ChestPopup>() is { Shown: true } popup)
                game.Click(popup);
        }

        using var next = new TestGame(savedGame: random.Next(2) == 0 ? game.SavedGame : game.Close());
        next.Do(() =>
        {
            while (next.Service<ChestManager>().HasReward())
                next.Service<ChestManager>().OpenNext();
        });

        return next.Service<CurrencyManager>().Get(CurrencyType.SeedToken) - tokens;
    }

    [Fact]
    public void AHeroAtItsLastLevelCallsForNoUpgrade()
    {
        using var game = new TestGame(OwnAll);
        game.Do(() =>
        {
            game.Service<CardManager>().Add(SoldierType.Corn, 500, ResourceInfo.Undefined);
            var card = Ui.RewardCard();
            game.Loop.Scene.Add(card.Object);
            card.SetReward(RewardData.Of(SoldierType.Corn, 3));
            Assert.True(card.Card.Arrow.Active);

            game.Service<SoldierManager>().SetLevel(SoldierType.Corn, 20);
            card.SetReward(RewardData.Of(SoldierType.Corn, 3));
            Assert.False(card.Card.Arrow.Active);
        });
    }

    [Fact]
    public void WhoPassesByTwiceIsOfferedTheDouble()
    {
        using var game = new TestGame(OwnAll);
        var bonus = game.Service<ChestBonusRewardsManager>();
        var settings = new ChestBonusSettings { useFallbackFactor = true };
        List<RewardData> pack = [.. new[] { "SeedToken=40", "Tool=6", "Carrot=4", "Basic=1", "Broccoli=2" }.Select(RewardData.FromText)];

        game.Do(() =>
        {
            foreach (var hero in (SoldierType[])[SoldierType.Carrot, SoldierType.Broccoli]) // lack three cards
                game.Data.card.Get(hero).amount = game.Service<SoldierManager>().GetCurrentUpgradeCost(hero).cardCost - 3;
            game.Data.card.Get(SprinklerType.Basic).amount = game.Service<SprinklerManager>().GetCurrentUpgradeCost(SprinklerType.Basic).cardCost - 1;
            Assert.Equal(["Carrot=4", "Basic=1", "Tool=6"], bonus.BuildBonusRewards(pack, settings).Select(reward => reward.ToText()));
            var toolsLast = settings with { amountEntries = [new(new(RewardType.Currency, default, CurrencyType.Tool, priority: 3), new(false, 0, 0, 6))] };
            Assert.Equal("SeedToken=40", bonus.BuildBonusRewards(pack, toolsLast)[^1].ToText());
            bonus.RegisterHotRewardsImpression();
            bonus.RegisterHotRewardsImpression();
            var offer = bonus.BuildBonusRewards(pack, settings);
            Assert.Equal(["Carrot=8", "Broccoli=4", "Tool=12"], offer.Select(reward => reward.ToText()));

            for (var left = 2; left >= 0; left--)
            {
                bonus.Claim(offer);
                Assert.Equal((left, false), (bonus.GetRemainingToday(), bonus.ShouldShowHotRewards()));
            }

            Assert.Equal(36, game.Service<CurrencyManager>().Get(CurrencyType.Tool));
            game.Loop.Clock.Offset += TimeSpan.FromDays(1);
            Assert.Equal(3, bonus.GetRemainingToday());

            game.Data.chapters.endlessLevelIndex = FirstLevels.Read().AdOffers - 1;
            Assert.Empty(bonus.BuildBonusRewards(pack, settings)); // a beginner opens his packs in peace
        });
    }

    [Fact]
    public void APackHoldsWhateverDesignersPutIn()
    {
        using var game = new TestGame(OwnAll);
        ContentCheck.Draft("data/packs.json", """
            {
              "tiers": [{ "tier": 1 }],
              "byRarity": {
                "Common": {
                  "cards": [{ "rarity": "Common", "min": 8, "max": 8, "variety": 2 }], "randomSplit": false, "bonus": { "enabled": false },
                  "rewards": [{ "reward": { "Gem": 12 } }, { "reward": { "RunePack.Power.Rare": "2..4" } }, { "reward": { "SpeedUp.60": 1 }, "dropChance": 30 }]
                }
              }
            }
            """);
        var pack = PackTable.Read().CreateSets().Last(); // one that is won
        Assert.False(pack.Versions[0].bonusSettings.enabled);

        var contents = game.Ask(() => Enumerable.Range(0, 100).Select(_ => game.Service<ChestManager>().Draw(new(pack, 1))).ToList());
        Assert.All(contents, rewards => Assert.Contains("Gem=12", rewards.Select(reward => reward.ToText())));
        Assert.All(contents, rewards => Assert.InRange(Sum(rewards, RewardType.Rune), 2, 4));
        Assert.InRange(contents.Sum(rewards => Sum(rewards, RewardType.SpeedUp)), 10, 50);
        var shares = contents.SelectMany(rewards => rewards).Where(reward => reward.type == RewardType.Cards).Select(cards => cards.GetAmount());
        Assert.Equal([4, 8], shares.Distinct().Order()); // for two heroes or one

        static int Sum(List<RewardData> rewards, RewardType type) => rewards.Where(reward => reward.type == type).Sum(reward => reward.GetAmount());
    }

    [Fact]
    public void EachEconomyGroupHasItsOwnContents()
    {
        var usual = OpenSmallPack(economyGroup: 0);
        Assert.NotEqual(usual, OpenSmallPack(economyGroup: 1));
        Assert.Equal((usual, usual), (OpenSmallPack(economyGroup: 99), OpenSmallPack(economyGroup: -1))); // there are no such groups
    }

    /// <returns>The seed tokens in it.</returns>
    private static float OpenSmallPack(int economyGroup)
    {
        using var game = new TestGame(_ => Config.Service.Initialize($$"""{ "economy": { "economyGroup": {{economyGroup}} } }"""));
        game.Do(() =>
        {
            game.Service<RewardManager>().Claim(RewardData.FromText("T1_Pack_Common_Set"), ResourceInfo.Undefined);
            game.Service<ChestManager>().OpenNext();
        });

        return game.Service<CurrencyManager>().Get(CurrencyType.SeedToken);
    }

    private static void CheckPromises(TestGame game, ChestSettingsSet pack, string place)
    {
        const int count = 10_000;
        var chests = game.Service<ChestManager>();
        var promises = new List<DropInfoModel>();
        game.Do(() => promises = chests.CreateDropInfoModel(pack.GetSettings()));
        var found = promises.ToDictionary(promise => KeyOf(game, promise.sample), _ => new List<int>());
        Assert.True(promises.Exists(promise => promise is { dropChance: 100, kind: PlaceableType.Plant } && promise.rarity == pack.GetRarity()), place);

        game.Do(() =>
        {
            for (var i = 0; i < count; i++)
            {
                foreach (var drop in chests.Draw(new(pack, 1)).GroupBy(reward => KeyOf(game, reward)))
                    found[drop.Key].Add(drop.Sum(reward => reward.GetAmount()));
            }
        });

        foreach (var promise in promises)
        {
            var amounts = found[KeyOf(game, promise.sample)];
            var chance = promise.dropChance / 100;
            var standardError = Math.Sqrt(chance * (1 - chance) / count);
            Assert.InRange((double)amounts.Count / count, chance - 5 * standardError, chance + 5 * standardError);
            Assert.True((promise.min, promise.max) == (amounts.Min(), amounts.Max()),
                $"{place}, {promise.min} to {promise.max} {promise.rarity} {promise.kind}: {amounts.Min()} to {amounts.Max()}");
        }
    }

    private static string KeyOf(TestGame game, RewardData reward) => reward.type switch
    {
        RewardType.Currency => $"{reward.currency.currency.type}",
        RewardType.CardPack => $"{reward.cardPack.placeableType} {reward.cardPack.rarity}",
        _ => $"{reward.cards.cardType} {game.Service<RewardManager>().GetRewardRarity(reward)}",
    };

    private static void OwnAll(Data data)
    {
        data.chapters.endlessChapterIndex = 20;
        foreach (var hero in Enum.GetValues<SoldierType>().Where(type => type is > 0 and < SoldierType.Farmer))
            data.soldier.Unlock(hero);
        foreach (var sprinkler in Enum.GetValues<SprinklerType>().Where(type => type > 0))
            data.sprinkler.Unlock(sprinkler);
    }
}
