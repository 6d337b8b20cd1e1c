/*
 * Holds ten pages and the scrolling tab bar that leads to them. Template builds the pages, pairs
 * each with a tab, and then puts pages, home button and bar on one canvas. Construct supplies the
 * game manager, which both ways out need: the home button and the back action end in Leave.
 */
namespace Sproutmere;

/// <summary>The frame of the show room: its tabs, and the way out.</summary>
public sealed class ShowRoom : Component
{
    private const float TabWidth = 166; // half a tab at the edge tells that there are more

    private GameManager _gameManager;
    private ScrollView _tabBar;
    private TabButtonContentPair[] _pages;
    private TabsUI _tabs;

    internal BaseButton HomeButton { get; private set; }

    public static SceneObject Template() => Ui.View<ShowRoom>(room =>
    {
        // Each page is kept in a variable because it is used twice, in a pair with its tab and as
        // a child of the canvas. A new page has to be added in both places.
        var cast = CastPage.Template();
        var screens = ScreensPage.Template();
        var texts = TextsPage.Template();
        var motion = MotionPage.Template();
        var physics = PhysicsPage.Template();
        var ads = AdsPage.Template();
        var account = AccountPage.Template();
        var chain = ChainPage.Template();
        var walk = MovementSceneController.Template();
        var world = WorldPage.Template();
        room._pages =
        [
            new(Tab("icons/avatar/carrot", "Cast"), cast),
            new(Tab("icons/menu", "Screens"), screens),
            new(Tab("icons/language", "Texts"), texts),
            new(Tab("icons/star", "Motion"), motion),
            new(Tab("icons/pinball", "Physics"), physics),
            new(Tab("icons/ad", "Ads"), ads),
            new(Tab("icons/cloud", "Cloud"), account),
            new(Tab("icons/lock-chain", "Chain"), chain),
            new(Tab("icons/population", "Walk"), walk),
            new(Tab("icons/eye", "World"), world),
        ];
        // Ten tabs of 166 make a bar 1660 wide; it grows with the array, so a new tab needs no
        // change here.
        var width = room._pages.Length * TabWidth;
        room._tabs = Ui.LongTabBar(width, 0, room._pages);
        return Ui.Canvas(CanvasOrder.Panels,
            cast, screens, texts, motion, physics, ads, account, chain, walk, world,
            room.HomeButton = Ui.IconButton("icons/home").At(right: 24, top: 19),
            room._tabBar = Ui.ScrollSideways(Ui.Area(room._tabs).Size(width, 0)).Height(232).At(left: 0, right: 0, bottom: 0));
    });

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    protected override void OnCreated()
    {
        HomeButton.Clicked += Leave;
        // The number of the tab is its index in _pages, so the array must keep the order in which
        // the bar received it. The bar scrolls until the chosen tab can be seen.
        _tabs.OnTabChange += tab => _tabBar.Show(_pages[tab].button.Object, 0.25f);
    }

    /// <summary>
    /// Registered each time the room is enabled, so that going back leads to the main menu just as
    /// the home button does.
    /// </summary>
    protected override void OnEnabled() => Loop.Back.Enter(this, Leave);

    private void Leave() => _gameManager.LoadMainMenu();

    private static TabButtonUI Tab(string icon, string word) => Ui.MenuTab(icon, Ui.Label(word, 40), Ui.Label(word, 30));
}
