using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>Leads from the menu to the dice board.</summary>
public sealed class LuckyRollButton() : MenuButton("icons/mode/lucky-roll", lucky_roll, GameFeature.LuckyRoll)
{
    private LuckyRollManager _manager;
    private GameManager _gameManager;

    protected override int UnlockLevel => _manager.IsActivated ? 0 : _manager.UnlockAtLevel;

    public void Construct(LuckyRollManager manager, GameManager gameManager) => (_manager, _gameManager) = (manager, gameManager);

    protected override void Open() => _gameManager.StartLevel(GameMode.LuckyRoll);
}
