namespace Sproutmere.Garden;

/// <summary>The garden: its vases, which pop up one after another when it opens, and its tools.</summary>
public sealed class GardenView : Component, ISceneService
{
    private const string ScreenName = "zen_garden";
    private const float RevealIntervalMin = 0.15f; // seconds from one vase to the next
    private const float RevealIntervalMax = 0.2f;

    private readonly Water _water = NeedDraggable.Template<Water>("board/garden-can");
    private readonly BugSpray _spray = NeedDraggable.Template<BugSpray>("board/garden-spray");
    private readonly BaseButton _homeButton = Ui.IconButton("icons/home");
    private readonly BaseButton _infoButton = Ui.IconButton("icons/info");
    private GameManager _gameManager;
    private GardenTutorialService _tutorial;
    private Analytics _analytics;

    /// <summary>From the first to the last vase.</summary>
    public IReadOnlyList<VaseSlot> Slots { get; private init; }

    public static SceneObject Template()
    {
        var (map, vases) = (GardenMap.Read(), GardenSettings.Read().Vases.All);
        var view = new GardenView
        {
            Slots = [.. vases.Select(vase => VaseSlot.Template(vase, map.PlaceOf(vase.vaseIndex).Point, map.PlaceOf(vase.vaseIndex).Scale))],
        };
        var sun = Sun.Template();
        var ground = Ui.Canvas(CanvasOrder.Panels, Ui.Image("board/garden").Fill())
            .With(map.DrawProps()).With(sun.Light)
            .With([.. view.Slots.OrderByDescending(slot => slot.Transform.LocalPoint.Y)]);
        var tray = Ui.Canvas(GardenOrder.Tools,
            Ui.Image("ui/tray").At(top: 1700),
            SunButton.Template().CentreAt(540, 1740),
            view._water.Put(202, 113), view._spray.Put(873, 113),
            NeedView.Template(PlantNeedType.Water).CentreAt(205, 1851),
            NeedView.Template(PlantNeedType.Spray).CentreAt(873, 1851));
        var counters = Ui.Canvas(GardenOrder.Counters,
            view._homeButton.CentreAt(74, 78), view._infoButton.CentreAt(1006, 78), SeedView.Template().CentreAt(540, 104));
        return new SceneObject("Garden").With(ground, tray, sun, counters).Add(view);
    }

    public void Construct(GameManager gameManager, GardenTutorialService tutorial, Analytics analytics) =>
        (_gameManager, _tutorial, _analytics) = (gameManager, tutorial, analytics);

    public VaseSlot SlotOf(VaseIndex vaseIndex) => Slots.First(slot => slot.VaseIndex == vaseIndex);

    public NeedDraggable ToolFor(PlantNeedType needType) => needType == PlantNeedType.Spray ? _spray : _water;

    protected override void OnEnabled() => Loop.Back.EnterBehind(this, _homeButton.Click);

    protected override void OnStarted()
    {
        _homeButton.ClickSound = _infoButton.ClickSound = AudioType.TouchFieldGarden;
        _homeButton.Clicked += Leave;
        _infoButton.Clicked += ShowInfo;
        AudioManager.Instance.PlayMusic(AudioType.GardenAmbiance);
        _analytics.MenuOpened(ScreenName);
        Reveal().Forget();
    }

    private async Task Reveal()
    {
        foreach (var slot in Slots)
        {
            slot.Appear().Forget();
            await this.Seconds(Loop.Random.Range(RevealIntervalMin, RevealIntervalMax));
        }
    }

    private void ShowInfo()
    {
        if (!_tutorial.IsGardenTutorialActive)
            Scene.Popup<GardenInfoPopup>().Show();
    }

    private void Leave()
    {
        _analytics.MenuClosed(ScreenName);
        _gameManager.LoadMainMenu();
    }
}
