namespace Sproutmere.LuckyRoll;

/// <summary>The quests of a day or longer, which bring dice for what the player does anywhere in the game.</summary>
public sealed class LuckyRollQuestManager(
    LuckyRollQuestRepository quests, LuckyRollManager luckyRoll, MissionsRepository repository, RewardManager rewardManager,
    SoldierRepository heroes, IStorage storage, SignalBus signalBus, Clock clock)
    : MissionList(repository, heroes, storage, signalBus, clock)
{
    private readonly IStorage _storage = storage;
    private readonly SignalBus _signalBus = signalBus;

    protected override MissionSetStorage Saved => _storage.Data.missions.luckyRollQuestStorage;
    protected override int TimeInterval => quests.ResetDays;
    protected override bool SkipsMissedSets => true;

    public override void Initialize()
    {
        base.Initialize();
        _signalBus.Subscribe<GameStateSignal>(signal =>
        {
            if (signal.state == GameState.StandBy && luckyRoll.IsActivated)
                Activate();
        });
    }

    protected override List<MissionSave> Draw(int index) => quests.GetDailyQuestSetCircular(index).ConvertAll<MissionSave>(quest =>
        new LuckyRollQuestSave { type = quest.type, goal = quest.goal, reward = quest.reward.ToText() });

    protected override void KeepEarned()
    {
        foreach (var quest in Saved.missions.OfType<LuckyRollQuestSave>().Where(quest => quest.IsClaimable))
        {
            if (RewardData.TryRead(quest.reward, out var reward))
                rewardManager.Keep([reward], SourceOf(quest));
        }
    }

    // Dice fly to their counter by themselves.
    protected override void OnClaimed(MissionSave mission)
    {
        var quest = (LuckyRollQuestSave)mission;
        if (!RewardData.TryRead(quest.reward, out var reward))
            return;

        if (reward.type == RewardType.Dice)
            rewardManager.Claim(reward, SourceOf(quest));
        else
            rewardManager.ClaimWithPopup(reward, SourceOf(quest));
        _signalBus.Fire(new LRQuestClaimedSignal(quest));
    }

    private static ResourceInfo SourceOf(LuckyRollQuestSave quest) => ResourceInfo.Source(ResourceFrom.LuckyRoll, $"Quest_{quest.type}");
}

public sealed class LuckyRollQuestSave : MissionSave
{
    /// <summary>As designers write it: "Dice.Default=2".</summary>
    public string reward = "";
}

public readonly record struct LRQuestClaimedSignal(LuckyRollQuestSave Quest);
