namespace Sproutmere;

/// <summary>A card of the offer. Pressing it picks up its plant or sprinkler at once, and leaves a gap.</summary>
public sealed class PlaceableItemView : Component
{
    private const float PopSeconds = 0.25f;

    private readonly HeroCard _card = Ui.HeroCard();
    private readonly BaseButton _button = new() { ClickSound = AudioType.Undefined };
    private SceneObject _holder; // scaled when the card pops up; the card itself is scaled by the pointer
    private SceneObject _arrow;
    private Image _badge;
    private Label _badgeText;
    private PlaceableCards _cards;
    private bool _showsLevel;
    private bool _isActive = true;

    public event Action<PlaceableItemView> OnClicked;

    public PlaceableSettings Settings { get; private set; }

    /// <summary>It was placed, or is in the player's hand.</summary>
    public bool IsHidden { get; private set; }

    /// <param name="showsLevel">How far the player has upgraded the card.</param>
    internal static PlaceableItemView Template(bool showsLevel = false) => Ui.View<PlaceableItemView>(item =>
    {
        item._showsLevel = showsLevel;
        return Ui.Area(
            Ui.Patch(TextStyle.InkColor.WithAlpha(0.4f), corner: 30).Fill(4),
            item._holder = Ui.Area(
                item._card.Also(item._button),
                (item._badge = Ui.Image("ui/level-1")).Size(72).CentreAt(30, 30).With(item._badgeText = Ui.Label("", 38))),
            item._arrow = Ui.Image("icons/tutorial/arrow").Size(110).At(top: -96).Also(new UIArrowAnimation()).Hidden())
            .Size(240, 310);
    });

    public void Construct(PlaceableCards cards) => _cards = cards;

    /// <param name="delay">Seconds until the card pops up.</param>
    public void Setup(PlaceableSettings settings, float delay = 0)
    {
        Settings = settings;
        _card.Name = LocalizationService.Get(_cards.GetInfo(settings).title);
        _cards.Show(settings, _card);
        _badge.Picture = MergeBadgeRepository.GetBadge(settings.mergeLevel);
        _badge.Object.Active = _badge.Picture != null;
        _badgeText.Number = settings.mergeLevel;
        SetHiddenState(false, delay);
    }

    public void SetHiddenState(bool hidden, float delay = 0)
    {
        IsHidden = hidden;
        _button.Interactable = !hidden;
        _holder.KillTweens();
        _holder.Active = !hidden;
        if (hidden)
            return;

        _holder.Transform.LocalScale = Vector2.Zero;
        _holder.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Delay(delay);
    }

    /// <summary>Whether the card can be picked up.</summary>
    public void SetActiveState(bool state, bool applyGreyscale)
    {
        _isActive = state;
        foreach (var part in _card.Object.FindAll<IHasLook>())
            part.Look = part.Look with { Grey = applyGreyscale && !state ? 1 : 0 };
    }

    public void ShowPlacementIndicator() => _arrow.Active = true;

    public void HidePlacementIndicator() => _arrow.Active = false;

    protected override void OnCreated()
    {
        _card.ShowOnlyHero(withLevel: _showsLevel);
        _button.Pressed += () =>
        {
            if (_button.IsInteractable && _isActive)
                OnClicked?.Invoke(this);
        };
    }
}
