namespace Sproutmere;

/// <summary>Draws the contents of seed packs.</summary>
partial class ChestManager
{
    /// <summary>Draws the contents of a pack, with its gifts, without giving them to anyone.</summary>
    public List<RewardData> Draw(RewardChest pack)
    {
        var rewards = new List<RewardData>();
        foreach (var drop in pack.ChestSettings.rewards)
        {
            if (loop.Random.Range(0f, 100f) > drop.dropChance)
                continue;

            if (drop.reward.type == RewardType.CardPack)
                rewards.AddRange(CreateCardsFromPack(drop.reward.cardPack, pack));
            else if (drop.reward.type == RewardType.Currency)
                rewards.Add(DrawAmount(pack.ChestSettings, drop.reward));
            else
                rewards.AddRange(rewardManager.Resolve(drop.reward));
        }

        return RewardManager.MergeRewards([.. rewards, .. pack.gifts.Select(gift => RewardData.Of(gift.card, gift.amount))]);
    }

    /// <summary>The factor for the contents of packs at the player's level.</summary>
    public float GetPackMultiplier(RewardScalingGroup group, RewardPackScaleKind kind) => group switch
    {
        RewardScalingGroup.LevelPack => scaling.LevelPackMultiplier(kind, chapterManager.EndlessLevelIndex),
        RewardScalingGroup.StorePack => scaling.StorePackMultiplier(kind, chapterManager.EndlessLevelIndex),
        _ => 1,
    };

    private RewardData DrawAmount(ChestSettings settings, RewardData reward)
    {
        var (currency, randomAmount, min, max) = reward.currency;
        var amount = randomAmount ? loop.Random.Range(min, max) : currency.amount;
        return reward with { currency = new(new(currency.type, Grow(amount, GetCurrencyMultiplier(settings, currency.type)))) };
    }

    private float GetCurrencyMultiplier(ChestSettings settings, CurrencyType type) => type switch
    {
        CurrencyType.SeedToken => GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Seed),
        CurrencyType.Tool => GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Tool),
        _ => 1,
    };

    private static float Grow(float amount, float multiplier) => multiplier == 1 ? amount : MathF.Round(amount * multiplier);

    /// <summary>Chooses some heroes or sprinklers at random and distributes the cards among them.</summary>
    private IEnumerable<RewardData> CreateCardsFromPack(RewardCardPack pack, RewardChest chest)
    {
        var settings = chest.ChestSettings;
        var amount = (int)Grow(pack.GetAmount(), GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Card));
        var candidates = cardManager.GetPool(pack, chest);
        var variety = Math.Min(loop.Random.Range(1, Math.Max(1, pack.maxCardVariety) + 1), Math.Min(amount, candidates.Count));
        if (variety < 1)
            return [];

        loop.Random.Shuffle(candidates);
        var counts = new int[variety];
        for (var i = 0; i < amount; i++)
            counts[settings.randomSplitCards ? loop.Random.Range(0, variety) : i % variety]++;
        return candidates.Zip(counts).Where(drawn => drawn.Second > 0).Select(drawn => RewardData.Of(drawn.First, drawn.Second));
    }
}
