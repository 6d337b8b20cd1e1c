using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The campaign as a road that leads upwards, chapter after chapter, up to the clouds over the next world. Only the chapters
/// around the middle of the view exist.
/// </summary>
public sealed class MainMenuProgressViewer : Component
{
    /// <summary>The lower edge of what stands at the top of the page, on the screen.</summary>
    public const float TitleFoot = Screen.Height - 280;

    /// <summary>The upper edge of the deck below the map.</summary>
    public const float DeckTop = 732;

    private const int ChaptersToEachSide = 2;
    private const float CloudHeight = 640;
    private const float GlideDistance = 320; // units, before the map rests on the current level
    private const float GlideSeconds = 0.9f;
    private const float HeroHeight = 165;
    private const float HeroDistance = 198; // to the left of his level
    private const float LeftmostHero = 240; // the buttons of the menu stand at the edge
    private const float RoomAbove = 500; // units from the middle of the view to where a boss stands whole below the title
    private const float RoomBelow = 235; // from there to the deck, without the stone of the level
    private const float SecondsToDepart = 0.3f;
    private const float TravelSeconds = 0.6f;
    private const float HopHeight = 70;
    private const float CloudSeconds = 1;
    private const float CloudScale = 1.25f; // so that they reach up to the top of the screen
    private const float CloudRise = 720 * CloudScale;

    private readonly ChapterMap _map = new();
    private readonly Dictionary<(string World, int Levels), Pool<ChapterProgressItem>> _chapterPool = [];
    private readonly SortedDictionary<int, ChapterProgressItem> _shownChapters = [];
    private readonly List<float> _bottoms = []; // where each chapter begins, and where the last one ends
    private ScrollView _scroll;
    private SceneObject _foot;
    private SceneObject _grounds;
    private SceneObject _things;
    private SceneObject _current;
    private SceneObject _view; // rests in the middle of the screen
    private SceneObject _hero;
    private SceneObject _risingClouds;
    private MainMenuCloudViewer _cloudViewer;
    private ChapterManager _chapterManager;
    private SagaRewardManager _sagaRewardManager;
    private DeckManager _deckManager;
    private SoldierManager _soldierManager;
    private Advertisement _advertisement;
    private SignalBus _signalBus;

    private int CurrentChapter => _chapterManager.EndlessChapterIndex;

    public static SceneObject Template() => Ui.View<MainMenuProgressViewer>(viewer =>
    {
        viewer._current = Ui.Area(
            Ui.Area().Size(0).Also(new Sprite { Picture = Art.Get("icons/map/halo") }).Also(new UIBreathEffect()),
            viewer._hero = Ui.Area().Size(0)).Size(0);
        return viewer._scroll = Ui.Scroll(Ui.Area(
            viewer._grounds = Ui.Area(),
            viewer._foot = Ui.Image("board/map-fill-3").At(left: 0, bottom: 0), // the road comes from somewhere
            viewer._cloudViewer = MainMenuCloudViewer.Template(),
            viewer._things = Ui.Area(
                viewer._risingClouds = Ui.Area().Size(0).Also(new Sprite { Picture = Art.Get("board/map-cloud") }).Hidden()),
            viewer._view = Ui.Area().Size(0)));
    });

    public void Construct(
        ChapterManager chapterManager, SagaRewardManager sagaRewardManager, DeckManager deckManager, SoldierManager soldierManager,
        Advertisement advertisement, SignalBus signalBus)
    {
        _chapterManager = chapterManager;
        _sagaRewardManager = sagaRewardManager;
        _deckManager = deckManager;
        _soldierManager = soldierManager;
        _advertisement = advertisement;
        _signalBus = signalBus;
    }

    protected override void OnCreated()
    {
        _scroll.Scrolled += ShowChapters;
        _scroll.RoomAbove = 0; // beyond the clouds lies what they hide
        _grounds.With(Ui.Image($"board/map-{_chapterManager.GetEndlessIndexChapterData(1).World}-3").At(left: 0, bottom: -70));
    }

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<HeroSkinChangedSignal>(OnSkinChanged);
        MeasureChapters();
        ShowHero();
        foreach (var chapter in _shownChapters.Keys.ToArray())
            Hide(chapter);
        ShowChaptersAround(CurrentChapter);

        if (_chapterManager.TryTakeStepOnMap())
        {
            Travel();
            return;
        }

        Look(CurrentChapter, _chapterManager.CurrentLevelIndex);
        _scroll.Content.AnchoredPosition += new Vector2(0, GlideDistance);
        _scroll.Show(_view, GlideSeconds);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<HeroSkinChangedSignal>(OnSkinChanged);

    private void OnSkinChanged(HeroSkinChangedSignal signal) => DressHero();

    /// <summary>From the level that the player has just won to the next one, over a fallen boss and into a new world.</summary>
    private void Travel()
    {
        var level = _chapterManager.CurrentLevelIndex;
        var chapter = _shownChapters[CurrentChapter];
        var (lastChapter, lastLevel) = level > 0
            ? (CurrentChapter, level - 1)
            : (CurrentChapter - 1, _chapterManager.GetEndlessIndexChapterData(CurrentChapter - 1).LevelCount - 1);

        Look(lastChapter, lastLevel);
        var (marker, hero) = ((UiRect)_current.Transform, (UiRect)_hero.Transform);
        var (target, stand) = (marker.AnchoredPosition, hero.AnchoredPosition);
        var distance = PointOf(CurrentChapter, level) - PointOf(lastChapter, lastLevel);
        marker.AnchoredPosition -= distance;
        var landing = stand; // he goes with the marker
        if (lastChapter != CurrentChapter)
        {
            // A new chapter lies behind the last one: there he would pass behind what he comes from.
            _shownChapters[lastChapter].Mark(lastLevel, _hero);
            landing += distance;
        }

        var journey = Scene.Popup<MapJourney>();
        var way = this.Sequence().Wait(SecondsToDepart).Append(_shownChapters[lastChapter].PlayVictory(lastLevel));
        var isNewWorld = level == 0 && ChapterManager.IsFirstChapterOfWorld(CurrentChapter);
        if (isNewWorld)
            way.Append(LiftClouds());
        if (level == 0)
            way.Append(chapter.GrowRoad(0));
        way.Join(marker.MoveAnchoredTo(target, TravelSeconds).Ease(Ease.InOutSine))
            .Join(hero.JumpAnchoredTo(landing, HopHeight, TravelSeconds, count: 2))
            .Join(this.Sequence().Then(() => Look(CurrentChapter, level, TravelSeconds)))
            .Append(() =>
            {
                _current.With(_hero);
                hero.AnchoredPosition = stand;
                chapter.Welcome(level);
            });
        journey.Begin(way.Then(() => Arrive(journey, isNewWorld)).Unscaled());
    }

    private void Arrive(MapJourney journey, bool isNewWorld)
    {
        if (isNewWorld)
        {
            journey.Greet(
                LocalizationService.Get(world_with_number, _chapterManager.EndlessWorldIndex),
                LocalizationService.Get(_chapterManager.GetCurrentChapterData().TitleKey));
        }
        else
            journey.Arrive();
    }

    /// <summary>They covered the new world until now.</summary>
    private Sequence LiftClouds()
    {
        _risingClouds.At(left: Screen.Width / 2, bottom: _bottoms[CurrentChapter - 1]);
        _risingClouds.Active = true;
        _risingClouds.MoveToBack();
        foreach (var (_, chapter) in _shownChapters.Where(chapter => chapter.Key >= CurrentChapter))
            chapter.Object.MoveToBack();

        var clouds = (UiRect)_risingClouds.Transform;
        clouds.LocalScale = new(CloudScale);
        return this.Sequence()
            .Append(clouds.MoveAnchoredTo(clouds.AnchoredPosition + new Vector2(0, CloudRise), CloudSeconds).Ease(Ease.InQuad))
            .Then(() => _risingClouds.Active = false);
    }

    /// <summary>Turns the view to a level, and to the boss ahead if there is room for both.</summary>
    private void Look(int chapter, int level, float seconds = 0)
    {
        if (!_shownChapters.ContainsKey(chapter))
            ShowChaptersAround(chapter); // the player has scrolled away on the journey

        var point = PointOf(chapter, level);
        var topOfBoss = _bottoms[chapter - 1] + _shownChapters[chapter].TopOfBoss;
        _view.At(left: point.X, bottom: point.Y + Math.Clamp(topOfBoss - RoomAbove - point.Y, 0, RoomBelow));
        _scroll.Show(_view, seconds);
    }

    private Vector2 PointOf(int chapter, int level) =>
        _map.LevelsOf(_chapterManager.GetEndlessIndexChapterData(chapter).LevelCount)[level] + new Vector2(0, _bottoms[chapter - 1]);

    // The map is as long as if all chapters existed.
    private void MeasureChapters()
    {
        _bottoms.Clear();
        _bottoms.Add(((UiRect)_foot.Transform).Height);
        var nextWorld = _chapterManager.EndlessWorldIndex + 1;
        var firstOfNextWorld = _chapterManager.EndlessWorldIndex * ChapterManager.CHAPTERS_PER_WORLD + 1;
        for (var chapter = 1; chapter < firstOfNextWorld; chapter++)
            _bottoms.Add(_bottoms[^1] + _map.HeightOf(_chapterManager.GetEndlessIndexChapterData(chapter).LevelCount));

        _scroll.Content.Object.Height(_bottoms[^1] + CloudHeight);
        _cloudViewer.At(bottom: _bottoms[^1]);
        _cloudViewer.ActivateLockArea(
            _chapterManager.GetEndlessIndexChapterData(firstOfNextWorld), nextWorld,
            _chapterManager.CalculateLevelCountTillChapter(firstOfNextWorld) + 1);
    }

    private void ShowHero()
    {
        var (chapter, level) = (_chapterManager.GetCurrentChapterData(), _chapterManager.CurrentLevelIndex);
        var place = PointOf(CurrentChapter, level);
        var isBelowWarning = level + 1 < chapter.LevelCount && PointOf(CurrentChapter, level + 1).X < place.X
            && chapter.GetLevel(level + 1).stageSettings.difficulty >= DifficultyType.Hard;
        _hero.CentreAt(MathF.Max(-HeroDistance, LeftmostHero - place.X), isBelowWarning ? 144 : 84); // or his weapon would reach into it
        DressHero();
    }

    private void DressHero()
    {
        _hero.DestroyChildren();
        var slot = _deckManager.GetSlotAtIndex(DeckType.Soldier, 0);
        if (!slot.IsEmpty())
            _hero.With(Ui.Figure(_soldierManager.GetVariantInfo((SoldierType)slot.type).path, HeroHeight).Also(new Animator()));
    }

    private void ShowChapters()
    {
        var content = _scroll.Content;
        var middle = content.FromWorld(_scroll.Rect.WorldBox.Centre).Y - content.Box.Y;
        ShowChaptersAround(_bottoms.FindLastIndex(bottom => bottom <= middle) + 1);
    }

    private void ShowChaptersAround(int middle)
    {
        var first = Math.Max(1, middle - ChaptersToEachSide);
        var last = Math.Min(_bottoms.Count - 1, middle + ChaptersToEachSide);
        foreach (var chapter in _shownChapters.Keys.Where(chapter => chapter < first || chapter > last).ToArray())
            Hide(chapter);

        var missing = Enumerable.Range(first, last - first + 1).Where(chapter => !_shownChapters.ContainsKey(chapter)).ToArray();
        foreach (var chapter in missing)
            Show(chapter);
        if (missing.Length == 0)
            return;

        // The ground of each chapter covers the edge of the one below. Its objects are behind those of the chapter below.
        foreach (var chapter in _shownChapters.Values)
        {
            chapter.Ground.Object.MoveToFront();
            chapter.Object.MoveToBack();
        }
    }

    private void Show(int chapter)
    {
        var data = _chapterManager.GetEndlessIndexChapterData(chapter);
        var item = PoolOf(data.World, data.LevelCount).Pop();
        _shownChapters[chapter] = item;
        item.SetChapter(data, _chapterManager.CalculateLevelCountTillChapter(chapter), _bottoms[chapter - 1]);
        item.SetBonus(chapter, FindBonus(chapter));
        if (chapter < CurrentChapter)
            item.ActivateAll();
        else if (chapter > CurrentChapter)
            item.InactivateAll();
        else
            item.ActivateUntil(_chapterManager.CurrentLevelIndex, _current);
        _current.Active |= chapter == CurrentChapter;
        item.Object.Active = true;
    }

    private void Hide(int chapter)
    {
        _current.Active &= chapter != CurrentChapter; // the object it stands on may be reused for another chapter
        _shownChapters[chapter].Object.Active = false;
        _shownChapters.Remove(chapter);
    }

    private RewardData? FindBonus(int chapter) =>
        _advertisement.MayOfferUnasked && !_sagaRewardManager.IsClaimed(chapter)
        && _sagaRewardManager.TryGetChapterRewardItemSpawnRule(chapter, out var rule)
            ? rule.reward
            : null;

    private Pool<ChapterProgressItem> PoolOf(string world, int levels)
    {
        if (!_chapterPool.TryGetValue((world, levels), out var pool))
        {
            _chapterPool[(world, levels)] = pool = new(
                () => ChapterProgressItem.Template(_map, world, levels), _things, amount: 1, item => _grounds.With(item.Ground));
        }

        return pool;
    }
}
