namespace TobHelper;

/// <summary>Lists what the player fights with: what is on the decks or worn, and what waits.</summary>
public sealed class LoadoutCollector(
    SoldierManager soldiers, SprinklerManager sprinklers, DeckManager decks, CardManager cards, CurrencyManager currencies,
    IEnumerable<ILoadoutPart> parts)
{
    public LoadoutInfo GetInfo()
    {
        var heroes =
            from info in soldiers.Repository.Infos
            where soldiers.IsUnlocked(info.type)
            select (info.card, item: Describe(soldiers, info.type, info, "unit", AttackTypeOf(info.type).ToLowerInvariant()));
        var others =
            from info in sprinklers.Repository.Infos
            where sprinklers.IsUnlocked(info.type)
            select (info.card, item: Describe(sprinklers, info.type, info, "sprinkler", role: null));
        var items = heroes.Concat(others).ToLookup(entry => decks.IsActiveOnDeck(entry.card), entry => entry.item);
        return new(
            equipped: [.. items[true], .. parts.SelectMany(part => part.Equipped)],
            inventory: [.. items[false], .. parts.SelectMany(part => part.Inventory)]);
    }

    public DeckActiveInfo GetActiveInfo() => new(
        soldiers.Repository.Infos.Where(info => decks.IsActiveOnDeck(info.card)).ToDictionary(
            info => $"{info.type}",
            info => new DeckActiveUnitInfo(soldiers.GetLevel(info.type), $"{info.rarity}", AttackTypeOf(info.type))),
        sprinklers.Repository.Infos.Where(info => decks.IsActiveOnDeck(info.card)).ToDictionary(
            info => $"{info.type}",
            info => new DeckActiveSprinklerInfo(sprinklers.GetLevel(info.type), $"{info.rarity}")));

    private LoadoutItemInfo Describe<TType, TInfo>(
        RosterManager<TType, TInfo> roster, TType type, TInfo info, string kind, string role)
        where TType : struct, Enum
        where TInfo : struct, ICardInfo
    {
        var cost = roster.GetCurrentUpgradeCost(type);
        return new(
            $"{type}".ToLowerInvariant(), kind, roster.GetLevel(type), $"{info.rarity}".ToLowerInvariant(), role,
            linked_resources: new((int)currencies.Get(cost.currencyCost.type), cards.Get(info.card)),
            upgrade_cost: new((int)cost.currencyCost.amount, cost.cardCost),
            roster.IsUpgradable(type));
    }

    private string AttackTypeOf(SoldierType type) => $"{soldiers.GetSettings(type).attackType}";
}

/// <summary>Something else than heroes and sprinklers that the player fights with. Every bound service of this type is asked.</summary>
public interface ILoadoutPart
{
    IEnumerable<LoadoutItemInfo> Equipped => [];
    IEnumerable<LoadoutItemInfo> Inventory => [];
}
