using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Keeps the shop's tab of the menu locked until the player's level is high enough, and marks it while something is free.</summary>
public sealed class ShopTabButton : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly Badge _notification = Ui.Badge().At(top: -10, right: 6);
    private float _secondsToLook;
    private TabButtonUI _tab;
    private CombinedShopContentView _shopContentView;
    private ShopSettings _settings;
    private ChapterManager _chapterManager;

    public void Construct(CombinedShopContentView shopContentView, ShopSettings settings, ChapterManager chapterManager) =>
        (_shopContentView, _settings, _chapterManager) = (shopContentView, settings, chapterManager);

    protected override void OnCreated()
    {
        Object.With(_notification);
        _tab = Object.Get<TabButtonUI>();
        if (_chapterManager.EndlessLevelIndex < _settings.StartLevel)
            _tab.Lock(() => FeatureLockView.DescribeLock(_settings.StartLevel));
    }

    protected override void OnUpdate()
    {
        _secondsToLook -= Loop.Time.UnscaledDelta;
        if (_secondsToLook > 0)
            return;

        _secondsToLook = SecondsBetweenLooks;
        _notification.IsOn = !_tab.IsLocked && !_tab.IsSelected && _shopContentView.GetClaimableCount() > 0;
    }
}
