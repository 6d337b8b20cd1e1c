namespace Sproutmere.Pinball;

/// <summary>The player's balls. Those from the farm, from gifts and from the shop arrive here, whether or not the mode is open.</summary>
public sealed class BallStock(PinballSettings settings, IStorage storage, SignalBus signalBus) : IInitializable, IRewardTaker
{
    public int Count => Saved.currentBall < 0 ? settings.MaxBall : Saved.currentBall;

    public IReadOnlyList<RewardType> Takes => [RewardType.Pinball];

    private PinballStorage Saved => storage.Data.pinball ??= new();

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(signal =>
    {
        if (signal.reward is { type: RewardType.Pinball, pinball: { type: PinballRewardType.Ball } balls })
            Add(balls.amount);
    });

    /// <summary>A full stock needs no more, unless nobody has played with it yet.</summary>
    public bool CanUse(RewardData reward) => reward.pinball.type == PinballRewardType.Ball && Saved.currentBall < settings.MaxBall;

    public void Add(int balls)
    {
        Saved.currentBall = Count + balls;
        storage.Save(true);
    }
}
