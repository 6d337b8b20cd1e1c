namespace Sproutmere;

/// <summary>Marks what leads to a feature outside of the tabs, so that its picture knows where to fly when it opens.</summary>
public sealed class FeatureUnlockTarget(GameFeature feature) : Component
{
    private PopupUnlockFeature _popup;

    public void Construct(PopupUnlockFeature popup) => _popup = popup;

    protected override void OnEnabled() => _popup.RegisterTarget(feature, Rect);

    protected override void OnDisabled() => _popup.UnregisterTarget(feature);
}
