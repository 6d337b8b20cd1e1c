namespace Sproutmere;

/// <summary>
/// The card of a hero or sprinkler with the player's progress. It updates itself, and can preview how it will look with
/// further cards.
/// </summary>
public abstract class CollectionCardView : Component
{
    private static readonly Color WithinReach = Color.Parse("#B8F25C");
    private static readonly Color OutOfReach = Color.Parse("#C9BCCB");

    internal HeroCard Card;
    internal BaseButton CardButton;

    private Row _unlockInfo; // null on cards that don't name their price
    private Image _priceSign;
    private Label _unlockText;
    private int _previewAddedCards;
    private bool _isSeen; // as something new

    /// <summary>A card that the player owns was tapped.</summary>
    public event Action<CollectionCardView> OnCardClick;

    public bool IsUnlocked => CardManager.IsUnlocked(Id);

    public CardId Id => Info.card;
    public Rarity Rarity => Info.rarity;

    /// <summary>The next level can be bought now.</summary>
    public abstract bool IsUpgradable { get; }

    public abstract CurrencyCardCostPair UpgradeCost { get; }

    protected SignalBus SignalBus { get; private set; }
    protected CardManager CardManager { get; private set; }

    /// <summary>Whether it shows a hero or sprinkler yet.</summary>
    protected abstract bool IsBound { get; }

    protected abstract ICardInfo Info { get; }
    protected abstract int Level { get; }
    protected abstract bool IsMaxed { get; }

    /// <summary>Whether the player can buy it now, without a card.</summary>
    protected abstract bool IsUnlockable { get; }

    /// <summary>The level from which on it can be bought. Null once the player has reached it.</summary>
    protected abstract int? LevelToReach { get; }

    public void ConstructCard(SignalBus signalBus, CardManager cardManager) => (SignalBus, CardManager) = (signalBus, cardManager);

    /// <param name="type">A hero or a sprinkler, by its number.</param>
    public abstract void SetType(int type);

    /// <summary>Adds what the player can do without opening the card: below a locked one stands its price, or from when on it is sold.</summary>
    public virtual void ShowOffers()
    {
        _unlockInfo = Ui.Row(4, _priceSign = Ui.Image("icons/gem").Size(48), _unlockText = Ui.Label("", 30))
            .On("ui/pill", new(12, 0, 16, 0)).Size(188, 46).At(left: 26, top: 281);
        Card.With(_unlockInfo);
    }

    /// <param name="animate">Something became better.</param>
    public void UpdateView(bool animate)
    {
        if (!IsBound)
            return;

        Card.Rarity = Info.rarity;
        Card.Name = LocalizationService.Get(Info.title);
        Card.Level = Level;
        ShowFigure();
        Card.IsLocked = !IsUnlocked;
        ShowCards();
        ShowUnlockInfo();
        if (animate)
            Card.Shine();
    }

    /// <summary>Shows the counter as it will be with these further cards.</summary>
    public void SetPreviewAddedAmount(int addedAmount)
    {
        _previewAddedCards = Math.Max(0, addedAmount);
        if (IsBound)
            ShowCards();
    }

    public void ClearPreview() => SetPreviewAddedAmount(0);

    /// <summary>Asks for the popup that tells everything about it.</summary>
    public abstract void OpenInfo();

    protected abstract void ShowFigure();

    protected virtual void ShowCards()
    {
        var cards = CardManager.GetSave(Info.card);
        Card.SetCards(cards.amount + _previewAddedCards, UpgradeCost.cardCost, IsMaxed);
        Card.IsNew = _previewAddedCards == 0 && IsUnlocked && !cards.seen;
    }

    protected override void OnCreated() => CardButton.Clicked += OnClicked;

    protected override void OnEnabled()
    {
        UpdateView(false);
        SignalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);
        SignalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    // Only among the others: its introduction shows the card too, and its page has to say who has come.
    protected override void OnUpdate() => _isSeen |= _unlockInfo != null && Card.NewTag is { ActiveInTree: true } && this.IsInSight;

    protected override void OnDisabled()
    {
        SignalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);
        SignalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        if (_isSeen)
            CardManager.GetSave(Info.card).seen = true; // the next time it isn't new any more
        _isSeen = false;
    }

    private void OnClicked()
    {
        if (!IsUnlocked)
        {
            OpenInfo();
            return;
        }

        CardManager.GetSave(Info.card).seen = true;
        Card.IsNew = false;
        OnCardClick?.Invoke(this);
    }

    private void ShowUnlockInfo()
    {
        if (_unlockInfo == null)
            return;

        var (price, level) = (Info.unlockCostData.currencyCost, LevelToReach);
        _unlockInfo.Object.Active = !IsUnlocked && price.type != CurrencyType.Undefined;
        _priceSign.Object.Active = level == null;
        _priceSign.Picture = Ui.IconOf(price.type);
        _unlockText.Text = level == null
            ? GameUtilities.ChangeMoneyFormat(price.amount)
            : LocalizationService.Get(LocalizationKey.level_with_number, level);
        _unlockText.Style = _unlockText.Style with { Fill = IsUnlockable ? WithinReach : OutOfReach };
    }

    private void OnCardsChanged(CharacterCardChangedSignal signal) => UpdateView(false);

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (IsBound)
            ShowUnlockInfo();
    }
}

partial class Ui
{
    /// <summary>The large card of a hero or sprinkler, 240 x 310, to be filled with <c>SetType</c>.</summary>
    public static T CollectionCard<T>() where T : CollectionCardView, new() => CollectionCard<T>(HeroCard());

    /// <summary>The small card, 176 x 182.</summary>
    public static T CollectionSlot<T>() where T : CollectionCardView, new() => CollectionCard<T>(SlotCard());

    private static T CollectionCard<T>(HeroCard card) where T : CollectionCardView, new()
    {
        var button = new BaseButton();
        card.Also(button);
        return card.Object.Add(new T { Card = card, CardButton = button });
    }
}
