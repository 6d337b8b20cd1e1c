using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Shows everything about a hero or a sprinkler. Here the player can upgrade it, buy it without a card, or choose it for
/// the deck.
/// </summary>
public abstract class InfoPopup<TType, TInfo, TCard> : IPopup
    where TType : struct, Enum
    where TInfo : struct, ICardInfo
    where TCard : CollectionCardView, new()
{
    private const float CardScale = 1.14f;

    protected readonly TCard Card = Ui.CollectionCard<TCard>();
    private readonly Label _name = Ui.Label("", 60);
    private readonly RarityTag _rarityTag = Ui.RarityTag();
    private readonly Label _chooseText = Ui.Label("", 48);
    private readonly PriceButton _upgradeButton = Ui.PriceButton(new PriceButton { IsPriceRising = true }, upgrade);
    private readonly PriceButton _unlockButton = Ui.PriceButton(unlock);
    private readonly Label _notFoundText;
    private readonly StatLine[] _stats;
    private readonly Particles _upgradeParticle = Ui.Effect("upgrade");
    private BaseButton _chooseButton;
    private Sequence _countUp;
    private CurrencyCardCostPair _upgradeCost; // as the player sees it

    private protected InfoPopup(LocalizationKey lockedInfo, params StatLine[] stats) =>
        (_notFoundText, _stats) = (Ui.Sentence(lockedInfo, 34), stats);

    public TInfo Info { get; private set; }

    /// <summary>For lessons that point at it.</summary>
    internal BaseButton UpgradeButton => _upgradeButton;

    protected SignalBus SignalBus { get; private set; }
    protected DeckManager DeckManager { get; private set; }
    protected abstract RosterManager<TType, TInfo> Manager { get; }
    protected abstract TType Type { get; }

    /// <summary>The message when the player chooses one that is still locked.</summary>
    protected abstract LocalizationKey NotThereYet { get; }

    protected override AudioType ShowSound => AudioType.InfoCardOpen;

    private bool IsCounting => _countUp is { IsRunning: true };

    public void ConstructPopup(SignalBus signalBus, DeckManager deckManager) => (SignalBus, DeckManager) = (signalBus, deckManager);

    public void Show(TInfo info, Action onHide)
    {
        Info = info;
        Show(onHide);
    }

    /// <param name="secondTag">Stands beside the rarity; may be null.</param>
    /// <param name="details">Everything below the stats.</param>
    protected SceneObject[] Build(string ribbon, SceneObject secondTag, SceneObject details, float statHeight) =>
    [
        Ui.Title(_name, ribbon),
        Ui.Row(32,
            Ui.Scaled(CardScale, Card).With(_upgradeParticle),
            Ui.Column(10, Align.Stretch, Ui.Row(14, secondTag == null ? _rarityTag.Width(250) : _rarityTag.Grow(), secondTag))
                .With([.. _stats.Select(stat => stat.Row.Object.Height(statHeight))]).Grow()),
        details,
        _notFoundText,
        Ui.Row(24, Align.Stretch,
            (_chooseButton = Ui.Button(_chooseText, ButtonColor.Blue)).Width(330), _upgradeButton.Grow(), _unlockButton.Grow()).Height(148),
    ];

    /// <summary>Passes the choice on to the page with the deck.</summary>
    protected abstract void Choose();

    /// <summary>Updates everything that is not a stat.</summary>
    protected virtual void Refresh() { }

    /// <summary>The text in the row of a stat, which is not always a number.</summary>
    protected virtual string Describe(StatType stat) => Format(stat, GetShown(stat));

    protected virtual float GetGain(StatType stat) => ToShown(stat, Manager.GetStatUpgradedValue(Type, stat)) - GetShown(stat);

    protected override void OnInit()
    {
        Card.CardButton.Interactable = false; // it would open this popup anew
        _chooseButton.Clicked += OnChooseClick;
        _upgradeButton.Clicked += OnUpgradeClick;
        _unlockButton.Clicked += OnUnlockClick;
    }

    protected override void OnBeforeShow()
    {
        _name.Text = LocalizationService.Get(Info.title);
        _rarityTag.Rarity = Info.rarity;
        Card.SetType(Info.card.typeID);
        UpdateView(false);
    }

    protected override void OnHide() => _countUp?.Complete();

    protected override void OnEnabled()
    {
        SignalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        SignalBus.Subscribe<CharacterCardChangedSignal>(OnCardsChanged);
    }

    protected override void OnDisabled()
    {
        SignalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        SignalBus.Unsubscribe<CharacterCardChangedSignal>(OnCardsChanged);
    }

    private float GetShown(StatType stat) => ToShown(stat, Manager.GetStatCurrentValue(Type, stat));

    private void UpdateView(bool animate)
    {
        var isUnlocked = Manager.IsUnlocked(Type);
        Card.UpdateView(animate);
        _chooseButton.Object.Active = _upgradeButton.Object.Active = isUnlocked;
        _chooseButton.IsGrey = !DeckManager.CanBeSlotted(Info.card);
        _chooseText.Text = LocalizationService.Get(_chooseButton.IsGrey ? in_deck : choose);
        ShowUpgradePrice();

        var price = Manager.GetUnlockCost(Type).currencyCost;
        _notFoundText.Object.Active = !isUnlocked;
        _unlockButton.Object.Active = !isUnlocked && price.type != CurrencyType.Undefined;
        _unlockButton.IsGrey = !Manager.IsOnSale(Type);
        _unlockButton.SetPrice(price.type, price.amount, _unlockButton.IsGrey || Manager.IsUnlockable(Type));
        if (!IsCounting)
            ShowStats();
        Refresh();
    }

    private void ShowUpgradePrice()
    {
        _upgradeCost = Manager.GetCurrentUpgradeCost(Type);
        var cost = _upgradeCost.currencyCost;
        _upgradeButton.IsGrey = !Manager.IsUpgradableCard(Type);
        if (Manager.IsMaxed(Type))
            _upgradeButton.SetPrice(Ui.IconOf(cost.type), LocalizationService.Get(max, CaseStyle.UpperCase));
        else
            _upgradeButton.SetPrice(cost.type, cost.amount, _upgradeButton.IsGrey || Manager.HasUpgradeCurrency(cost));
    }

    private void ShowStats()
    {
        var isUpgradable = Manager.IsUnlocked(Type) && Manager.IsUpgradable(Type);
        foreach (var (row, stat, icon, name) in _stats)
        {
            var gain = isUpgradable ? GetGain(stat) : 0;
            var gainText = stat == StatType.AttackSpeed ? $"+{gain:0.00}" : $"+{LocalizedStat.Write(stat, gain)}";
            row.Show(Art.Get($"icons/stat/{icon}"), LocalizationService.Get(name), Describe(stat), gain > 0 ? gainText : "");
        }
    }

    private void OnUpgradeClick()
    {
        // Whoever goes on pressing wanted more levels, but no offer of more seeds that hides the last.
        if (IsCounting && !Manager.IsUpgradable(Type))
            return;

        _countUp?.Complete();
        var rising = _stats.Where(line => GetGain(line.Stat) > 0).Select(line => (line, GetShown(line.Stat), line.Row.Gain.Text)).ToList();
        if (!Manager.Upgrade(Type, GetType().Name, out var message, _upgradeCost))
        {
            if (message != "")
                Toast.Show(message);
            return;
        }

        _countUp = this.Sequence().Unscaled().Then(() => UpdateView(false));
        foreach (var (line, from, gain) in rising)
        {
            line.Row.Gain.Text = gain; // by now it tells of the next upgrade
            _countUp.Insert(0, line.Row.CountUp(from, GetShown(line.Stat), value => Format(line.Stat, value)));
        }

        UpdateView(true);
        _upgradeParticle.Play();
    }

    // Other heroes have "Upgrade" in this place: nobody shall buy one by a tap too many.
    private void OnUnlockClick()
    {
        if (Manager.IsUnlockable(Type))
            SignalBus.Fire(new ShowConfirmPurchasePopupSignal("", "", Manager.GetUnlockCost(Type).currencyCost, null, isConfirmed =>
            {
                if (isConfirmed)
                    Buy();
            })
            { previewReward = RewardData.Of(Info.card, 0) }); // no card comes with it
        else
            Buy(); // says why it can't be bought
    }

    private void Buy()
    {
        if (!Manager.TryBuy(Type, GetType().Name, out var message))
        {
            Toast.Show(message);
            return;
        }

        UpdateView(true);
        _upgradeParticle.Play();
    }

    private void OnChooseClick()
    {
        if (!Manager.IsUnlocked(Type))
            Toast.Show(LocalizationService.Get(NotThereYet));
        else if (!DeckManager.CanBeSlotted(Info.card))
            Toast.Show(LocalizationService.Get(already_equipped));
        else
        {
            Choose();
            Hide();
        }
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal) => UpdateView(false);

    private void OnCardsChanged(CharacterCardChangedSignal signal) => UpdateView(false);

    /// <summary>A value as it is shown: a higher speed is always better.</summary>
    private static float ToShown(StatType stat, float value) => stat switch
    {
        StatType.AttackSpeed => value == 0 ? 0 : MathF.Round(1 / value, 2),
        StatType.RotationSpeed => LocalizedStat.Round(stat, MathF.Abs(value)),
        _ => LocalizedStat.Round(stat, value),
    };

    private static string Format(StatType stat, float shown) =>
        stat == StatType.AttackSpeed ? LocalizationService.Get(time_with_s, $"{shown:0.00}") : LocalizedStat.Write(stat, shown);

    private protected readonly record struct StatLine(StatRow Row, StatType Stat, string Icon, LocalizationKey Name);
}
