using Core;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class RuneTests
{
    private static readonly RunesRepository Rules = RunesRepository.Read();

    [Fact]
    public void EachMergeMakesARuneMorePowerful()
    {
        var grades = Rules.MergeRecipes.Select(recipe => recipe.output).Prepend(new(Rarity.Common));

        Assert.Equal([26, 43, 74, 125, 213, 362, 616, 1046, 1779], grades.Select(Rules.GetPower));
    }

    [Fact]
    public void RecipesInACircleLeadNowhere()
    {
        var (common, rare, epic) = (new RuneGrade(Rarity.Common), new RuneGrade(Rarity.Rare), new RuneGrade(Rarity.Epic));
        var rules = new RunesRepository { MergeRecipes = [new() { input = common, output = rare }, new() { input = rare, output = common }] };

        Assert.Equal((1, 0), (rules.GetCompletedMergeCount(rare), rules.GetCompletedMergeCount(epic)));
    }

    [Theory]
    [InlineData("Sickle Common", "Sickle Common", "Sickle Uncommon")]
    [InlineData("Sickle Common", "Ram Common", null)] // has to be the same rune
    [InlineData("Sickle Common", "Sickle Rare", null)]
    [InlineData("Sickle Common", "Sickle Common,Sickle Common", null)] // one is enough
    [InlineData("Sickle Epic", "Ram Epic", "Sickle Epic.Tier1")]
    [InlineData("Sickle Epic.Tier1", "Ram Epic", "Sickle Epic.Tier2")]
    [InlineData("Sickle Epic.Tier1", "Ram Epic.Tier1", null)] // has a tier, which would be lost
    [InlineData("Sickle Epic.Tier2", "Ram Epic", null)] // takes two
    [InlineData("Sickle Epic.Tier2", "Ram Epic,Ram Epic", "Sickle Legendary")]
    [InlineData("Sickle Mythical", "Sickle Mythical", null)] // the best
    public void OnlyWhatTheRecipeAsksForMerges(string main, string others, string result)
    {
        using var game = new TestGame(data => Own(data, [main, .. others.Split(',')]));
        var runes = game.Service<RuneManager>();
        var before = Names(game);

        game.Do(() => Assert.Equal(result != null, runes.TryMerge("0", [.. game.Data.items.saves.Skip(1).Select(save => save.id)])));

        Assert.Equal(result == null ? before : [result], Names(game));
    }

    [Fact]
    public void ARuneIsNeverMergedWithItself()
    {
        using var game = new TestGame(data => Own(data, "Sickle Epic.Tier2", "Ram Epic"));
        var runes = game.Service<RuneManager>();

        game.Do(() => Assert.False(runes.TryMerge("0", ["1", "1"]) || runes.TryMerge("0", ["0", "1"]) || runes.TryMerge("0", ["1", "gone"])));
        Assert.Equal(2, game.Data.items.saves.Count);
    }

    [Fact]
    public void TheNextBestReplacesAWornRuneThatIsUsedUpAndABetterOneStaysWorn()
    {
        using var game = new TestGame(data => Own(data, "Sickle Common", "Sickle Common", "Ram Epic", "Sundial Epic"));
        var runes = game.Service<RuneManager>();
        game.Do(() =>
        {
            Assert.True(runes.Equip("0") && runes.Equip("3"));
            Assert.Equal(["0", "3"], runes.GetMergeable()); // 2 would need 3, which is worn
            Assert.True(runes.TryMerge("0", ["1"]) && runes.TryMerge("2", ["3"]));
        });

        Assert.Equal(["0", "2"], runes.GetEquippedRunes().Select(rune => rune.SaveId));
        Assert.Equal(256, runes.GetTotalPower());
    }

    /// <summary>Four common ones become a rare one. Whoever is worn becomes better, and is never used up.</summary>
    [Fact]
    public void AQuickMergeLeavesEpicAndWornRunesAlone()
    {
        using var game = new TestGame(data => Own(
            data, "Ram Common", "Ram Common", "Ram Common", "Ram Common", "Sickle Common", "Sickle Common", "Sundial Epic", "Sundial Epic"));
        var runes = game.Service<RuneManager>();
        game.Do(() => runes.Equip("4"));

        IReadOnlyList<string> results = null;
        game.Do(() => results = runes.QuickMergeAll());

        Assert.Equal(["Ram Rare", "Sickle Uncommon", "Sundial Epic", "Sundial Epic"], Names(game).Order());
        Assert.Equal(2, results.Count);
        Assert.Contains("4", results);
        Assert.False(runes.HasQuickMergeAvailable());
    }

    [Fact]
    public void APackHoldsAsManyDifferentRunesAsItSays()
    {
        using var game = new TestGame(data => Own(data, [.. new ItemRepository().Items.Skip(1).Select(item => $"{item.id}"["Rune".Length..] + " Common")]));
        var runes = game.Service<RuneManager>();
        game.Do(() =>
        {
            var (one, some) = (Resolve(variety: 1), Resolve(variety: 0));
            Assert.Equal(200, Assert.Single(one).rune.amount);
            Assert.Equal((8, 200), (some.Count, some.Sum(reward => reward.rune.amount)));
            Assert.Equal(ItemIdentifier.RuneOxheart, Assert.Single(Resolve(variety: 0, fromLocked: true)).rune.itemId);
        });

        List<RewardData> Resolve(int variety, bool fromLocked = false) =>
            runes.ResolveRunePack(new(RuneCategory.Power, Rarity.Rare, Tier.Undefined, variety, false, 0, 0, 200, fromLocked));
    }

    /// <summary>What the player reads before he opens a chest is what he finds.</summary>
    [Fact]
    public void ChestsHoldWhatTheyPromise()
    {
        const int Openings = 10_000;
        using var game = new TestGame();
        var chests = game.Service<RuneChestManager>();
        var runes = new ItemRepository().Items.ToDictionary(rune => rune.id);
        var fine = new RuneChestSettings
        {
            type = RuneChestType.Normal,
            drops = new Dictionary<Rarity, float> { [Rarity.Common] = 97.5f },
            finerDrops = [new() { category = RuneCategory.Utility, grade = RuneGrade.Parse("Epic.Tier1"), chance = 2.5f }],
        };
        foreach (var chest in chests.Chests.Append(fine))
        {
            game.Data.items.saves.Clear();
            game.Do(() => chests.Open(chest, new(Openings, default), ResourceInfo.Undefined));

            Assert.Equal(Openings, game.Data.items.saves.Count);
            Assert.Equal(25, game.Data.items.saves.DistinctBy(save => save.itemId).Count());
            foreach (var drop in chest.AllDrops)
            {
                var found = game.Data.items.saves.FindAll(save => new RuneGrade(save.rarity, save.tier) == drop.grade);
                AssertChance(drop.chance / 100.0, found.Count, Openings);
                Assert.All(found, save => Assert.True(
                    drop.category is RuneCategory.Undefined || runes[save.itemId].runeCategory == drop.category));
            }
        }
    }

    [Fact]
    public void AChestIsFreeOnceADay()
    {
        using var game = new TestGame();
        var (chests, chest) = (game.Service<RuneChestManager>(), RuneChestsRepository.OfTheGame.GetChest(RuneChestType.Normal));
        game.Do(() =>
        {
            Assert.True(chests.OpenFree(chest, ResourceInfo.Undefined));
            Assert.False(chests.OpenFree(chest, ResourceInfo.Undefined));
            Assert.Equal(2, game.Data.items.saves.Count);

            game.Loop.Clock.Offset += TimeSpan.FromHours(20);
            Assert.True(chests.IsFreeReady(chest));
        });
    }

    internal static void AssertChance(double chance, int hits, int tries)
    {
        var standardError = Math.Sqrt(chance * (1 - chance) / tries);
        Assert.InRange((double)hits / tries, chance - 3.5 * standardError, chance + 3.5 * standardError);
    }

    /// <summary>Runes such as "Sickle Epic.Tier1", whose ids are their numbers.</summary>
    private static void Own(Data data, params string[] runes)
    {
        foreach (var (i, rune) in runes.Index())
        {
            var parts = rune.Split(' ');
            var grade = RuneGrade.Parse(parts[1]);
            data.items.saves.Add(new()
            {
                id = $"{i}",
                itemId = Enum.Parse<ItemIdentifier>($"Rune{parts[0]}"),
                rarity = grade.rarity,
                tier = grade.tier,
            });
        }
    }

    private static IEnumerable<string> Names(TestGame game) => [.. game.Data.items.saves.Select(save =>
        $"{save.itemId}"["Rune".Length..] + $" {save.rarity}" + (save.tier == Tier.Undefined ? "" : $".{save.tier}"))];
}
