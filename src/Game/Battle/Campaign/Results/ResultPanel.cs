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
    private SceneObject _heroes;
    private Particles _stars;
    private NextTry _nextTry;
    private Image _back;
    private Image _front;
    private float _boardPlace;

    private StageManager _stageManager;
    private UnlockPresenter _unlockPresenter;
    private HeroSkinsManager _heroSkinsManager;

    protected SceneObject Board { get; private set; }
    protected Battle Stage => _stageManager.ActiveStage;
    protected RewardManager RewardManager { get; private set; }

    /// <summary>What reports call this end of a battle.</summary>
    protected abstract string SourceId { get; }

    protected virtual ResourceFrom Source => ResourceFrom.Progression;

    /// <summary>Where the battle took place: one of content/art/board/world.json.</summary>
    protected virtual string World => Stage.World;

    /// <summary>Who fought, the best first.</summary>
    protected virtual IEnumerable<SoldierType> Fighters
    {
        get
        {
            if (Stage.Heroes.Count == 0)
                return [];

            var best = Stage.GetMvpSoldierType();
            return Stage.Heroes.Where(hero => hero != best).Prepend(best);
        }
    }

    /// <summary>How far the player has come in a lost battle; null if that says nothing.</summary>
    protected virtual string Reached =>
        LocalizationService.Get(wave_with_number, Math.Min(Stage.WaveIndex + 1, Stage.WaveCount), Stage.WaveCount, CaseStyle.TitleCase);

    /// <summary>What would help after a defeat, if no hero can grow.</summary>
    protected virtual Advice Advice => new(defeat_merge_info);

    /// <summary>What stands behind the heroes, and what before the rays of the sun.</summary>
    protected virtual string BackPicture => $"board/chapter-{World}-back";

    /// <inheritdoc cref="BackPicture"/>
    protected virtual string FrontPicture => $"board/chapter-{World}-front";

    public void Construct(
        StageManager stageManager, RewardManager rewardManager, UnlockPresenter unlockPresenter, HeroSkinsManager heroSkinsManager)
    {
        _stageManager = stageManager;
        RewardManager = rewardManager;
        _unlockPresenter = unlockPresenter;
        _heroSkinsManager = heroSkinsManager;
    }

    /// <summary>Adds something to what the button pays, unless the player has got it before.</summary>
    protected PendingReward Owe(RewardData reward, string sourceId = null)
    {
        var promise = RewardManager.Promise(reward, ResourceInfo.Source(Source, sourceId ?? SourceId));
        _owed.Add(promise);
        return promise;
    }

    /// <summary>Lets an earned currency fly from its tile to its counter, and gives it there.</summary>
    protected void Collect(PendingReward promise, SceneObject tile)
    {
        var reward = RewardData.FromText(promise.reward);
        var flight = Ui.CoinFlight(RewardManager.GetIcon(reward), CurrencyLabel.Find(Scene, reward.currency.currency.type).Attractor);
        this.With(flight);
        flight.Play(tile, reward.GetAmount(), () => RewardManager.Grant(promise));
    }

    /// <summary>Gives what is owed.</summary>
    protected virtual Task Give(List<PendingReward> owed) => RewardManager.Grant(owed);

    /// <summary>Leaves the battle after everything has been paid.</summary>
    protected abstract void Leave();

    /// <summary>The board has dropped into its place.</summary>
    protected virtual void OnBoardShown() => _stars?.Play();

    /// <summary>A bright day with stars for the winners.</summary>
    /// <inheritdoc cref="Heroes"/>
    protected SceneObject Victory(SceneObject behind, params ReadOnlySpan<HeroPlace> places) => Ui.Area(
        Landscape(Ui.Rays(2600, Color.Parse("#FFF3A0").WithAlpha(0.5f)).CentreAt(540, 800)),
        _stars = Ui.Effect("victory-stars").CentreAt(540, 620),
        Heroes(behind, places),
        Ui.Ribbon(Ui.Label(victory, 110).SetOptions(CaseStyle.UpperCase), width: 940, scale: 1.3f).At(top: 94));

    /// <summary>A dark day, the heroes before the ruin of their farm, if they had one, and what they say about the next try.</summary>
    protected SceneObject Defeat(string ruin = "board/farm-base-ruin") => Ui.Area(
        Landscape(Ui.Rays(2600, Color.White.WithAlpha(0.3f)).CentreAt(540, 800)),
        Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.45f)).Fill(),
        Heroes(
            ruin == null ? null : Ui.Image(ruin).Size(1000, 650).CentreAt(540, 650),
            [new(352, 1095, 325, "hurt"), new(705, 1095, 315, "hurt"), new(160, 985, 275, "calm"), new(900, 985, 275, "calm")]),
        Ui.Ribbon(Ui.Label(defeat, 110).SetOptions(CaseStyle.UpperCase), "blue", width: 940, scale: 1.3f).At(top: 94),
        _nextTry = NextTry.Template());

    /// <summary>Moves the heroes down where the board leaves them room.</summary>
    protected void LowerHeroes(float way) => _heroes.At(0, way, 0, -way);

    protected SceneObject WoodenBoard(params ReadOnlySpan<SceneObject> content) =>
        Board = Ui.Image("ui/popup").Size(930, BoardHeight).With(content).At(top: BoardTop).Object;

    protected BaseButton WayOn(LocalizationKey word) => _button = Ui.Button(Ui.Label(word, 64)).Size(650, 144).CentreAt(540, 1810);

    /// <summary>Blue while there is something better to press.</summary>
    protected void ColorWayOn(bool isBlue) => _button.ButtonColor = isBlue ? ButtonColor.Blue : ButtonColor.Green;

    /// <summary>Multiplies all that the button pays.</summary>
    protected void MultiplyOwed(float factor) => RewardManager.Multiply(_owed, factor);

    protected override void OnInit() => _button.Clicked += () => Pay().Forget();

    protected override void BeforeOpen()
    {
        _back.Picture = Art.Get(BackPicture);
        _front.Picture = FrontPicture == null ? null : Art.Get(FrontPicture);
        SetCharacterViews();
        _nextTry?.Show(Reached, Fighters, Advice);

        var place = (UiRect)Board.Transform;
        _boardPlace = place.AnchoredPosition.Y;
        place.AnchoredPosition += new Vector2(0, DropHeight);
        _button.Object.Active = false;
        Loop.Back.Enter(this, null);
    }

    protected override void AfterOpen()
    {
        var entrance = this.Sequence()
            .Append(((UiRect)Board.Transform).MoveAnchoredYTo(_boardPlace, DropSeconds).Ease(Ease.OutBack, 0.8f))
            .Append(OnBoardShown);
        foreach (var view in _characterViews.Where(view => !view.IsReady))
            entrance.Append(view.JumpIn).Wait(SecondsBetweenHeroes);
        entrance.Wait(0.3f).Append(ShowButton).HurriesWithPress(from: DropSeconds).Unscaled();
    }

    /// <summary>The world of the battle, with what stands before and behind its hills.</summary>
    private SceneObject Landscape(SceneObject sky) => Ui.Area(
        (_back = Ui.Image("board/chapter-meadow-back")).Fill(),
        sky,
        (_front = Ui.Image("board/chapter-meadow-front")).Fill());

    /// <param name="behind">What the heroes stand on, or before.</param>
    /// <param name="places">The best hero takes the first, others of the deck the next. Those further up are further away.</param>
    private SceneObject Heroes(SceneObject behind, ReadOnlySpan<HeroPlace> places)
    {
        foreach (var (x, y, height, mood) in places)
            _characterViews.Add(Ui.Area().Size(0).CentreAt(x, y).Add(new FinishPanelCharacterView(height, mood)));

        var farthestFirst = _characterViews.OrderByDescending(view => ((UiRect)view.Transform).AnchoredPosition.Y);
        return _heroes = Ui.Area([behind, .. farthestFirst.Select(view => view.Object)]);
    }

    private void ShowButton()
    {
        _button.Object.Active = true;
        Loop.Back.Enter(this, _button.Click);
        _button.Transform.LocalScale = new(0.1f);
        _button.Transform.ScaleTo(1, ButtonSeconds).Ease(Ease.OutBack).Unscaled()
            .Then(() => _button.Transform.DOBreath(0.05f, 1).Unscaled());
    }

    // The best hero stands in the middle, others around it.
    private void SetCharacterViews()
    {
        foreach (var (view, hero) in _characterViews.Zip(Fighters))
            view.Setup(_heroSkinsManager.GetInfo(hero).path);
    }

    private async Task Pay()
    {
        _button.Interactable = false;
        await Give(_owed);
        await _unlockPresenter.ShowAll();
        Leave();
    }
}

/// <param name="Y">From the upper edge to the feet.</param>
/// <param name="Mood">Of the face; null for the hero's own.</param>
public readonly record struct HeroPlace(float X, float Y, float Height, string Mood = null);
