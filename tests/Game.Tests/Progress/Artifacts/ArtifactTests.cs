using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ArtifactTests
{
    private static readonly ArtifactsRepository Rules = ArtifactsRepository.OfTheGame;

    [Fact]
    public void DigsKeepTheirChancesAndGuarantees()
    {
        const int Digs = 10_000;
        using var game = new TestGame();
        var results = new List<ArtifactPullResult>();
        game.Do(() =>
        {
            while (results.Count < Digs)
                results.AddRange(game.Service<ArtifactManager>().PullArtifacts(Rules.PaidPullBatchOptions[^1]));
        });

        Assert.Equal(Enumerable.Range(1, Digs), results.Select(result => result.pullNumber));
        Assert.All(results.Where(result => result.pullNumber % 50 == 0), result => Assert.True(IsAtLeast(result, Rarity.Legendary)));
        Assert.All(results.Where(result => result.pullNumber % 10 == 0), result => Assert.True(IsAtLeast(result, Rarity.Rare)));

        var byChance = results.FindAll(result => result.pullNumber % 10 != 0);
        foreach (var (rarity, rules) in Rules.Rarities)
            RuneTests.AssertChance(rules.dropRate / 100.0, byChance.Count(result => result.artifact.rarity == rarity), byChance.Count);

        // Nothing is lost: each find is the first of its kind or counts for the next upgrade.
        Assert.Equal(Digs, game.Data.artifacts.saves.Sum(save => 1 + save.duplicateProgress));
    }

    [Fact]
    public void WhatIsCompleteIsNotFoundAgain()
    {
        // Only common ones are left, so the guarantee of a rare one can't be kept.
        using var game = new TestGame(data => data.artifacts.saves =
        [
            .. Rules.Artifacts.Where(artifact => artifact.rarity != Rarity.Common)
                .Select(artifact => new ArtifactSave { artifactId = artifact.id, level = Rules.GetMaxLevel(artifact) }),
        ]);

        game.Do(() => Assert.All(
            game.Service<ArtifactManager>().PullArtifacts(Rules.PaidPullBatchOptions[^1]), result => Assert.Equal(Rarity.Common, result.artifact.rarity)));
    }

    [Fact]
    public void AnAdIsGoodForOneDigADay()
    {
        using var game = new TestGame();
        var artifacts = game.Service<ArtifactManager>();
        game.Do(() =>
        {
            Assert.Single(artifacts.PullFree());
            Assert.Empty(artifacts.PullFree());
            game.Loop.Clock.Offset += TimeSpan.FromHours(Rules.FreePullCooldownHours);
            Assert.Single(artifacts.PullFree());
        });
    }

    [Fact]
    public void AnArtifactWithMoreLevelsThanItsRarityGoesOnWithTheLastPrice()
    {
        using var game = new TestGame(data => data.artifacts.saves = [new() { artifactId = "big-button", level = 10 }]);
        var (artifacts, button) = (game.Service<ArtifactManager>(), Rules.Get("big-button"));
        Assert.Null(artifacts.GetUpgrade(button));
        Assert.Equal(Rules.Rarities[Rarity.Common].upgrades[^1], artifacts.GetUpgrade(button with { maxUpgradeCount = 11 }));
    }

    [Theory]
    [InlineData(1, 4, 0, true, 4)] // what is left counts for the next level
    [InlineData(9, 8, 0, true, 0)] // but not after the last
    [InlineData(1, -1, 0, false)]
    [InlineData(1, 4, -1, false)]
    [InlineData(10, 4, 0, false)]
    public void AnUpgradeTakesDuplicatesAndTools(int level, int spareDuplicates, int spareTools, bool works, int duplicatesLeft = 0)
    {
        var cost = Rules.Rarities[Rarity.Common].upgrades[Math.Min(level, 9) - 1];
        var (duplicates, tools) = (cost.Cards + spareDuplicates, (int)cost.Amount + spareTools);
        using var game = new TestGame(data =>
        {
            data.currency.currencies = [new(CurrencyType.Tool, tools)];
            data.artifacts.saves.Add(new() { artifactId = "big-button", level = level, duplicateProgress = duplicates });
        });
        var save = game.Data.artifacts.saves[0];

        game.Do(() => Assert.Equal(works, game.Service<ArtifactManager>().UpgradeArtifact(Rules.Get("big-button"))));

        Assert.Equal(
            works ? (level + 1, duplicatesLeft, 0) : (level, duplicates, tools),
            (save.level, save.duplicateProgress, (int)game.Service<CurrencyManager>().Get(CurrencyType.Tool)));
    }

    [Fact]
    public void EachUpgradeCostsWhatItsButtonSays()
    {
        using var game = SilentGame.Played(LocalizationLanguage.en);
        var artifact = Rules.Get("big-button");
        game.Data.artifacts.saves = [new() { artifactId = artifact.id, duplicateProgress = 9 }];
        game.Do(() => game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(artifact));
        game.RunSeconds(1);
        game.Click(LocalizationKey.upgrade);
        game.RunFrames(2);
        Assert.Contains(game.Find<ArtifactInfoPopup>().Object.FindAll<Label>(), label => label.IsActive && label.Text == $"{Rules.Rarities[artifact.rarity].upgrades[1].Amount}");
    }

    [Fact]
    public void BonusesReachThoseTheyAreMeantForUpToTheCap()
    {
        using var game = new TestGame(data => data.artifacts.saves =
        [
            new() { artifactId = "cow-bell", level = 10 }, // tanks
            new() { artifactId = "brave-wool", level = 10 }, // heroes
            new() { artifactId = "turnip-king", level = 5 }, // everyone
        ]);
        var artifacts = game.Service<ArtifactManager>();

        var (tanks, heroes, everyone) = (Rules.Get("cow-bell").GetValue(10), Rules.Get("brave-wool").GetValue(10), Rules.Get("turnip-king").GetValue(5));
        Assert.Equal(everyone, Reduction(new(BonusTargetKind.Base)), 3);
        Assert.Equal(everyone + heroes, Reduction(new(BonusTargetKind.Hero, heroClass: SoldierClass.DPS)), 3);
        Assert.Equal(everyone + heroes + tanks, Reduction(new(BonusTargetKind.Hero, heroClass: SoldierClass.Tank)), 3);
        game.Data.artifacts.saves[0].level = 100;
        Assert.Equal(20, Reduction(new(BonusTargetKind.Hero, heroClass: SoldierClass.Tank)));

        float Reduction(BonusTarget target) => artifacts.GetStatBonus(target, StatType.DamageReduction);
    }

    [Fact]
    public void WheneverTheGameEndsNoArtifactIsLostOrDoubled() => Interruptions.LoseAndDoubleNothing(
        data => string.Join(
            ' ',
            [
                .. data.currency.currencies.Where(currency => currency.type is CurrencyType.ArtifactKey or CurrencyType.Tool),
                .. data.artifacts.saves.Select(save => $"{save.artifactId} {save.level} {save.duplicateProgress}"),
            ]),
        game => game.Open<ArtifactPullPopup>().PullView.SmallBatchButton.Click(),
        game =>
        {
            game.Loop.Scene.Popup<ArtifactInfoPopup>().Show(Rules.Get("brave-wool"));
            game.Click(LocalizationKey.upgrade);
        });

    private static bool IsAtLeast(ArtifactPullResult result, Rarity rarity) =>
        RarityPriority.GetPriority(result.artifact.rarity) >= RarityPriority.GetPriority(rarity);
}
