namespace Sproutmere;

/// <summary>The missions of a day or a week. Each brings points when it is claimed, and enough points bring rewards.</summary>
public abstract class MissionsManager(
    MissionPlan plan, MissionsRepository repository, MissionDraw draw, RewardManager rewardManager, SoldierRepository heroes,
    IStorage storage, SignalBus signalBus, Clock clock) : MissionList(repository, heroes, storage, signalBus, clock)
{
    private readonly SignalBus _signalBus = signalBus;

    /// <summary>In the order of their goals.</summary>
    public IReadOnlyList<RewardData> Rewards => rewardManager.Grow(Written);

    public int ClaimedMissionPoints =>
        Saved.missions.Where(mission => mission.isClaimed).Sum(mission => mission.rewardMissionPoint);

    public int TotalMissionPoints => Saved.missions.Sum(mission => mission.rewardMissionPoint);

    public bool IsAnyMissionSetRewardClaimable => Enumerable.Range(0, Written.Count).Any(IsRewardClaimable);

    public bool IsAllMissionSetRewardClaimed => Enumerable.Range(0, Written.Count).All(IsRewardClaimed);

    protected override bool IsWaitingForPlayer => base.IsWaitingForPlayer || IsAnyMissionSetRewardClaimable;

    protected abstract ResourceFrom ResourceFrom { get; }

    private Rewards Written => plan.GetRewards(Saved.currentTimeIntervalIndex);

    private ResourceInfo Source => ResourceInfo.Source(ResourceFrom, "MissionRewardClaim");

    public override void Initialize()
    {
        base.Initialize();
        _signalBus.Subscribe<MissionsActivationSignal>(_ => Activate());
        _signalBus.Subscribe<ResetMissionsSignal>(_ => Reset());
    }

    /// <summary>The points that the player needs for each reward.</summary>
    public IReadOnlyList<int> GetRewardGoals() => MissionPlan.GetRewardGoals(Written.Count, TotalMissionPoints);

    public bool IsRewardClaimed(int index) => Saved.claimedRewards.Contains(index);

    public bool IsRewardClaimable(int index) => !IsRewardClaimed(index) && GetRewardGoals()[index] <= ClaimedMissionPoints;

    /// <summary>Whether <see cref="ClaimAll"/> has anything to give.</summary>
    public bool IsAnythingClaimable => ClaimableMissionsCount > 0 || IsAnyMissionSetRewardClaimable;

    /// <summary>Claims all completed missions, and then what their points bring.</summary>
    public void ClaimAll()
    {
        foreach (var mission in Saved.missions.Where(mission => mission.IsClaimable).ToArray())
            Claim(mission);
        ClaimAllMissionSetRewards();
    }

    /// <summary>Gives the player all rewards that he has the points for.</summary>
    public void ClaimAllMissionSetRewards()
    {
        var ready = TakeRewards();
        if (ready.Count == 0)
            return;

        rewardManager.ClaimWithPopup(ready, Source);
        _signalBus.Fire(new MissionUpdateSignal());
    }

    /// <summary>For developers: completes the next mission.</summary>
    /// <returns>False if there is none left.</returns>
    public bool CompleteMission()
    {
        if (Missions.FirstOrDefault(mission => !mission.IsCompleted) is not { } next)
            return false;

        Count<MissionSave>(next.type, mission => mission.goal - mission.progress);
        return true;
    }

    protected override void KeepEarned()
    {
        foreach (var mission in Saved.missions.Where(mission => mission.IsClaimable))
            mission.isClaimed = true;
        rewardManager.Keep(TakeRewards(), Source);
    }

    protected override List<MissionSave> Draw(int index) => draw.Draw(plan, index);

    private List<RewardData> TakeRewards()
    {
        var ready = Enumerable.Range(0, Written.Count).Where(IsRewardClaimable).ToArray();
        Saved.claimedRewards.AddRange(ready);
        return [.. ready.Select(index => Rewards[index])];
    }

    private void Reset()
    {
        (Saved.startedAt, Saved.currentTimeIntervalIndex) = (default, 0);
        Activate();
    }
}

public sealed class DailyMissionsManager(
    MissionsRepository repository, MissionDraw draw, RewardManager rewardManager, SoldierRepository heroes, IStorage storage,
    SignalBus signalBus, Clock clock)
    : MissionsManager(repository.Daily, repository, draw, rewardManager, heroes, storage, signalBus, clock)
{
    private readonly IStorage _storage = storage;

    protected override MissionSetStorage Saved => _storage.Data.missions.dailyMissionSetStorage;
    protected override int TimeInterval => 1;
    protected override ResourceFrom ResourceFrom => ResourceFrom.DailyMissions;
}

public sealed class WeeklyMissionsManager(
    MissionsRepository repository, MissionDraw draw, RewardManager rewardManager, SoldierRepository heroes, IStorage storage,
    SignalBus signalBus, Clock clock)
    : MissionsManager(repository.Weekly, repository, draw, rewardManager, heroes, storage, signalBus, clock)
{
    private readonly IStorage _storage = storage;

    protected override MissionSetStorage Saved => _storage.Data.missions.weeklyMissionSetStorage;
    protected override int TimeInterval => 7;
    protected override ResourceFrom ResourceFrom => ResourceFrom.WeeklyMissions;
}
