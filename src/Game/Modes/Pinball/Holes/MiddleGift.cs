namespace Sproutmere.Pinball;

/// <summary>Holds one gift a round, which grows with every ball that falls in.</summary>
public sealed class MiddleGift : DeathZone
{
    private readonly Label _ballCountText = Ui.Label("", 50);
    private PinballRewardManager _rewardManager;
    private PinballSettings _settings;
    private RewardData _selectedReward;
    private PinballQueuedReward _gift;
    private int _enteredBallCount;

    public void Construct(PinballRewardManager rewardManager, PinballSettings settings) =>
        (_rewardManager, _settings) = (rewardManager, settings);

    protected override void Build() => this.With(_ballCountText.Put(0, -62));

    protected override void OnStarted() => SignalBus.Subscribe<GiftAnimationStartedSignal>(_ =>
    {
        (_gift, _enteredBallCount) = (null, 0);
        _ballCountText.Text = "";
    });

    protected override void Pay(Ball ball)
    {
        if (_gift == null)
        {
            _selectedReward = _settings.middleGiftRewards.GetWeightedRandomReward(BallManager.Random);
            _gift = _rewardManager.Keep(_selectedReward, ball.Multiplier, RevealOrder.MiddleGift, Origin);
        }
        else
            _rewardManager.Raise(_gift, _selectedReward, _gift.Multiplier + ball.Multiplier);

        _ballCountText.Text = $"x{++_enteredBallCount}";
        Punch(_ballCountText);
        Transform.KillTweens();
        Transform.LocalScale = Vector2.One;
        Transform.PunchScale(new Vector2(0.12f, -0.1f), 0.35f);
    }
}
