namespace Sproutmere;

/// <summary>
/// Sometimes adds an extra card to the offer: a copy of a plant on the board, at its merge level, for an ad. Once it is paid for, it
/// stays until the player has planted it, whatever becomes of the other cards.
/// </summary>
public sealed class StoreSelectionRVController : Component
{
    private const float PaidHotScale = 0.92f;

    private readonly StoreSelectionRVSettings _settings = StoreSelectionRVSettings.Read();
    private readonly PlaceableItemView _itemView = PlaceableItemView.Template();
    private SceneObject _hotVisual;
    private RewardedAdCostVisual _cost;

    private PlaceableSelectionPopup _offer;
    private DragDropController _dragDropController;
    private StageManager _stageManager;
    private Advertisement _advertisement;
    private int _offersWithout = 1; // since the last of these cards
    private int _shownCount;
    private bool _isBossWaveForced;
    private bool _isPaid;
    private bool _isInHand;

    /// <summary>The card that was paid for and isn't planted yet, or null.</summary>
    public PlaceableSettings PaidCard => _isPaid ? _itemView.Settings : null;

    /// <param name="scale">Of the other cards.</param>
    public static StoreSelectionRVController Template(float scale) => Ui.View<StoreSelectionRVController>(extra => Ui.Scaled(scale, Ui.Area(
        extra._hotVisual = Ui.Area(Ui.Rays(430, Color.Parse("#FFD24A").WithAlpha(0.7f))),
        extra._itemView,
        (extra._cost = Ui.AdCost(56)).At(bottom: -30)).Size(240, 310)).Hidden());

    public void Construct(
        PlaceableSelectionPopup offer, DragDropController dragDropController, StageManager stageManager, Advertisement advertisement,
        ChapterManager chapterManager, SegmentationConfigProvider segmentation, SignalBus signalBus)
    {
        _offer = offer;
        _dragDropController = dragDropController;
        _stageManager = stageManager;
        _advertisement = advertisement;
        _cost.Ad = RewardedAdUnits.STORE_SELECTION_ITEM;
        if (segmentation.StoreSelectionItemRVEnabled && chapterManager.EndlessLevelIndex >= _settings.activisionLevel)
            offer.OnSetupCall += CheckActivateConditions;
        dragDropController.OnPlaced += OnPlaced;
        dragDropController.OnReverted += OnReverted;
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _itemView.OnClicked += _ => OnPressed();
    }

    /// <param name="prefersHot">Prefers a plant with a high merge level.</param>
    public void Show(bool prefersHot)
    {
        var plants = _stageManager.ActiveStage.SlotsManagers.SelectMany(board => board.GetPlants()).Select(plant => plant.Settings).ToList();
        var hot = plants.FindAll(IsHot);
        if (prefersHot && hot.Count > 0)
            plants = hot;
        if (plants.Count == 0)
            return;

        _offersWithout = 0;
        _shownCount++;
        Show(plants.GetWeightedRandom(plant => plant.mergeLevel + 1), isPaid: false);
    }

    /// <summary>Shows a card again that was paid for before the battle was continued.</summary>
    public void ShowPaid(PlaceableSettings card) => Show(card, isPaid: true);

    private void Show(PlaceableSettings card, bool isPaid)
    {
        _isInHand = false;
        _offer.HasExtraCard = Object.Active = true;
        _itemView.Setup(card);
        _hotVisual.Active = IsHot(card);
        SetPaid(isPaid);
    }

    private void SetPaid(bool isPaid)
    {
        _isPaid = isPaid;
        _cost.Object.Active = !isPaid;
        _hotVisual.Transform.LocalScale = new(isPaid ? PaidHotScale : 1);
    }

    private void CheckActivateConditions()
    {
        if (_isPaid)
            return;

        _offer.HasExtraCard = Object.Active = false;
        var stage = (StageController)_stageManager.ActiveStage;
        if (stage.WaveIndex < _settings.activisionWave - 1)
            return;

        var isForced = _settings.bossActivision && !_isBossWaveForced && stage.Settings.waves.GetClamped(stage.WaveIndex).HasBoss();
        if (!isForced && _shownCount >= _settings.maxShownCount)
            return;

        _offersWithout++;
        _isBossWaveForced |= isForced;
        if (isForced || _offersWithout >= _settings.forceRVViewStoreCount || Loop.Random.Chance(_settings.activisionRate / 100f))
            Show(prefersHot: isForced);
    }

    private void OnPressed()
    {
        if (_isPaid)
            Take();
        else if (PopupManager.Instance.Front == _offer && !Loop.Pointer.IsAnswered) // or the press only closes a bubble
            _advertisement.ShowRewarded(RewardedAdUnits.STORE_SELECTION_ITEM, "gameplay_store", OnAdResolved);
    }

    private void OnAdResolved(bool isSeen, string message)
    {
        if (!isSeen)
        {
            Toast.Show(message);
            return;
        }

        SetPaid(true);
        _stageManager.ActiveStage.Save();
        if (Loop.Input.IsHeld)
            Take(); // no ad came between
    }

    private void Take()
    {
        if (!_dragDropController.TryFreeHand())
            return;

        _isInHand = true;
        _itemView.SetHiddenState(true);
        _dragDropController.ActivatePlaceable(_itemView.Settings);
    }

    private void OnPlaced()
    {
        if (_isInHand)
            _hotVisual.Active = _isInHand = _isPaid = false;
    }

    private void OnReverted()
    {
        if (!_isInHand)
            return;

        _isInHand = false;
        _itemView.SetHiddenState(false);
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state == WaveState.Playing)
            _isBossWaveForced = false;
    }

    private bool IsHot(PlaceableSettings plant) => plant.mergeLevel + 1 >= _settings.hotViewLevel;
}

public sealed record StoreSelectionRVSettings
{
    /// <summary>The player's level from which there are such cards.</summary>
    [AtLeast(1)] public int activisionLevel { get; init; } = 6;

    /// <summary>The first wave, from 1.</summary>
    [AtLeast(1)] public int activisionWave { get; init; } = 3;

    /// <summary>The chance for an offer to have one, in percent.</summary>
    [Between(0, 100)] public int activisionRate { get; init; } = 20;

    /// <summary>After this many offers without one, the next is sure to have one.</summary>
    [AtLeast(1)] public int forceRVViewStoreCount { get; init; } = 8;

    /// <summary>In a stage.</summary>
    [AtLeast(0)] public int maxShownCount { get; init; } = 2;

    /// <summary>From this merge level on, counted from 1, the card is highlighted.</summary>
    [AtLeast(1)] public int hotViewLevel { get; init; } = 4;

    /// <summary>Whether there is always one before a boss.</summary>
    public bool bossActivision { get; init; } = true;

    public static StoreSelectionRVSettings Read() => Settings.Read<StoreSelectionRVSettings>("advert-plant");
}
