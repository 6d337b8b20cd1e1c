namespace Sproutmere;

/// <summary>Gives perks access to the player's side of the battle and to the services that they need.</summary>
public sealed class PerkBlackboard(
    StageManager stageManager, SignalBus signalBus, ExpManager expManager, CurrencyManager currencyManager,
    RerollController rerollController, GameLoop loop)
{
    public SignalBus SignalBus => signalBus;
    public ExpManager ExpManager => expManager;
    public CurrencyManager CurrencyManager => currencyManager;
    public RerollController RerollController => rerollController;
    public Randomness Random => loop.Random;

    public StageController GetActiveStage() => stageManager.ActiveStage;

    public IReadOnlyList<SlotsManager> GetSlotManagers() => GetActiveStage().SlotsManagers;

    public IReadOnlyList<BaseController> GetPlayerBaseControllers() => GetActiveStage().Bases;

    public IReadOnlyList<PlayerController> GetActivePlayerSoldiers() => GetActiveStage().PlayerSoldiers;

    public IEnumerable<HealthTarget> GetPlayerHealthTargets() => GetPlayerBaseControllers().Select(farm => farm.HealthTarget);

    /// <summary>The plants that no blocker holds down, board by board.</summary>
    public IEnumerable<PlaceablePlant> GetPlants() => GetSlotManagers().SelectMany(board => board.GetPlants());

    public IEnumerable<SprinklerSlot> GetSprinklerSlots() => GetSlotManagers().SelectMany(board => board.GetSprinklerSlots());

    public IEnumerable<IBlocker> GetActiveBlockers() => GetSlotManagers().SelectMany(board => board.GetActiveBlockers());
}
