namespace Sproutmere;

/// <summary>
/// The missions of a day or a week: what the player does counts for them, each brings points when it is claimed, and enough
/// points bring rewards.
/// </summary>
public abstract class MissionsManager(
    MissionPlan plan, MissionsRepository repository, MissionDraw draw, RewardManager rewardManager, SoldierRepository heroes,
    IStorage storage, SignalBus signalBus, Clock clock) : IInitializable, ITickable
{
    private bool _isInMenu;

    public IReadOnlyList<MissionSave> Missions => Saved.missions;

    /// <summary>In the order of their goals.</summary>
    public IReadOnlyList<RewardData> Rewards => rewardManager.Grow(plan.Rewards);

    public bool IsActivated => Saved.startedAt != default;

    /// <summary>Until there are new missions.</summary>
    public TimeSpan RemainingTime => Saved.startedAt.AddDays(TimeInterval) - clock.Now;

    public int ClaimedMissionPoints =>
        Saved.missions.Where(mission => mission.isClaimed).Sum(mission => mission.rewardMissionPoint);

    public int TotalMissionPoints => Saved.missions.Sum(mission => mission.rewardMissionPoint);

    public int ClaimableMissionsCount => Saved.missions.Count(mission => mission.IsClaimable);

    public bool IsAnyMissionSetRewardClaimable => Enumerable.Range(0, plan.Rewards.Count).Any(IsRewardClaimable);

    public bool IsAllMissionSetRewardClaimed => Enumerable.Range(0, plan.Rewards.Count).All(IsRewardClaimed);

    protected abstract MissionSetStorage Saved { get; }

    /// <summary>Days.</summary>
    protected abstract int TimeInterval { get; }

    protected abstract ResourceFrom ResourceFrom { get; }

    public void Initialize()
    {
        Saved.missions.RemoveAll(mission => repository.GetResources(mission.type) == null); // a newer version may have saved them
        if (IsActivated && RemainingTime <= TimeSpan.Zero)
            BeginNext();
        signalBus.Subscribe<GameStateSignal>(signal => _isInMenu = signal.state == GameState.StandBy);
        signalBus.Subscribe<MissionsActivationSignal>(_ => Activate());
    }

    // In a window that stays open, the old missions wait until the player has taken what he has earned.
    public void Tick()
    {
        if (!IsActivated)
            return;

        if (Saved.startedAt > clock.Now) // the clock was set back
            Saved.startedAt = clock.Today;
        if (_isInMenu && RemainingTime <= TimeSpan.Zero && ClaimableMissionsCount == 0 && !IsAnyMissionSetRewardClaimable)
            BeginNext();
    }

    public string Describe(MissionSave mission) =>
        LocalizationService.Get(repository.GetResources(mission.type).textKey, mission.GetDescriptionParams(heroes));

    public Picture GetIcon(MissionSave mission) => Art.Get($"icons/{repository.GetResources(mission.type).icon}");

    /// <summary>Something has happened that may count for the mission of this kind, if there is one.</summary>
    /// <param name="count">How much it counts. Below 0, the player has lost some of it.</param>
    public void Count<T>(MissionType type, Func<T, int> count) where T : MissionSave
    {
        if (Saved.missions.Find(candidate => candidate.type == type) is not T { IsCompleted: false } mission)
            return;

        var step = count(mission);
        if (step == 0)
            return;

        mission.progress += step;
        storage.Save(true);
        if (mission.IsCompleted)
            signalBus.Fire(new MissionCompletedSignal(mission, this));
        signalBus.Fire(new MissionUpdateSignal());
    }

    /// <summary>Turns a completed mission into points.</summary>
    public void Claim(MissionSave mission)
    {
        if (!mission.IsClaimable)
            return;

        mission.isClaimed = true;
        storage.Save(true);
        signalBus.Fire(new MissionUpdateSignal());
    }

    /// <summary>The points that the player needs for each reward.</summary>
    public IReadOnlyList<int> GetRewardGoals() => plan.GetRewardGoals(TotalMissionPoints);

    public bool IsRewardClaimed(int index) => Saved.claimedRewards.Contains(index);

    public bool IsRewardClaimable(int index) => !IsRewardClaimed(index) && GetRewardGoals()[index] <= ClaimedMissionPoints;

    /// <summary>Gives the player all rewards that he has the points for.</summary>
    public void ClaimAllMissionSetRewards()
    {
        var ready = Enumerable.Range(0, plan.Rewards.Count).Where(IsRewardClaimable).ToArray();
        if (ready.Length == 0)
            return;

        Saved.claimedRewards.AddRange(ready);
        rewardManager.ClaimWithPopup(
            [.. ready.Select(index => Rewards[index])], ResourceInfo.Source(ResourceFrom, "MissionRewardClaim"));
        signalBus.Fire(new MissionUpdateSignal());
    }

    private void Activate()
    {
        if (!IsActivated)
            Begin();
    }

    // However long the player was away, he misses no set.
    private void BeginNext()
    {
        Saved.currentTimeIntervalIndex++;
        Begin();
    }

    private void Begin()
    {
        Saved.startedAt = clock.Today;
        Saved.missions = draw.Draw(plan, Saved.currentTimeIntervalIndex);
        Saved.claimedRewards.Clear();
        storage.Save(true);
        signalBus.Fire(new NewMissionSetReadySignal());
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
