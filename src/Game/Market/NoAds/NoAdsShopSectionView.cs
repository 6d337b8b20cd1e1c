namespace Sproutmere;

/// <summary>A game without ads in the shop, alone and with extras, until the player has it.</summary>
public sealed class NoAdsShopSectionView : Component, IShopSectionView
{
    private NoAdsManager _manager;

    public static SceneObject Template() => Ui.View<NoAdsShopSectionView>(_ => Ui.Row(26)).Object;

    public void Construct(NoAdsManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<ActivateNoAdsSignal>(_ => Object.FindAbove<ScrollView>().KeepPlace(Refresh));
        signalBus.Subscribe<RewardClaimedSignal>(_ => Object.FindAbove<ScrollView>().KeepPlace(Refresh)); // buyers may be spared from then on
    }

    /// <summary>Nothing here is free.</summary>
    public int GetClaimableCount() => 0;

    protected override void OnCreated()
    {
        foreach (var offer in _manager.Settings.ValidOffers)
            Object.With(NoAdsShopSectionItemView.Template(offer).Grow());
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh() => Object.Active = _manager.CanShowNoAdsSurfaces();
}
