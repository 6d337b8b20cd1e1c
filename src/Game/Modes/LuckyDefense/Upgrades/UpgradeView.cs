using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>The card of an upgrade.</summary>
public sealed class UpgradeView : Component
{
    private const string MAX_COST_TEXT = "MAX";

    private UpgradeType _type;
    private LocalizedRichText _level;
    private PriceButton _button;
    private SceneObject _veil;
    private UpgradeManager _manager;
    private SignalBus _signalBus;
    private HapticManager _haptics;

    public BaseButton Button => _button;

    public static SceneObject Template(UpgradeType type, LocalizationKey name, string color, string icon) => Ui.View<UpgradeView>(view =>
    {
        view._type = type;
        var info = type == UpgradeType.Summon_Rate ? Ui.InfoButton().At(top: 12, right: 12) : null;
        info?.Clicked += () => view.Scene.Popup<SummonRateInfoPopup>().Show();
        return Ui.Image($"ui/inset-{color}").Size(390, 370).With(
            Ui.Label(name, 38).Size(info == null ? 350 : 270, 50).CentreAt(info == null ? 195 : 165, 42),
            Ui.Image(icon).Size(126).CentreAt(130, 152),
            (view._level = Ui.Label(unlocks_at_level_short, 52)).Size(160, 60).CentreAt(278, 152),
            (view._button = Ui.CostButton()).Size(300, 116).CentreAt(195, 288),
            info,
            view._veil = Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.6f), corner: 26).Fill(6).With(Ui.Image("icons/lock").Size(96)).Solid().Hidden()).Object;
    });

    public void Construct(UpgradeManager manager, SignalBus signalBus, HapticManager haptics) =>
        (_manager, _signalBus, _haptics) = (manager, signalBus, haptics);

    protected override void OnCreated()
    {
        _veil.Active = !_manager.HasAvailableHero(_type);
        _button.Clicked += OnClicked;
        Refresh();
    }

    protected override void OnUpdate()
    {
        var isGrey = _manager.IsMaxLevel(_type) || !_manager.CanAfford(_type);
        if (_button.IsGrey != isGrey)
            _button.IsGrey = isGrey;
    }

    private void Refresh()
    {
        _level.SetValue(_manager.GetLevel(_type)).SetText();
        if (_manager.IsMaxLevel(_type))
            _button.SetPrice(null, MAX_COST_TEXT);
        else
            _button.SetPrice(_manager.GetData(_type).Currency, _manager.GetCurrentCost(_type));
    }

    private void OnClicked()
    {
        if (_manager.TryUpgrade(_type))
        {
            _haptics.Vibrate(HapticType.Light);
            Transform.KillTweens(complete: true);
            Transform.PunchScale(0.06f, 0.3f, vibrato: 2).Unscaled();
            Refresh();
        }
        else if (!_manager.IsMaxLevel(_type))
            _signalBus.Fire(new InsufficientCurrencySignal(_manager.GetData(_type).Currency));
    }
}
