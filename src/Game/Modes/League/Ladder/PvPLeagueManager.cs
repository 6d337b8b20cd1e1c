namespace Sproutmere;

/// <summary>
/// Leads the player through the leagues. A match only notes the cups it has earned; for the league they count when the menu shows it,
/// because a full bar leads into the next one, and one that runs dry into the one before.
/// </summary>
public sealed class PvPLeagueManager(
    PvPLeagueRepository leagues, PvPRewardManager rewards, IStorage storage, SignalBus signalBus) : IInitializable
{
    public int CupAmount => Saved.cupAmount;

    /// <summary>Cups of the last match that don't count yet. Below 0 after a defeat.</summary>
    public int EarnedCup => Saved.earnedCup;

    public PvPLeagueType CurrentLeague => Saved.current;
    public PvPLeagueData CurrentLeagueData => leagues.GetLeague(CurrentLeague);

    private bool IsNextLeagueAvailable => CurrentLeague < PvPLeagueType.Diamond;

    private PvPLeagueStorage Saved => storage.Data.pvp.league;

    /// <summary>A league outside the ladder becomes the first one.</summary>
    public void Initialize()
    {
        if (Saved.current is < PvPLeagueType.Bronze or > PvPLeagueType.Diamond)
            Saved.current = PvPLeagueType.Bronze;
        if (Saved.progress < Saved.current || Saved.progress > PvPLeagueType.Diamond)
            Saved.progress = Saved.current;
    }

    /// <summary>Lets the cups of the last match count, with all that follows from them.</summary>
    public PvPCupChange TakeEarnedCups()
    {
        var (earned, from) = (Saved.earnedCup, CurrentLeagueData);
        Saved.earnedCup = 0;
        Saved.cupAmount += earned;

        var promised = new List<PendingReward>();
        if (earned > 0 && CupAmount >= from.promotionThreshold)
            promised = Promote(CupAmount - from.promotionThreshold);
        else if (earned < 0 && CupAmount < 0)
            Demote();

        storage.SaveSoon();
        return new(from, CurrentLeagueData, CupAmount, promised);
    }

    private List<PendingReward> Promote(int surplus)
    {
        var promised = rewards.PromisePromotion();
        if (!IsNextLeagueAvailable)
        {
            Saved.cupAmount = CurrentLeagueData.promotionThreshold;
            return promised;
        }

        Saved.current++;
        Saved.cupAmount = surplus;
        Saved.winStreak = Saved.loseStreak = 0;
        if (Saved.progress < Saved.current)
            (Saved.progress, Saved.lastClaimedIndex) = (Saved.current, -1);
        signalBus.Fire(new PvPLeaguePromoteSignal(CurrentLeagueData, isPromoted: promised.Count > 0));
        return promised;
    }

    private void Demote()
    {
        if (CurrentLeague == PvPLeagueType.Bronze)
        {
            Saved.cupAmount = 0;
            return;
        }

        Saved.current--;
        Saved.cupAmount += CurrentLeagueData.promotionThreshold;
        Saved.winStreak = Saved.loseStreak = 0;
    }
}

/// <summary>What the cups of a match have changed.</summary>
/// <param name="CupAmount">What the player now has in his league.</param>
/// <param name="Rewards">For a league that was left upwards, or completed, for the first time. The caller shows and gives them.</param>
public sealed record PvPCupChange(PvPLeagueData From, PvPLeagueData To, int CupAmount, List<PendingReward> Rewards);

/// <param name="data">The league that the player has entered.</param>
/// <param name="isPromoted">For the first time.</param>
public readonly record struct PvPLeaguePromoteSignal(PvPLeagueData data, bool isPromoted);
