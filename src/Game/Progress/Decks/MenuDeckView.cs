namespace Sproutmere;

/// <summary>One of the player's decks on the menu. Nothing is changed here; a tap on a card tells more about it.</summary>
public sealed class MenuDeckView : TabContentUI
{
    private const int Places = 5;

    private DeckType _type;
    private CollectionCardView[] _cards;
    private DeckManager _deckManager;
    private SignalBus _signalBus;

    public override TabContentType TabContentType => TabContentType.Undefined; // nothing leads here from elsewhere

    public static MenuDeckView Template(DeckType type) => Ui.View<MenuDeckView>(deck =>
    {
        deck._type = type;
        deck._cards = [.. Enumerable.Range(0, Places).Select(CollectionCardView (_) =>
            type == DeckType.Sprinkler ? Ui.CollectionSlot<SprinksSprinklerView>() : Ui.CollectionSlot<TroopsSoldierView>())];
        return Ui.Row(24, [.. deck._cards.Select(card =>
            Ui.Image("ui/slot-empty").Size(176, 182).With(card.At(left: 0, top: 0)).Object)]);
    });

    public void Construct(DeckManager deckManager, SignalBus signalBus) => (_deckManager, _signalBus) = (deckManager, signalBus);

    protected override void OnCreated()
    {
        foreach (var card in _cards)
            card.OnCardClick += clicked => clicked.OpenInfo();
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<DeckUpdatedSignal>(OnDeckUpdated);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<DeckUpdatedSignal>(OnDeckUpdated);

    private void OnDeckUpdated(DeckUpdatedSignal signal)
    {
        if (signal.type == _type)
            Refresh();
    }

    private void Refresh()
    {
        for (var i = 0; i < Places; i++)
        {
            var slot = i < _deckManager.GetSlotCount(_type) ? _deckManager.GetSlotAtIndex(_type, i) : null;
            _cards[i].Object.Parent.Active = slot != null;
            _cards[i].Object.Active = slot?.IsEmpty() == false;
            if (_cards[i].Object.Active)
                _cards[i].SetType(slot.type);
        }
    }
}
