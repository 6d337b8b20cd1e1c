namespace Sproutmere;

/// <summary>
/// Keeps the player's cards. Each change fires a signal, with which a first card unlocks its hero or sprinkler.
/// </summary>
public sealed class CardManager(
    SignalBus signalBus, IStorage storage, SoldierRepository soldierRepository, SprinklerRepository sprinklerRepository,
    ChapterManager chapterManager) : IInitializable, IRewardTaker
{
    public IReadOnlyList<RewardType> Takes => [RewardType.CardPack, RewardType.Cards, RewardType.UniversalCards];

    private CharacterCardStorage Saved => storage.Data.card;

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);

    public CardSave GetSave(CardId card) => Saved.Get(card);

    public int Get(CardId card) => GetSave(card).amount;

    public bool Has(CardId card, int amount) => Get(card) >= amount;

    public void Add(CardId card, int amount, ResourceInfo resourceInfo)
    {
        if (card.typeID != 0)
            Change(card, amount, resourceInfo);
    }

    /// <summary>Ask <see cref="Has"/> first, or use <see cref="TryRemove"/>.</summary>
    public void Remove(CardId card, int amount, ResourceInfo resourceInfo) => Change(card, -amount, resourceInfo);

    public bool TryRemove(CardId card, int amount, ResourceInfo resourceInfo)
    {
        if (!Has(card, amount))
            return false;

        Remove(card, amount, resourceInfo);
        return true;
    }

    /// <summary>Whether the player has the hero or sprinkler itself.</summary>
    public bool IsUnlocked(CardId card) => card.cardType == CardType.Sprinkler
        ? storage.Data.sprinkler.unlockeds.Contains((SprinklerType)card.typeID)
        : storage.Data.soldier.unlockeds.Contains((SoldierType)card.typeID);

    // Wild cards

    public int GetUniversal(CardType cardType, Rarity rarity) => Saved.GetUniversal(cardType, rarity).amount;

    public bool HasUniversal(CardType cardType, Rarity rarity, int amount) => GetUniversal(cardType, rarity) >= amount;

    public void AddUniversal(CardType cardType, Rarity rarity, int amount, ResourceInfo resourceInfo) =>
        ChangeUniversal(cardType, rarity, amount, resourceInfo);

    public void RemoveUniversal(CardType cardType, Rarity rarity, int amount, ResourceInfo resourceInfo) =>
        ChangeUniversal(cardType, rarity, -amount, resourceInfo);

    /// <summary>Turns wild cards into cards of a hero or sprinkler.</summary>
    public bool TryConvertUniversal(ICardInfo info, int amount)
    {
        var (cardType, typeId) = info.card;
        if (amount < 1 || info.isPurchaseOnly && !IsUnlocked(info.card) || !HasUniversal(cardType, info.rarity, amount))
            return false;

        var name = cardType == CardType.Sprinkler ? $"{(SprinklerType)typeId}" : $"{(SoldierType)typeId}";
        RemoveUniversal(cardType, info.rarity, amount, ResourceInfo.Sink(ResourceSink.Other, name));
        Add(info.card, amount, ResourceInfo.Source(ResourceFrom.Other, "universal_card"));
        return true;
    }

    // Packs

    /// <summary>Draws the cards of a pack. There may be none.</summary>
    public List<RewardData> ResolveCardPackRewards(RewardCardPack pack) => [.. Draw(pack).Select(drawn =>
        drawn.Key.cardType == CardType.Sprinkler
            ? RewardData.Of((SprinklerType)drawn.Key.typeID, drawn.Count())
            : RewardData.Of((SoldierType)drawn.Key.typeID, drawn.Count()))];

    /// <summary>
    /// Whose cards can be in a pack: the player's own heroes or sprinklers of its rarity or, if the pack says so, first those of the
    /// worlds that he has reached who are still locked. Such a pack is never empty: who has nobody gets the first who would come later.
    /// </summary>
    /// <param name="chest">The seed pack that holds the cards. Whoever joins the farm with it counts as the player's own.</param>
    public List<CardId> GetPool(RewardCardPack pack, RewardChest chest = default)
    {
        IEnumerable<ICardInfo> infos = pack.placeableType switch
        {
            PlaceableType.Plant => soldierRepository.Infos.Cast<ICardInfo>(),
            PlaceableType.Sprinkler => sprinklerRepository.Infos.Cast<ICardInfo>(),
            _ => [],
        };
        var (own, locked) = (new List<ICardInfo>(), new List<ICardInfo>());
        foreach (var info in infos.Where(info => info.rarity == pack.rarity))
        {
            if (IsUnlocked(info.card) || chest.gifts.Any(gift => gift.card == info.card))
                own.Add(info);
            else if (pack.fromLocked && !info.isPurchaseOnly)
                locked.Add(info);
        }

        var world = pack.IgnoresUnlockWorldFilter(chest.unlockWorldFilterOverride) ? int.MaxValue : chapterManager.EndlessWorldIndex;
        if (own.Count == 0 && locked.Count > 0)
            world = Math.Max(world, locked.Min(info => info.unlockWorld));
        var available = locked.FindAll(info => info.unlockWorld <= world);
        return (available.Count > 0 ? available : own).ConvertAll(info => info.card);
    }

    private IEnumerable<IGrouping<CardId, CardId>> Draw(RewardCardPack pack)
    {
        var amount = pack.GetAmount();
        var pool = GetPool(pack);
        if (pool.Count == 0)
            pool = [.. GetPool(pack with { fromLocked = true }).Take(1)]; // who is promised cards gets some
        return pool.Count == 0 ? [] : Enumerable.Range(0, amount).Select(_ => pool.GetRandom()).ToList().GroupBy(card => card);
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        var (reward, resourceInfo) = signal;
        switch (reward.type)
        {
            case RewardType.CardPack:
                foreach (var drawn in Draw(reward.cardPack))
                    Add(drawn.Key, drawn.Count(), resourceInfo);
                break;

            case RewardType.Cards when reward.cards.cardType == PlaceableType.Sprinkler:
                Add(reward.cards.sprinklerType, reward.cards.amount, resourceInfo);
                break;

            case RewardType.Cards when reward.cards.cardType == PlaceableType.Plant:
                Add(reward.cards.soldierType, reward.cards.amount, resourceInfo);
                break;

            case RewardType.UniversalCards:
                var (cardType, rarity, amount) = reward.universalCards;
                AddUniversal(cardType, rarity, amount, resourceInfo);
                break;
        }
    }

    private void Change(CardId card, int change, ResourceInfo resourceInfo)
    {
        var save = GetSave(card);
        save.amount += change;
        storage.SaveSoon();
        signalBus.Fire(new CharacterCardChangedSignal(card.cardType, card.typeID, save.amount, Math.Abs(change), resourceInfo));
    }

    private void ChangeUniversal(CardType cardType, Rarity rarity, int change, ResourceInfo resourceInfo)
    {
        var save = Saved.GetUniversal(cardType, rarity);
        save.amount += change;
        storage.SaveSoon();
        signalBus.Fire(new UniversalCardChangedSignal(cardType, rarity, save.amount, Math.Abs(change), resourceInfo));
    }
}
