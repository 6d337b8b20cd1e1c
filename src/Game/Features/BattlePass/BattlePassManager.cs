using Sproutmere.LuckyDefense;
using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The pass of the whole game: missions and won battles bring its points, except those of the league.</summary>
public sealed class BattlePassManager(
    BattlePassSettings settings, RewardManager rewardManager, PurchaseService store, Analytics analytics, IStorage storage,
    SignalBus signalBus, GameLoop loop, ChapterManager chapters, FirstLevels firstLevels)
    : SeasonPassManager(settings, rewardManager, store, analytics, storage, signalBus, loop), IInitializable
{
    private readonly IStorage _storage = storage;
    private readonly SignalBus _signalBus = signalBus;

    public override IReadOnlyList<PassTicket> Tickets { get; } =
    [
        new(PassTrack.Premium, InAppPurchaseProductType.BattlePass, "icons/pass/battle", Rarity.Epic),
        new(PassTrack.Ultimate, InAppPurchaseProductType.BattlePassUltimate, "icons/pass/ultimate", Rarity.Legendary),
    ];

    protected override InAppPurchaseProductCategory Category => InAppPurchaseProductCategory.BattlePass;
    protected override string AnalyticsPrefix => "bp";
    protected override BattlePassStorage State => _storage.Data.battlePass;
    protected override ResourceFrom ResourceSource => ResourceFrom.BattlePass;
    protected override bool IsUnlocked => chapters.EndlessLevelIndex >= firstLevels.BattlePass;

    public void Initialize()
    {
        _signalBus.Subscribe<StageEndedSignal>(signal => OnBattleEnded(signal.win));
        _signalBus.Subscribe<DefenseEndedSignal>(signal => OnBattleEnded(signal.IsWon));
        _signalBus.Subscribe<MissionCompletedSignal>(OnMissionCompleted);
    }

    // Not later, with the result: the player may close the game before it appears.
    private void OnBattleEnded(bool isWon)
    {
        if (isWon && !GameManager.Mode.HasFlag(GameMode.PvP))
            AddPoints(BattlePassPointEventType.LevelWin);
    }

    private void OnMissionCompleted(MissionCompletedSignal signal)
    {
        if (signal.Manager is DailyMissionsManager)
            AddPoints(BattlePassPointEventType.DailyTask);
        else if (signal.Manager is WeeklyMissionsManager)
            AddPoints(BattlePassPointEventType.WeeklyTask);
    }
}

public sealed record BattlePassSettings : PassSettings
{
    public BattlePassSettings() => (battlePassTitleKey, battlePassDescriptionKey) = (battle_pass_title, battle_pass_description);

    public static BattlePassSettings Read() => Settings.Read<BattlePassSettings>("battle-pass");

    public static IEnumerable<ContentFault> FindFaults() =>
        Read().FindFaults("data/battle-pass.json", PassTrack.Free, PassTrack.Premium, PassTrack.Ultimate);
}
