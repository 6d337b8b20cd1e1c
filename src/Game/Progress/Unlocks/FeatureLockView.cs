using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Keeps a tab locked until its feature opens, and tells at which level that happens.</summary>
public sealed class FeatureLockView(GameFeature feature) : Component
{
    private FeatureUnlockManager _featureUnlock;
    private SignalBus _signalBus;

    /// <summary>What a locked tab answers.</summary>
    /// <param name="unlockLevel">Of the player. The highest number if it never opens.</param>
    public static string DescribeLock(int unlockLevel) => unlockLevel < int.MaxValue
        ? LocalizationService.Get(unlocks_at_level, unlockLevel, CaseStyle.TitleCase)
        : LocalizationService.Get(coming_soon);

    public void Construct(FeatureUnlockManager featureUnlock, SignalBus signalBus) =>
        (_featureUnlock, _signalBus) = (featureUnlock, signalBus);

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<FeatureUnlockedSignal>(OnFeatureUnlocked);

    private void Refresh()
    {
        var tab = Object.Get<TabButtonUI>();
        if (_featureUnlock.IsUnlocked(feature))
            tab.Unlock();
        else
            tab.Lock(() => DescribeLock(_featureUnlock.GetUnlockLevel(feature)));
    }

    private void OnFeatureUnlocked(FeatureUnlockedSignal signal)
    {
        if (signal.feature == feature)
            Refresh();
    }
}
