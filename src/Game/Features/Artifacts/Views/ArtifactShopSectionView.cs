using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The dig for artifacts in the shop, as long as there is something left to find.</summary>
public sealed class ArtifactShopSectionView : Component, IShopSectionView
{
    private ArtifactManager _manager;

    public static SceneObject Template() => Ui.View<ArtifactShopSectionView>(_ => Ui.ShopSection(
        "icons/artifact", artifact_section_title, null,
        Ui.Column(0, Align.Stretch, ArtifactPullView.Template()).On("ui/panel", new(34, 36, 34, 46)))).Object;

    public void Construct(ArtifactManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<FeatureUnlockedSignal>(_ => Refresh());
        signalBus.Subscribe<ArtifactsChangedSignal>(_ => Refresh());
    }

    /// <summary>Digs are never counted among what can be taken for nothing.</summary>
    public int GetClaimableCount() => 0;

    protected override void OnEnabled() => Refresh();

    private void Refresh() => Object.Active = _manager.IsActive && _manager.HasAnyPullable();
}
