using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>
/// A vase of the garden. Each frame it shows the state that it and its plant are in; only what takes its time, such as a lock
/// that springs open, runs to its end first.
/// </summary>
public sealed partial class VaseSlot : Component
{
    private const float SoilHeight = 150;
    private const float SecondsToTokens = 1.6f; // after the spray
    private const float SecondsOfFinalSmile = 1.5f;

    private VaseManager _vases;
    private PlantManager _plants;
    private NeedManager _needs;
    private SunManager _sun;
    private GardenTutorialService _tutorial;
    private RewardManager _rewards;
    private UnlockPresenter _newHeroes;
    private SoldierManager _soldiers;
    private SignalBus _signalBus;
    private VaseState _state;
    private bool _isBusy = true; // until it has appeared
    private PlantNeedType _need;
    private int _tokens; // of a happy plant, until the player takes them
    private string _smile;
    private double _smilesUntil;

    /// <summary>The player has tapped it.</summary>
    public event Action Selected;

    public VaseIndex VaseIndex { get; private init; }
    public Rarity Rarity { get; private init; }
    public VasePot Pot { get; private init; }

    /// <summary>What the player taps.</summary>
    public PointerArea TouchArea { get; } = new();

    /// <summary>Surrounds the plant, the pot and what stands below it.</summary>
    public SceneObject Frame { get; } = Ui.Area().Size(350, 600).CentreAt(0, -190);

    public GrowthTimer Timer { get; } = GrowthTimer.Template();

    /// <summary>Takes the cards of a ripe plant, or the tokens of a happy one.</summary>
    public BaseButton CollectButton { get; } = Ui.Button(collect);

    /// <summary>It is empty, and the player can see that.</summary>
    public bool IsReadyToPlant => _state == VaseState.Empty;

    public bool IsGrowing => _state == VaseState.Growing;

    /// <summary>The tip of the plant.</summary>
    public Vector2 TopPoint => PointAt(Pot.Top);

    /// <summary>Where the can pours.</summary>
    public Vector2 PourPoint => PointAt(Pot.Top + Plant.PourHeight);

    /// <summary>The middle of the plant.</summary>
    public Vector2 PlantPoint => PointAt((SoilHeight + Pot.Top) / 2);

    /// <summary>The middle of the pot.</summary>
    public Vector2 TapPoint => PointAt(SoilHeight / 2);

    /// <summary>Where seeds fall.</summary>
    public Vector2 SoilPoint => PointAt(SoilHeight);

    /// <summary>A tool is at work on the plant.</summary>
    public bool IsInCare { get; set; }

    /// <summary>Whether its own signs are to be seen. What opens over the plant takes their place.</summary>
    public bool AreSignsShown { set => _signs.Alpha = value ? 1 : 0; }

    public void Construct(
        VaseManager vases, PlantManager plants, NeedManager needs, SunManager sun, GardenTutorialService tutorial, RewardManager rewards,
        UnlockPresenter newHeroes, SoldierManager soldiers, SignalBus signalBus)
    {
        (_vases, _plants, _needs, _sun) = (vases, plants, needs, sun);
        (_tutorial, _rewards, _newHeroes, _soldiers, _signalBus) = (tutorial, rewards, newHeroes, soldiers, signalBus);
    }

    /// <summary>Whether a point of the screen lies on the pot or its plant.</summary>
    public bool Covers(Vector2 point) => TouchArea.Rect.Box.Grown(30).Contains(TouchArea.Rect.FromWorld(point));

    protected override void OnCreated()
    {
        TouchArea.Clicked += OnTapped;
        _unlockButton.Clicked += Unlock;
        CollectButton.Clicked += Collect;
        _needs.WaterApplied += OnWaterApplied;
        _needs.SprayApplied += OnSprayApplied;
        _sun.SunApplied += OnSunApplied;
        _plants.GrowthCompleted += OnGrowthCompleted;
    }

    protected override void OnDestroyed()
    {
        // They may still have news when the garden is left.
        _needs.WaterApplied -= OnWaterApplied;
        _needs.SprayApplied -= OnSprayApplied;
        _sun.SunApplied -= OnSunApplied;
        _plants.GrowthCompleted -= OnGrowthCompleted;
    }

    protected override void OnUpdate()
    {
        if (_isBusy)
            return;

        ShowPlant();
        Show(FindState());
        if (_state == VaseState.Growing)
            ShowGrowth();
        else if (_state == VaseState.OnSale && _unlockButton.IsGrey == _vases.HasRequiredGemForUnlock(VaseIndex))
            _unlockButton.IsGrey = !_unlockButton.IsGrey;
    }

    private Vector2 PointAt(float height) => Vector2.Transform(new(0, height), _figure.Transform.ToWorld);

    private VaseState FindState()
    {
        if (!_vases.IsActive(VaseIndex))
            return _vases.IsOnSale(VaseIndex) ? VaseState.OnSale : VaseState.Locked;
        if (!_plants.IsPlanted(VaseIndex))
            return VaseState.Empty;
        return _plants.IsGrowthCompleted(VaseIndex) ? VaseState.Ripe : VaseState.Growing;
    }

    private void Show(VaseState state)
    {
        if (_state == state)
            return;

        _state = state;
        TouchArea.Interactable = state > VaseState.OnSale;
        _levelPill.Active = state == VaseState.Locked;
        _unlockPlace.Active = state == VaseState.OnSale;
        _collectPlace.Active = state == VaseState.Ripe;
        _harvestText.Object.Active = state == VaseState.Ripe && !_isInBack;
        Timer.Object.Active = state == VaseState.Growing;
        (_need, _tokens) = (PlantNeedType.None, 0);
        _care.Show(null, 0);
        _reward.Hide();
        if (state == VaseState.Empty)
            _prompt.Show();
        else
            _prompt.Hide();
        if (state == VaseState.Ripe)
            ShowHarvest(_plants.CreateCompletedPlantReward(VaseIndex));
    }

    private void ShowHarvest(RewardData reward)
    {
        var hero = LocalizationService.Get(_soldiers.GetInfo(reward.cards.soldierType).title);
        _harvestText.Text = LocalizationService.Get(hero_cards_with_parameter, $"{reward.GetAmount()} {hero}");
        _reward.ShowCards(reward, PlantTop);
    }

    private void ShowPlant()
    {
        var (save, plant) = (_plants.GetSave(VaseIndex), Pot.Plant);
        if (plant.IsEvolving)
            return;

        var phase = save.displayedVisualPhase;
        if (plant.Phase != phase)
            Pot.Show(phase, save.soldierType, _plants.GetLook(save.soldierType));
        if (_plants.GetVisualPhase(VaseIndex) is var next && next > phase)
            plant.Evolve(() => Become(next));
    }

    private void Become(PlantVisualPhase phase)
    {
        _plants.GetSave(VaseIndex).displayedVisualPhase = phase;
        AudioManager.Instance?.PlaySound(AudioType.PlantEvolution);
        _evolved.Play();
        ShowPlant();
    }

    private void ShowGrowth()
    {
        var need = _needs.GetActiveNeed(VaseIndex);
        if (need == PlantNeedType.Water && _need != need)
            AudioManager.Instance?.PlaySound(AudioType.WaterNeed);
        _need = need;
        Pot.Plant.Mood = need == PlantNeedType.None ? SeedlingMood.Calm : SeedlingMood.Sad;
        Pot.Plant.HasBugs = need == PlantNeedType.Spray;
        Timer.Show(_plants.GetRemainingGrowthSeconds(VaseIndex));

        // The tokens come before the next need: there may be no water left today to meet it.
        var smiles = Loop.Time.Seconds < _smilesUntil;
        var givesTokens = _tokens > 0 && !smiles && !IsInCare;
        _care.Show(need switch
        {
            _ when IsInCare || givesTokens => null,
            PlantNeedType.Water => "icons/garden/water",
            PlantNeedType.Spray => "icons/garden/spray",
            _ => smiles ? _smile : null,
        }, PlantTop);
        _collectPlace.Active = givesTokens;
        Timer.Object.Active = !givesTokens || !_isInBack;
        if (givesTokens)
            _reward.ShowTokens(_tokens, PlantTop);
        else
            _reward.Hide();
    }

    private void OnTapped()
    {
        if (_isBusy)
            return;

        // Those who listen may end the step of the lesson that allows it.
        var mayPlant = _tutorial.CanOpenPlantPopup(VaseIndex);
        Selected?.Invoke();
        AudioManager.Instance?.PlaySound(AudioType.TouchFieldGarden);
        if (_state == VaseState.Ripe)
            CollectButton.Transform.PunchScale(0.12f, 0.4f);
        else if (_state == VaseState.Growing && !_tutorial.IsGardenTutorialActive)
            Scene.Popup<PotPopup>().Show(this);
        else if (_state == VaseState.Empty && mayPlant)
            Scene.Popup<PlantPopup>().Show(this);
    }

    private void Collect()
    {
        if (_state == VaseState.Ripe)
            Harvest().Forget();
        else
            CollectTokens();
    }

    // They are in nobody's hands before that: who leaves without them has to make the plant happy again.
    private void CollectTokens()
    {
        var tokens = RewardData.Of(CurrencyType.SeedToken, _tokens);
        _tokens = 0;
        _signalBus.Fire(new HappyBonusCollectedSignal());
        AudioManager.Instance?.PlaySound(AudioType.Reward);
        _rewards.ClaimWithPopup(tokens, ResourceInfo.Source(ResourceFrom.Zengarden, "happy_bonus"));
    }

    private void OnWaterApplied(VaseIndex vaseIndex, int secondsBefore, int secondsNow)
    {
        if (vaseIndex != VaseIndex)
            return;

        ShowSavedTime(secondsBefore, secondsNow);
        if (_plants.GetSave(VaseIndex).isSecondWaterCompleted)
            Smile("icons/emoji/happy", SecondsOfFinalSmile);
    }

    private void OnSunApplied(PlantTimeReductionResult result)
    {
        if (result.VaseIndex != VaseIndex)
            return;

        ShowSavedTime(result.OldRemainingSeconds, result.NewRemainingSeconds);
        Pot.Plant.Rejoice();
    }

    private void ShowSavedTime(int secondsBefore, int secondsNow)
    {
        AudioManager.Instance?.PlaySound(AudioType.BonusGain);
        _care.Wait();
        Timer.CountDown(secondsBefore, secondsNow);
    }

    private void OnSprayApplied(VaseIndex vaseIndex, int tokens)
    {
        if (vaseIndex != VaseIndex)
            return;

        AudioManager.Instance?.PlaySound(AudioType.BonusGain);
        _tokens = _rewards.Grow(RewardData.Of(CurrencyType.SeedToken, tokens)).GetAmount();
        Smile("icons/garden/happy", SecondsToTokens);
    }

    private void Smile(string icon, float seconds) => (_smile, _smilesUntil) = (icon, Loop.Time.Seconds + seconds);

    private void OnGrowthCompleted(VaseIndex vaseIndex)
    {
        if (vaseIndex != VaseIndex)
            return;

        AudioManager.Instance?.PlaySound(AudioType.ResourceCollect);
        _completed.Play();
    }
}

internal enum VaseState
{
    Undefined,
    Locked,
    OnSale,
    Empty,
    Growing,
    Ripe,
}
