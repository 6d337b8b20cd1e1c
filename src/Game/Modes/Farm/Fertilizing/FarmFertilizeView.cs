using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>The player chooses a field and an amount, and throws fertilizer on it.</summary>
public sealed class FarmFertilizeView : Component
{
    private static readonly Color PaleDot = Color.Parse("#2A1230").WithAlpha(0.45f);
    private static readonly Color BrightDot = Color.Parse("#FFD75A");

    private readonly BaseButton _spendButton = Ui.CostlyButton(FarmPopup.FertilizeFace());
    private readonly BaseButton _closeButton = Ui.CloseButton();
    private readonly Label _multiplierText = Ui.Label("", 64);
    private readonly Row _dots = Ui.Row(14);
    private BaseButton _multiplierBadge;
    private FarmFertilizeFlight _flight;
    private FarmFieldGridView _grid;
    private FarmFieldManager _fields;
    private FarmSettings _settings;
    private CurrencyManager _currencyManager;
    private FertilizerOfferManager _offers;
    private SignalBus _signalBus;
    private int _multiplier; // the chosen amount

    public event Action CloseRequested;

    public bool IsOpen => Object.Active;

    private IReadOnlyList<FarmFertilizeTier> Tiers => _settings.FertilizeTiers;

    private int Balance => _currencyManager.IsUnlimited(CurrencyType.Fertilizer)
        ? int.MaxValue
        : (int)_currencyManager.Get(CurrencyType.Fertilizer);

    public static FarmFertilizeView Template(FarmFieldGridView grid, FarmFertilizeFlight flight) => Ui.View<FarmFertilizeView>(view =>
    {
        (view._grid, view._flight) = (grid, flight);
        view._multiplierBadge = Ui.Button(Ui.Column(-4, view._multiplierText, view._dots.Height(20)), ButtonColor.Blue);
        return Ui.Area(
            Ui.CurrencyLabel(CurrencyType.Fertilizer, hasShop: false).Width(230).CentreAt(540, 70),
            view._closeButton.CentreAt(998, 88),
            Ui.Label(fertilize_info, 40).On("icons/ui/toast", new(40, 24, 40, 34)).Width(812).CentreAt(540, 1494),
            view._multiplierBadge.Size(222, 144).CentreAt(148, 1806),
            view._spendButton.Size(752, 144).CentreAt(666, 1806)).Hidden();
    });

    public void Construct(
        FarmFieldManager fields, FarmSettings settings, CurrencyManager currencyManager, FertilizerOfferManager offers,
        SignalBus signalBus)
    {
        _fields = fields;
        _settings = settings;
        _currencyManager = currencyManager;
        _offers = offers;
        _signalBus = signalBus;
        _multiplier = Tiers.Smallest();
    }

    /// <returns>False if the player has too little fertilizer; then he is offered more.</returns>
    public bool Open()
    {
        Refresh();
        Object.Active = CanAfford();
        if (IsOpen && _grid.SelectedIndex == FarmFieldGridView.NoSelection)
            TrySelectTarget(Enumerable.Range(0, _fields.FieldCount).FirstOrDefault(field => _fields.GetFieldState(field).canFertilize));
        return IsOpen;
    }

    public void Close() => Object.Active = false;

    /// <summary>Chooses a field, if anything grows there.</summary>
    public void TrySelectTarget(int fieldIndex)
    {
        if (_fields.GetFieldState(fieldIndex).canFertilize)
            _grid.SetSelectedField(fieldIndex);
    }

    protected override void OnCreated()
    {
        _spendButton.ClickSound = AudioType.Undefined; // it belongs to the throw
        _spendButton.Clicked += Spend;
        _multiplierBadge.Clicked += ChooseNext;
        _closeButton.Clicked += () => CloseRequested?.Invoke();
        _dots.With([.. Tiers.Select(_ => Ui.Patch(PaleDot, corner: 9).Size(18))]);
    }

    protected override void OnEnabled()
    {
        _fields.CycleStateChanged += OnCycleStateChanged;
        _offers.PurchaseRewardsClaimed += OnPurchased;
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        Refresh();
    }

    protected override void OnDisabled()
    {
        _fields.CycleStateChanged -= OnCycleStateChanged;
        _offers.PurchaseRewardsClaimed -= OnPurchased;
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    private void ChooseNext()
    {
        _multiplier = Tiers.Next(_multiplier, Balance);
        Refresh();
    }

    private void ChooseLargest()
    {
        _multiplier = Tiers.LargestAvailable(Balance);
        Refresh();
    }

    private void Spend()
    {
        var (field, amount) = (_grid.SelectedIndex, _multiplier);
        if (_flight.IsFlying || !_fields.GetCycleState().canFertilize || !CanAfford() || !_fields.GetFieldState(field).canFertilize)
            return;

        AudioManager.Instance.PlaySound(AudioType.FarmFertilizerButton);
        (_spendButton.Interactable, _spendButton.IsGrey) = (false, true);
        _flight.Launch(_spendButton, _grid.GetPlantAnchor(field), () =>
        {
            (_spendButton.Interactable, _spendButton.IsGrey) = (true, false);
            Arrive(field, amount);
        });
    }

    private void Arrive(int field, int amount)
    {
        AudioManager.Instance.PlaySound(AudioType.FarmFertilizer);
        var result = _fields.Fertilize(field, amount);
        if (result == FarmFieldActionResult.InsufficientFertilizer)
            CanAfford();
        else if (result == FarmFieldActionResult.Success)
            _grid.PlayFertilize(field);
    }

    private bool CanAfford()
    {
        if (_currencyManager.Has(CurrencyType.Fertilizer, _multiplier))
            return true;

        _offers.ShowPopup(ChooseLargest);
        return false;
    }

    private void Refresh()
    {
        var largest = Tiers.LargestAvailable(Balance);
        if (_multiplier > Balance)
            _multiplier = largest;
        var isLargest = _multiplier >= largest && largest > Tiers.Smallest();
        _multiplierText.Text = $"x{_multiplier}";
        _multiplierBadge.ButtonColor = isLargest ? ButtonColor.Gold : ButtonColor.Blue;
        foreach (var (i, dot) in _dots.Object.Children.Index())
            dot.Get<Patch>().Color = i == Tiers.RankOf(_multiplier) ? BrightDot : PaleDot;
    }

    private void OnCycleStateChanged(FarmCycleState state)
    {
        if (!state.canFertilize)
            CloseRequested?.Invoke();
    }

    private void OnPurchased(FertilizerOfferType type) => ChooseLargest();

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (signal.type == CurrencyType.Fertilizer)
            Refresh();
    }
}
