namespace Sproutmere.LuckyRoll;

/// <summary>A die on its pad, which is the button that throws it.</summary>
public sealed class DiceButton : Component
{
    private const int RollingPictures = 4;
    private const float PictureSeconds = 0.06f;
    private const float PressedSeconds = 0.2f;
    private const float ThrowHeight = 250; // units
    private const float ThrowSeconds = 0.5f;
    private const float BounceHeight = 40;
    private const float BounceSeconds = 0.16f;

    private readonly BaseButton _pad = new() { ClickSound = AudioType.DiceButton };
    private readonly Label _amountText = Ui.Label("", 62);
    private Image _ground;
    private Image _die;
    private DiceManager _dice;
    private SignalBus _signalBus;
    private bool _isPressed;

    public event Action Clicked
    {
        add => _pad.Clicked += value;
        remove => _pad.Clicked -= value;
    }

    public DiceType Type { get; private set; }

    /// <summary>It reaches over its pad.</summary>
    public SceneObject Die => _die;

    /// <summary>While a die rolls or the pawn moves, no other can be thrown.</summary>
    public bool IsLocked
    {
        private get;
        set
        {
            field = value;
            _pad.Interactable = !value;
            ShowPad();
        }
    }

    private string Name => Type == DiceType.Golden ? "golden" : "normal";

    public static DiceButton Template(DiceType type, Vector2 place) => Ui.View<DiceButton>(button =>
    {
        button.Type = type;
        var face = type == DiceType.Golden ? 1 : 6;
        return (button._ground = Ui.Image($"dice/pad-{button.Name}")).Also(button._pad).CentreAt(place.X, place.Y + 16).With(
            button._amountText.CentreAt(310, 88),
            (button._die = Ui.Image($"dice/{button.Name}-{face}")).CentreAt(156, 44));
    });

    public void Construct(DiceManager dice, SignalBus signalBus) => (_dice, _signalBus) = (dice, signalBus);

    /// <summary>Throws the die, which lands on a face.</summary>
    public async Task Throw(int face)
    {
        _isPressed = true;
        ShowPad();
        this.After(PressedSeconds, () =>
        {
            _isPressed = false;
            ShowPad();
        });

        var (place, die) = (_die.Rect.AnchoredPosition, _die.Rect);
        await this.Sequence()
            .Append(die.JumpAnchoredTo(place, ThrowHeight, ThrowSeconds).Ease(Ease.Linear))
            .Join(this.Animate(0, ThrowSeconds / PictureSeconds, ThrowSeconds, picture =>
                _die.Picture = Art.Get($"dice/{Name}-roll-{(int)picture % RollingPictures + 1}")).Ease(Ease.Linear))
            .Append(() => _die.Picture = Art.Get($"dice/{Name}-{face}"))
            .Append(die.JumpAnchoredTo(place, BounceHeight, BounceSeconds).Ease(Ease.Linear))
            .Append(die.PunchScale(0.2f, 0.2f, vibrato: 3))
            .Task;
    }

    protected override void OnEnabled()
    {
        _signalBus.Subscribe<DiceChangedSignal>(OnDiceChanged);
        ShowAmount();
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<DiceChangedSignal>(OnDiceChanged);

    private void OnDiceChanged(DiceChangedSignal signal) => ShowAmount();

    private void ShowAmount()
    {
        _amountText.Text = $"x{_dice.GetDiceAmount(Type)}";
        ShowPad();
    }

    private void ShowPad() => _ground.Picture = Art.Get("dice/pad-" + (
        _isPressed ? "pressed" : IsLocked || _dice.GetDiceAmount(Type) == 0 ? "empty" : Name));
}
