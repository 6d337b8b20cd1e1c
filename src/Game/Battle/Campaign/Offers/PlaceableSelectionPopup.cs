using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The offer before each wave: what can be placed on the farm, other cards for coins, and the button to fight. It warns new
/// players once when they are about to leave something unused.
/// </summary>
public sealed class PlaceableSelectionPopup : IPopup, ISceneService
{
    public const int CardCount = 4; // of every offer

    private const float CardSize = 0.91f;
    private const float SizeWithExtra = 0.83f;
    private const float SecondsBetweenCards = 0.05f;
    private const float FadeSeconds = 0.25f;
    private const float DragAlpha = 0.35f; // of the cards while one is in hand
    private const int LastLevelWithHints = 3; // of the player

    private readonly PlaceableItemView[] _views = [.. Enumerable.Range(0, CardCount).Select(_ => PlaceableItemView.Template())];
    private Row _cardRow;
    private Group _cards;
    private SceneObject _fight;
    private BaseButton _fightButton;
    private SceneObject _fightRays;
    private Tween _breathing;
    private PriceButton _rerollButton;
    private TimeToSee _timeToSeeOthers;
    private SceneObject _rerollRays;
    private SceneObject _hint;
    private LocalizedRichText _hintText;
    private SceneObject _rerollArrow;
    private HammerButton _hammerButton;

    private SignalBus _signalBus;
    private DragDropController _dragDropController;
    private RerollController _rerollController;
    private CurrencyManager _currencyManager;
    private ChapterManager _chapterManager;
    private StageManager _stageManager;
    private MergeHintManager _mergeHintManager;
    private IStorage _storage;
    private HammerManager _hammer;
    private ShovelManager _shovel;
    private FirstLevels _firstLevels;
    private StoreSelectionRVController _extra;
    private PlaceableItemView _selectedView;
    private bool _tutorialState;

    public event Action OnStartClick;

    /// <summary>A new offer is shown.</summary>
    public event Action OnSetupCall;

    public event Action<RerollType> OnRerollClick;

    /// <summary>Makes room for an extra card: all cards become a little smaller.</summary>
    internal bool HasExtraCard { set => _cardRow.Transform.LocalScale = new(value ? SizeWithExtra : 1); }

    protected internal override bool IsPartOfScene => true;

    protected override AudioType ShowSound => AudioType.Undefined; // each new offer has one

    /// <summary>For lessons that point at them.</summary>
    internal BaseButton FightButton => _fightButton;

    internal BaseButton RerollButton => _rerollButton;

    private TutorialStorage Told => _storage.Data.tutorial;
    private int PlayerLevel => _chapterManager.EndlessLevelIndex;
    private bool HasGems => PlayerLevel >= _firstLevels.BattleGems;

    private IEnumerable<PlaceableItemView> VisibleViews => _views.Where(view => !view.IsHidden);

    public static SceneObject Template() => Ui.Overlay<PlaceableSelectionPopup>(popup =>
    [
        popup.Tray = Ui.Area(
            Ui.Image("ui/tray").At(bottom: -40).Solid(),
            popup._cards = Ui.Group(
                popup._cardRow = Ui.Row(32, [
                    .. popup._views.Select(view => Ui.Scaled(CardSize, view)),
                    popup._extra = StoreSelectionRVController.Template(CardSize)]).CentreAt(540, 1588),
                popup._rerollRays = Ui.Rays(420, Color.White.WithAlpha(0.5f)).CentreAt(180, 1832).Hidden(),
                popup._fightRays = Ui.Rays(900, Color.White.WithAlpha(0.5f)).CentreAt(705, 1832).Hidden(),
                popup._rerollButton = Ui.RerollButton().Size(300, 132).CentreAt(180, 1832)
                    .Also(new LanguageListener(popup.UpdateRerollCost)).Also(popup._timeToSeeOthers = new TimeToSee()),
                popup._rerollArrow = Ui.Image("icons/tutorial/arrow").Size(120).CentreAt(180, 1706)
                    .Also(new UIArrowAnimation()).Hidden(),
                popup._fight = Ui.Area(
                    popup._fightButton = Ui.Button(Ui.Label(fight, 64), icon: "icons/sword").Fill()).Size(690, 132).CentreAt(705, 1832)
                    .Also(new TimeToSee()))),
        (popup._hammerButton = new HammerButton(popup.HasUnplacedPlant)).CentreAt(860, 1320),
        new ShovelButton().CentreAt(996, 1320),
        popup._hint = Ui.Row(0, (popup._hintText = Ui.Sentence(place_everything_info, 40)).On("icons/ui/bubble", new(54, 40, 54, 54)))
            .CentreAt(540, 1280).Hidden(),
    ]);

    public void Construct(
        SignalBus signalBus, DragDropController dragDropController, RerollController rerollController,
        CurrencyManager currencyManager, ChapterManager chapterManager, StageManager stageManager, MergeHintManager mergeHintManager,
        IStorage storage, HammerManager hammer, ShovelManager shovel, FirstLevels firstLevels)
    {
        _signalBus = signalBus;
        _dragDropController = dragDropController;
        _rerollController = rerollController;
        _currencyManager = currencyManager;
        _chapterManager = chapterManager;
        _stageManager = stageManager;
        _mergeHintManager = mergeHintManager;
        _storage = storage;
        _hammer = hammer;
        _shovel = shovel;
        _firstLevels = firstLevels;
    }

    /// <summary>Shows a new offer, with a card for each item.</summary>
    public void SetupForLevel(IReadOnlyList<PlaceableSettings> placeables)
    {
        HideHints();
        AudioManager.Instance.PlaySound(AudioType.CardSpin);
        for (var i = 0; i < _views.Length; i++)
            _views[i].Setup(placeables[i], i * SecondsBetweenCards);

        StopPointingOnwards();
        UpdateRerollCost();
        _hammerButton.UpdateButton();
        OnSetupCall?.Invoke();
    }

    /// <param name="index">Which of the wave's offers it is.</param>
    /// <param name="seed">Draws the next ones.</param>
    public OfferSaveData GetSaveData(int index, int seed) => new()
    {
        index = index,
        seed = seed,
        cards = [.. _views.Select(view => new PlaceableData(view.Settings))],
        placed = [.. _views.Index().Where(view => view.Item.IsHidden && view.Item != _selectedView).Select(view => view.Index)],
        paid = _extra.PaidCard is { } paid ? new(paid) : null,
    };

    /// <summary>Takes the cards away that were placed before the battle was continued, and brings back the one that was paid for.</summary>
    public void Restore(IEnumerable<int> placedCards, PlaceableSettings paidCard)
    {
        foreach (var view in _views.Where((_, place) => placedCards.Contains(place)))
            view.SetHiddenState(true);
        if (paidCard != null)
            _extra.ShowPaid(paidCard);
    }

    /// <summary>A card of the offer, from 0.</summary>
    public PlaceableItemView GetView(int index) => _views[index];

    /// <summary>For a lesson: allows only one action with the offer, or none. Everything else turns grey.</summary>
    public void AllowOnly(int? card = null, bool fight = false, bool reroll = false)
    {
        HideHints();
        SetTutorialState(true);
        for (var i = 0; i < _views.Length; i++)
            _views[i].SetActiveState(i == card, applyGreyscale: true);
        Allow(_fightButton, fight);
        Allow(_rerollButton, reroll);
    }

    /// <summary>Ends what <see cref="AllowOnly"/> began.</summary>
    public void AllowAll()
    {
        SetTutorialState(false);
        SetActiveStates(true);
        Allow(_fightButton, true);
        UpdateRerollCost();
    }

    /// <summary>During a lesson, the reroll button doesn't update by itself.</summary>
    public void SetTutorialState(bool isLesson) => _tutorialState = isLesson;

    public bool IsViewsEmpty() => !VisibleViews.Any();

    public bool HasUnplacedPlant() => VisibleViews.Any(view => view.Settings.type == PlaceableType.Plant);

    /// <summary>Whether the cards can be picked up.</summary>
    public void SetActiveStates(bool state)
    {
        foreach (var view in _views)
            view.SetActiveState(state, false);
    }

    protected override void OnInit()
    {
        foreach (var view in _views)
            view.OnClicked += OnViewSelected;
        _fightButton.Clicked += OnStartClicked;
        _fightButton.Entered += PointAtUsefulCards;
        _fightButton.Exited += () =>
        {
            if (!_hint.Active)
                HideHints();
        };
        _rerollButton.Clicked += OnRerollClicked;
        _dragDropController.OnPlaced += OnPlaced;
        _dragDropController.OnReverted += OnReverted;
        _rerollController.OnFreeChanged += UpdateRerollCost;
        _mergeHintManager.NothingToMerge += PointOnwards;
        _hammer.OnStateChanged += OnToolChanged;
        _shovel.OnStateChanged += OnToolChanged;
        _signalBus.Subscribe<CurrencyChangedSignal>(_ => UpdateRerollCost());
        _signalBus.Subscribe<PlaceableActivatedSignal>(OnPlaceableActivated);
        _signalBus.Subscribe<PlaceableDroppedSignal>(OnPlaceableDropped);
        _signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    protected override void OnBeforeShow() => UpdateRerollCost();

    private void OnViewSelected(PlaceableItemView view)
    {
        if (!_dragDropController.TryFreeHand())
            return;

        _selectedView = view;
        view.SetHiddenState(true);
        HideHints();
        _dragDropController.ActivatePlaceable(view.Settings);
    }

    private void OnPlaced()
    {
        _selectedView = null;
        if (IsViewsEmpty())
            Breathe();
    }

    // Nothing more can be done with these cards.
    private void PointOnwards()
    {
        if (!IsViewsEmpty())
            return;

        var canReroll = _rerollController.Has();
        _rerollRays.Active = canReroll;
        _fightRays.Active = !canReroll;
    }

    private void OnReverted()
    {
        _selectedView?.SetHiddenState(false);
        _selectedView = null;
        if (Loop.Pointer.Over == _fightButton)
            PointAtUsefulCards(); // it is one of them again
    }

    // While the player holds a tool, the cards are blocked, and no plants can be merged.
    private void OnToolChanged()
    {
        _cards.Interactable = !_hammer.IsActive && !_shovel.IsActive;
        _mergeHintManager.IsHandFull = !_cards.Interactable;
        _cards.FadeTo(_cards.Interactable ? 1 : DragAlpha, FadeSeconds);
    }

    private void OnPlaceableActivated(PlaceableActivatedSignal _) => _cards.FadeTo(DragAlpha, FadeSeconds);

    private void OnPlaceableDropped(PlaceableDroppedSignal _) => _cards.FadeTo(1, FadeSeconds);

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (Shown && signal.state != GameState.Playing)
            Hide();
    }

    private void OnStartClicked()
    {
        if (_dragDropController.TakesPress)
            return;

        if (TryRefuse(ref Told.storeNotUsedHintShown, !IsViewsEmpty(), place_everything_info, PointAtCards)
            || TryRefuse(ref Told.coinsNotUsedHintShown, _rerollController.Has(), use_coins_info, () => _rerollArrow.Active = true))
            return;

        HideHints();
        OnStartClick?.Invoke();
        StopPointingOnwards();
    }

    private void OnRerollClicked()
    {
        _timeToSeeOthers.BeginBriefly(); // many press twice
        var isUntouched = _views.All(view => !view.IsHidden);
        if (TryRefuse(ref Told.rerollNotUsedHintShown, isUntouched && _rerollController.Has(), place_everything_info, PointAtCards))
            return;

        if (!HasGems || _rerollController.Has())
            Reroll(RerollType.Coin);
        else
        {
            _signalBus.Fire(new ShowNotEnoughCoinPopupSignal(
                Reroll, CurrencyType.Gem, _rerollController.GetHardCost(), rewardedAdLimit: 1, _rerollController.GetAdsCount()));
        }
    }

    private void Reroll(RerollType type)
    {
        OnRerollClick?.Invoke(type);
        HideHints();
        UpdateRerollCost();
    }

    // A reroll costs coins. A player without enough coins may pay with gems, but not before the first fight.
    private void UpdateRerollCost()
    {
        if (_stageManager.ActiveStage == null)
            return; // when the scene closes, the last coins may still be in the air

        var canPayCoins = _rerollController.Has();
        var isFirstWave = _stageManager.ActiveStage.WaveIndex == 0;
        var costsGems = !canPayCoins && !isFirstWave && HasGems;
        var cost = costsGems ? _rerollController.GetHardCost() : _rerollController.GetSoftCost();
        if (cost < 1)
            _rerollButton.SetPrice(null, LocalizationService.Get(free));
        else
            _rerollButton.SetPrice(costsGems ? CurrencyType.Gem : CurrencyType.Coin, cost);
        _rerollButton.ButtonColor = costsGems ? ButtonColor.Gold : ButtonColor.Blue;
        if (!_tutorialState)
            Allow(_rerollButton, canPayCoins || costsGems);
        _rerollRays.Active &= canPayCoins && HasGems;
    }

    private static void Allow(BaseButton button, bool isAllowed)
    {
        button.Interactable = isAllowed;
        button.IsGrey = !isAllowed;
    }

    /// <summary>Stops a new player once who is about to leave something unused. Whoever does what a lesson says is right.</summary>
    private bool TryRefuse(ref bool isTold, bool isNeeded, LocalizationKey text, Action point)
    {
        if (isTold || !isNeeded || _tutorialState || PlayerLevel > LastLevelWithHints)
            return false;

        isTold = true;
        HideHints();
        _hintText.SetKey(text).SetText();
        _hint.Active = true;
        _hint.Transform.LocalScale = Vector2.Zero;
        _hint.Transform.ScaleTo(1, FadeSeconds).Ease(Ease.OutBack);
        point();
        _storage.SaveSoon();
        return true;
    }

    private void PointAtCards()
    {
        foreach (var view in VisibleViews)
            view.ShowPlacementIndicator();
    }

    /// <summary>Shows who is about to fight what he leaves, and stops nobody.</summary>
    private void PointAtUsefulCards()
    {
        if (_tutorialState || _hint.Active || !_cards.Interactable)
            return;

        foreach (var view in VisibleViews.Where(HasRoom))
            view.ShowPlacementIndicator();
    }

    private bool HasRoom(PlaceableItemView card) =>
        _stageManager.ActiveStage.SlotsManagers.Any(board => board.Slots.Any(slot => slot.CanPlaceSettings(card.Settings)));

    private void HideHints()
    {
        _hint.Active = _rerollArrow.Active = false;
        foreach (var view in _views)
            view.HidePlacementIndicator();
    }

    private void Breathe()
    {
        _breathing?.Kill();
        _breathing = _fight.Transform.DOBreath(0.04f, 0.5f);
    }

    private void StopPointingOnwards()
    {
        _breathing?.Kill();
        _fight.Transform.LocalScale = Vector2.One;
        _rerollRays.Active = _fightRays.Active = false;
    }
}
