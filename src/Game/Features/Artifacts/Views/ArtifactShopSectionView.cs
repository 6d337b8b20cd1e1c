using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The dig for artifacts in the shop, as long as there is something left to find.</summary>
public sealed class ArtifactShopSectionView : Component, IShopSectionView
{
    // No counter: those that were bought would fly to it, even if the page has been scrolled away from here.
    private readonly Label _keys = Ui.Pill("icons/artifact-key", Ui.Label(""), 64);
    private ArtifactManager _manager;
    private CurrencyManager _currencyManager;

    public static SceneObject Template() => Ui.View<ArtifactShopSectionView>(view =>
    {
        var dig = ArtifactPullView.Template();
        foreach (var button in dig.BatchButtons)
            button.Clicked += () => view.PointAtMissingKeys(button);
        return Ui.ShopSection(
            "icons/artifact", artifact_section_title, view._keys, Ui.Column(0, Align.Stretch, dig).On("ui/panel", new(34, 36, 34, 46)));
    }).Object;

    public void Construct(ArtifactManager manager, CurrencyManager currencyManager, SignalBus signalBus)
    {
        (_manager, _currencyManager) = (manager, currencyManager);
        signalBus.Subscribe<FeatureUnlockedSignal>(_ => Refresh());
        signalBus.Subscribe<ArtifactsChangedSignal>(_ => Refresh());
        signalBus.Subscribe<CurrencyChangedSignal>(_ => ShowKeys());
    }

    /// <summary>Digs are never counted among what can be taken for nothing.</summary>
    public int GetClaimableCount() => 0;

    protected override void OnEnabled()
    {
        Refresh();
        ShowKeys();
    }

    private void Refresh() => Object.Active = _manager.IsActive && _manager.HasAnyPullable();

    private void ShowKeys() => _keys.Text = $"{_currencyManager.Get(CurrencyType.ArtifactKey):F0}";

    private void PointAtMissingKeys(PayButton button)
    {
        if (button.IsAffordable)
            return;

        _keys.Transform.KillTweens();
        _keys.Transform.LocalScale = Vector2.One;
        _keys.Transform.PunchScale(0.14f, 0.4f, vibrato: 2).Unscaled();
    }
}
