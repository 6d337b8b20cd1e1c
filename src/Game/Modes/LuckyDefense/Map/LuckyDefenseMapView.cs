using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>
/// A beanstalk with a level on each leaf. After a win the boss vanishes, the player gets what he has earned, and his hero climbs to the
/// next leaf; until then nothing else can be pressed.
/// </summary>
public sealed class LuckyDefenseMapView : Component
{
    private const int VisibleLevels = 5;

    // Units of the screen
    private const float FootHeight = 400;
    private const float RoomBelow = 170; // the ground behind the button
    private const float CloudOverlap = 200;
    private const float HeadCloud = -56;
    private const float PullAbove = 140; // as far as the cloud at the top hides the end
    private const float HeroHeight = 200;
    private const float HopHeight = 95;
    private const float LongestHop = 420;

    // Seconds
    private const float HopSeconds = 0.5f;
    private const float BeforeBossVanishes = 1;
    private const float BeforeRewards = 0.5f;
    private const float BeforeClimbing = 1;

    private readonly List<MapLevel> _levels = []; // from below
    private ScrollView _scroll;
    private SceneObject _stalk;
    private Rig _hero;
    private PriceButton _battleButton;
    private BaseButton _closeButton;
    private DailyWinRewardView<LuckyDefenseDailyWinRewardManager> _dailyWins;
    private bool _isClimbing;

    private LuckyDefenseManager _progress;
    private LevelRepository _repository;
    private TowerGround _ground;
    private LuckyDefenseRewardManager _rewards;
    private RewardManager _rewardManager;
    private GameModesEnergyManager _energy;
    private GameManager _gameManager;

    public static SceneObject Template() => Ui.Canvas(CanvasOrder.Panels, Ui.View<LuckyDefenseMapView>(map => Ui.Area(
        Ui.Image("tower/sky").Fill(),
        (map._scroll = Ui.Scroll(map._stalk = Ui.Area().Height(0))).Fill(),
        Ui.Image("tower/cloud").At(left: 0, top: HeadCloud),
        Ui.EnergyLabel(EnergyType.GameMode, GameMode.LuckyDefense).Object.At(left: 48, top: 38),
        Ui.CurrencyLabel(CurrencyType.Gem, hasShop: false).At(left: 360, top: 38),
        (map._closeButton = Ui.CloseButton()).At(top: 20, right: 6),
        (map._dailyWins = DailyWinRewardView<LuckyDefenseDailyWinRewardManager>.Template()).At(top: 146),
        (map._battleButton = Ui.PriceButton(Ui.Label(quick_match, 92), ButtonColor.Gold)).Size(650, 196).At(bottom: 50)))).Object;

    public void Construct(
        LuckyDefenseManager progress, LevelRepository repository, TowerGround ground, LuckyDefenseRewardManager rewards, RewardManager rewardManager,
        GameModesEnergyManager energy, GameManager gameManager)
    {
        (_progress, _repository, _ground, _rewards, _rewardManager) = (progress, repository, ground, rewards, rewardManager);
        (_energy, _gameManager) = (energy, gameManager);
    }

    protected override void OnCreated()
    {
        _progress.LoseCutOffMatch(); // he may come from the settings of a battle
        _isClimbing = _progress.TakeTransition();
        Build();
        _battleButton.ClickSound = AudioType.MainMenuFightButtonClick;
        _battleButton.SetPrice(Art.Get("icons/energy-mode"), $"{_progress.QuickMatchCost}");
        _battleButton.Clicked += OnBattleClicked;
        _closeButton.Clicked += () => SceneLoader.LoadAsync(Scenes.MainMenu);
    }

    protected override void OnStarted()
    {
        _gameManager.ChangeState(GameState.StandBy); // also ends the money of the last battle
        AudioManager.Instance.PlayMusic(AudioType.MenuMusic);
        Arrive().Forget();
    }

    protected override void OnEnabled() => Loop.Back.Enter(this, _closeButton.Click);

    protected override void OnDisabled() => Loop.Back.Leave(this);

    // Too little energy makes the button grey, but it still tells what helps.
    protected override void OnUpdate() =>
        _battleButton.IsGrey = !_battleButton.Interactable || _energy.GetCurrentEnergy() < _progress.QuickMatchCost;

    private void Build()
    {
        var lowest = _progress.CurrentLevel - (_isClimbing ? 1 : 0);
        for (var number = lowest; number < lowest + VisibleLevels; number++)
        {
            var (data, isCurrent) = (_repository.GetLevel(number, _progress.Seed), number == _progress.CurrentLevel);
            var level = MapLevel.Template(_ground, number, data.Boss, isCurrent, isCurrent ? _progress.BestWave : 0);
            if (number >= _progress.CurrentLevel) // that of the won level is on its way
                level.ShowReward(_rewardManager, _rewardManager.Grow(data.MainMenuReward), _rewards.IsLevelRewardClaimed(number));
            _levels.Add(level);
        }

        var top = RoomBelow + FootHeight + VisibleLevels * MapLevel.Height;
        foreach (var (index, level) in _levels.Index().Reverse()) // the lower ones lie over the higher ones
            _stalk.With(level.At(left: 0, bottom: RoomBelow + FootHeight + index * MapLevel.Height));
        _stalk.With(
            Ui.Image("tower/map-foot").At(left: 0, bottom: RoomBelow - 440),
            Ui.Image("tower/cloud").At(left: 0, bottom: top - CloudOverlap),
            _hero = Ui.Figure("carrot", HeroHeight).Also(new Animator { IsUnscaled = true }));
        _stalk.Height(top - CloudOverlap + 520);
        _hero.Rect.Anchor = Vector2.Zero;
        _hero.Rect.AnchoredPosition = PlaceOf(0);
        _scroll.NormalizedPosition = Vector2.Zero;
        (_scroll.RoomAbove, _scroll.RoomBelow) = (PullAbove, 0);
    }

    private Vector2 PlaceOf(int index) => new Vector2(0, RoomBelow + FootHeight + index * MapLevel.Height) + _levels[index].FigurePoint;

    private async Task Arrive()
    {
        Lock(true);
        if (_isClimbing)
        {
            await this.UnscaledSeconds(BeforeBossVanishes);
            _levels[0].PlayBossDisappear();
            await this.UnscaledSeconds(BeforeRewards);
        }

        await _rewards.ShowPendingRewards();
        if (_isClimbing)
        {
            await this.UnscaledSeconds(BeforeClimbing);
            await Climb();
        }

        Lock(false);
    }

    private void Lock(bool isLocked)
    {
        _battleButton.Interactable = _closeButton.Interactable = _dailyWins.CanClaim = !isLocked;
        _closeButton.IsGrey = isLocked;
        _scroll.Enabled = !isLocked;
    }

    // Seen from behind, a hero has no face.
    private async Task Climb()
    {
        var (start, end) = (PlaceOf(0), PlaceOf(1));
        var hops = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(start, end) / LongestHop));
        ShowFace(false);
        var longest = _stalk.Transform is UiRect stalk ? stalk.Height - Screen.Height : 1;
        this.Animate(0, MapLevel.Height / longest, hops * HopSeconds, way => _scroll.NormalizedPosition = new(0, way)).Ease(Ease.InOutSine).Unscaled();
        for (var hop = 1; hop <= hops; hop++)
        {
            AudioManager.Instance.PlaySound(AudioType.PlayerJump);
            await _hero.Rect.JumpAnchoredTo(Vector2.Lerp(start, end, (float)hop / hops), HopHeight, HopSeconds).Unscaled().Task;
        }

        ShowFace(true);
    }

    private void ShowFace(bool isShown)
    {
        _hero.Show("eyes", isShown);
        _hero.Show("mouth", isShown);
    }

    private void OnBattleClicked()
    {
        if (!_energy.ConsumeEnergy(_progress.QuickMatchCost, GameMode.LuckyDefense))
        {
            Scene.Popup<GameModesEnergyPopup>().Show(GameMode.LuckyDefense);
            return;
        }

        // Whoever leaves from now on, even by closing the game, gets what an early defeat brings.
        _progress.WaveInProgress = 1;
        var level = _repository.GetLevel(_progress.CurrentLevel, _progress.Seed);
        _rewards.QueueProgressRewards([_rewardManager.Grow(level.FallbackReward)]);
        _battleButton.Interactable = false;
        _gameManager.StartLevel(GameMode.LuckyDefense);
    }
}
