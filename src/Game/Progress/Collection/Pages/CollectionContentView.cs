using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// A page with the deck and, below it, the cards of all heroes or all sprinklers. Locked ones come last.
/// </summary>
public abstract class CollectionContentView<TCard, TMenu> : TabContentUI
    where TCard : CollectionCardView, new()
    where TMenu : CollectionMenuView<TCard>, new()
{
    protected const float RowWidth = 1000;
    private const float CardWidth = 240;
    private const float RowSpacing = 46;
    private const float ScrollSeconds = 0.2f;
    private const float LowestMenu = 900; // units above the foot of the screen, for the middle of its card

    private ScrollView _scrollRect;
    private Grid _containerCollection;
    private Grid _containerLockeds;
    private SceneObject _lockedTitle;
    private TMenu _menu;
    private (TCard Card, SceneObject Cell)[] _cards = [];
    private TabsNavigator _tabsNavigator;

    /// <summary>The numbers of all heroes or all sprinklers.</summary>
    protected abstract IEnumerable<int> AllTypes { get; }

    protected abstract float CardScale { get; }

    /// <param name="currency">What upgrades cost.</param>
    /// <param name="head">Stands above the cards and scrolls with them; may be null.</param>
    protected static SceneObject Template<T>(DeckType type, CurrencyType currency, int columns, Func<T, SceneObject> head)
        where T : CollectionContentView<TCard, TMenu>, new() => Ui.View<T>(page =>
    {
        var deck = MenuDeckView.Template(type);
        page._menu = CollectionMenuView<TCard>.Template<TMenu>(deck, page.CardScale).Get<TMenu>();
        return Ui.Area(
            Ui.Row(53, Ui.CurrencyLabel(currency), Ui.CurrencyLabel(CurrencyType.Gem)).At(left: 48, top: 38),
            (page._scrollRect = Ui.Scroll(Ui.Column(28,
                Ui.Area().Size(0),
                head(page),
                page._containerCollection = CreateGrid(),
                page._lockedTitle = Ui.Divider(locked_cards).Width(RowWidth),
                page._containerLockeds = CreateGrid(),
                Ui.Area().Size(0, 40)))).At(24, 500, 24, 190),
            Ui.Area(Ui.Image("ui/pill").Fill(), deck.Fill()).Height(230).At(left: 36, top: 264, right: 36).Also(new Spotlight(type)),
            page._menu);

        Grid CreateGrid()
        {
            var grid = Ui.Grid(columns, 0).Width(RowWidth);
            var gap = (RowWidth - columns * CardWidth * page.CardScale) / (columns - 1);
            (grid.Spacing, grid.Align) = (new(gap, RowSpacing * page.CardScale), Align.Left);
            return grid;
        }
    });

    public void ConstructPage(TabsNavigator tabsNavigator) => _tabsNavigator = tabsNavigator;

    /// <summary>Lets the player put a card into the deck, from whichever screen it was chosen.</summary>
    protected void Choose(CardId chosen)
    {
        _tabsNavigator.ShowTabContent(TabContentType);
        if (!_menu.Shown)
        {
            var card = Array.Find(_cards, pair => pair.Card.Id == chosen).Card;
            if (!card.IsInSight)
                _scrollRect.Show(card); // it has just been bought, and has left the locked ones
            _menu.Show(card);
        }

        _menu.Choose();
    }

    protected override void OnShow()
    {
        if (_cards.Length == 0)
            _cards = [.. AllTypes.Select(CreateCard)];
        Arrange();
        _scrollRect.NormalizedPosition = Vector2.One;
    }

    /// <summary>Moves a newly unlocked card to the player's own, even if it was unlocked without a card.</summary>
    protected void Welcome(CardId unlocked)
    {
        Array.Find(_cards, pair => pair.Card.Id == unlocked).Card?.UpdateView(false);
        Arrange();
    }

    /// <summary>Sorts the cards.</summary>
    protected void Arrange()
    {
        foreach (var (card, cell) in _cards.OrderBy(pair => GetRank(pair.Card)))
        {
            (card.IsUnlocked ? _containerCollection : _containerLockeds).With(cell);
            cell.MoveToFront();
            cell.Active = IsWanted(card);
        }

        _lockedTitle.Active = _containerLockeds.Object.Children.Any(cell => cell.Active);
    }

    protected virtual int GetRank(TCard card) => RarityPriority.GetPriority(card.Rarity);

    protected virtual bool IsWanted(TCard card) => true;

    private (TCard, SceneObject) CreateCard(int type)
    {
        var card = Ui.CollectionCard<TCard>();
        card.ShowOffers();
        var cell = Ui.Scaled(CardScale, card);
        _containerCollection.With(cell);
        card.SetType(type);
        card.OnCardClick += clicked => OpenMenu((TCard)clicked).Forget();
        return (card, cell);
    }

    private async Task OpenMenu(TCard card)
    {
        if (card.Rect.WorldBox.Centre.Y < LowestMenu)
        {
            _scrollRect.Show(card, ScrollSeconds);
            await Loop.Waits.UnscaledSeconds(ScrollSeconds, this);
        }

        if (IsActive && !PopupManager.Instance.HasOpenPopups) // the player may have gone elsewhere, or is told some news
            _menu.Show(card);
    }
}
