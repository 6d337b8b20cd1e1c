namespace Sproutmere;

/// <summary>Marks a tab while one of its cards is new or can be upgraded.</summary>
public sealed class DeckTabButton(params DeckType[] decks) : Component
{
    private readonly SceneObject _newTag = Ui.NewTag().At(top: -14, right: 0).Hidden();
    private readonly Badge _notification = Ui.Badge().At(top: -10, right: 6);
    private TabsUI _tabs;
    private SoldierManager _soldierManager;
    private SprinklerManager _sprinklerManager;
    private SignalBus _signalBus;

    public void Construct(SoldierManager soldierManager, SprinklerManager sprinklerManager, SignalBus signalBus) =>
        (_soldierManager, _sprinklerManager, _signalBus) = (soldierManager, sprinklerManager, signalBus);

    protected override void OnCreated()
    {
        Object.With(_newTag, _notification);
        _tabs = Object.FindAbove<TabsUI>();
        _tabs.OnTabChange += _ => Refresh();
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    private void Refresh()
    {
        var isElsewhere = !Object.Get<TabButtonUI>().IsSelected;
        _newTag.Active = isElsewhere && decks.Any(HasAnyNew);
        _notification.IsOn = isElsewhere && !_newTag.Active && decks.Any(HasAnyUpgradable);
    }

    private bool HasAnyNew(DeckType deck) =>
        deck == DeckType.Sprinkler ? _sprinklerManager.HasAnyNew() : _soldierManager.HasAnyNew();

    private bool HasAnyUpgradable(DeckType deck) =>
        deck == DeckType.Sprinkler ? _sprinklerManager.HasAnyUpgradable() : _soldierManager.HasAnyUpgradable();

    private void OnCardsChanged(CharacterCardChangedSignal signal) => Refresh();

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => Refresh();
}
