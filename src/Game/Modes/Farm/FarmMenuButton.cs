using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Leads from the menu to the farm.</summary>
public sealed class FarmMenuButton() : MenuButton("icons/farm", farm, GameFeature.Farm)
{
    private FarmManager _farmManager;

    protected override bool IsOffered => _farmManager.IsAvailable;
    protected override bool ShowsLock => true;
    protected override bool HasNews => _farmManager.HasNotification;

    public void Construct(FarmManager farmManager) => _farmManager = farmManager;

    protected override void Open() => Scene.Popup<FarmPopup>().Show();
}
