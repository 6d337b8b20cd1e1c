namespace Sproutmere;

/// <summary>
/// A card of the draft. Pictures of others run through it before it shows what it is; only then can it be picked.
/// </summary>
public sealed class EndlessDraftView : Component
{
    private const float PictureHeight = 196;
    private const float LongestWait = 0.25f;
    private const float ShortestSpin = 1.3f;
    private const float LongestSpin = 1.5f;
    private const float RevealSeconds = 0.1f;
    private const float LeaveSeconds = 0.25f;

    // When it goes to the deck
    private const float HoldSeconds = 0.5f;
    private const float FlySeconds = 0.35f;
    private const float DeckScale = 0.5f;

    private readonly HeroCard _card = Ui.HeroCard();
    private readonly BaseButton _button = new();
    private SceneObject _holder; // moves to the deck; the card itself is scaled by the pointer
    private SceneObject _reel;
    private SceneObject _strip;
    private PlaceableCards _cards;
    private DeckManager _deckManager;
    private EndlessModeSettings _settings;

    public event Action<EndlessDraftView> OnClicked;

    public PlaceableSettings Settings { get; private set; }

    public bool CanBePicked => Object.Active && _button.Interactable;

    internal static EndlessDraftView Template() => Ui.View<EndlessDraftView>(view => Ui.Area(
        view._holder = Ui.Area(
            view._card.Also(view._button),
            view._reel = Ui.Area(view._strip = Ui.Area()).At(12, 12, 12, 310 - 12 - PictureHeight).Also(new Clip { Corner = 20 }))).Size(240, 310));

    public void Construct(PlaceableCards cards, DeckManager deckManager, EndlessModeSettings settings) =>
        (_cards, _deckManager, _settings) = (cards, deckManager, settings);

    /// <param name="others">Of whose pictures some run past.</param>
    public void Setup(PlaceableSettings settings, IReadOnlyList<PlaceableSettings> others)
    {
        Settings = settings;
        Object.Active = true;
        SetInteractable(false);
        _holder.Active = true;
        _holder.KillTweens();
        (_holder.Transform.LocalScale, ((UiRect)_holder.Transform).AnchoredPosition) = (Vector2.One, Vector2.Zero);
        _card.Rarity = Rarity.Common;
        _card.Name = "";
        _card.SetFigure(Ui.Area());
        _card.LevelSign.Object.Active = false;
        FillReel(settings, others);
        Spin();
    }

    public void SetInteractable(bool state) => _button.Interactable = state;

    public void Leave()
    {
        this.KillTweens(); // one that still spins would ask to be picked, too
        _holder.Transform.ScaleTo(0, LeaveSeconds).Ease(Ease.InBack).Unscaled();
    }

    /// <summary>Carries the card to its place in the deck.</summary>
    public Sequence FlyTo(SceneObject place) => this.Sequence()
        .Wait(HoldSeconds)
        .Append(_holder.Transform.MoveTo(place.ScreenBox.Centre, FlySeconds).Ease(Ease.InBack))
        .Join(_holder.Transform.ScaleTo(DeckScale, FlySeconds).Ease(Ease.InQuad))
        .Append(() => _holder.Active = false)
        .Unscaled();

    protected override void OnCreated()
    {
        _card.ShowOnlyHero();
        _button.Clicked += () => OnClicked?.Invoke(this);
    }

    // From the bottom upwards, so that the last one is the card itself.
    private void FillReel(PlaceableSettings settings, IReadOnlyList<PlaceableSettings> others)
    {
        _reel.Active = true;
        _strip.DestroyChildren();
        for (var i = 0; i <= _settings.DraftSlotMachineCount; i++)
        {
            var shown = i == 0 ? settings : Loop.Random.Pick(others);
            var figure = _cards.CreateFigure(shown, _card.FigureRoom);
            _strip.With(Ui.Area(figure.At(bottom: 6)).Height(PictureHeight).At(left: 0, top: i * PictureHeight, right: 0));
        }
    }

    private void Spin()
    {
        var strip = (UiRect)_strip.Transform;
        strip.AnchoredPosition = new(0, _settings.DraftSlotMachineCount * PictureHeight);
        this.KillTweens();
        this.Sequence()
            .Wait(Loop.Random.Range(0, LongestWait))
            .Append(strip.MoveAnchoredYTo(0, Loop.Random.Range(ShortestSpin, LongestSpin)).Ease(Ease.OutBack, 1.1f))
            .Append(Reveal)
            .Unscaled();
    }

    private void Reveal()
    {
        var info = _cards.GetInfo(Settings);
        _reel.Active = false;
        _cards.Show(Settings, _card);
        _card.Name = LocalizationService.Get(info.title);
        _card.Level = _deckManager.GetLevel(Settings);
        _card.LevelSign.Object.Active = true;
        _card.LevelSign.Transform.LocalScale = Vector2.Zero;
        _card.LevelSign.Transform.ScaleTo(1, RevealSeconds).Unscaled();
        _card.Shine();
        AudioManager.Instance.PlaySound(AudioType.CardFlipEnd);
        SetInteractable(true);
    }
}
