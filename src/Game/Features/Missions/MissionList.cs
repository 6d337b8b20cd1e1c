namespace Sproutmere;

/// <summary>Some missions for a day or longer: what the player does counts for them, and then the next ones follow.</summary>
public abstract class MissionList(
    MissionsRepository repository, SoldierRepository heroes, IStorage storage, SignalBus signalBus, Clock clock) : IInitializable, ITickable
{
    private bool _isInMenu;

    public IReadOnlyList<MissionSave> Missions => Saved.missions;

    public bool IsActivated => Saved.startedAt != default;

    /// <summary>Until there are new missions.</summary>
    public TimeSpan RemainingTime => clock.TimeUntil(Saved.startedAt.AddDays(TimeInterval));

    public int ClaimableMissionsCount => Saved.missions.Count(mission => mission.IsClaimable);

    protected abstract MissionSetStorage Saved { get; }

    /// <summary>Days.</summary>
    protected abstract int TimeInterval { get; }

    /// <summary>In a window that stays open, the old missions wait until the player has taken what he has earned.</summary>
    protected virtual bool IsWaitingForPlayer => ClaimableMissionsCount > 0;

    /// <summary>Whether the sets follow the calendar. Otherwise the player misses none, however long he was away.</summary>
    protected virtual bool SkipsMissedSets => false;

    public virtual void Initialize()
    {
        Saved.missions.RemoveAll(mission => repository.GetResources(mission.type) == null); // a newer version may have saved them
        if (IsActivated && RemainingTime <= TimeSpan.Zero)
        {
            KeepEarned();
            BeginNext();
        }

        signalBus.Subscribe<GameStateSignal>(signal => _isInMenu = signal.state == GameState.StandBy);
    }

    public void Tick()
    {
        if (_isInMenu)
            BeginNextInTime();
    }

    /// <summary>The next missions come as soon as the time of the present ones is over, and the player has taken what he has earned.</summary>
    public void BeginNextInTime()
    {
        if (IsActivated && RemainingTime <= TimeSpan.Zero && !IsWaitingForPlayer)
            BeginNext();
    }

    public virtual string Describe(MissionSave mission) =>
        LocalizationService.Get(repository.GetResources(mission.type).textKey, mission.GetDescriptionParams(heroes));

    public Picture GetIcon(MissionSave mission) => Art.Get($"icons/{repository.GetResources(mission.type).icon}");

    /// <summary>Something has happened that may count for missions of this kind.</summary>
    /// <param name="count">How much it counts. Below 0, the player has lost some of it.</param>
    public void Count<T>(MissionType type, Func<T, int> count) where T : MissionSave
    {
        foreach (var mission in Saved.missions.OfType<T>().Where(mission => mission.type == type && !mission.IsCompleted).ToArray())
        {
            var step = count(mission);
            if (step == 0)
                continue;

            mission.progress += step;
            storage.SaveSoon();
            if (mission.IsCompleted)
                signalBus.Fire(new MissionCompletedSignal(mission, this));
            signalBus.Fire(new MissionUpdateSignal());
        }
    }

    /// <summary>Takes what a completed mission is worth.</summary>
    public void Claim(MissionSave mission)
    {
        if (!mission.IsClaimable)
            return;

        mission.isClaimed = true;
        OnClaimed(mission);
        storage.SaveSoon();
        signalBus.Fire(new MissionClaimedSignal(mission, this));
    }

    /// <summary>The next missions take the place of the present ones.</summary>
    public void BeginNext()
    {
        var days = SkipsMissedSets ? clock.Today.DayNumber - Saved.startedAt.DayNumber : 0;
        Saved.currentTimeIntervalIndex += Math.Max(1, days / TimeInterval);
        Begin(clock.Today.AddDays(-days % TimeInterval));
    }

    /// <summary>The player was away when the missions ended: what they have brought him waits in the menu.</summary>
    protected abstract void KeepEarned();

    protected virtual void OnClaimed(MissionSave mission) { }

    /// <summary>Begins with the first missions, unless the player has some.</summary>
    protected void Activate()
    {
        if (!IsActivated)
            Begin(clock.Today);
    }

    /// <param name="index">The number of the set, from 0.</param>
    protected abstract List<MissionSave> Draw(int index);

    private void Begin(DateOnly day)
    {
        Saved.startedAt = day;
        Saved.missions = Draw(Saved.currentTimeIntervalIndex);
        Saved.claimedRewards.Clear();
        storage.SaveSoon();
        signalBus.Fire(new NewMissionSetReadySignal());
    }
}
