using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Digs with all keys, and once a day for an ad, and upgrades what was found.</summary>
public sealed class ArtifactsHabit : IHabit
{
    public string Activity => "artifacts";

    public bool Follow(LivingPlayer player)
    {
        var (artifacts, currencies) = (player.Service<ArtifactManager>(), player.Service<CurrencyManager>());
        var repository = player.Service<ArtifactsRepository>();
        if (!artifacts.IsActive)
            return false;

        if (artifacts.HasAnyPullable() && repository.PaidPullBatchOptions.LastOrDefault(option => currencies.Has(option.cost)) is { } dig)
        {
            player.Do(() =>
            {
                if (currencies.TrySpend(dig.cost, ResourceInfo.Sink(ResourceSink.ArtifactPull, "Live")))
                    artifacts.PullArtifacts(dig);
            });
        }
        else if (repository.Artifacts.FirstOrDefault(artifacts.CanUpgrade) is { } artifact)
            player.Do(() => artifacts.UpgradeArtifact(artifact));
        else
            return artifacts.IsFreePullReady() && player.TryWatchAd(RewardedAdUnits.ARTIFACT_FREE_PULL, () => artifacts.PullFree());
        return true;
    }
}
