using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The menu's page of the artifacts: first those that the player has, then those that are still in the ground.</summary>
public sealed class ArtifactsContentView : TabContentUI
{
    private const float ListWidth = 1000;

    private readonly List<ArtifactsItemView> _items = [];
    private readonly HashSet<string> _seen = []; // new artifacts that the player has had before him

    private ScrollView _list;
    private Grid _containerOwned;
    private Grid _containerLocked;
    private SceneObject _notOwnedDivider;
    private Label _totalLevel;
    private BaseButton _pullButton;
    private Badge _pullButtonNotification;
    private ArtifactManager _manager;
    private ArtifactsRepository _repository;
    private FeatureUnlockManager _featureUnlock;
    private SignalBus _signalBus;

    public override TabContentType TabContentType => TabContentType.Artifacts;

    protected override string ScreenName => "main_tab_artifacts";

    public static SceneObject Template() => Ui.View<ArtifactsContentView>(page => Ui.Area(
        Ui.Image("board/chapter-meadow-back").Fill(), Ui.Image("board/chapter-meadow-front").Fill(),
        Ui.Image("ui/panel").At(14, 220, 14, 100),
        Ui.Row(53, Ui.CurrencyLabel(CurrencyType.ArtifactKey), Ui.CurrencyLabel(CurrencyType.Tool)).At(left: 48, top: 38),
        (page._list = Ui.Scroll(Ui.Column(26,
            Ui.Area().Size(0, 30),
            page._containerOwned = CreateGrid(),
            page._notOwnedDivider = Ui.Divider(not_found_yet).Width(ListWidth),
            page._containerLocked = CreateGrid(),
            Ui.Area().Size(0, 60)))).At(24, 300, 24, 384),
        Ui.Image("ui/panel-fade").Height(90).At(left: 32, right: 32, bottom: 384),
        Ui.Ribbon(Ui.Label(artifacts, 70), width: 770).CentreAt(540, 246)
            .With(Ui.Image("icons/rarity/hex-legendary").Size(124).CentreAt(106, 66)
                .With(page._totalLevel = Ui.Label("", new TextStyle { Size = 58, SmallestSize = 30 }).Width(76)).Free()),
        (page._pullButton = Ui.Button(artifact_section_title, icon: "icons/shovel")).Size(590, 130).At(bottom: 246)
            .With((page._pullButtonNotification = Ui.Badge()).At(top: -14, right: -14))));

    public void Construct(
        ArtifactManager manager, ArtifactsRepository repository, FeatureUnlockManager featureUnlock, SignalBus signalBus)
    {
        (_manager, _repository, _featureUnlock) = (manager, repository, featureUnlock);
        _signalBus = signalBus;
    }

    protected override void OnInit() => _pullButton.Clicked += () =>
    {
        _manager.MarkFreePullReminderSeen();
        Scene.Popup<ArtifactPullPopup>().Show();
    };

    protected override void OnShow()
    {
        if (_items.Count == 0)
            _items.AddRange(_repository.Artifacts.Select(CreateItem));
        _featureUnlock.ClearRecentlyUnlocked(GameFeature.Artifacts);
        _signalBus.Subscribe<ArtifactsChangedSignal>(OnArtifactsChanged);
        Refresh();
        _list.NormalizedPosition = Vector2.One;
    }

    protected override void OnHide()
    {
        _signalBus.Unsubscribe<ArtifactsChangedSignal>(OnArtifactsChanged);
        foreach (var artifact in _seen)
            _manager.MarkSeen(artifact); // the next time it isn't new any more
        _seen.Clear();
    }

    protected override void OnUpdate()
    {
        _pullButtonNotification.IsOn = _manager.HasPullNotification();
        foreach (var item in _items)
        {
            if (item.NewRibbon.Active && item.IsInSight)
                _seen.Add(item.Definition.id);
        }
    }

    private static Grid CreateGrid()
    {
        var grid = Ui.Grid(4, 0).Width(ListWidth);
        (grid.Spacing, grid.Align) = (new(18, 14), Align.Left);
        return grid;
    }

    private ArtifactsItemView CreateItem(ArtifactDefinition artifact)
    {
        var item = Ui.ArtifactCard();
        _containerLocked.With(item);
        item.Bind(artifact);
        item.OnCardClick += clicked => Scene.Popup<ArtifactInfoPopup>().Show(clicked);
        return item;
    }

    private void OnArtifactsChanged(ArtifactsChangedSignal signal) => Refresh();

    private void Refresh()
    {
        _totalLevel.Text = $"{_manager.GetTotalArtifactLevel()}";
        foreach (var item in _items)
        {
            item.Bind(item.Definition);
            (_manager.GetSave(item.Definition.id) == null ? _containerLocked : _containerOwned).With(item);
            item.Object.MoveToFront();
        }

        _notOwnedDivider.Active = _items.Exists(item => _manager.GetSave(item.Definition.id) == null);
    }
}
