namespace Sproutmere;

/// <summary>
/// A season in which the player competes with made-up opponents, who gain cups as time goes by. At its end the best are rewarded.
/// </summary>
public sealed class PvPLeaderboardManager(
    PvPRepository repository, PvPOpponentProfileRepository opponents, RewardManager rewards, IStorage storage, Clock clock, Randomness random)
{
    public const int LEADERBOARD_PROFILE_COUNT = 75;

    private const int FirstGroupRankLimit = 3;
    private const int TopRewardRankLimit = 10;

    public bool IsActive => Saved.isActive;

    /// <summary>Something waits there.</summary>
    public bool HasNotification => Saved.isRecentlyActivated || IsActive && IsSeasonFinished;

    public PvPLeaderboardRepository Rules => repository.season;

    public int SeasonCount => Saved.seasonCount;
    public int SeasonStartOrder => Saved.seasonStartOrder;

    /// <summary>The player's cups of the season.</summary>
    public int CupAmount => Saved.cupAmount;

    /// <summary>Opponents with as many cups stand below the player.</summary>
    public int PlayerRank => 1 + PlayerProfiles.Count(profile => profile.cupAmount > CupAmount);

    /// <summary>The place that the player has seen last.</summary>
    public int PreviousPlayerRank => Saved.previousPlayerRank;

    /// <summary>In no order.</summary>
    public IReadOnlyList<PvPLeaderboardPlayerProfile> PlayerProfiles
    {
        get
        {
            ProcessIntervalUpdates();
            return Saved.playerProfiles;
        }
    }

    public TimeSpan RemainingTime => Saved.startedAt + Duration - clock.UtcNow;

    public bool IsSeasonFinished => RemainingTime <= TimeSpan.Zero;

    /// <summary>The season is over, and the player among the best.</summary>
    public bool IsSeasonClaimPending => IsActive && IsSeasonFinished && PlayerRank <= TopRewardRankLimit;

    private TimeSpan Duration => TimeSpan.FromHours(Rules.seasonDuration);

    private PvPLeaderboardStorage Saved => storage.Data.pvp.leaderboard;

    /// <summary>Begins the first season. The caller saves.</summary>
    public void Activate()
    {
        if (IsActive)
            return;

        Saved.isActive = Saved.isRecentlyActivated = true;
        StartSeason();
    }

    /// <summary>The player has looked at it.</summary>
    public void ClearRecentlyActivated() => Saved.isRecentlyActivated = false;

    public void SyncPreviousRank() => Saved.previousPlayerRank = PlayerRank;

    /// <summary>Counts what the player has won, unless the reward of the last season still waits for him. The caller saves.</summary>
    public void AddCups(int amount)
    {
        LeaveFinishedSeason();
        if (!IsSeasonClaimPending)
            Saved.cupAmount += amount;
    }

    /// <summary>Begins the next season if the last one is over and has no reward for the player.</summary>
    public void LeaveFinishedSeason()
    {
        if (IsActive && IsSeasonFinished && !IsSeasonClaimPending)
            NextSeason();
    }

    /// <summary>Gives the reward for the player's place, and begins the next season.</summary>
    /// <returns>Ends when he has seen it.</returns>
    public Task ClaimReward()
    {
        var earned = PlayerRank <= FirstGroupRankLimit ? Rules.firstGroupRewards : Rules.secondGroupRewards;
        NextSeason();
        return rewards.ClaimWithPopup(earned, ResourceInfo.Source(ResourceFrom.PvPLeaderboard, "PvPReward"));
    }

    /// <summary>Seasons that have passed without the player count, too.</summary>
    public void NextSeason()
    {
        Saved.seasonCount += (int)((clock.UtcNow - Saved.startedAt) / Duration);
        StartSeason();
        storage.SaveSoon();
    }

    private void StartSeason()
    {
        Saved.startedAt = Saved.lastUpdateAt = clock.UtcNow;
        Saved.cupAmount = 0;
        Saved.seasonStartOrder = Rules.playerSeasonStartOrder.Draw(random);
        var names = opponents.GetRandomUsernameIndices(LEADERBOARD_PROFILE_COUNT);
        var avatars = opponents.GetRandomAvatarIndices(LEADERBOARD_PROFILE_COUNT);
        Saved.playerProfiles =
        [
            .. names.Zip(avatars).Select((profile, index) => new PvPLeaderboardPlayerProfile
            {
                nameIndex = profile.First,
                avatarIndex = profile.Second,
                cupAmount = Rules.GetIntervalData(index + 1)?.initialCupInterval.Draw(random) ?? 0,
            }),
        ];
        SyncPreviousRank();
    }

    /// <summary>
    /// Lets the opponents gain what they would have won since somebody has looked, up to the end of the season. Without that, a single
    /// win would be enough for the first place, if the player then stayed away.
    /// </summary>
    private void ProcessIntervalUpdates()
    {
        if (Rules.updateInterval <= 0)
            return;

        var (now, interval) = (clock.UtcNow, TimeSpan.FromHours(Rules.updateInterval));
        var end = Saved.startedAt + Duration;
        var count = (int)(((now < end ? now : end) - Saved.lastUpdateAt) / interval);
        if (count < 1)
            return;

        for (var i = 0; i < count; i++)
            ApplyCupGainInterval();
        Saved.lastUpdateAt += count * interval;
        storage.SaveSoon();
    }

    private void ApplyCupGainInterval()
    {
        // The places don't change before all have gained.
        foreach (var (index, profile) in Saved.playerProfiles.OrderByDescending(profile => profile.cupAmount).ToArray().Index())
        {
            if (Rules.GetIntervalData(index + 1) is { } data && random.Chance(data.cupGainPossibility / 100))
                profile.cupAmount += data.cupGainAmountInterval.Draw(random);
        }
    }
}
