using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// What victory and defeat have in common: a board with the rewards drops in front of the heroes, who appear one by
/// one, and at the end there is a button. It pays exactly what was shown. Until then, the saved game keeps the rewards, so nothing is
/// lost when the game is closed here.
/// </summary>
public abstract class ResultPanel : IPanel, ISceneService
{
    protected const float BoardTop = 1144;
    protected const float BoardHeight = 546;

    private const float DropHeight = 1400;
    private const float DropSeconds = 0.55f;
    private const float SecondsBetweenHeroes = 0.12f;
    private const float ButtonSeconds = 0.5f;

    private readonly List<PendingReward> _owed = []; // in the order in which it is paid
    private readonly List<FinishPanelCharacterView> _characterViews = [];
    private BaseButton _button;
    private Image _back;
    private Image _front;
    private float _boardPlace;

    private StageManager _stageManager;
    private UnlockPresenter _unlockPresenter;
    private MainEnergyManager _mainEnergyManager;
    private ChapterManager _chapterManager;
    private DeckManager _deckManager;
    private HeroSkinsManager _heroSkinsManager;

    protected SceneObject Board { get; private set; }
    protected StageController Stage => (StageController)_stageManager.ActiveStage;
    protected RewardManager RewardManager { get; private set; }

    /// <summary>What reports call this end of a battle.</summary>
    protected abstract string SourceId { get; }

    public void Construct(
        StageManager stageManager, RewardManager rewardManager, UnlockPresenter unlockPresenter,
        MainEnergyManager mainEnergyManager, ChapterManager chapterManager, DeckManager deckManager, HeroSkinsManager heroSkinsManager)
    {
        _stageManager = stageManager;
        RewardManager = rewardManager;
        _unlockPresenter = unlockPresenter;
        _mainEnergyManager = mainEnergyManager;
        _chapterManager = chapterManager;
        _deckManager = deckManager;
        _heroSkinsManager = heroSkinsManager;
    }

    /// <summary>Gives the player the seed pack that the battle has earned, if any.</summary>
    public void SetEarnedReward(RewardData pack)
    {
        if (pack.type == RewardType.Undefined)
            return;

        Owe(pack);
        ShowPack(pack);
    }

    /// <summary>Gives back the energy that the level has cost, as far as there is room for it.</summary>
    public void SetActiveEnergyReward()
    {
        var room = _mainEnergyManager.GetEnergyCap() - _mainEnergyManager.GetCurrentEnergy();
        var amount = Math.Min(_mainEnergyManager.EnergyToPlay, room);
        if (amount <= 0)
            return;

        Owe(new RewardData { type = RewardType.Energy, energy = new(EnergyType.Main, EnergyStatType.Amount, amount) });
        ShowEnergy($"+{GameUtilities.ChangeMoneyFormat(amount)}");
    }

    /// <summary>For panels that don't show all packs of the level.</summary>
    protected virtual void ShowPack(RewardData pack) { }

    protected abstract void ShowEnergy(string amount);

    /// <summary>Leaves the battle after everything has been paid.</summary>
    protected abstract void Leave();

    /// <summary>The board has dropped into its place.</summary>
    protected abstract void OnBoardShown();

    /// <summary>The world of the chapter, with what stands before and behind its hills.</summary>
    protected SceneObject World(params ReadOnlySpan<SceneObject> sky) => Ui.Area(
        (_back = Ui.Image("board/chapter-meadow-back")).Fill(),
        Ui.Area(sky),
        (_front = Ui.Image("board/chapter-meadow-front")).Fill());

    /// <summary>
    /// Places for heroes: the best one takes the first, others of the deck the next. Those further up are further away.
    /// </summary>
    protected SceneObject Heroes(SceneObject behind, params ReadOnlySpan<HeroPlace> places)
    {
        foreach (var (x, y, height, mood) in places)
            _characterViews.Add(Ui.Area().Size(0).CentreAt(x, y).Add(new FinishPanelCharacterView(height, mood)));

        var farthestFirst = _characterViews.OrderByDescending(view => ((UiRect)view.Transform).AnchoredPosition.Y);
        return Ui.Area([behind, .. farthestFirst.Select(view => view.Object)]);
    }

    protected SceneObject WoodenBoard(params ReadOnlySpan<SceneObject> content) =>
        Board = Ui.Image("ui/popup").Size(930, BoardHeight).With(content).At(top: BoardTop).Object;

    protected BaseButton WayOn(LocalizationKey word) => _button = Ui.Button(word).Size(650, 144).CentreAt(540, 1810);

    protected override void OnInit() => _button.Clicked += () => Pay().Forget();

    protected override void BeforeOpen()
    {
        var world = _chapterManager.GetCurrentChapterData().World;
        _back.Picture = Art.Get($"board/chapter-{world}-back");
        _front.Picture = Art.Get($"board/chapter-{world}-front");
        SetCharacterViews();

        var place = (UiRect)Board.Transform;
        _boardPlace = place.AnchoredPosition.Y;
        place.AnchoredPosition += new Vector2(0, DropHeight);
        _button.Object.Active = false;
    }

    protected override void AfterOpen()
    {
        var entrance = this.Sequence()
            .Append(((UiRect)Board.Transform).MoveAnchoredYTo(_boardPlace, DropSeconds).Ease(Ease.OutBack, 0.8f))
            .Append(OnBoardShown);
        foreach (var view in _characterViews.Where(view => !view.IsReady))
            entrance.Append(view.JumpIn).Wait(SecondsBetweenHeroes);
        entrance.Wait(0.3f).Append(ShowButton).Unscaled();
    }

    private void ShowButton()
    {
        _button.Object.Active = true;
        _button.Transform.LocalScale = new(0.1f);
        _button.Transform.ScaleTo(1, ButtonSeconds).Ease(Ease.OutBack).Unscaled()
            .Then(() => _button.Transform.DOBreath(0.05f, 1).Unscaled());
    }

    // The best hero stands in the middle, others of the deck around it.
    private void SetCharacterViews()
    {
        var heroes = Enumerable.Range(0, _deckManager.GetSlotCount(DeckType.Soldier))
            .Select(index => _deckManager.GetSlotAtIndex(DeckType.Soldier, index))
            .Where(slot => slot.unlocked && !slot.IsEmpty()).Select(slot => (SoldierType)slot.type);
        var best = Stage.GetMvpSoldierType();
        foreach (var (view, hero) in _characterViews.Zip(heroes.Where(hero => hero != best).Prepend(best)))
            view.Setup(_heroSkinsManager.GetInfo(hero).path);
    }

    private void Owe(RewardData reward) =>
        _owed.Add(RewardManager.Promise(reward, ResourceInfo.Source(ResourceFrom.Progression, SourceId)));

    private async Task Pay()
    {
        _button.Interactable = false;
        await RewardManager.Grant(_owed);
        await _unlockPresenter.ShowAll();
        Leave();
    }
}

/// <param name="Y">From the upper edge to the feet.</param>
/// <param name="Mood">Of the face; null for the hero's own.</param>
public readonly record struct HeroPlace(float X, float Y, float Height, string Mood = null);
