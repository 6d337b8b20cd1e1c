using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>Leads from the menu to the dice board.</summary>
public sealed class LuckyRollButton() : MenuButton("icons/mode/lucky-roll", lucky_roll, GameFeature.LuckyRoll)
{
    private LuckyRollManager _manager;
    private LuckyRollWeek _week;
    private LuckyRollQuestManager _quests;
    private DailyDice _dailyDice;
    private GameManager _gameManager;

    protected override int UnlockLevel => _manager.IsActivated ? 0 : _manager.UnlockAtLevel;
    protected override float SecondsLeft => _week.RemainingSeconds;
    protected override int NewsCount => _quests.ClaimableMissionsCount;
    protected override bool HasNews => _dailyDice.IsWaiting;

    public void Construct(LuckyRollManager manager, LuckyRollWeek week, LuckyRollQuestManager quests, DailyDice dailyDice, GameManager gameManager) =>
        (_manager, _week, _quests, _dailyDice, _gameManager) = (manager, week, quests, dailyDice, gameManager);

    protected override void Open() => _gameManager.StartLevel(GameMode.LuckyRoll);
}
