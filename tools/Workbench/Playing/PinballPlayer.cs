using Sproutmere.Engine;
using Sproutmere.Pinball;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays volleys in the barn, and watches that every ball is launched once, falls once and is paid once.</summary>
internal static class PinballPlayer
{
    private const int HighScore = 100_000_000; // far from any milestone
    private const int LongestRound = 60 * 300; // frames; who is locked in longer would never get out

    public static PinballReport Play(int seed, int volleys)
    {
        using var game = new SilentGame(seed: seed);
        PinballShowcase.Open(game, Refill);
        var (board, launcher) = (game.Service<PinballBoard>(), game.Service<LauncherStateManager>());
        var report = new PinballReport { seed = seed, volleys = volleys };
        var launchedAt = new Dictionary<Ball, double>();
        board.Launched += ball =>
        {
            launchedAt.TryAdd(ball, game.Loop.Time.Seconds); // others may have pushed it back into the lane
            if (board.Rolling.Count(rolling => rolling == ball) > 1)
                report.faults.Add("A ball was launched while it rolled.");
        };
        board.Fell += (ball, hole) =>
        {
            if (!launchedAt.Remove(ball, out var start))
                report.faults.Add("A ball fell twice.");
            var seconds = game.Loop.Time.Seconds - start;
            report.balls++;
            report.seconds += seconds;
            report.from4To10 += seconds is >= 4 and <= 10 ? 1 : 0;
            report.nudges += ball.Nudges;
            report.holes[hole]++;
        };
        board.TakenOff += _ => report.faults.Add("A ball was stuck.");
        board.Hit += (_, thing) => report.targetHits += thing.Object.Get<TokenFillController>() == null ? 0 : 1;
        game.Signals.Subscribe<RewardClaimedSignal>(signal => report.Add(signal.reward));

        for (var volley = 0; volley < volleys; volley++)
        {
            var pinball = game.Data.pinball;
            Refill(pinball);
            var (before, fallen) = (Json.Read<PinballStorage>(Json.Write(pinball)), report.balls);
            PinballShowcase.LaunchVolley(game);
            if (PinballShowcase.FinishRound(game, LongestRound) == LongestRound)
                report.faults.Add($"Volley {volley} did not end.");
            if (launchedAt.Count > 0 || pinball.round.record.launches.Count != 0
                || report.balls - fallen != game.Service<PinballSettings>().ActiveMaxBall)
                report.faults.Add($"Volley {volley} has lost a ball.");
            if (game.Data.rewards.pending.Count > 0 || pinball.round.wheat != 0)
                report.faults.Add($"Volley {volley} has not paid everything.");

            report.wheat += pinball.score - before.score;
            report.eggs += pinball.collectedEggs - before.collectedEggs;
            report.sickles += pinball.collectedSickles - before.collectedSickles;
            report.ballsWon += pinball.currentBall - before.currentBall + report.balls - fallen;
        }

        return report;
    }

    // What levels and bars pay is another matter.
    private static void Refill(PinballStorage pinball)
    {
        (pinball.currentBall, pinball.collectedEggs, pinball.collectedSickles) = (100, 0, 0);
        pinball.score = pinball.paidScore = HighScore;
    }

    /// <summary>What the runs come to, for one ball.</summary>
    public static object SumUp(IReadOnlyCollection<PinballReport> reports)
    {
        var balls = reports.Sum(report => report.balls);
        return new
        {
            mode = $"{GameMode.Pinball}",
            volleys = reports.Sum(report => report.volleys),
            balls,
            faults = reports.SelectMany(report => report.faults).CountBy(fault => fault).ToDictionary(),
            nudges = reports.Sum(report => report.nudges),
            seconds = Share(report => report.seconds),
            from4To10 = Share(report => report.from4To10),
            holes = Enumerable.Range(0, 7).Select(hole => Share(report => report.holes[hole])),
            targetHits = Share(report => report.targetHits),
            wheat = Share(report => report.wheat),
            eggs = Share(report => report.eggs),
            sickles = Share(report => report.sickles),
            ballsWon = Share(report => report.ballsWon),
            rewards = reports.SelectMany(report => report.rewards).GroupBy(reward => reward.Key)
                .ToDictionary(kind => kind.Key, kind => Math.Round(kind.Sum(reward => reward.Value) / balls, 3)),
        };

        double Share(Func<PinballReport, double> part) => Math.Round(reports.Sum(part) / balls, 3);
    }
}

/// <summary>What became of some volleys. All but the faults are sums.</summary>
public sealed class PinballReport
{
    public int seed;
    public int volleys;
    public int balls;
    public List<string> faults = [];
    public int nudges;
    public double seconds;
    public int from4To10;
    public int[] holes = new int[7];
    public int targetHits;
    public int wheat;
    public int eggs;
    public int sickles;
    public int ballsWon;
    public Dictionary<string, double> rewards = [];

    internal void Add(RewardData reward)
    {
        if (reward.type == RewardType.Currency)
            rewards[$"{reward.currency.currency.type}"] = rewards.GetValueOrDefault($"{reward.currency.currency.type}") + reward.GetAmount();
    }
}
