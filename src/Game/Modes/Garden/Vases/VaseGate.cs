using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>What keeps a vase closed: a padlock on its pot, and below it the level or the price that opens it.</summary>
public sealed class VaseGate : Component
{
    private const float ColourSeconds = 0.32f;
    private const float HopSeconds = 2;

    private readonly PriceButton _unlockButton = Ui.PriceButton(unlock);
    private VaseIndex _vase;
    private VasePot _pot;
    private SceneObject _levelPill;
    private SceneObject _unlockPlace;
    private VaseManager _vases;

    /// <summary>The player has just bought the vase.</summary>
    public event Action Unlocked;

    public Lock Padlock { get; } = Lock.Template();

    private bool IsClosed => !_vases.IsActive(_vase) || _vases.ShouldPlayUnlockReveal(_vase);

    public static VaseGate Template(VaseData vase, VasePot pot, float buttonLine, float buttonScale)
    {
        var gate = new VaseGate { _vase = vase.vaseIndex, _pot = pot };
        gate._unlockButton.SetPrice(CurrencyType.Gem, vase.requiredGemAmount);
        gate._unlockButton.ClickSound = AudioType.TouchFieldGarden;
        return Ui.Area(
            gate._levelPill = Ui.Pill(Ui.Label(place_with_number).SetValue(vase.requiredLevel), 46).CentreAt(0, 98).Hidden(),
            gate._unlockPlace = Ui.Scaled(buttonScale, gate._unlockButton.Size(316, 144)).CentreAt(0, buttonLine).Hidden())
            .Size(0).CentreAt(0, 0).Add(gate);
    }

    public void Construct(VaseManager vases) => _vases = vases;

    /// <summary>Pots behind a lock have no colour.</summary>
    public void ColourPot() => _pot.Saturation = IsClosed ? 0 : 1;

    public void RevealPadlock()
    {
        if (IsClosed)
            Padlock.Reveal();
    }

    public void Show(VaseState state) => (_levelPill.Active, _unlockPlace.Active) = (state == VaseState.Locked, state == VaseState.OnSale);

    /// <summary>The lock springs open before the player's eyes.</summary>
    public async Task Open()
    {
        Show(VaseState.Undefined);
        await Padlock.PlayUnlock();
        await this.Animate(0, 1, ColourSeconds, saturation => _pot.Saturation = saturation).Task;
        _pot.Hop();
        await this.Seconds(HopSeconds);
        _pot.Rest();
        _vases.MarkUnlockRevealShown(_vase);
    }

    protected override void OnCreated() => _unlockButton.Clicked += Unlock;

    protected override void OnUpdate()
    {
        if (_unlockPlace.Active && _unlockButton.IsGrey == _vases.HasRequiredGemForUnlock(_vase))
            _unlockButton.IsGrey = !_unlockButton.IsGrey;
    }

    private void Unlock()
    {
        if (_vases.TryUnlockWithGem(_vase, out var blockedReason))
            Unlocked?.Invoke();
        else if (blockedReason != "")
            Toast.Show(blockedReason);
    }
}
