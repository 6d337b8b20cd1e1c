using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The menu of a tapped card: it leads to the upgrade, or puts the card into the deck.</summary>
public abstract class CollectionMenuView<TCard> : IPopup where TCard : CollectionCardView, new()
{
    private const float Margin = 18; // around the card
    private const float LowestTop = 980; // leaves room for the buttons above the tabs of the menu
    private const float WordSize = 40;
    private const float HintHeight = 96;
    private const float HighHint = 642; // close to the deck
    private const float LowHint = 1560; // for cards that would be covered there

    private readonly TCard _card = Ui.CollectionCard<TCard>();
    private readonly Label _chooseText = Ui.Label("", WordSize);
    private readonly PriceButton _upgradeButton = Ui.PriceButton(Ui.Label(upgrade, WordSize));
    private readonly BaseButton _infoButton = Ui.Button(Ui.Label(info, WordSize), ButtonColor.Blue);
    private readonly Label _hint = Ui.Pill(Ui.Label(tap_a_slot), HintHeight);
    private BaseButton _chooseButton;
    private SceneObject _cardPlace;
    private PointerArea _surroundings;
    private Column _menu;
    private MenuDeckView _deck;
    private DeckManager _deckManager;
    private SignalBus _signalBus;

    /// <summary>For lessons that point at it.</summary>
    internal BaseButton UpgradeButton => _upgradeButton;
    internal BaseButton ChooseButton => _chooseButton;

    /// <summary>The deck stays bright while the player chooses a slot.</summary>
    protected internal override IReadOnlyList<Enum> Spotlights => _deck.IsInChoseMode ? [_deck.Type] : [];

    protected override Action WayBack => Hide;
    protected override AudioType ShowSound => AudioType.CharacterSelect;

    /// <param name="deck">Where the player chooses a slot. It needs a <see cref="Spotlight"/> for its <see cref="DeckType"/>.</param>
    /// <param name="cardScale">The scale of the cards on the page.</param>
    internal static SceneObject Template<T>(MenuDeckView deck, float cardScale) where T : CollectionMenuView<TCard>, new() => Ui.Overlay<T>(popup =>
    {
        popup._deck = deck;
        return
        [
            Ui.Area().Also(popup._surroundings = new Veil()),
            popup._hint,
            (popup._menu = Ui.Column(12, Align.Stretch,
                popup._cardPlace = Ui.Scaled(cardScale, popup._card).Unstretched(),
                Ui.Area().Height(14), // the counter hangs over the edge of the card
                popup._upgradeButton.Height(144), popup._infoButton.Height(104),
                (popup._chooseButton = Ui.Button(popup._chooseText, ButtonColor.Blue)).Height(104))
                .On("ui/panel", new(Margin, Margin, Margin, Margin + 10))).Solid(),
        ];
    });

    public void Construct(DeckManager deckManager, SignalBus signalBus) => (_deckManager, _signalBus) = (deckManager, signalBus);

    public void Show(TCard card)
    {
        var place = card.Rect.WorldBox.Centre;
        var size = ((UiRect)_cardPlace.Transform).Size;
        var (left, top) = (place.X - size.X / 2, Screen.Height - place.Y - size.Y / 2);
        _menu.At(left: left - Margin, top: MathF.Min(top - Margin, LowestTop));
        _hint.At(top: top > HighHint + HintHeight ? HighHint : LowHint);
        _card.SetType(card.Id.typeID);
        Refresh();
        Show();
    }

    /// <summary>Puts the card into the first empty slot of the deck. If the deck is full, the player says in whose place.</summary>
    public void Choose()
    {
        if (!_deckManager.CanBeSlotted(_card.Id))
            Toast.Show(LocalizationService.Get(already_equipped));
        else if (_deckManager.TryGetEmptySlot(_deck.Type, out var empty))
            PutInto(empty.index);
        else
        {
            _deck.SetChoseMode(true);
            _hint.Object.Active = true;
        }
    }

    protected override void OnInit()
    {
        Window = _menu.Rect;
        _card.ShowOffers();
        _surroundings.Clicked += Hide;
        _upgradeButton.Clicked += OpenInfo;
        _infoButton.Clicked += OpenInfo;
        _chooseButton.Clicked += Choose;
        _deck.OnSlotSelected += PutInto;
    }

    protected override void OnBeforeShow() => _hint.Object.Active = false;

    protected override void OnHide() => _deck.SetChoseMode(false);

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);
    }

    private void Refresh()
    {
        var price = _card.UpgradeCost.currencyCost;
        _upgradeButton.SetPrice(price.type, price.amount);
        _upgradeButton.Object.Active = _card.IsUpgradable;
        _infoButton.Object.Active = !_card.IsUpgradable;
        _chooseButton.IsGrey = !_deckManager.CanBeSlotted(_card.Id);
        _chooseText.Text = LocalizationService.Get(_chooseButton.IsGrey ? in_deck : choose);
    }

    private void OpenInfo()
    {
        Hide();
        _card.OpenInfo();
    }

    private void PutInto(int slot)
    {
        _deck.SetChoseMode(false); // a second tap must not fill another slot
        _deckManager.SetSlot(_card.Id, slot);
        AudioManager.Instance.PlaySound(AudioType.CharacterDeckPlacement);
        _signalBus.Fire(new DeckUpdatedSignal(_deck.Type));
        _deck.Receive(slot, _card.Rect.WorldBox.Centre);
        Hide();
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => Refresh();

    private void OnCardsChanged(CharacterCardChangedSignal signal) => Refresh();
}
