using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>Leads from the menu to the dice board.</summary>
public sealed class LuckyRollButton() : MenuButton("icons/mode/lucky-roll", lucky_roll, GameFeature.LuckyRoll)
{
    private LuckyRollManager _manager;
    private LuckyRollQuestManager _quests;
    private GameManager _gameManager;

    protected override int UnlockLevel => _manager.IsActivated ? 0 : _manager.UnlockAtLevel;
    protected override int NewsCount => _quests.ClaimableMissionsCount;

    public void Construct(LuckyRollManager manager, LuckyRollQuestManager quests, GameManager gameManager) =>
        (_manager, _quests, _gameManager) = (manager, quests, gameManager);

    protected override void Open() => _gameManager.StartLevel(GameMode.LuckyRoll);
}
