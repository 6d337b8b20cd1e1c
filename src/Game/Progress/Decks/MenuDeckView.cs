namespace Sproutmere;

/// <summary>
/// One of the player's decks on the menu. A tap on a card opens its info or, while the player looks for a slot for another card,
/// chooses that slot.
/// </summary>
public sealed class MenuDeckView : TabContentUI
{
    private const int Places = 5;
    private const float LiftedScale = 1.3f;
    private const float FlightSeconds = 0.25f;

    private Place[] _places;
    private DeckManager _deckManager;
    private SignalBus _signalBus;
    private Sequence _flight;

    /// <summary>The player has chosen a slot, by its index.</summary>
    public event Action<int> OnSlotSelected;

    public override TabContentType TabContentType => TabContentType.Undefined; // no other screen leads here

    public DeckType Type { get; private set; }
    public bool IsInChoseMode { get; private set; }

    public static MenuDeckView Template(DeckType type) => Ui.View<MenuDeckView>(deck =>
    {
        deck.Type = type;
        deck._places = [.. Enumerable.Range(0, Places).Select(_ => CreatePlace(type))];
        return Ui.Row(24, [.. deck._places.Select(place => place.Slot.Object)]);
    });

    public void Construct(DeckManager deckManager, SignalBus signalBus) => (_deckManager, _signalBus) = (deckManager, signalBus);

    /// <summary>Lets the player choose a slot: all slots rock, with arrows below them.</summary>
    public void SetChoseMode(bool state)
    {
        IsInChoseMode = state;
        foreach (var place in _places)
            place.Slot.Interactable = place.Wobble.Enabled = place.Arrow.Active = state;
    }

    /// <summary>Lets the card that was just put into a place fly there.</summary>
    /// <param name="from">The middle of the card that the player chose.</param>
    public void Receive(int index, Vector2 from)
    {
        _flight?.Complete();
        var card = _places[index].Card;
        var place = card.Transform;
        var target = place.LocalPoint;
        place.Point += from - card.Rect.WorldBox.Centre;
        place.LocalScale = new(LiftedScale);
        _flight = this.Sequence()
            .Append(place.MoveLocalTo(target, FlightSeconds).Ease(Ease.InOutQuad))
            .Join(place.ScaleTo(1, FlightSeconds).Ease(Ease.InQuad))
            .Append(() => card.With(Ui.Effect("card-landing", playsWhenShown: true)))
            .Append(place.PunchScale(0.15f, 0.3f, vibrato: 2))
            .Unscaled();
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Places; i++)
        {
            var index = i;
            _places[i].Slot.Clicked += () => Select(index);
            _places[i].Card.OnCardClick += card =>
            {
                if (IsInChoseMode)
                    Select(index);
                else
                    card.OpenInfo();
            };
        }

        SetChoseMode(false);
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<DeckUpdatedSignal>(OnDeckUpdated);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<DeckUpdatedSignal>(OnDeckUpdated);

    private static Place CreatePlace(DeckType type)
    {
        CollectionCardView card =
            type == DeckType.Sprinkler ? Ui.CollectionSlot<SprinksSprinklerView>() : Ui.CollectionSlot<TroopsSoldierView>();
        var arrow = Ui.Image("icons/tutorial/arrow").Size(86).Turn(180).CentreAt(88, 252).Also(new UIArrowAnimation()).Hidden();
        var wobble = new UIRotationWobbleEffect { Enabled = false };
        return new(Ui.EmptySlot().Size(176, 182).With(card.At(left: 0, top: 0), arrow).Also(wobble), card, arrow, wobble);
    }

    private void OnDeckUpdated(DeckUpdatedSignal signal)
    {
        if (signal.type == Type)
            Refresh();
    }

    private void Refresh()
    {
        for (var i = 0; i < Places; i++)
        {
            var (place, card, _, _) = _places[i];
            var slot = i < _deckManager.GetSlotCount(Type) ? _deckManager.GetSlotAtIndex(Type, i) : null;
            place.Object.Active = slot != null;
            card.Object.Active = slot?.IsEmpty() == false;
            if (card.Object.Active)
                card.SetType(slot.type);
        }
    }

    private void Select(int index) => OnSlotSelected?.Invoke(index);

    private readonly record struct Place(BaseButton Slot, CollectionCardView Card, SceneObject Arrow, UIEffect Wobble);
}
