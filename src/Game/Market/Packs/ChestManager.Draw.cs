namespace Sproutmere;

/// <summary>Draws the contents of seed packs.</summary>
partial class ChestManager
{
    /// <summary>Draws the contents of a pack without giving them to anyone.</summary>
    public List<RewardData> Draw(ChestSettings settings, UnlockWorldFilterOverride unlockWorldFilterOverride = default)
    {
        var rewards = new List<RewardData>();
        foreach (var drop in settings.rewards)
        {
            if (loop.Random.Range(0f, 100f) > drop.dropChance)
                continue;

            if (drop.reward.type == RewardType.CardPack)
                rewards.AddRange(CreateCardsFromPack(settings, drop.reward.cardPack, unlockWorldFilterOverride));
            else if (drop.reward.type == RewardType.Currency)
                rewards.Add(DrawAmount(settings, drop.reward));
            else
                rewards.Add(drop.reward);
        }

        return rewards;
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
        return RewardData.Of(currency.type, Grow(amount, GetCurrencyMultiplier(settings, currency.type)));
    }

    private float GetCurrencyMultiplier(ChestSettings settings, CurrencyType type) => type switch
    {
        CurrencyType.SeedToken => GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Seed),
        CurrencyType.Tool => GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Tool),
        _ => 1,
    };

    private static float Grow(float amount, float multiplier) => multiplier == 1 ? amount : MathF.Round(amount * multiplier);

    /// <summary>Chooses some heroes or sprinklers at random and distributes the cards among them.</summary>
    private IEnumerable<RewardData> CreateCardsFromPack(ChestSettings settings, RewardCardPack pack, UnlockWorldFilterOverride ofChest)
    {
        var amount = (int)Grow(pack.GetAmount(), GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Card));
        var candidates = GetCandidates(pack, pack.IgnoresUnlockWorldFilter(ofChest));
        var variety = Math.Min(loop.Random.Range(1, Math.Max(1, pack.maxCardVariety) + 1), Math.Min(amount, candidates.Count));
        if (variety < 1)
            return [];

        loop.Random.Shuffle(candidates);
        var counts = new int[variety];
        for (var i = 0; i < amount; i++)
            counts[settings.randomSplitCards ? loop.Random.Range(0, variety) : i % variety]++;
        return candidates.Zip(counts).Where(drawn => drawn.Second > 0).Select(drawn => RewardData.Of(drawn.First, drawn.Second));
    }

    /// <summary>The player's own cards of the rarity or, if the pack says so, first those that are still locked but available.</summary>
    private List<CardId> GetCandidates(RewardCardPack pack, bool ignoresWorld)
    {
        IEnumerable<ICardInfo> infos = pack.placeableType == PlaceableType.Sprinkler ? sprinklers.Infos.Cast<ICardInfo>() : soldiers.Infos.Cast<ICardInfo>();
        var reached = infos.Where(info => info.rarity == pack.rarity && (ignoresWorld || chapterManager.EndlessWorldIndex >= info.unlockWorld)).ToList();
        var locked = pack.fromLocked ? reached.FindAll(info => !cardManager.IsUnlocked(info.card) && !info.isPurchaseOnly) : [];
        return [.. (locked.Count > 0 ? locked : reached.FindAll(info => cardManager.IsUnlocked(info.card))).Select(info => info.card)];
    }
}
