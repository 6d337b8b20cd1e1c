using Core;

namespace TobHelper;

/// <summary>Lists what the player fights with: what is on the decks or worn, and what waits.</summary>
public sealed class LoadoutCollector(
    SoldierManager soldiers, SprinklerManager sprinklers, DeckManager decks, CardManager cards, CurrencyManager currencies,
    ArtifactManager artifacts, ArtifactsRepository artifactsRepository, RuneManager runes)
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
        return new(equipped: [.. items[true], .. GetWornRunes()], inventory: [.. items[false], .. GetArtifacts()]);
    }

    public DeckActiveInfo GetActiveInfo() => new(
        soldiers.Repository.Infos.Where(info => decks.IsActiveOnDeck(info.card)).ToDictionary(
            info => $"{info.type}",
            info => new DeckActiveUnitInfo(soldiers.GetLevel(info.type), $"{info.rarity}", AttackTypeOf(info.type))),
        sprinklers.Repository.Infos.Where(info => decks.IsActiveOnDeck(info.card)).ToDictionary(
            info => $"{info.type}",
            info => new DeckActiveSprinklerInfo(sprinklers.GetLevel(info.type), $"{info.rarity}")));

    private IEnumerable<LoadoutItemInfo> GetArtifacts() =>
        from artifact in artifactsRepository.Artifacts
        let save = artifacts.GetSave(artifact.id)
        where save != null
        let cost = artifacts.GetUpgradeCost(artifact)
        select new LoadoutItemInfo(
            artifact.id, "artifact", save.level, $"{artifact.rarity}".ToLowerInvariant(), role: null,
            linked_resources: new((int)currencies.Get(cost.type), save.duplicateProgress),
            upgrade_cost: new((int)cost.amount, artifacts.GetUpgrade(artifact)?.Cards ?? 0),
            artifacts.CanUpgrade(artifact));

    private IEnumerable<LoadoutItemInfo> GetWornRunes()
    {
        var mergeable = runes.GetMergeable();
        return runes.GetEquippedRunes().Select(rune => new LoadoutItemInfo(
            $"{rune.ItemId}", "rune", (int)rune.Grade.tier, $"{rune.Grade.rarity}".ToLowerInvariant(),
            $"{rune.RuneCategory}".ToLowerInvariant(), default, default, mergeable.Contains(rune.SaveId)));
    }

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
