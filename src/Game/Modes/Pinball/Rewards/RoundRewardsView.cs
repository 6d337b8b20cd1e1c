namespace Sproutmere.Pinball;

/// <summary>
/// Shows what balls have won. What holes and targets pay at once flies to where it is counted; the end of a round brings out one reward
/// after the other, then the wheat, then what the wheat has reached.
/// </summary>
public sealed class RoundRewardsView(ChickenRewardController eggs, FertilizerRewardController sickles) : Component
{
    private const int ParticlesOfHarvest = 3;
    private const int MostParticles = 20;
    private const float SecondsForHarvest = 2; // to land after the last ball
    private const float SecondsBeforeRewards = 0.5f;
    private const float SecondsBetweenRewards = 0.35f;

    private readonly List<PendingReward> _packs = []; // from targets: they would open over the rolling balls
    private PinballRewardManager _pinballRewards;
    private RewardManager _rewards;
    private PinballBoard _board;
    private ScoreController _scoreController;
    private ScoreBanker _scoreBanker;
    private LevelProgressView _level;
    private ParticleManager _particles;
    private FloatingRewardController _labels;
    private PinballRewardVfxController _vfx;
    private SignalBus _signalBus;
    private int _flyingHarvests;
    private int _shownRewards; // in this round

    public void ConstructServices(PinballRewardManager pinballRewards, RewardManager rewards, PinballBoard board, SignalBus signalBus) =>
        (_pinballRewards, _rewards, _board, _signalBus) = (pinballRewards, rewards, board, signalBus);

    public void ConstructViews(
        ScoreController scoreController, ScoreBanker scoreBanker, LevelProgressView level, ParticleManager particles,
        FloatingRewardController labels, PinballRewardVfxController vfx) =>
        (_scoreController, _scoreBanker, _level, _particles, _labels, _vfx) = (scoreController, scoreBanker, level, particles, labels, vfx);

    protected override void OnCreated()
    {
        _signalBus.Subscribe<HarvestRewardCollectedSignal>(OnHarvestRewardCollected);
        _signalBus.Subscribe<TokenFilledSignal>(OnTokenFilled);
        _signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        _signalBus.Subscribe<ActiveBallsZeroSignal>(_ => ShowRound().Forget());
    }

    private void OnHarvestRewardCollected(HarvestRewardCollectedSignal signal)
    {
        if (signal.RewardType == PinballRewardType.Wheat)
            _labels.Show(signal.Position, signal.Amount);
        _flyingHarvests++;
        _particles.Emit(signal.RewardType, signal.Position, ParticlesOfHarvest, () =>
        {
            _flyingHarvests--;
            ShowArrival(signal.RewardType, signal.Amount);
        });
    }

    private void OnTokenFilled(TokenFilledSignal signal)
    {
        var kind = signal.TokenType == CurrencyType.Tool ? PinballRewardType.Tool : PinballRewardType.Seed;
        var isPack = _rewards.Opens(signal.Reward.type);
        if (isPack)
            _packs.Add(signal.Promise);
        _particles.Emit(
            kind, signal.Position, Math.Clamp(signal.Reward.GetAmount(), 1, MostParticles), isPack ? null : () => _rewards.Grant(signal.Promise));
    }

    // Won or bought elsewhere; it is given already.
    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward is { type: RewardType.Pinball, pinball: { amount: > 0 } won })
            _particles.Emit(won.type, Screen.Centre, Math.Clamp(won.amount / 10, ParticlesOfHarvest, MostParticles));
    }

    private void ShowArrival(PinballRewardType type, int amount)
    {
        if (type == PinballRewardType.Wheat)
            _scoreController.AddScore(amount);
        else if (type == PinballRewardType.Egg)
            _signalBus.Fire(new EggCollectedSignal(amount));
        else if (type == PinballRewardType.Sickle)
            _signalBus.Fire(new SickleCollectedSignal(amount));
    }

    private async Task ShowRound()
    {
        _shownRewards = 0;
        try
        {
            var latest = Loop.Time.Seconds + SecondsForHarvest;
            await Loop.Waits.While(() => _flyingHarvests > 0 && Loop.Time.Seconds < latest, this);
            await this.Seconds(SecondsBeforeRewards);

            _signalBus.Fire<GiftAnimationStartedSignal>();
            await _rewards.Grant(_packs);
            _packs.Clear();
            while (_pinballRewards.TryTakeResult(out var result))
                await Show(result);
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            TobLogger.Exception(fault, "The rewards of a round couldn't be shown"); // the player has them all the same
        }

        _signalBus.Fire<GiftAnimationFinishedSignal>();
    }

    private async Task Show(PinballRoundResult result)
    {
        foreach (var (i, gift) in result.Gifts.Index())
        {
            if (i > 0)
                await this.Seconds(SecondsBetweenRewards);
            RoundBar bar = gift.Order switch { RevealOrder.ChickenBar => eggs, RevealOrder.FertilizerBar => sickles, _ => null };
            bar?.ShowCollected(); // it has paid
            await Reveal(gift.Reward, gift.Multiplier, bar?.Attractor.Object.ScreenPoint ?? _board.Map.OriginOf(gift.Hole));
            if (gift.Promise != null)
                await _rewards.Grant(gift.Promise);
            else
                await Collect(gift.Reward.pinball);
        }

        if (result.Wheat > 0)
            await _scoreBanker.Bank(result.Wheat);
        foreach (var (i, reached) in result.Milestones.Index())
        {
            if (i > 0)
                await this.Seconds(SecondsBetweenRewards);
            await Reveal(reached.Reward, 1, _level.OriginOf(reached.Milestone));
            await _rewards.Grant(reached.Promise);
        }
    }

    private async Task Reveal(RewardData reward, int multiplier, Vector2 origin)
    {
        var isQuick = _shownRewards++ > 0;
        await _vfx.PlayRewardVfx(origin, isQuick);
        if (reward.type != RewardType.RuneChest) // it shows itself
            await Scene.Popup<PinballRewardPopup>().ShowReward(reward, multiplier, isQuick);
    }

    private async Task Collect(RewardPinballData reward)
    {
        var isThere = false;
        _particles.Emit(reward.type, Screen.Centre, ParticlesOfHarvest, () => isThere = true);
        await Loop.Waits.While(() => !isThere, this);
        ShowArrival(reward.type, reward.amount);
    }
}
