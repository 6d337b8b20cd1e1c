namespace Sproutmere.Pinball;

/// <summary>
/// Turns what balls win into rewards, and stages the end of every round: one reward after the other, then the wheat, then what the
/// wheat has reached. Everything belongs to the player in the moment in which a ball wins it; what is seen of it may come later.
/// </summary>
public sealed class PinballRewardManager(
    PinballManager pinball, LevelManager levelManager, LauncherStateManager launcher, RewardManager rewards, PinballBoard board, ScoreController scoreController,
    ScoreBanker scoreBanker, LevelProgressView levelProgressView, ParticleManager particles, FloatingRewardController labels,
    PinballRewardVfxController vfx, PinballSettings settings, IStorage storage, SignalBus signalBus, GameLoop loop) : IInitializable
{
    private const int ParticlesOfHarvest = 3;
    private const int MostParticles = 20;
    private const float SecondsForHarvest = 2; // to land after the last ball
    private const float SecondsBeforeRewards = 0.5f;
    private const float SecondsBetweenRewards = 0.35f;

    private static readonly ResourceInfo RoundSource = ResourceInfo.Source(ResourceFrom.Progression, "PinballEndRound");
    private static readonly ResourceInfo HarvestSource = ResourceInfo.Source(ResourceFrom.Pinball, "HarvestBall");
    private static readonly ResourceInfo TokenSource = ResourceInfo.Source(ResourceFrom.Progression, "PinballTokenFill");

    private readonly List<PinballQueuedReward> _kept = [];
    private int _pendingUIHarvestRewardsCount;
    private bool _isProcessingRewards;
    private int _shownRewards; // in this round

    public bool IsBusy => _isProcessingRewards || _pendingUIHarvestRewardsCount > 0;

    private PinballStorage Saved => pinball.PinballData;

    public static Picture IconOf(PinballRewardType type) => Art.Get(type switch
    {
        PinballRewardType.Tool => "icons/tool",
        PinballRewardType.Seed => "icons/seed-token",
        _ => "icons/pinball/" + $"{type}".ToLowerInvariant(),
    });

    public void Initialize()
    {
        signalBus.Subscribe<ActiveBallsZeroSignal>(_ => EndRound().Forget());
        signalBus.Subscribe<HarvestRewardCollectedSignal>(OnHarvestRewardCollected);
        signalBus.Subscribe<TokenFilledSignal>(OnTokenFilled);
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        if (levelManager.RoundScore == 0 && !levelManager.HasPendingMilestoneRewards)
            return;

        // The last round was broken off.
        scoreController.AddScore(levelManager.RoundScore);
        launcher.WaitForRewards();
        EndRound().Forget();
    }

    /// <summary>Gives the player a reward that he will see at the end of the round, together with others of its kind and factor.</summary>
    /// <param name="reward">As designers write it, for a ball that cost one.</param>
    /// <param name="origin">Where on the screen he won it.</param>
    public PinballQueuedReward Keep(RewardData reward, int multiplier, RevealOrder order, Vector2 origin)
    {
        var multiplied = rewards.Grow(reward).MultiplyRewardAmount(multiplier);
        foreach (var other in _kept.Where(other => other.Order == order && other.Multiplier == multiplier))
        {
            if (RewardManager.MergeRewards([other.Reward, multiplied]) is not [var sum])
                continue;

            Change(other, sum);
            return other;
        }

        var kept = new PinballQueuedReward(multiplied, rewards.Promise(multiplied, RoundSource, isWait: true), multiplier, order, origin);
        _kept.Add(kept);
        return kept;
    }

    /// <summary>Makes a kept reward larger.</summary>
    public void Raise(PinballQueuedReward kept, RewardData reward, int multiplier)
    {
        kept.Multiplier = multiplier;
        Change(kept, rewards.Grow(reward).MultiplyRewardAmount(multiplier));
    }

    private void Change(PinballQueuedReward kept, RewardData reward)
    {
        kept.Reward = reward;
        kept.Promise.reward = reward.ToText();
        storage.Save(true);
    }

    private void OnHarvestRewardCollected(HarvestRewardCollectedSignal signal)
    {
        switch (signal.RewardType)
        {
            case PinballRewardType.Wheat:
                levelManager.AddRoundScore(signal.Amount);
                break;
            case PinballRewardType.Egg:
                Saved.collectedEggs += signal.Amount;
                break;
            case PinballRewardType.Sickle:
                Saved.collectedSickles += signal.Amount;
                break;
            case PinballRewardType.Ball:
                pinball.AddBalls(signal.Amount, HarvestSource, canExceed: true);
                break;
        }

        if (signal.RewardType == PinballRewardType.Wheat)
            labels.Show(signal.Position, signal.Amount);
        _pendingUIHarvestRewardsCount++;
        particles.Emit(signal.RewardType, signal.Position, ParticlesOfHarvest, () =>
        {
            _pendingUIHarvestRewardsCount--;
            ShowArrival(signal.RewardType, signal.Amount);
        });
    }

    private void OnTokenFilled(TokenFilledSignal signal)
    {
        var reward = rewards.Grow(signal.Reward);
        var promise = rewards.Promise(reward, TokenSource, isWait: true);
        var kind = signal.TokenType == CurrencyType.Tool ? PinballRewardType.Tool : PinballRewardType.Seed;
        particles.Emit(kind, signal.Position, Math.Clamp(reward.GetAmount(), 1, MostParticles), () => rewards.Grant(promise));
    }

    // Won or bought elsewhere; it is given already.
    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward is { type: RewardType.Pinball, pinball.amount: > 0 })
            particles.Emit(signal.reward.pinball.type, Screen.Centre, ParticlesOfHarvest);
    }

    private void ShowArrival(PinballRewardType type, int amount)
    {
        if (type == PinballRewardType.Wheat)
            scoreController.AddScore(amount);
        else if (type == PinballRewardType.Egg)
            signalBus.Fire(new EggCollectedSignal(amount));
        else if (type == PinballRewardType.Sickle)
            signalBus.Fire(new SickleCollectedSignal(amount));
    }

    private async Task EndRound()
    {
        (_isProcessingRewards, _shownRewards) = (true, 0);
        try
        {
            await ShowRewards();
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            TobLogger.Exception(fault, "The rewards of a round couldn't be shown"); // the player has them all the same
        }

        _isProcessingRewards = false;
        signalBus.Fire<GiftAnimationFinishedSignal>();
    }

    private async Task ShowRewards()
    {
        var latest = loop.Time.Seconds + SecondsForHarvest;
        await loop.Waits.While(() => _pendingUIHarvestRewardsCount > 0 && loop.Time.Seconds < latest, board);
        await board.Seconds(SecondsBeforeRewards);

        PayFullBars(); // before the others: eggs that are shown now count for the next chest
        signalBus.Fire<GiftAnimationStartedSignal>();
        var all = _kept.OrderBy(kept => kept.Order).ToList();
        _kept.Clear();
        foreach (var kept in all)
            await Reveal(kept, isBanked: false);

        if (levelManager.RoundScore > 0)
            await scoreBanker.Bank();
        foreach (var reached in levelManager.CollectPendingMilestoneRewards())
            await Reveal(new(reached.Reward, reached.Promise, 1, default, levelProgressView.OriginOf(reached.Milestone)), isBanked: true);
    }

    /// <summary>What is left over stays in the bar.</summary>
    private void PayFullBars()
    {
        Pay(ref Saved.collectedSickles, settings.FertilizerMaxSickles, settings.FertilizerReward, PinballRewardType.Sickle, RevealOrder.FertilizerBar);
        Pay(ref Saved.collectedEggs, settings.ChickenMaxEggs, settings.ChickenReward, PinballRewardType.Egg, RevealOrder.ChickenBar);

        void Pay(ref int collected, int max, RewardData reward, PinballRewardType type, RevealOrder order)
        {
            var completed = collected / max;
            if (completed == 0)
                return;

            collected %= max;
            Keep(reward.Scale(completed), 1, order, particles.PlaceOf(type));
        }
    }

    private async Task Reveal(PinballQueuedReward kept, bool isBanked)
    {
        var isQuick = _shownRewards++ > 0;
        await vfx.PlayRewardVfx(kept.Origin, isQuick);
        if (kept.Reward.type != RewardType.RuneChest) // it shows itself
            await board.Scene.Popup<PinballRewardPopup>().ShowReward(kept.Reward, kept.Multiplier, isQuick);

        // Wheat joins that of the round, as long as that is not banked.
        var (type, amount) = kept.Reward.pinball;
        if (type == PinballRewardType.Wheat && !isBanked && rewards.Withdraw(kept.Promise))
            await CollectWheat(amount);
        else
            await rewards.Grant(kept.Promise);

        await board.Seconds(SecondsBetweenRewards);
    }

    private async Task CollectWheat(int amount)
    {
        levelManager.AddRoundScore(amount);
        var isThere = false;
        particles.Emit(PinballRewardType.Wheat, Screen.Centre, ParticlesOfHarvest, () => isThere = true);
        await loop.Waits.While(() => !isThere, board);
        scoreController.AddScore(amount);
    }
}

/// <summary>A reward that the player has, but has not seen yet.</summary>
/// <param name="multiplier">What the balls that won it have cost. It is part of the amount already.</param>
public sealed class PinballQueuedReward(RewardData reward, PendingReward promise, int multiplier, RevealOrder order, Vector2 origin)
{
    public RewardData Reward { get; set; } = reward;
    public PendingReward Promise => promise;
    public int Multiplier { get; set; } = multiplier;
    public RevealOrder Order => order;

    /// <summary>Where on the screen it was won.</summary>
    public Vector2 Origin => origin;
}

public enum RevealOrder
{
    MiddleGift,
    YellowZone,
    FertilizerBar,
    ChickenBar,
}
