using LevelEditor;

namespace Sproutmere;

/// <summary>A level as designers write it: a row of "data/levels.csv". Its waves have a table of their own.</summary>
internal sealed record LevelRow : StageRow
{
    /// <summary>0 for a level that is not in the campaign yet.</summary>
    public int Chapter { get; init; }

    /// <summary>Its world in content/art/board/world.json, if it isn't that of its chapter.</summary>
    public string World { get; init; }

    /// <summary>Seed packs by the number of the wave, counted from 0, that must be cleared for them.</summary>
    public IReadOnlyDictionary<int, Rarity> PackRewards { get; init; } = new Dictionary<int, Rarity>();

    /// <summary>The first cards of the heroes who join the farm here. They are in the last pack.</summary>
    public Rewards Gifts { get; init; } = [];

    // Help after losses, where it isn't that of the campaign
    [Between(0, 1)] public IReadOnlyList<float> DropRates { get; init; }
    [Between(0, 1)] public float? AutomaticRate { get; init; }

    public override StageSettings ToStage(
        CampaignSettings campaign, IEnumerable<WaveRow> waves, EnemyRepository enemies, PlaceableSettingsRepository placeables) =>
        base.ToStage(campaign, waves, enemies, placeables) with
        {
            dynamicDifficultySettings = new()
            {
                dropRates = DropRates ?? campaign.DynamicDifficulty.dropRates,
                automaticRate = AutomaticRate ?? campaign.DynamicDifficulty.automaticRate,
            },
            packRewards = [.. PackRewards.Keys.Order().Select(wave => new WavePackRewardData(wave, ToReward(wave)))],
        };

    private RewardData ToReward(int wave)
    {
        // Each world has packs of its own.
        var id = $"L{ChapterManager.GetWorldIndexByChapterIndex(Chapter)}_Pack_{PackRewards[wave]}_Set";
        var pack = RewardData.Of(ChestSettingsSetRepository.OfTheGame.GetById(id), 1);
        if (wave == PackRewards.Keys.Max())
            pack.chest.gifts = [.. Gifts.Select(gift => gift.cards)];
        return pack;
    }
}

/// <summary>What designers write about a stage of any mode: its field, and how strong everyone is.</summary>
internal abstract record StageRow : FieldPlan
{
    /// <summary>Counted from 1, through the whole table.</summary>
    public int Level { get; init; }

    public DifficultyType Difficulty { get; init; }
    [AtLeast(1)] public int EnemyLevel { get; init; } = 1;
    [AtLeast(1)] public int BaseHealth { get; init; } = 600;
    [AtLeast(0)] public int StartMoney { get; init; }
    public IReadOnlyList<EnemyStatFactors> BossFactors { get; init; } = [];

    // Prices of rerolls, where they aren't those of the campaign
    [AtLeast(0)] public IReadOnlyList<int> RerollCoins { get; init; }
    [AtLeast(1)] public IReadOnlyList<int> RerollGems { get; init; }

    public virtual StageSettings ToStage(
        CampaignSettings campaign, IEnumerable<WaveRow> waves, EnemyRepository enemies, PlaceableSettingsRepository placeables) => new()
    {
        difficulty = Difficulty,
        rerollSettings = new()
        {
            softCosts = RerollCoins ?? campaign.Reroll.softCosts,
            hardCosts = RerollGems ?? campaign.Reroll.hardCosts,
        },
        configs = new() { baseHealth = BaseHealth, enemyLevel = EnemyLevel },
        startMoney = StartMoney,
        waveStatFactors = [.. waves.Select(wave => new EnemyStatFactors(wave.HealthFactor, wave.AttackFactor))],
        bossesStatFactors = BossFactors,
        waves = [.. waves.Select(wave => wave.ToWave(enemies, placeables))],
    };
}
