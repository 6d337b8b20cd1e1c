namespace Sproutmere.LuckyRoll;

/// <summary>Counts the player's dice of a kind. Won ones fly here, and its plus leads to more.</summary>
public sealed class DiceLabel : Component
{
    private const float CountSeconds = 0.6f;

    private readonly Label _valueText = Ui.Label("0", 36);
    private readonly BaseButton _shopButton = Ui.PlusButton();
    private readonly Attractor _attractor = new();
    private Image _icon;
    private DiceManager _dice;
    private SignalBus _signalBus;

    public DiceType Type { get; private set; }

    public static DiceLabel Template(DiceType type) => Ui.View<DiceLabel>(label =>
    {
        label.Type = type;
        label._icon = Ui.Image(type == DiceType.Golden ? "icons/dice-golden" : "icons/dice").Also(label._attractor);
        return Ui.Counter(type, label._icon, label._valueText, label._shopButton);
    });

    public void Construct(DiceManager dice, SignalBus signalBus) => (_dice, _signalBus) = (dice, signalBus);

    /// <summary>Lets dice fly to their counter.</summary>
    /// <param name="onArrived">Runs when the first one lands.</param>
    public static void Fly(RewardDiceData dice, SceneObject from, Action onArrived = null)
    {
        var label = from.Scene.Objects.SelectMany(thing => thing.FindAll<DiceLabel>()).First(label => label.Type == dice.type);
        var flight = Ui.CoinFlight(label._icon.Picture, label._attractor);
        label._icon.With(flight);
        flight.Play(from, dice.amount, onArrived);
    }

    protected override void OnCreated() => _shopButton.Clicked += () => NeedMoreDicePopup.Show(Scene, Type);

    protected override void OnEnabled()
    {
        _valueText.Number = _dice.GetDiceAmount(Type);
        _signalBus.Subscribe<DiceChangedSignal>(OnDiceChanged);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<DiceChangedSignal>(OnDiceChanged);

    private void OnDiceChanged(DiceChangedSignal signal)
    {
        if (signal.type != Type)
            return;

        _valueText.KillTweens();
        _valueText.CountTo(_dice.GetDiceAmount(Type), CountSeconds).Ease(Ease.OutCubic).Unscaled();
        _icon.Transform.KillTweens(complete: true);
        _icon.Transform.PunchScale(0.3f, CountSeconds, vibrato: 3).Unscaled();
        if (signal.value > 0 && PopupManager.Instance.Front is PopupRewardsClaimed popup)
            Fly(new(Type, signal.value), popup);
    }
}
