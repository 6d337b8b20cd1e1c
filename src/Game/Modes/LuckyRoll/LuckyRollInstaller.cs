namespace Sproutmere.LuckyRoll;

/// <summary>What the whole game knows of the dice board.</summary>
public sealed class LuckyRollInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(LuckyRollSettings.Read());
        bindings.Single<LuckyRollManager>();
        bindings.Single<LuckyRollWeek>();
        bindings.Single<DiceManager>();
        bindings.Single<DailyDice>();
        bindings.Single<LuckyRollAnalyticsListener>();
    }
}

/// <summary>Start here: the rules of the board, in the order in which they start.</summary>
public sealed class LuckyRollSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single(LuckyRollMap.Read);
        bindings.Single<TileManager>();
        bindings.Single<BoardController>();
        bindings.Single<TreasuryManager>();
        bindings.Single<DiceProgress>();
        bindings.Single<BoardMatchController>();
        bindings.Single<ShopManager>();
    }
}
