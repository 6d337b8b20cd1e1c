using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Leads from the menu to the garden.</summary>
public sealed class GardenMenuButton() : MenuButton("icons/mode/garden", garden)
{
    private GardenFeatureManager _feature;
    private GameManager _gameManager;

    protected override int UnlockLevel => _feature.IsUnlocked ? 0 : _feature.UnlockAtLevel;
    protected override bool IsNew => !_feature.IsVisited;
    protected override bool HasNews => _feature.HasNotification;

    public void Construct(GardenFeatureManager feature, GameManager gameManager) => (_feature, _gameManager) = (feature, gameManager);

    protected override void Open() => _gameManager.StartLevel(GameMode.ZenGarden);
}
