namespace Sproutmere.Pinball;

/// <summary>
/// Says what balls win. It stands in the saved game together with the way on which they rolled. After the last one, all that the round
/// has brought is given at once; the player then only sees it.
/// </summary>
public sealed class PinballRewardManager(
    PinballManager pinball, BallManager balls, LevelManager levelManager, RewardManager rewards, PinballBoard board, PinballSettings settings,
    IStorage storage, SignalBus signalBus) : IInitializable
{
    private static readonly ResourceInfo RoundSource = ResourceInfo.Source(ResourceFrom.Progression, "PinballEndRound");
    private static readonly ResourceInfo HarvestSource = ResourceInfo.Source(ResourceFrom.Pinball, "HarvestBall");
    private static readonly ResourceInfo TokenSource = ResourceInfo.Source(ResourceFrom.Progression, "PinballTokenFill");

    private readonly Queue<PinballRoundResult> _results = [];

    /// <summary>The gift of this round, which grows with every ball that falls in. Null before the first.</summary>
    public PinballKeptReward Gift => Saved.round.kept.Find(kept => kept.order == RevealOrder.MiddleGift);

    private PinballStorage Saved => pinball.PinballData;

    public static Picture IconOf(PinballRewardType type) => Art.Get(type switch
    {
        PinballRewardType.Tool => "icons/tool",
        PinballRewardType.Seed => "icons/seed-token",
        _ => "icons/pinball/" + $"{type}".ToLowerInvariant(),
    });

    public void Initialize()
    {
        board.Fell += (ball, hole) =>
        {
            Pay(ball, hole);
            signalBus.Fire(new BallPaidSignal(hole));
            balls.DespawnBall();
        };
        signalBus.Subscribe<ActiveBallsZeroSignal>(_ => FinishRound());
        if (balls.HasActiveBalls)
            return;

        FinishRound(); // something may have been won elsewhere
        if (_results.Count > 0)
            signalBus.Fire<ActiveBallsZeroSignal>();
    }

    public int GetHits(CurrencyType token) => Saved.tokenFills.GetValueOrDefault(KeyOf(token));

    /// <summary>Counts a hit of a target, which pays when it is full.</summary>
    /// <param name="place">Where on the screen it stands.</param>
    /// <returns>Whether it has paid.</returns>
    public bool HitTarget(CurrencyType token, int multiplier, Vector2 place)
    {
        var target = settings.GetTokenSettings(token);
        var isFull = GetHits(token) + 1 >= target.hitsToFill;
        Saved.tokenFills[KeyOf(token)] = isFull ? 0 : GetHits(token) + 1;
        storage.SaveSoon();
        if (!isFull)
            return false;

        var reward = rewards.Grow(target.reward).MultiplyRewardAmount(multiplier);
        signalBus.Fire(new TokenFilledSignal(place, token, reward, rewards.Promise(reward, TokenSource, isWait: true)));
        return true;
    }

    /// <summary>Keeps a reward until the end of the round, together with others of its kind and factor.</summary>
    /// <param name="reward">As designers write it, for a ball that cost one.</param>
    public void Keep(RewardData reward, int multiplier, RevealOrder order, int hole)
    {
        if (reward.type == RewardType.Undefined)
            return;

        foreach (var other in Saved.round.kept.Where(other => other.order == order && other.multiplier == multiplier))
        {
            if (RewardManager.MergeRewards([RewardData.FromText(other.reward), reward]) is not [var sum])
                continue;

            other.reward = sum.ToText();
            return;
        }

        Saved.round.kept.Add(new() { reward = reward.ToText(), multiplier = multiplier, order = order, hole = hole, balls = 1 });
    }

    /// <summary>The next thing that the player has got and not seen. False if he knows all.</summary>
    public bool TryTakeResult(out PinballRoundResult result)
    {
        if (_results.Count == 0)
            FinishRound(); // what was shown last may have filled a bar
        return _results.TryDequeue(out result);
    }

    private static string KeyOf(CurrencyType token) => $"Token_{token}";

    private void Pay(Ball ball, int hole)
    {
        var data = settings.HoleRewards[hole];
        switch (board.Map.Holes[hole].Kind)
        {
            case "blue":
                Harvest(PinballRewardType.Wheat, data.amount);
                if (data.hasSecondaryReward)
                    Harvest(data.secondaryType, data.secondaryAmount);
                break;
            case "yellow":
                var surprise = settings.yellowZoneRewards.GetWeightedRandomReward(ball.Chance);
                Keep(surprise, surprise.type == RewardType.Pinball ? ball.Multiplier : 1, RevealOrder.YellowZone, hole);
                if (data.hasSecondaryReward)
                    Keep(RewardOf(data.secondaryType, data.secondaryAmount), ball.Multiplier, RevealOrder.YellowZone, hole);
                break;
            case "gift" when Gift is { } gift:
                gift.multiplier += ball.Multiplier;
                gift.balls++;
                break;
            case "gift":
                Keep(settings.middleGiftRewards.GetWeightedRandomReward(ball.Chance), ball.Multiplier, RevealOrder.MiddleGift, hole);
                break;
        }

        void Harvest(PinballRewardType type, int amount)
        {
            if (amount < 1)
                return;

            if (type == PinballRewardType.Ball)
                pinball.AddBalls(ball.Multiplier * amount, HarvestSource, canExceed: true);
            else
                Collect(type, ball.Multiplier * amount);
            signalBus.Fire(new HarvestRewardCollectedSignal(board.Map.OriginOf(hole), ball.Multiplier * amount, type));
        }
    }

    private static RewardData RewardOf(PinballRewardType type, int amount) => new() { type = RewardType.Pinball, pinball = new(type, amount) };

    /// <returns>False for what doesn't belong to a round.</returns>
    private bool Collect(PinballRewardType type, int amount)
    {
        switch (type)
        {
            case PinballRewardType.Wheat:
                levelManager.AddRoundScore(amount);
                return true;
            case PinballRewardType.Egg:
                Saved.collectedEggs = PinballManager.Add(Saved.collectedEggs, amount);
                return true;
            case PinballRewardType.Sickle:
                Saved.collectedSickles = PinballManager.Add(Saved.collectedSickles, amount);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Gives all that waits: gifts, what they complete in the bars, the wheat, and what that reaches.</summary>
    private void FinishRound()
    {
        var gifts = new List<PinballQueuedReward>();
        foreach (var kept in Saved.round.kept.OrderBy(kept => kept.order))
        {
            if (RewardData.TryRead(kept.reward, out var reward)) // another version may have known it
                gifts.Add(Give(reward, kept.multiplier, kept.order, kept.hole));
        }

        PayFullBar(ref Saved.collectedSickles, settings.FertilizerMaxSickles, settings.FertilizerReward, RevealOrder.FertilizerBar);
        PayFullBar(ref Saved.collectedEggs, settings.ChickenMaxEggs, settings.ChickenReward, RevealOrder.ChickenBar);
        var wheat = levelManager.BankRoundScore();
        var milestones = levelManager.CollectPendingMilestoneRewards();
        Saved.round = new();
        storage.SaveSoon();
        if (gifts.Count > 0 || wheat > 0 || milestones.Count > 0)
            _results.Enqueue(new(gifts, wheat, milestones));

        // What is left over stays in the bar.
        void PayFullBar(ref int collected, int max, RewardData reward, RevealOrder order)
        {
            if (collected < max)
                return;

            gifts.Add(Give(reward.Scale(collected / max), 1, order, hole: 0));
            collected %= max;
        }
    }

    private PinballQueuedReward Give(RewardData written, int multiplier, RevealOrder order, int hole)
    {
        var reward = rewards.Grow(written).MultiplyRewardAmount(multiplier);
        var isCollected = reward.type == RewardType.Pinball && Collect(reward.pinball.type, reward.pinball.amount);
        return new(reward, isCollected ? null : rewards.Promise(reward, RoundSource), multiplier, order, hole);
    }
}

/// <summary>What the player has got, in the order in which he sees it.</summary>
public sealed record PinballRoundResult(
    IReadOnlyList<PinballQueuedReward> Gifts, int Wheat, IReadOnlyList<PendingMilestoneReward> Milestones);

/// <param name="Promise">Null for wheat and what fills a bar: that counts already.</param>
/// <param name="Multiplier">What the balls that won it have cost. It is part of the amount already.</param>
public sealed record PinballQueuedReward(RewardData Reward, PendingReward Promise, int Multiplier, RevealOrder Order, int Hole);

public enum RevealOrder
{
    MiddleGift,
    YellowZone,
    FertilizerBar,
    ChickenBar,
}
