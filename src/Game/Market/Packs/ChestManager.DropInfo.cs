namespace Sproutmere;

/// <summary>Lists what this player can find in a seed pack, with the amounts that he would get now.</summary>
partial class ChestManager
{
    public List<DropInfoModel> CreateDropInfoModel(ChestSettings settings)
    {
        var cards = GetPackMultiplier(settings.scalingGroup, RewardPackScaleKind.Card);
        var rows =
            from ofType in settings.rewards.Where(IsListed).GroupBy(drop => drop.reward.type)
            from ofKind in ofType.GroupBy(drop => KindOf(drop.reward))
            from alike in ofKind.GroupBy(drop => (drop.reward.currency.currency.type, rarity: rewardManager.GetRewardRarity(drop.reward)))
            let sample = alike.First().reward
            let range = RangeOf([.. alike.Select(drop => drop.reward)])
            let factor = sample.type == RewardType.Currency ? GetCurrencyMultiplier(settings, sample.currency.currency.type) : cards
            select new DropInfoModel(
                sample, ofKind.Key, alike.Key.rarity, (int)Grow(range.Min, factor), (int)Grow(range.Max, factor), alike.Max(drop => drop.dropChance));
        return [.. rows];
    }

    private bool IsListed(ChestRewardData drop) => drop.reward.type is RewardType.Currency or RewardType.Cards
        || drop.reward.type == RewardType.CardPack && cardManager.GetPool(drop.reward.cardPack).Count > 0;

    private static PlaceableType KindOf(RewardData reward) =>
        reward.type == RewardType.CardPack ? reward.cardPack.placeableType : reward.cards.cardType;

    private static (float Min, float Max) RangeOf(List<RewardData> alike) => alike[0].type switch
    {
        RewardType.Currency when alike.Exists(reward => reward.currency.max > 0) =>
            (alike.Max(reward => reward.currency.min), alike.Max(reward => reward.currency.max)),
        RewardType.CardPack => (
            alike.Max(reward => reward.cardPack.useRandomAmount ? reward.cardPack.amountMin : reward.cardPack.amountFixed),
            alike.Max(reward => reward.cardPack.useRandomAmount ? reward.cardPack.amountMax : reward.cardPack.amountFixed)),
        RewardType.Cards => (alike.Max(reward => reward.cards.amount), alike.Sum(reward => reward.cards.amount)),
        _ => (alike.Max(reward => reward.GetAmount()), alike.Max(reward => reward.GetAmount())),
    };
}

/// <summary>A line of what a pack may hold.</summary>
/// <param name="sample">One such drop, for its name and picture.</param>
/// <param name="dropChance">Percent.</param>
public readonly record struct DropInfoModel(RewardData sample, PlaceableType kind, Rarity rarity, int min, int max, float dropChance);
