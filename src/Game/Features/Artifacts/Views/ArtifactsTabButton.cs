namespace Sproutmere;

/// <summary>Marks the tab of the artifacts while one is new, can be upgraded or can be dug for.</summary>
public sealed class ArtifactsTabButton : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly SceneObject _newTag = Ui.NewTag().At(top: -14, right: 0).Hidden();
    private readonly Badge _notification = Ui.Badge().At(top: -10, right: 6);
    private float _secondsToLook;
    private ArtifactManager _manager;
    private FeatureUnlockManager _featureUnlock;

    public void Construct(ArtifactManager manager, FeatureUnlockManager featureUnlock) => (_manager, _featureUnlock) = (manager, featureUnlock);

    protected override void OnCreated() => Object.With(_newTag, _notification);

    protected override void OnUpdate()
    {
        _secondsToLook -= Loop.Time.UnscaledDelta;
        if (_secondsToLook > 0)
            return;

        _secondsToLook = SecondsBetweenLooks;
        var isElsewhere = _manager.IsActive && !Object.Get<TabButtonUI>().IsSelected;
        _newTag.Active = isElsewhere && (_manager.HasNew() || _featureUnlock.IsRecentlyUnlocked(GameFeature.Artifacts));
        _notification.IsOn = isElsewhere && !_newTag.Active && (_manager.CanUpgradeAny() || _manager.HasPullNotification());
    }
}
