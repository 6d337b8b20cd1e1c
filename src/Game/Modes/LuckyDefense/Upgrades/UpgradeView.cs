using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>The card of an upgrade.</summary>
public sealed class UpgradeView : Component
{
    private const int MostHeroes = 3;
    private const float HeroHeight = 132;
    private const float HeroDistance = 100;

    private UpgradeType _type;
    private LocalizedRichText _level;
    private Label _gain;
    private PriceButton _button;
    private SceneObject _heroes;
    private SceneObject _lock;
    private Particles _press;
    private UpgradeManager _manager;
    private SignalBus _signalBus;
    private HapticManager _haptics;
    private SoldierManager _soldiers;

    public BaseButton Button => _button;

    /// <param name="rarity">The colour of the card.</param>
    public static SceneObject Template(UpgradeType type, LocalizationKey name, Rarity rarity) => Ui.View<UpgradeView>(view =>
    {
        view._type = type;
        var info = type == UpgradeType.Summon_Rate ? Ui.InfoButton().At(top: 14, right: 14) : null;
        info?.Clicked += () => view.Scene.Popup<SummonRateInfoPopup>().Show();
        return TowerCard.Template(rarity, 388, 440).With(
            Ui.Label(name, 38).Size(info == null ? 312 : 250, 50).CentreAt(info == null ? 194 : 164, 46),
            view._heroes = Ui.Area().Size(0).CentreAt(194, 232),
            Ui.Row(0, Align.Left, Ui.Pill(view._level = Ui.Label(level_short), 48)).At(left: 24, top: 252, right: 187),
            Ui.Row(2, [.. GainIcons(type).Select(icon => Ui.Image(icon).Size(40)), view._gain = Ui.Label("", 34)]).At(right: 24, top: 251),
            (view._button = Ui.CostButton()).Size(340, 112).CentreAt(194, 364),
            view._press = Ui.Effect("arrival").CentreAt(194, 364),
            info,
            view._lock = TowerCard.Lock(rarity)).Object;
    });

    public void Construct(UpgradeManager manager, SignalBus signalBus, HapticManager haptics, SoldierManager soldiers) =>
        (_manager, _signalBus, _haptics, _soldiers) = (manager, signalBus, haptics, soldiers);

    protected override void OnCreated()
    {
        _lock.Active = !_manager.HasAvailableHero(_type);
        ShowHeroes();
        _button.Clicked += OnClicked;
        if (_manager.GetData(_type).StatMultiplier is > 1 and var factor)
            _gain.Text = Percent.Write(100 * (factor - 1), "+0");
        Refresh();
    }

    protected override void OnUpdate()
    {
        var isGrey = _manager.IsMaxLevel(_type) || !_manager.CanAfford(_type);
        if (_button.IsGrey != isGrey)
        {
            _button.IsGrey = isGrey;
            Refresh();
        }
    }

    private static string[] GainIcons(UpgradeType type) => type == UpgradeType.Summon_Rate ? ["icons/upgrade"] : ["icons/stat/attack", "icons/stat/attack-speed"];

    // Whose strength grows; where the player has nobody yet, who it could be.
    private void ShowHeroes()
    {
        var heroes = _manager.GetHeroes(_type).Take(MostHeroes).ToArray();
        if (heroes.Length == 0)
            _heroes.With(Ui.Image("icons/summon").Size(150).CentreAt(0, -62));
        foreach (var (index, hero) in heroes.Index())
            _heroes.With(Ui.Figure(_soldiers.GetVariantInfo(hero).path, HeroHeight).CentreAt((index - (heroes.Length - 1) / 2f) * HeroDistance, 0));
    }

    private void Refresh()
    {
        _level.SetValue(_manager.GetLevel(_type)).SetText();
        if (_manager.IsMaxLevel(_type))
            _button.SetPrice(null, LocalizationService.Get(max, CaseStyle.UpperCase));
        else
            _button.SetPrice(_manager.GetData(_type).CostCurrency, _manager.GetCurrentCost(_type), _manager.CanAfford(_type));
    }

    private void OnClicked()
    {
        if (_manager.TryUpgrade(_type))
        {
            _haptics.Vibrate(HapticType.Light);
            _press.Play();
            Transform.KillTweens(complete: true);
            Transform.PunchScale(0.06f, 0.3f, vibrato: 2).Unscaled();
            Refresh();
        }
        else if (!_manager.IsMaxLevel(_type))
            _signalBus.Fire(new InsufficientCurrencySignal(_manager.GetData(_type).CostCurrency));
    }
}
