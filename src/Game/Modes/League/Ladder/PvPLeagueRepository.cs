using Pelico.Configuration;

namespace Sproutmere;

/// <summary>
/// The leagues and the rewards of daily wins: our own, unless the configuration has others. If one of its values is invalid, all of our
/// own stay.
/// </summary>
public sealed class PvPLeagueRepository(
    PvPRepository own, SideModesConfigProvider remote, SideModeConfigService modes, RemoteRewardConverter converter) : IInitializable
{
    public IReadOnlyList<PvPLeagueData> Leagues { get; private set; } = own.leagues;

    public IReadOnlyList<RewardData> DailyWinRewards { get; private set; } = own.dailyWinRewards;

    public void Initialize()
    {
        if (remote.HasSnapshot)
            ApplySnapshot();
        else
            remote.SnapshotAvailable += ApplySnapshot;
    }

    public PvPLeagueData GetLeague(PvPLeagueType type) => Leagues[(int)type - 1];

    private void ApplySnapshot()
    {
        if (remote.PvP is not { } rules)
            return;

        try
        {
            var leagues = Convert(rules.leagues, own.leagues, "league", Convert);
            var dailyWins = Convert(rules.dailyWin, own.dailyWinRewards, "daily win", (reward, _) => Convert(reward));
            var ownRules = modes.Get(GameMode.PvP);
            modes.Replace(GameMode.PvP, ownRules with
            {
                UnlockLevel = rules.unlockLevel ?? ownRules.UnlockLevel,
                EnergyCost = rules.energyCost ?? ownRules.EnergyCost,
                DifficultyMultiplier = rules.difficultyMultiplier ?? ownRules.DifficultyMultiplier,
            });
            (Leagues, DailyWinRewards) = (leagues, dailyWins);
        }
        catch (FormatException fault)
        {
            Log.Warning($"The configuration of the league makes no sense, so its own rules hold: {fault.Message}");
        }
    }

    private PvPLeagueData Convert(PelicoPvPLeague league, PvPLeagueData ownLeague)
    {
        if ((PvPLeagueType)league.league != ownLeague.type || league.promotionThreshold < 1)
            throw new FormatException($"{ownLeague.type} has another place or no end");
        if (!converter.TryGetSeedTokenAmount(league.winReward, out var tokens, out var error))
            throw new FormatException($"{ownLeague.type}: {error}");

        var rewards = Convert(league.leagueRewards, ownLeague.rewards, $"{ownLeague.type} reward",
            (step, _) => new PvPLeagueRewardThreshData { threshHold = step.threshold, reward = Convert(step.reward) });
        if (rewards.Select(step => step.threshHold).Prepend(-1).Zip(rewards).Any(pair => pair.First >= pair.Second.threshHold))
            throw new FormatException($"the rewards of {ownLeague.type} don't rise");

        return ownLeague with
        {
            cupAtWin = league.pointsAtWin,
            cupAtLose = league.pointsAtLose,
            seedTokenAtWin = tokens,
            rewards = rewards,
            promotionThreshold = league.promotionThreshold,
            promotionReward = Convert(league.promotionReward),
        };
    }

    private RewardData Convert(PelicoReward source) =>
        converter.TryConvert(source, out var reward, out var error) ? reward : throw new FormatException(error);

    // The game's screens have room for as many as there were.
    private static List<TOwn> Convert<TOwn, TRemote>(
        List<TRemote> source, IReadOnlyList<TOwn> own, string name, Func<TRemote, TOwn, TOwn> convert) where TRemote : class =>
        source?.Count == own.Count && source.TrueForAll(item => item != null)
            ? [.. source.Zip(own, convert)]
            : throw new FormatException($"there must be {own.Count} of each {name}");
}
