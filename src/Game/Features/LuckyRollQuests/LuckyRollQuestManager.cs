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

    private List<LuckyRollQuestData> CurrentQuestSet => quests.GetDailyQuestSetCircular(Saved.currentTimeIntervalIndex);

    public override void Initialize()
    {
        if (IsActivated)
            TakeChanges();
        base.Initialize();
        _signalBus.Subscribe<GameStateSignal>(signal =>
        {
            if (signal.state == GameState.StandBy && luckyRoll.IsActivated)
                Activate();
        });
    }

    public override string Describe(MissionSave mission) =>
        CurrentQuestSet.Find(quest => quest.id == ((LuckyRollQuestSave)mission).id)?.descriptionKey is { } key
            ? LocalizationService.Get(key, mission.goal)
            : base.Describe(mission);

    protected override List<MissionSave> Draw(int index)
    {
        Saved.currentTimeIntervalIndex = index % Math.Max(1, quests.DailyQuestSets.Count); // or a further set would change that of today
        return CurrentQuestSet.ConvertAll<MissionSave>(quest =>
            new LuckyRollQuestSave { id = quest.id, type = quest.type, goal = quest.goal, reward = quest.reward.ToText() });
    }

    protected override void KeepEarned() => Keep(Saved.missions);

    // Dice fly to their counter by themselves.
    protected override void OnClaimed(MissionSave mission)
    {
        var quest = (LuckyRollQuestSave)mission;
        if (!RewardData.TryRead(quest.reward, out var reward))
            return;

        if (reward.type == RewardType.Dice)
            rewardManager.Claim(reward, SourceOf(quest, reward));
        else
            rewardManager.ClaimWithPopup(reward, SourceOf(quest, reward));
        _signalBus.Fire(new LRQuestClaimedSignal(quest));
    }

    private static ResourceInfo SourceOf(LuckyRollQuestSave quest, RewardData reward) => reward.type == RewardType.Dice
        ? ResourceInfo.Source(ResourceFrom.LuckyRoll, $"Quest_{quest.type}")
        : ResourceInfo.Source(ResourceFrom.Other, $"LuckyRollQuest_{quest.id}");

    // The present set may have been edited since the player got it. What he has done for a quest still counts, and one that he has
    // completed stays as it was, with its prize.
    private void TakeChanges()
    {
        var old = Saved.missions.OfType<LuckyRollQuestSave>().ToList();
        Saved.missions = Draw(Saved.currentTimeIntervalIndex);
        foreach (var quest in Saved.missions.Cast<LuckyRollQuestSave>())
        {
            if (old.Find(other => other.type == quest.type && (other.id == quest.id || other.id == 0)) is not { } known)
                continue;

            old.Remove(known);
            if (known.IsCompleted)
                (quest.goal, quest.reward, quest.isClaimed) = (known.goal, known.reward, known.isClaimed);
            quest.progress = Math.Min(known.progress, quest.goal);
        }

        Keep(old);
    }

    private void Keep(IEnumerable<MissionSave> missions)
    {
        foreach (var quest in missions.OfType<LuckyRollQuestSave>().Where(quest => quest.IsClaimable))
        {
            if (RewardData.TryRead(quest.reward, out var reward))
                rewardManager.Keep([reward], SourceOf(quest, reward));
        }
    }
}

public sealed class LuckyRollQuestSave : MissionSave
{
    /// <summary>0 in older games.</summary>
    public int id;

    /// <summary>As designers write it: "Dice.Default=2".</summary>
    public string reward = "";
}

public readonly record struct LRQuestClaimedSignal(LuckyRollQuestSave Quest);
