using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Offers a rune chest: free from time to time, or for its price.</summary>
public sealed class RuneChestCardView : Component
{
    private static readonly ResourceInfo Source = ResourceInfo.Source(ResourceFrom.RuneChest, "RuneChest");

    private readonly Label[] _amounts = [Ui.Label("", 54), Ui.Label("", 54)];
    private readonly Label _freeAmount = Ui.Label("", 54);

    private RuneChestType _type;
    private RemainingTimeLabel _timer;
    private PriceButton _freeButton;
    private PayButton[] _buttons;
    private BaseButton _infoButton;
    private RuneChestManager _manager;
    private SignalBus _signalBus;

    /// <summary>For lessons that point at it.</summary>
    internal BaseButton FreeButton => _freeButton;

    private RuneChestSettings Chest => field ??= _manager.Chests.First(chest => chest.type == _type);

    public static RuneChestCardView Template(RuneChestSettings chest) => Ui.View<RuneChestCardView>(card =>
    {
        card._type = chest.type;
        card._buttons = [.. card._amounts.Select(amount => Ui.PayButton(amount))];
        card._freeButton = Ui.PriceButton(card._freeAmount);
        return Ui.Column(12, Align.Stretch,
            Ui.TextRow(26,
                Ui.Area(Ui.Rays(360, Color.Parse("#FFE9A3")), Ui.Image(chest.icon).Size(240)).Size(250, 260),
                Ui.Column(10, Align.Stretch | Align.Top,
                    Ui.TextRow(10, Ui.Words(chest.titleKey, 42).Grow(), card._infoButton = Ui.InfoButton()).Height(64),
                    Ui.Words(chest.contentsKey, 34).Height(96),
                    Ui.TextRow(0, card._timer = Ui.Countdown(54), Ui.Space())).Height(240).Grow()),
            Ui.Row(30, Align.Stretch, [card._freeButton.Grow(), .. card._buttons.Select(button => button.Grow())]).Height(128))
            .On("ui/panel", new(22, 24, 22, 34));
    });

    public void Construct(RuneChestManager manager, SignalBus signalBus) => (_manager, _signalBus) = (manager, signalBus);

    protected override void OnCreated()
    {
        _timer.Sentence = rune_chest_free_in;
        _timer.OnFinish += _ => Refresh();
        _freeAmount.Text = $"x{Chest.freeBatchSize}";
        var badge = Ui.Badge();
        badge.IsOn = true;
        _freeButton.With(badge.At(top: -16, right: -16));
        _freeButton.Clicked += () => _manager.OpenFree(Chest, Source);
        _infoButton.Clicked += () => Scene.Popup<RuneChestDropRatePopup>().Show(Chest);
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<RunesChangedSignal>(OnRunesChanged);
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<RunesChangedSignal>(OnRunesChanged);
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    private void OnRunesChanged(RunesChangedSignal signal) => Refresh();

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => Refresh();

    private void Refresh()
    {
        var isFree = _manager.IsFreeReady(Chest);
        _freeButton.Object.Active = isFree;
        _freeButton.SetPrice(null, LocalizationService.Get(free, CaseStyle.TitleCase));
        _timer.Object.Active = Chest.HasFree && !isFree;
        if (_timer.Object.Active)
            _timer.SetRemainingTimeFetcher(() => _manager.GetFreeRemainingSeconds(Chest));

        // What is free takes the place of the smaller offer.
        for (var i = 0; i < _buttons.Length; i++)
        {
            _buttons[i].Object.Active = i < Chest.batchOptions.Count && (i > 0 || !isFree);
            if (i < Chest.batchOptions.Count)
                Offer(_buttons[i], _amounts[i], Chest.batchOptions[i]);
        }
    }

    private void Offer(PayButton button, Label amount, RuneChestBatchOption option)
    {
        amount.Text = $"x{option.batchSize}";
        button.Offer(
            option.cost, ResourceInfo.Sink(ResourceSink.RunePull, $"{Chest.type}_x{option.batchSize}"), () => _manager.Open(Chest, option, Source));
    }
}
