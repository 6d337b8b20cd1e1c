using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

/// <summary>A shop beside a deck, and in the deck heroes beside runes.</summary>
public sealed class TabTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Sheet _shop = new(TabContentType.Shop);
    private readonly Sheet _deck = new(TabContentType.Deck);
    private readonly Sheet _troops = new(TabContentType.Troops);
    private readonly Sheet _runes = new(TabContentType.Runes);
    private readonly TabButtonUI _runesTab = Ui.SheetTab("icons/rune", runes);
    private readonly TabsNavigator _navigator = new();
    private readonly TabsUI _tabs;

    public TabTests()
    {
        var inner = Ui.Row(0, Ui.SheetTab("icons/cards", heroes).Size(300, 100), _runesTab.Size(300, 100));
        _tabs = Ui.TabBar(0, new(Ui.MenuTab("icons/shop", shop), _shop), new(Ui.MenuTab("icons/cards", deck), _deck));
        inner.Also(new TabsUI(new(inner.Object.Children[0].Get<TabButtonUI>(), _troops), new(_runesTab, _runes)));
        _game.Do(() => _game.Loop.Scene.Add(Ui.Canvas(0,
            Ui.Area().Also(_shop),
            Ui.Area(Ui.Area().Also(_troops), Ui.Area().Also(_runes), inner).Also(_deck),
            _tabs).Also(_navigator)));
        _game.RunFrames(1);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ATabShowsItsPage()
    {
        var chosen = -1;
        _tabs.OnTabChange += tab => chosen = tab;
        Assert.True(_tabs.IsBuildFinished.Value);
        Assert.Equal((true, false), (_shop.Object.Active, _deck.Object.Active));

        _game.Click(deck);
        Assert.Equal((false, true, 1), (_shop.Object.Active, _deck.Object.Active, chosen));
        Assert.Equal(("init show hide ", "init show "), (_shop.Story, _deck.Story));
    }

    [Fact]
    public void ALockedTabTellsWhyAndStays()
    {
        _game.Click(deck);
        _runesTab.Lock(() => "Later");
        _game.Click(runes);
        Assert.Equal("Later", _game.Loop.Persistent.Find<Toast>().Object.Find<Label>().Text);
        Assert.False(_runes.Object.Active);

        _runesTab.Unlock();
        _game.Click(runes);
        Assert.True(_runes.Object.Active);
    }

    [Fact]
    public void ThePlayerIsLedToAnyPage()
    {
        _game.Do(() => _navigator.ShowTabContent(TabContentType.Runes));
        Assert.True(_deck.Object.Active && _runes.Object.ActiveInTree);
    }

    [Fact]
    public void NavigationCanBeHeldForAWhile()
    {
        _tabs.SetNavigationEnabled(false);
        _game.Click(deck);
        Assert.True(_shop.Object.Active);

        _tabs.SetNavigationEnabled(true);
        Assert.False(_tabs.GetTabContent(TabContentType.Shop).Interactable); // it is already there
        _game.Click(deck);
        Assert.False(_shop.Object.Active);
    }

    private sealed class Sheet(TabContentType type) : TabContentUI
    {
        public override TabContentType TabContentType => type;
        public string Story { get; private set; } = "";

        protected override void OnInit() => Story += "init ";
        protected override void OnShow() => Story += "show ";
        protected override void OnHide() => Story += "hide ";
    }
}
