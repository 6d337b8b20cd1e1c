using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>The pass of the league. Each match that is won there takes it further.</summary>
public sealed class PvPPassManager(
    PvPPassSettings settings, RewardManager rewardManager, PurchaseService store, Analytics analytics, IStorage storage,
    SignalBus signalBus, GameLoop loop, GameModeManager gameModes)
    : SeasonPassManager(settings, rewardManager, store, analytics, storage, signalBus, loop), IInitializable
{
    private readonly IStorage _storage = storage;
    private readonly SignalBus _signalBus = signalBus;

    public override IReadOnlyList<PassTicket> Tickets { get; } =
        [new(PassTrack.Premium, InAppPurchaseProductType.PvPPass, "icons/pass/pvp", Rarity.Rare)];

    protected override InAppPurchaseProductCategory Category => InAppPurchaseProductCategory.PvPPass;
    protected override string AnalyticsPrefix => "pvp_bp";
    protected override BattlePassStorage State => _storage.Data.pvpPass;
    protected override ResourceFrom ResourceSource => ResourceFrom.PvPPass;
    protected override bool IsUnlocked => gameModes.IsActive(GameMode.PvP);

    public void Initialize() => _signalBus.Subscribe<StageEndedSignal>(OnStageEnded);

    // Not later, with the result: the player may close the game before it appears.
    private void OnStageEnded(StageEndedSignal signal)
    {
        if (signal.win && GameManager.Mode.HasFlag(GameMode.PvP))
            AddPoints(BattlePassPointEventType.LevelWin);
    }
}

public sealed record PvPPassSettings : PassSettings
{
    public PvPPassSettings() => (battlePassTitleKey, battlePassDescriptionKey) = (pvp_pass_title, pvp_pass_description);

    public static PvPPassSettings Read() => Settings.Read<PvPPassSettings>("pvp-pass");

    public static IEnumerable<ContentFault> FindFaults() =>
        Read().FindFaults("data/pvp-pass.json", PassTrack.Free, PassTrack.Premium);
}
