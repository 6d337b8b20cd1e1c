using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class BundleTests
{
    private const string LevelTen = """{ "type": "LevelReached", "level": 10 }""";
    private const string Carrot = """{ "type": "SoldierUnlocked", "soldierType": "Carrot" }""";
    private const string WorldTwo = """{ "type": "WorldTierReached", "worldTier": 2 }""";
    private const string Starter = """{ "type": "BundlePurchased", "bundleType": "StarterPack" }""";

    [Theory] // for whoever has reached level 10 and bought the starter pack, but has no carrot and hasn't left the first world
    [InlineData(true)]
    [InlineData(true, LevelTen, Starter)]
    [InlineData(false, LevelTen, Carrot)]
    [InlineData(false, WorldTwo)]
    [InlineData(false, """{ "type": "LevelReached" }""")] // forgotten by whoever wrote it
    public void AllRequirementsOfABundleAreMet(bool isMet, params string[] requirements) =>
        Assert.Equal(isMet, IsMet($$"""{ "unlockRequirements": [{{string.Join(',', requirements)}}] }"""));

    [Theory]
    [InlineData(true, LevelTen, Carrot)]
    [InlineData(false, WorldTwo, Carrot)]
    [InlineData(false, LevelTen + "," + Carrot, "")]
    [InlineData(true, "", "")] // then the others count
    public void OrAllOfOneGroup(bool isMet, string first, string second) => Assert.Equal(isMet, IsMet($$"""
        {
          "unlockRequirements": [{{(first == "" ? LevelTen : Carrot)}}],
          "unlockRequirementGroups": [{ "requirements": [{{first}}] }, { "requirements": [{{second}}] }]
        }
        """));

    [Theory]
    [InlineData(true, "StarterPack")]
    [InlineData(false, "StarterPack RarePack: REACH LEVEL 11 LemonUpgradePack: Unlock Lemon first")]
    public void TheShopCanTellWhatLockedBundlesWaitFor(bool hideLocked, string shown)
    {
        using var game = new TestGame();
        game.Reach(5);
        var settings = ShopBundleOffersSectionSettings.Read().settings;
        var bundles = new ShopBundleOffersSectionManager(
            new()
            {
                hideLockedOffers = hideLocked,
                settings =
                [
                    settings[0] with { unlockRequirements = [] },
                    settings[1] with { unlockRequirements = [new() { type = ShopBundleOfferUnlockRequirementType.LevelReached, level = 11 }] },
                    settings[4],
                ],
            },
            game.Service<SoldierManager>(), game.Service<OfferServices>());
        game.Do(() => Assert.Equal(shown, string.Join(' ', bundles.GetActiveBundles().Select(offer =>
            offer.IsLocked ? $"{offer.Settings.type}: {offer.UnlockConditionText}" : $"{offer.Settings.type}"))));
    }

    [Fact]
    public void WhatWasBoughtStaysBoughtWhenItsRecordGetsAnotherName()
    {
        using var game = new TestGame(savedGame: """{ "shop": { "bundleOffers": { "saves": [{ "product": 201, "purchaseCount": 1 }] } } }""");
        game.Reach(5);
        Assert.False(game.Service<ShopBundleOffersSectionManager>().Get(ShopBundleOffersSectionItemType.StarterPack).IsAvailable);
        Assert.DoesNotContain("product\"", game.SavedGame.Split("bundleOffers")[1]);
    }

    [Fact]
    public void NobodyIsOfferedToMeetAHeroWhomHeHas()
    {
        using var game = new TestGame();
        var deal = game.Service<ShopBundleOffersSectionManager>().Get(ShopBundleOffersSectionItemType.LeekDeal);
        game.Reach(deal.Settings.unlockRequirements[0].level);
        Assert.True(deal.IsAvailable);
        game.Data.soldier.Unlock(SoldierType.Leek);
        Assert.False(deal.IsAvailable);
    }

    /// <summary>A new version asks for a higher level than the player has.</summary>
    [Theory]
    [InlineData(0, 48)]
    [InlineData(1, 28)] // who has bought of it goes on where he was
    public void ABundleThatIsLockedAgainBeginsAnewWhenItOpens(int purchases, float hoursLeft)
    {
        using var game = new TestGame();
        game.Reach(10);
        var bundle = game.Service<ShopBundleOffersSectionManager>().Get(ShopBundleOffersSectionItemType.SpeedyPack);
        game.Data.shop.bundleOffers.GetSaveData(bundle.Settings.type).purchaseCount = purchases;
        game.RunSeconds(1.1f);
        game.Loop.Clock.Offset += TimeSpan.FromHours(20);
        foreach (var level in new[] { 9, 10 })
        {
            game.Service<ChapterManager>().EndlessLevelIndex = level;
            game.RunSeconds(1.1f);
        }

        Assert.Equal(hoursLeft, bundle.RemainingSeconds / 3600, 0.01f);

        using var next = new TestGame(savedGame: game.Close()); // the next start doesn't take it for locked
        next.Loop.Clock.Offset += TimeSpan.FromHours(5);
        next.RunSeconds(1.1f);
        Assert.Equal(hoursLeft - 5, next.Service<ShopBundleOffersSectionManager>().Get(bundle.Settings.type).RemainingSeconds / 3600, 0.01f);
    }

    private static bool IsMet(string settings) => ShopBundleOfferUnlockRequirementEvaluator.AreRequirementsMet(
        Json.Read<ShopBundleOfferSettings>(settings), level: 10, worldTier: 1, hero => hero != SoldierType.Carrot,
        bundle => bundle == ShopBundleOffersSectionItemType.StarterPack ? 1 : 0);
}
