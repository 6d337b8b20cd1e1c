namespace Sproutmere;

/// <summary>A place of the deck. Pressing its card puts a copy into the player's hand; until the coins are enough, it is partly dark.</summary>
public sealed class EndlessDeckItem : Component
{
    private const float PopSeconds = 0.25f;
    private const float CardHeight = 172;

    private static readonly Color Darkness = TextStyle.InkColor.WithAlpha(0.55f);

    private readonly HeroCard _card = Ui.SlotCard();
    private readonly BaseButton _button = new() { ClickSound = AudioType.Undefined };
    private SceneObject _holder; // scaled when the card pops up; the card itself is scaled by the pointer
    private SceneObject _missing;
    private Label _costText;
    private TextStyle _costStyle;
    private TextStyle _tooDearStyle;
    private EndlessDeck _deck;
    private PlaceableCards _cards;

    /// <summary>The player has pressed a card that he can't pay.</summary>
    public event Action OnRefused;

    /// <summary>Null for a place that is still free.</summary>
    public PlaceableSettings Settings { get; private set; }

    /// <summary>Whether the player can pay it and has his hand free of tools.</summary>
    public bool CanBeSelected => Settings != null && _button.IsInteractable && _deck.CanPay(Settings);

    internal static EndlessDeckItem Template() => Ui.View<EndlessDeckItem>(item => Ui.Area(
        Ui.Image("ui/slot-open"),
        item._holder = Ui.Area(item._card.Also(item._button).With(
            item._missing = Ui.Area(Ui.Patch(Darkness, corner: 41).Height(CardHeight).At(top: 0, left: 0, right: 0)).At(top: 5, left: 4, right: 4).Also(new Clip()),
            item._costText = Ui.Pill("icons/coin", Ui.Label(""), 50).At(bottom: -30))).Hidden()).Size(176, 182));

    public void Construct(EndlessDeck deck, PlaceableCards cards) => (_deck, _cards) = (deck, cards);

    public void Setup(PlaceableSettings settings)
    {
        Settings = settings;
        _cards.Show(settings, _card);
        _costText.Text = $"{settings.endlessCost}";
        _holder.Active = true;
        _holder.Transform.LocalScale = Vector2.Zero;
        _holder.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        AudioManager.Instance.PlaySound(AudioType.CharacterDeckPlacement);
    }

    protected override void OnCreated()
    {
        _card.ShowOnlyHero();
        _costStyle = _costText.Style;
        _tooDearStyle = _costStyle with { Fill = Color.Parse("#FF5A4A") };
        _button.Pressed += OnPressed;
    }

    protected override void OnUpdate()
    {
        if (Settings == null)
            return;

        _missing.Height(CardHeight * _deck.GetMissingShare(Settings));
        _costText.Style = _deck.CanPay(Settings) ? _costStyle : _tooDearStyle;
    }

    private void OnPressed()
    {
        if (!_button.IsInteractable)
            return;

        if (CanBeSelected)
        {
            _deck.Select(Settings);
            return;
        }

        _holder.Transform.KillTweens(complete: true);
        _holder.Transform.PunchRotation(8, 0.3f);
        AudioManager.Instance.PlaySound(AudioType.ButtonError);
        OnRefused?.Invoke();
    }
}
