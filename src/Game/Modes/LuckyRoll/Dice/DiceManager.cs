namespace Sproutmere.LuckyRoll;

/// <summary>Keeps the player's dice. They also come in when the board is closed.</summary>
public sealed class DiceManager(LuckyRollSettings settings, LuckyRollManager luckyRoll, IStorage storage, SignalBus signalBus, Clock clock)
    : IInitializable, IRewardTaker
{
    public IReadOnlyList<RewardType> Takes => [RewardType.Dice];

    private DiceStorage Saved => storage.Data.luckyRoll.diceStorage;

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);

    /// <summary>Before the board opens, nobody needs to buy dice.</summary>
    public bool CanUse(RewardData reward) => luckyRoll.IsActivated;

    public int GetDiceAmount(DiceType type) => type == DiceType.Golden ? Saved.goldenAmount : Saved.normalAmount;

    /// <param name="amount">Below 0 for dice that are rolled.</param>
    public void ChangeDiceAmount(int amount, DiceType type, ResourceInfo resourceInfo)
    {
        if (type == DiceType.Golden)
            Saved.goldenAmount += amount;
        else
            Saved.normalAmount += amount;
        storage.SaveSoon();
        signalBus.Fire(new DiceChangedSignal(amount, type, resourceInfo));
    }

    /// <summary>Gives the player the dice to begin with, once.</summary>
    public void SetInitialDices()
    {
        if (Saved.isInitialized)
            return;

        (Saved.isInitialized, Saved.lastGift) = (true, clock.Today);
        foreach (var reward in settings.InitialDice)
            ChangeDiceAmount(reward.dice.amount, reward.dice.type, ResourceInfo.Source(ResourceFrom.LuckyRoll, "Initial"));
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.Dice)
            ChangeDiceAmount(signal.reward.dice.amount, signal.reward.dice.type, signal.resourceInfo);
    }
}
