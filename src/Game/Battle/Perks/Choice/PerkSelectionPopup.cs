using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Lets the player choose one of a few perks, and pauses the battle until then. The chosen ones take effect when it continues.
/// </summary>
public sealed partial class PerkSelectionPopup : IPopup
{
    private const float SecondsBetweenCards = 0.08f;
    private const float LookSeconds = 0.5f; // until the popup has made room for a look at the field
    private const float ReturnSeconds = 0.2f;
    private const float HintSeconds = 0.3f; // after a shorter press, the player is told to hold it

    private readonly List<PerkData> _selectedPerks = [];
    private SignalBus _signalBus;
    private GameManager _gameManager;
    private ChapterManager _chapterManager;
    private ExpManager _expManager;
    private PerkRepository _perkRepository;
    private PerkSceneManager _perkSceneManager;
    private Advertisement _advertisement;
    private BattleRules _rules;
    private DragDropController _hand;
    private Tween _taking;
    private int _rerollCounter; // of this offer
    private double _lookStart;

    protected internal override IReadOnlyList<Enum> Spotlights => _rerolls.Active ? [_perkRepository.RerollCost.type, CurrencyType.SkipIts] : [];

    private IEnumerable<PerkSelectionElement> VisibleCards => _cards.Where(card => card.Object.Active);

    private bool CanClaimAll => _advertisement.MayOfferUnasked
        && _perkRepository.ClaimAllPerkSelectionInterval is > 0 and var interval
        && _expManager.CurrentLevel > 1 && (_expManager.CurrentLevel - 1) % interval == 0;

    public void Construct(
        SignalBus signalBus, GameManager gameManager, ChapterManager chapterManager, ExpManager expManager,
        PerkRepository perkRepository, PerkSceneManager perkSceneManager, Advertisement advertisement, BattleRules rules,
        DragDropController hand)
    {
        _signalBus = signalBus;
        _gameManager = gameManager;
        _chapterManager = chapterManager;
        _expManager = expManager;
        _perkRepository = perkRepository;
        _perkSceneManager = perkSceneManager;
        _advertisement = advertisement;
        _rules = rules;
        _hand = hand;
        signalBus.Subscribe<ShowPerkSelectionPopupSignal>(OnAsked);
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
    }

    protected override void OnInit()
    {
        foreach (var card in _cards)
            card.Clicked += () => Take([card]);
        _claimAllButton.SetOnResolved(isSeen => OnAdResolved(isSeen, ClaimAll));
        _rerollAdButton.SetOnResolved(isSeen => OnAdResolved(isSeen, Reroll));
        _hideButton.Pressed += HideCanvas;
        _hideButton.Released += ShowCanvas;
        _hideButton.Exited += ShowCanvas;
    }

    protected override void OnBeforeShow()
    {
        _hand.CancelActiveDrag(); // whoever still drags something would plant it behind the cards
        _rerollCounter = 0;
        _stars.Play();
        _content.Interactable = _hideButton.Interactable = true;
        _rerolls.Active = _chapterManager.EndlessLevelIndex >= _perkRepository.RerollEnabledLevel;
        _claimAllButton.Object.Active = CanClaimAll && VisibleCards.Count() > 1;
        var guaranteed = LocalizedRarity.GetLocalizedPerkRarity(_perkRepository.GuaranteedRerollRarity);
        _rerollText.SetValue(LocalizationService.Get(guaranteed)).SetText();
        OfferReroll();
        UpdateAppliedPerkSlots();
    }

    protected override void OnHide()
    {
        _taking?.Kill();
        _stars.Clear();
        if (_rules.HasPerkAds)
            _advertisement.TryShowPerkInterstitial(_expManager.CurrentLevel, _ => GoOn());
        else
            GoOn();
    }

    private void GoOn()
    {
        _signalBus.Fire(new GameplayPauseSignal(false));
        if (_gameManager.State == GameState.Playing)
            _selectedPerks.ForEach(_perkSceneManager.ApplyPerk);
        _selectedPerks.Clear();
    }

    private void OnAsked(ShowPerkSelectionPopupSignal signal)
    {
        var (perks, isBought) = (new List<PerkData>(), false);
        try
        {
            perks = _perkSceneManager.OpenOffer(CardCount, out isBought);
        }
        finally
        {
            // The battle must not wait for a choice that can't be made any more.
            if (perks.Count == 0)
            {
                _signalBus.Fire(new GameplayPauseSignal(false));
                signal.OnHide?.Invoke();
            }
        }

        if (perks.Count == 0)
            return;

        _signalBus.Fire(new GameplayPauseSignal(true));
        ShowCards(perks);
        Show(signal.OnHide);
        if (isBought)
            ClaimAll();
    }

    private void OnGameStateChanged(GameStateSignal _)
    {
        if (Shown)
            Hide();
    }

    private void ShowCards(IReadOnlyList<PerkData> perks)
    {
        for (var i = 0; i < _cards.Length; i++)
        {
            if (i < perks.Count)
                _cards[i].Init(perks[i], i * SecondsBetweenCards);
            else
                _cards[i].Object.Active = false;
        }
    }

    /// <summary>Takes the perks of some cards, one after another, and closes the popup. Nothing else can be chosen meanwhile.</summary>
    private void Take(IReadOnlyList<PerkSelectionElement> chosen)
    {
        _content.Interactable = _hideButton.Interactable = false;
        foreach (var card in _cards)
            card.SetInteractable(false);
        _selectedPerks.AddRange(chosen.Select(card => card.AssignedPerkData));
        var taking = this.Sequence();
        foreach (var card in chosen)
            taking.Append(() => SetNewPerkToEmptySlot(card.AssignedPerkData)).Append(card.AnimateSelection());
        foreach (var card in VisibleCards)
            taking.Append(card.AnimateLeaving());
        _taking = taking.Then(Hide).Unscaled();
    }

    private void ClaimAll()
    {
        _perkSceneManager.BuyOffer();
        Take([.. VisibleCards]);
    }

    // Other perks

    private void Reroll()
    {
        ShowCards(_perkSceneManager.RerollOffer(CardCount, _perkRepository.GuaranteedRerollRarity));
        AudioManager.Instance.PlaySound(AudioType.CardFlipStart);
        OfferReroll();
        _signalBus.Fire(new PerksRerolledSignal(++_rerollCounter));
        _timeToSeeOthers.Begin(); // many press twice
    }

    private void OfferReroll() =>
        _rerollButton.Offer(_perkRepository.RerollCost, ResourceInfo.Sink(ResourceSink.PerkReroll, ""), Reroll);

    private void OnAdResolved(bool isSeen, Action then)
    {
        _signalBus.Fire(new GameplayPauseSignal(true)); // the end of the ad has lifted it
        if (isSeen)
            then();
    }

    // A look at the field

    private void HideCanvas()
    {
        if (!_hideButton.Interactable)
            return;

        _lookStart = Loop.Time.UnscaledSeconds;
        FadeContentTo(0, LookSeconds);
    }

    private void ShowCanvas()
    {
        if (_lookStart == 0)
            return;

        if (Loop.Time.UnscaledSeconds - _lookStart < HintSeconds)
            Toast.ShowAside(LocalizationService.Get(perk_hide_info));
        _lookStart = 0;
        FadeContentTo(1, ReturnSeconds);
    }

    private void FadeContentTo(float alpha, float seconds)
    {
        _content.KillTweens();
        _content.FadeTo(alpha, seconds).Unscaled();
    }

    // What the player owns

    private void UpdateAppliedPerkSlots()
    {
        var owned = _perkSceneManager.AppliedPerks.Values.ToArray();
        var rows = (owned.Length + 2 + MaxSlotsPerRow - 1) / MaxSlotsPerRow; // with two free places at least
        while (_slots.Count < rows * MaxSlotsPerRow)
            AddSlot();
        foreach (var (i, slot) in _slots.Index())
        {
            slot.Initialize(owned.ElementAtOrDefault(i));
            slot.Object.Active = i < rows * MaxSlotsPerRow;
        }

        var shift = rows > 1 ? 1 : 0;
        ((UiRect)_cardArea.Transform).AnchoredPosition = new(0, -shift * CardShift);
        ((UiRect)_rerolls.Transform).AnchoredPosition = new(0, -shift * RerollShift);
        var pitch = PerkSlot.Size + SlotGap;
        _slotGrid.Transform.LocalScale = new(MathF.Min(1, (2 * pitch - SlotGap) / (rows * pitch - SlotGap)));
    }

    private void AddSlot()
    {
        var slot = PerkSlot.Template();
        slot.Clicked += pressed => Scene.Popup<PerkInfoPopup>().ShowPerkInfo(pressed.PerkData);
        _slotGrid.With(slot);
        _slots.Add(slot);
    }

    private void SetNewPerkToEmptySlot(PerkData perk)
    {
        if (_slots.Find(slot => slot.IsEmpty) is not { } free)
            return;

        free.Initialize(perk);
        free.AnimateSelection();
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
    }
}
