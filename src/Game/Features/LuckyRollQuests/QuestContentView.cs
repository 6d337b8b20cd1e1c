using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>The page of the dice board with the quests of the day.</summary>
public sealed class QuestContentView : TabContentUI
{
    private const float CellSize = 124;

    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(48);
    private readonly MissionRows _rows = MissionRows.Template();
    private readonly Dictionary<MissionSave, RewardCell> _cells = [];
    private LuckyRollQuestManager _quests;
    private RewardManager _rewardManager;

    public override TabContentType TabContentType => TabContentType.Quest;

    protected override string ScreenName => "luckyroll_tab_quests";

    public static QuestContentView Template() => Ui.View<QuestContentView>(page => LuckyRollView.Page(lucky_roll_quests,
        Ui.Figure("pawn", 250).Also(new Animator()).CentreAt(512, 1500),
        Ui.Sentence(need_more_dice_info, 38).At(left: 80, right: 80, bottom: 400),
        page._remainingTime.At(top: 108), Ui.Scroll(page._rows).At(50, 180, 50, 110)));

    public void Construct(LuckyRollQuestManager quests, RewardManager rewardManager, SignalBus signalBus)
    {
        (_quests, _rewardManager) = (quests, rewardManager);
        signalBus.Subscribe<MissionUpdateSignal>(_ => UpdateView());
        signalBus.Subscribe<MissionClaimedSignal>(_ => UpdateView());
        signalBus.Subscribe<NewMissionSetReadySignal>(_ => Fill());
        signalBus.Subscribe<LRQuestClaimedSignal>(OnQuestClaimed);
    }

    protected override void OnInit()
    {
        _remainingTime.IsReset = true;
        Fill();
    }

    protected override void OnEnabled() => UpdateView();

    protected override void OnUpdate()
    {
        _quests.BeginNextInTime();
        _remainingTime.Object.Active = _quests.RemainingTime > TimeSpan.Zero; // the player may still have to take something
    }

    private void Fill()
    {
        _cells.Clear();
        _rows.Fill(_quests.Missions.Select(quest =>
        {
            var cell = _cells[quest] = Ui.RewardCell(CellSize);
            return MissionsItemElementView.Template(_quests, quest, cell, worth: null);
        }));
        foreach (var (quest, cell) in _cells)
        {
            if (RewardData.TryRead(((LuckyRollQuestSave)quest).reward, out var reward))
                _rewardManager.Show(cell, reward);
        }

        _remainingTime.SetRemainingTimeFetcher(() => (float)_quests.RemainingTime.TotalSeconds);
        UpdateView();
    }

    private void UpdateView()
    {
        if (IsActive)
            _rows.UpdateView();
    }

    private void OnQuestClaimed(LRQuestClaimedSignal signal)
    {
        var reward = RewardData.FromText(signal.Quest.reward);
        if (IsActive && reward.type == RewardType.Dice)
            DiceLabel.Fly(reward.dice, _cells[signal.Quest]);
    }
}
