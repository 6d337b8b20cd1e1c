namespace Sproutmere;

/// <summary>Marks a way to a feature that is not a page of the menu, so that the feature's picture can fly there when it opens.</summary>
public sealed class FeatureUnlockTarget(GameFeature feature) : Component
{
    private PopupUnlockFeature _popup;

    public void Construct(PopupUnlockFeature popup = null) => _popup = popup;

    protected override void OnEnabled() => _popup?.RegisterTarget(feature, Object.Get<TabButtonUI>()?.IconRect ?? Rect);

    protected override void OnDisabled() => _popup?.UnregisterTarget(feature);
}
