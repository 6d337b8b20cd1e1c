namespace Sproutmere;

/// <summary>
/// The cards of this match. The player can buy each of them as often as the coins allow; a copy is paid when it stands on the field.
/// The first two cards come from the drafts, others from perks.
/// </summary>
public sealed class EndlessDeck : IEndlessPerks
{
    public const int Size = 5;

    private readonly List<PlaceableSettings> _cards = [];
    private readonly StageManager _stageManager;
    private readonly SoldierManager _soldierManager;
    private readonly SprinklerManager _sprinklerManager;
    private readonly CurrencyManager _currencyManager;
    private readonly TimeManager _timeManager;
    private readonly DragDropController _dragDropController;
    private readonly EndlessCoinHandler _coinHandler;
    private readonly EndlessModeSettings _settings;
    private PlaceableSettings _selected; // in the player's hand, not paid yet

    public EndlessDeck(
        StageManager stageManager, SoldierManager soldierManager, SprinklerManager sprinklerManager, CurrencyManager currencyManager,
        TimeManager timeManager, DragDropController dragDropController, EndlessCoinHandler coinHandler, EndlessModeSettings settings,
        SignalBus signalBus)
    {
        _stageManager = stageManager;
        _soldierManager = soldierManager;
        _sprinklerManager = sprinklerManager;
        _currencyManager = currencyManager;
        _timeManager = timeManager;
        _dragDropController = dragDropController;
        _coinHandler = coinHandler;
        _settings = settings;
        dragDropController.OnPlaced += PayForSelected;
        signalBus.Subscribe<PlaceableDroppedSignal>(OnDropped);
    }

    public event Action<PlaceableSettings> OnCardAdded;

    public IReadOnlyList<PlaceableSettings> Cards => _cards;

    public IReadOnlyList<SoldierType> Heroes => [.. _cards.Where(card => card.type == PlaceableType.Plant).Select(card => card.soldierType)];

    private bool HasEmpty => _cards.Count < Size;

    // A farm takes only one kind of sprinkler, so each kind needs a farm of its own. Those that stand nowhere yet come first.
    private bool HasRoomForSprinkler
    {
        get
        {
            var slots = _stageManager.ActiveStage.SlotsManagers
                .Where(board => !board.BaseController.IsDestroyed).SelectMany(board => board.GetSprinklerSlots()).ToArray();
            var placed = slots.Where(slot => slot.SlottedPlaceable.Exists()).Select(slot => slot.SlottedPlaceable.Settings.sprinklerType).ToArray();
            var waiting = _cards.Count(card => card.type == PlaceableType.Sprinkler && !placed.Contains(card.sprinklerType));
            return slots.Length - placed.Length > waiting;
        }
    }

    public IReadOnlyList<SoldierType> GetOfferableSoldiers() =>
        HasEmpty ? [.. _soldierManager.GetUnlockeds().Except(_cards.Select(card => card.soldierType))] : [];

    // The last place is for a hero, because the player can take one together with a sprinkler.
    public IReadOnlyList<SprinklerType> GetOfferableSprinklers() =>
        _cards.Count < Size - 1 && HasRoomForSprinkler ? [.. _sprinklerManager.GetUnlockeds().Except(_cards.Select(card => card.sprinklerType))] : [];

    /// <summary>What the player has and could begin with, of one kind. Heroes without ordinary attacks can't hold the field alone.</summary>
    public IReadOnlyList<PlaceableSettings> GetFirstCards(PlaceableType type) => type == PlaceableType.Plant
        ? [.. GetOfferableSoldiers().Select(_soldierManager.Repository.GetPlaceableSetting).Where(plant => !plant.soldierSettings.special.IsOnlyAttack)]
        : [.. GetOfferableSprinklers().Select(_sprinklerManager.GetSettings)];

    public void AddDeckItem(SoldierType hero) => AddDeckItem(_soldierManager.Repository.GetPlaceableSetting(hero));

    public void AddDeckItem(SprinklerType sprinkler) => AddDeckItem(_sprinklerManager.GetSettings(sprinkler));

    public void AddDeckItem(PlaceableSettings card)
    {
        _cards.Add(card);
        OnCardAdded?.Invoke(card);
    }

    public void AddCoinProductionAmountPerk(int coins) => _coinHandler.AddCoinProductionAmountPerk(coins);

    public void AddCoinProductionSpeedPerk(float seconds) => _coinHandler.AddCoinProductionSpeedPerk(seconds);

    public bool CanPay(PlaceableSettings card) => _currencyManager.Has(CurrencyType.Coin, card.endlessCost);

    /// <summary>The share of the price that is still missing, if the coins on their way are counted.</summary>
    public float GetMissingShare(PlaceableSettings card)
    {
        var coins = _currencyManager.Get(CurrencyType.Coin) + _coinHandler.Ratio * _coinHandler.CoinProduction;
        return Math.Clamp(1 - coins / card.endlessCost, 0, 1);
    }

    /// <summary>Puts a copy of a card into the player's hand. Sprinklers give him more time, because there is only one place for them.</summary>
    public void Select(PlaceableSettings card)
    {
        if (!_dragDropController.TryFreeHand())
            return;

        if (card.type == PlaceableType.Sprinkler)
            _timeManager.SlowDown(_settings.TimeScaleWhenSprinkler);
        _selected = card;
        _dragDropController.ActivatePlaceable(card);
    }

    // Plants that are merged on the board come through the same hand, but cost nothing.
    private void PayForSelected()
    {
        if (_selected == null)
            return;

        var name = _selected.type == PlaceableType.Sprinkler ? $"{_selected.sprinklerType}" : $"{_selected.soldierType}";
        _currencyManager.Remove(CurrencyType.Coin, _selected.endlessCost, ResourceInfo.Sink(ResourceSink.PlantPlacement, name));
    }

    private void OnDropped(PlaceableDroppedSignal _)
    {
        _selected = null;
        _timeManager.ApplyTimeScale();
    }
}
