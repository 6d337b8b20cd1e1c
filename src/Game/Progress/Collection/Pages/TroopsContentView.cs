using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The page of the heroes, which can be filtered by class.</summary>
public sealed class TroopsContentView : CollectionContentView<TroopsSoldierView, TroopsSoldierMenuView>
{
    private const float AlphaFilterOff = 0.3f;

    private readonly (SoldierClass Class, BaseButton Button)[] _filters =
    [
        (SoldierClass.Tank, Ui.IconButton("icons/class/tank-badge")),
        (SoldierClass.DPS, Ui.IconButton("icons/class/damage-badge")),
        (SoldierClass.Support, Ui.IconButton("icons/class/support-badge")),
    ];

    private SoldierClass _currentFilter;
    private SoldierManager _soldierManager;

    public override TabContentType TabContentType => TabContentType.Troops;

    protected override string ScreenName => "deck_troops";
    protected override IEnumerable<int> AllTypes => _soldierManager.Repository.Infos.Select(info => (int)info.type);
    protected override float CardScale => 1;

    public static SceneObject Template() => Template<TroopsContentView>(DeckType.Soldier, CurrencyType.SeedToken, 4, page =>
        Ui.TextRow(16, [Ui.Words(collection, 46).Grow(), .. page._filters.Select(filter => Ui.Group(filter.Button.Fill()).Size(99, 106).Object)])
            .Width(RowWidth));

    public void Construct(SoldierManager soldierManager, SignalBus signalBus)
    {
        _soldierManager = soldierManager;
        signalBus.Subscribe<CharacterChosenSignal>(signal => Choose(signal.Type));
        signalBus.Subscribe<SoldierUnlockedSignal>(signal => Welcome(signal.type));
    }

    public void ShowAllClasses()
    {
        if (_currentFilter != SoldierClass.Undefined)
            ApplyFilter(SoldierClass.Undefined);
    }

    protected override void OnInit()
    {
        foreach (var (heroClass, button) in _filters)
            button.Clicked += () => ApplyFilter(heroClass == _currentFilter ? SoldierClass.Undefined : heroClass);
    }

    protected override void OnShow()
    {
        ShowFilter(SoldierClass.Undefined);
        base.OnShow();
    }

    // Within a class, the cards are sorted by the numbers of their rarities.
    protected override int GetRank(TroopsSoldierView card) =>
        _currentFilter == SoldierClass.Undefined ? base.GetRank(card) : (int)card.Rarity;

    protected override bool IsWanted(TroopsSoldierView card) =>
        _currentFilter == SoldierClass.Undefined || _soldierManager.GetInfo(card.Type).@class == _currentFilter;

    private void ApplyFilter(SoldierClass heroClass)
    {
        ShowFilter(heroClass);
        Arrange();
    }

    private void ShowFilter(SoldierClass heroClass)
    {
        _currentFilter = heroClass;
        foreach (var filter in _filters)
            filter.Button.Object.FindAbove<Group>().Alpha = heroClass == SoldierClass.Undefined || heroClass == filter.Class ? 1 : AlphaFilterOff;
    }
}

public sealed class TroopsSoldierMenuView : CollectionMenuView<TroopsSoldierView>;
