namespace Sproutmere;

/// <summary>What only the stages of a <see cref="StageController"/> need: rerolls of their offers, revives, and saved battles.</summary>
public sealed class CampaignInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<RerollController>();
        bindings.Instance(ReviveSettings.Read());
        bindings.Single<ReviveController>();
        bindings.Single<StageStateSaver>();
        bindings.Single<ReviveOffer>();
        bindings.Single<RestingPlantsHint>();
    }
}
