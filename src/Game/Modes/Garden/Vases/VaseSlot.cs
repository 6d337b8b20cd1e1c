using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>
/// A vase of the garden. Each frame it shows the state that it and its plant are in; only what takes its time, such as a lock
/// that springs open, runs to its end first.
/// </summary>
public sealed class VaseSlot : Component
{
    private const float SoilHeight = 150;
    private const float AppearSeconds = 0.24f;
    private const float SecondsToNewPot = 0.55f;

    private readonly SceneObject _figure = new("Figure");
    private readonly RarityTag _rarityTag = Ui.RarityTag(214);
    private readonly SeedPrompt _prompt = SeedPrompt.Template();
    private readonly Particles _confetti = new("confetti");
    private readonly Particles _planted = new("planted");
    private readonly Group _signs = new() { Alpha = 0 };
    private bool _isInBack; // there, a button takes the place of the words below the pot: the plants in front reach up to it
    private VaseGate _gate;
    private PlantGrowth _growth;
    private PlantCare _care;
    private PlantGifts _gifts;

    private VaseManager _vases;
    private PlantManager _plants;
    private GardenTutorialService _tutorial;
    private UnlockPresenter _newHeroes;
    private VaseState _state;
    private bool _isBusy = true; // until it has appeared

    /// <summary>The player has tapped it.</summary>
    public event Action OnVaseSelected;

    public VaseIndex VaseIndex { get; private init; }
    public Rarity Rarity { get; private init; }
    public VasePot Pot { get; private init; }

    /// <summary>What the player taps.</summary>
    public PointerArea TouchArea { get; } = new();

    /// <summary>Surrounds the plant, the pot and what stands below it.</summary>
    public SceneObject Frame { get; } = Ui.Area().Size(350, 600).CentreAt(0, -190);

    public BaseButton CollectButton => _gifts.CollectButton;

    /// <summary>It is empty, and the player can see that.</summary>
    public bool IsReadyToPlant => _state == VaseState.Empty;

    public bool IsGrowing => _state == VaseState.Growing;
    public bool HasPlant => _state is VaseState.Growing or VaseState.Ripe;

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

    /// <summary>How high the plant reaches above the foot of the vase.</summary>
    private float PlantTop => Pot.Top * _figure.Transform.LocalScale.Y;

    /// <param name="scale">Of all but its signs: vases in the back are smaller, words are not.</param>
    public static VaseSlot Template(VaseData vase, Vector2 foot, float scale)
    {
        var (slot, isInBack) = (new VaseSlot { VaseIndex = vase.vaseIndex, Rarity = vase.rarity, Pot = VasePot.Template(vase.rarity) }, scale < 1);
        var (unlockLine, collectLine, buttonScale) = isInBack ? (102, 102, 0.62f) : (136, 172, 0.7f);
        slot._isInBack = isInBack;
        slot._gate = VaseGate.Template(vase, slot.Pot, unlockLine, buttonScale);
        slot._growth = PlantGrowth.Template(vase.vaseIndex, slot.Pot);
        slot._care = PlantCare.Template(vase.vaseIndex, slot.Pot.Plant);
        slot._gifts = PlantGifts.Template(vase.vaseIndex, !isInBack, collectLine, buttonScale);

        slot._figure.Transform.LocalScale = new(scale);
        slot._figure.Active = false;
        slot._figure.With(
            slot.Pot, slot._prompt.CentreAt(0, -214), slot._gate.Padlock.CentreAt(0, -104), slot._growth,
            slot._confetti.Put(0, 60), slot._planted.Put(0, SoilHeight));
        slot._rarityTag.Rarity = vase.rarity;
        slot._rarityTag.Style = slot._rarityTag.Style with { SmallestSize = 18 };
        var signs = Ui.Area(slot._gate, slot._care, slot._gifts).Size(0).CentreAt(0, 0)
            .Also(slot._signs).Also(new Canvas { Lifted = true, Order = GardenOrder.Signs });

        var thing = new SceneObject($"{vase.vaseIndex}").With(
            slot.Frame, slot._figure, slot._rarityTag.CentreAt(0, 41).Hidden(), Ui.Area().Also(slot.TouchArea).Size(320, 385).CentreAt(0, -150), signs);
        thing.Transform.LocalPoint = foot;
        return thing.Add(slot);
    }

    public void Construct(VaseManager vases, PlantManager plants, GardenTutorialService tutorial, UnlockPresenter newHeroes) =>
        (_vases, _plants, _tutorial, _newHeroes) = (vases, plants, tutorial, newHeroes);

    /// <summary>Whether a point of the screen lies on the pot or its plant.</summary>
    public bool Covers(Vector2 point) => TouchArea.Rect.Box.Grown(30).Contains(TouchArea.Rect.FromWorld(point));

    /// <summary>Pops up when the garden opens. A lock that may open now does so before the player's eyes.</summary>
    public async Task Appear()
    {
        if (_vases.IsActive(VaseIndex))
            AudioManager.Instance.PlaySound(AudioType.PotPlanted);
        _figure.Active = _rarityTag.Object.Active = true;
        Grow(_rarityTag.Transform);
        _gate.ColourPot();
        await Grow(_figure.Transform).Task;
        _gate.RevealPadlock();
        _signs.FadeTo(1, AppearSeconds);
        if (_vases.ShouldPlayUnlockReveal(VaseIndex))
            await _gate.Open();
        _isBusy = false;
    }

    /// <summary>Plants a seed, which flies in from the popup.</summary>
    public void PlantFrom(Vector2 screenPoint)
    {
        // Paid before it flies: whoever is quick can't send the same seeds to two vases.
        if (_plants.TryPlant(VaseIndex))
            Play(() => ReceiveSeed(screenPoint)).Forget();
        else
            Toast.Show(LocalizationService.Get(planting_failed));
    }

    protected override void OnCreated()
    {
        TouchArea.Clicked += OnTapped;
        CollectButton.Clicked += Collect;
        _care.Answered += GiveCare;
        _gate.Unlocked += () => Play(_gate.Open).Forget();
    }

    protected override void OnUpdate()
    {
        if (_isBusy)
            return;

        _growth.Show();
        Show(FindState());
        if (_state == VaseState.Growing)
            ShowCare();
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
        _gate.Show(state);
        _care.Hide();
        _gifts.Hide();
        if (state == VaseState.Empty)
            _prompt.Show();
        else
            _prompt.Hide();
        if (state == VaseState.Ripe)
            _gifts.ShowCards(PlantTop);
    }

    // The tokens come before the next need: there may be no water left today to meet it.
    private void ShowCare()
    {
        var givesTokens = _plants.GetSave(VaseIndex).happyTokens > 0 && !_care.IsSmiling && !IsInCare;
        _care.Show(isSilent: IsInCare || givesTokens, showsTime: !givesTokens || !_isInBack, PlantTop);
        if (givesTokens)
            _gifts.ShowTokens(PlantTop);
        else
            _gifts.Hide();
    }

    private void OnTapped()
    {
        if (_isBusy)
            return;

        // Those who listen may end the step of the lesson that allows it.
        var mayPlant = _tutorial.CanOpenPlantPopup(VaseIndex);
        OnVaseSelected?.Invoke();
        AudioManager.Instance.PlaySound(AudioType.TouchFieldGarden);
        if (_state == VaseState.Ripe)
            CollectButton.Transform.PunchScale(0.12f, 0.4f);
        else if (_state == VaseState.Growing && !_tutorial.IsGardenTutorialActive)
            Scene.Popup<PotPopup>().Show(this);
        else if (_state == VaseState.Empty && mayPlant)
            Scene.Popup<PlantPopup>().Show(this);
    }

    // A tap on the drop brings water. If there is none left today, the popup knows how to get some.
    private void GiveCare()
    {
        if (_care.Wish is not PlantNeedType.None and var wish)
            Scene.Find<GardenView>().ToolFor(wish).TrySendTo(this);
        else
            OnTapped();
    }

    private void Collect()
    {
        if (_state == VaseState.Ripe)
        {
            Play(Harvest).Forget();
            return;
        }

        AudioManager.Instance.PlaySound(AudioType.Reward);
        _plants.CollectHappyReward(VaseIndex);
    }

    /// <summary>Shows something that takes its time. Until it is over, the vase answers to nothing.</summary>
    private async Task Play(Func<Task> show)
    {
        _isBusy = true;
        await show();
        _isBusy = false;
    }

    private async Task ReceiveSeed(Vector2 seedPoint)
    {
        _state = VaseState.Undefined;
        _prompt.Hide();
        await Seedling.Fly(Scene, seedPoint, SoilPoint);
        _planted.Play();
        _growth.Show();
        Pot.Plant.Appear();
    }

    private async Task Harvest()
    {
        CollectButton.Interactable = false;
        AudioManager.Instance.PlaySound(AudioType.ResourceCollect);
        await _plants.Harvest(VaseIndex);
        await _newHeroes.ShowAll();

        _gifts.Hide();
        Pot.Leave();
        _confetti.Play();
        await this.Seconds(SecondsToNewPot);
        await Pot.DropIn();
        AudioManager.Instance.PlaySound(AudioType.PotPlanted);
        CollectButton.Interactable = true;
    }

    private static ValueTween Grow(Transform thing)
    {
        var scale = thing.LocalScale;
        thing.LocalScale = Vector2.Zero;
        return thing.ScaleTo(scale, AppearSeconds).Ease(Ease.OutBack);
    }
}

public enum VaseState
{
    Undefined,
    Locked,
    OnSale,
    Empty,
    Growing,
    Ripe,
}
