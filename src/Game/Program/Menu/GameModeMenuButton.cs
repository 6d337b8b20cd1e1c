using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>Leads from the play page to the side modes. Until the first one opens, it says at which level that happens.</summary>
public sealed class GameModeMenuButton() : MenuButton("icons/mode/pvp", modes)
{
    private TabsNavigator _tabsNavigator;
    private GameModeManager _gameModeManager;
    private bool _isSeen;

    protected override int UnlockLevel => _gameModeManager.IsAnyActive() ? 0 : _gameModeManager.GetFirstModeActivationLevel();
    protected override bool ShowsLock => true;
    protected override bool IsNew => !_isSeen && _gameModeManager.IsAnyRecentlyActivated();
    protected override bool HasNews => !_isSeen && _gameModeManager.HasAnyNotification();

    public void Construct(GameModeManager gameModeManager, TabsNavigator tabsNavigator = null) =>
        (_gameModeManager, _tabsNavigator) = (gameModeManager, tabsNavigator);

    protected override void Open()
    {
        _isSeen = true;
        _tabsNavigator.ShowTabContent(TabContentType.GameModes);
    }
}
