namespace Sproutmere;

/// <summary>The player's artifacts, for reports.</summary>
public sealed class ArtifactLoadout(ArtifactManager artifacts, ArtifactsRepository repository, CurrencyManager currencies) : ILoadoutPart
{
    public IEnumerable<LoadoutItemInfo> Inventory =>
        from artifact in repository.Artifacts
        let save = artifacts.GetSave(artifact.id)
        where save != null
        let cost = artifacts.GetUpgradeCost(artifact)
        select new LoadoutItemInfo(
            artifact.id, "artifact", save.level, $"{artifact.rarity}".ToLowerInvariant(), role: null,
            linked_resources: new((int)currencies.Get(cost.type), save.duplicateProgress),
            upgrade_cost: new((int)cost.amount, artifacts.GetUpgrade(artifact)?.Cards ?? 0),
            artifacts.CanUpgrade(artifact));
}
