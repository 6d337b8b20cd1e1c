namespace Sproutmere.Pinball;

/// <summary>Draws a surprise for each ball, which the player sees at the end of the round.</summary>
public sealed class YellowZone : DeathZone
{
    private readonly Label _text = Ui.Label("", 34);
    private PinballRewardManager _rewardManager;
    private PinballSettings _settings;

    public void Construct(PinballRewardManager rewardManager, PinballSettings settings) =>
        (_rewardManager, _settings) = (rewardManager, settings);

    protected override void Build() => this.With(_text.Put(0, GiftHeight));

    protected override void Pay(Ball ball)
    {
        Keep(_settings.yellowZoneRewards.GetWeightedRandomReward(BallManager.Random));
        if (Data.hasSecondaryReward)
            Keep(new() { type = RewardType.Pinball, pinball = new(Data.secondaryType, Data.secondaryAmount) });

        void Keep(RewardData reward) => _rewardManager.Keep(reward, ball.Multiplier, RevealOrder.YellowZone, Origin);
    }

    protected override void Refresh(bool animate)
    {
        _text.Text = $"x{BallManager.CurrentMultiplier * Data.amount}";
        if (animate)
            Punch(_text);
    }
}
