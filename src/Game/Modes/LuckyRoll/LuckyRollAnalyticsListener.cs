namespace Sproutmere.LuckyRoll;

/// <summary>Reports where dice come from and what the treasury pays out.</summary>
public sealed class LuckyRollAnalyticsListener(SignalBus signalBus, Analytics analytics, DiceManager dice, ChapterManager chapters) : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<DiceChangedSignal>(signal => analytics.ResourceFlow(
            new(NameOf(signal.type), signal.value, dice.GetDiceAmount(signal.type), signal.resourceInfo)));
        signalBus.Subscribe<TreasuryReleasedSignal>(signal => analytics.GachaRoll(new(
            chapters.EndlessLevelIndex,
            quantity: new()
            {
                [NameOf(DiceType.Default)] = dice.GetDiceAmount(DiceType.Default),
                [NameOf(DiceType.Golden)] = dice.GetDiceAmount(DiceType.Golden),
            },
            type: "Treasury", source: "LuckyRoll", payment: null, cost: 0, analytics.GetRewardList(signal.Rewards), pity_points: 0)));
    }

    private static string NameOf(DiceType type) => $"Dice_{type}";
}
