namespace Sproutmere;

/// <summary>Gives perks access to the player's side of the battle and to the services that they need.</summary>
public sealed class PerkBlackboard(
    StageManager stageManager, SignalBus signalBus, CurrencyManager currencyManager, GameLoop loop,
    ExpManager expManager = null, RerollController rerollController = null, IEndlessPerks endless = null)
{
    public SignalBus SignalBus => signalBus;
    public CurrencyManager CurrencyManager => currencyManager;

    /// <summary>Null in modes without run levels.</summary>
    public ExpManager ExpManager => expManager;

    /// <summary>Null in modes without offers.</summary>
    public RerollController RerollController => rerollController;

    /// <summary>Null in modes without it.</summary>
    public IEndlessPerks Endless => endless;

    public Randomness Random => loop.Random;

    // On those of a fallen farm, nothing grows any more.
    private IEnumerable<SlotsManager> StandingBoards => GetSlotManagers().Where(board => !board.BaseController.IsDestroyed);

    public Battle GetActiveStage() => stageManager.ActiveStage;

    public IReadOnlyList<SlotsManager> GetSlotManagers() => GetActiveStage().SlotsManagers;

    public IReadOnlyList<BaseController> GetPlayerBaseControllers() => GetActiveStage().Bases;

    public IReadOnlyList<PlayerController> GetActivePlayerSoldiers() => GetActiveStage().PlayerSoldiers;

    public IEnumerable<HealthTarget> GetPlayerHealthTargets() => GetPlayerBaseControllers().Select(farm => farm.HealthTarget);

    /// <summary>The plants that no blocker holds down, board by board.</summary>
    public IEnumerable<PlaceablePlant> GetPlants() => StandingBoards.SelectMany(board => board.GetPlants());

    public IEnumerable<SprinklerSlot> GetSprinklerSlots() => GetSlotManagers().SelectMany(board => board.GetSprinklerSlots());

    public IEnumerable<IBlocker> GetActiveBlockers() => StandingBoards.SelectMany(board => board.GetActiveBlockers());
}
