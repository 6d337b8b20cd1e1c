using Sproutmere.Engine;
using Sproutmere.LuckyDefense;
using TobHelper;
using static Sproutmere.Rarity;

namespace Sproutmere.Tests;

/// <summary>The levels, their enemies and the odds, without a battle.</summary>
public sealed class LuckyDefenseRulesTests
{
    private static readonly LevelRepository Levels = LevelRepository.Read();

    [Fact]
    public void AfterTheLastLevelOthersComeInTheOrderOfThePlayersSeed()
    {
        var count = Levels.Levels.Count;
        Assert.Equal(Enumerable.Range(0, count), Enumerable.Range(0, count).Select(number => Levels.GetIndex(number, seed: 5)));
        for (var seed = 1; seed < 200; seed++)
            Assert.NotEqual(count - 1, Levels.GetIndex(count, seed));

        var way = Enumerable.Range(count, 50).Select(number => Levels.GetIndex(number, seed: 5)).ToArray();
        Assert.Equal(way, Enumerable.Range(count, 50).Select(number => Levels.GetIndex(number, seed: 5)));
        Assert.NotEqual(way, Enumerable.Range(count, 50).Select(number => Levels.GetIndex(number, seed: 6)));
        Assert.Equal(0, new LevelRepository { Levels = [new()] }.GetIndex(7, seed: 5));
    }

    [Theory]
    [InlineData(null, new[] { 84, 101, 121 })]
    [InlineData(new[] { 1, 2f }, new[] { 70, 140, 280 })] // the level has factors of its own
    public void HealthIsRoundedAfterEachFactor(float[] ofLevel, int[] health)
    {
        var (levels, level) = (new LevelRepository { WaveMultipliers = [1.2f], WaveBossMultipliers = [1] }, new LuckyDefense.LevelData { WaveMultipliers = ofLevel ?? [] });
        Assert.Equal(health.Select(enemy => (enemy, 704)),
            Enumerable.Range(1, 3).Select(wave => levels.GetEnemyStats(level, wave)).Select(stats => ((int)stats.EnemyHealth, (int)stats.BossHealth)));
    }

    [Fact]
    public void EachFifthWavePaysOnTheMapAndTheLastOnlyThere()
    {
        var levels = new LevelRepository { WaveRewards = [.. Enumerable.Range(1, 20).Select(coins => RewardData.Of(CurrencyType.DefenseCoin, coins))] };
        var level = new LuckyDefense.LevelData
        {
            KeptRewards = [RewardData.Of(CurrencyType.Gem, 1), RewardData.Of(CurrencyType.Gem, 2)],
            Waves = [.. Enumerable.Repeat(LuckyDefense.WaveData.Parse("Farmer@1"), 12)],
        };
        Assert.Equal(
            "1 2 3 4 Gem=1 5 6 7 8 Gem=2 9 ",
            string.Join(' ', Enumerable.Range(1, 12).Select(wave => levels.GetReward(level, wave)).Select(reward =>
                reward.type == RewardType.Undefined ? "" : reward.ToText().Replace("DefenseCoin=", ""))));
    }

    [Fact]
    public void UpgradesMoveTheOddsToRareHeroes()
    {
        var summons = new SummonSettings();
        Assert.Equal([90, 6, 3, 1], Rates(1));
        Assert.Equal([84, 9, 5, 2], Rates(2));
        Assert.Equal([36, 33, 21, 10], Rates(10));
        Assert.Equal(Rates(10), Rates(11));

        var random = new Randomness(1);
        var drawn = Enumerable.Range(0, 20_000).Select(_ => summons.GetRandomRarity(1, rarity => rarity != Mythical, random)).CountBy(rarity => rarity).ToDictionary();
        Assert.InRange(drawn[Common] / (float)drawn[Uncommon], 0.93f, 1.07f);
        Assert.InRange(drawn[Rare] / 20_000f, 0.053f, 0.067f);
        Assert.InRange(drawn[Legendary] / 20_000f, 0.007f, 0.013f); // alone in its group
        Assert.Equal(Epic, summons.GetRandomRarity(1, rarity => rarity == Epic, random));
        Assert.Equal(Undefined, summons.GetRandomRarity(1, _ => false, random));

        float[] Rates(int level) => [.. new[] { Common, Rare, Epic, Mythical }.Select(rarity => summons.GetRate(rarity, level))];
    }
}
