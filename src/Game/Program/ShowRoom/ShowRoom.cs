namespace Sproutmere;

/// <summary>The frame of the show room: its tabs, and the way out.</summary>
public sealed class ShowRoom : Component
{
    private GameManager _gameManager;

    internal BaseButton HomeButton { get; private set; }

    public static SceneObject Template() => Ui.View<ShowRoom>(room =>
    {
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
        return Ui.Canvas(CanvasOrder.Panels,
            cast, screens, texts, motion, physics, ads, account, chain, walk, world,
            room.HomeButton = Ui.IconButton("icons/home").At(right: 24, top: 19),
            Ui.TabBar(0,
                new(Tab("icons/avatar/carrot", "Cast"), cast),
                new(Tab("icons/menu", "Screens"), screens),
                new(Tab("icons/language", "Texts"), texts),
                new(Tab("icons/star", "Motion"), motion),
                new(Tab("icons/pinball", "Physics"), physics),
                new(Tab("icons/ad", "Ads"), ads),
                new(Tab("icons/cloud", "Cloud"), account),
                new(Tab("icons/lock-chain", "Chain"), chain),
                new(Tab("icons/population", "Walk"), walk),
                new(Tab("icons/eye", "World"), world)));
    });

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    protected override void OnCreated() => HomeButton.Clicked += Leave;

    protected override void OnEnabled() => Loop.Back.Enter(this, Leave);

    private void Leave() => _gameManager.LoadMainMenu();

    private static TabButtonUI Tab(string icon, string word) => Ui.MenuTab(icon, Ui.Label(word, 40), Ui.Label(word, 30));
}
