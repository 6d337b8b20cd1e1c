using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A package of the shop on its card.</summary>
public sealed class ShopPackageView : Component
{
    private const float NarrowWidth = 300;

    // Four cards a row leave little room in some languages.
    private static readonly TextStyle SmallText = TextStyle.Label with { Size = 26, SmallestSize = 16 };

    private readonly Image _picture = Ui.Image("icons/gift");
    private readonly Label _amountText = Ui.Label("", 50);
    private readonly Label _noteText = Ui.Label("", 28);
    private readonly Label _bonusText = Ui.Gain("", 27);

    private string _source;
    private bool _hasFree;
    private GoodsCard _card;
    private ShopPackageManager _manager;
    private PurchaseService _store;
    private CurrencyManager _currencies;
    private SignalBus _signalBus;

    /// <summary>The player has got it.</summary>
    public event Action Taken;

    /// <summary>He has also seen it, and can spend it.</summary>
    public event Action Received;

    public ShopPackage Package { get; private set; }

    /// <summary>A flat card for the page of the shop.</summary>
    /// <param name="source">Where in the game it is offered, for reports.</param>
    public static ShopPackageView Template(ShopPackage package, string source, float width) => Ui.View<ShopPackageView>(view =>
    {
        (view.Package, view._source) = (package, source);
        var hasTitle = package.TitleKey != undefined;
        var title = Ui.Label(package.TitleKey, SmallText);
        if (width > NarrowWidth)
            title.SetOptions(CaseStyle.UpperCase);
        return view._card = Ui.GoodsCard(hasTitle ? 300 : 268,
            hasTitle ? title.Height(34).At(18, 14, 18) : null,
            Ui.Column(-4,
                Ui.Row(10, view._picture.Size(110), Ui.Column(-8, view._amountText, view._noteText)),
                view._bonusText).At(left: 16, top: hasTitle ? 50 : 14, right: 24, bottom: 110),
            package.BadgeText != undefined ? Badge(package.BadgeText) : null).Width(width);
    });

    /// <summary>A tall card with a large picture.</summary>
    /// <inheritdoc cref="Template"/>
    public static ShopPackageView UprightTemplate(ShopPackage package, string source, float height) => Ui.View<ShopPackageView>(view =>
    {
        (view.Package, view._source) = (package, source);
        return view._card = Ui.GoodsCard(height,
            Ui.Column(-4, Align.Stretch, view._picture.Size(height * 0.4f).Unstretched(), view._amountText, view._noteText, view._bonusText)
                .At(left: 22, top: 16, right: 22, bottom: 104));
    });

    public void Construct(ShopPackageManager manager, PurchaseService store, CurrencyManager currencies, SignalBus signalBus) =>
        (_manager, _store, _currencies, _signalBus) = (manager, store, currencies, signalBus);

    private static SceneObject Badge(LocalizationKey text) =>
        Ui.Label(text, SmallText).On("icons/ui/new-tag", new(12, 6, 20, 12)).Size(120, 54).At(left: 2, top: 42);

    protected override void OnCreated()
    {
        Object.Add(new IAPSuggestedSender(Package.Product, _source));
        Object.Add(new LanguageListener(Refresh));
        _bonusText.Style = _bonusText.Style with { SmallestSize = SmallText.SmallestSize };
        _picture.Picture = _manager.PictureOf(Package);
        _card.Rarity = Package.IsForAd ? Rarity.Uncommon : Package.Color;
        _card.Clicked += () => _manager.Take(Package, _source, OnTaken, () => Received?.Invoke());
        _card.Countdown.OnFinish += _ => Refresh();
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Subscribe<SoldierUnlockedSignal>(OnHeroUnlocked);
    }

    // The gift of the next day comes while the player is looking.
    protected override void OnUpdate()
    {
        if (Package.FreeAmount > 0 && _manager.HasFree(Package) != _hasFree)
            Refresh();
    }

    protected override void OnDisabled()
    {
        _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        _signalBus.Unsubscribe<SoldierUnlockedSignal>(OnHeroUnlocked);
    }

    private void OnTaken()
    {
        Refresh();
        Taken?.Invoke();
    }

    // Besides the prices that can be paid, that may be the first purchase of this package somewhere else.
    private void OnCurrencyChanged(CurrencyChangedSignal _) => Refresh();

    // He may come out of a pack that lies beside it.
    private void OnHeroUnlocked(SoldierUnlockedSignal _) => Refresh();

    private void Refresh()
    {
        _hasFree = _manager.HasFree(Package);
        _amountText.Text = Describe(_hasFree ? _manager.GetRewards(Package)[0] : Package.Rewards[0]);
        _noteText.Text = DescribeMore();
        _bonusText.Text = _manager.HasFirstTimeBonus(Package) ? DescribeBonus() : "";
        foreach (var text in (Label[])[_amountText, _noteText, _bonusText])
            text.Object.Active = text.Text != ""; // the others move together
        _card.Condition = _manager.GetMissingHero(Package) is not Rarity.Undefined and var rarity
            ? LocalizationService.Get(hero_unlock_chain, LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(rarity)))
            : "";
        ShowCost();
    }

    private void ShowCost()
    {
        _card.IsWaiting = _manager.HasFree(Package);
        if (_manager.HasFree(Package))
            _card.ShowFree();
        else if (Package.Product != InAppPurchaseProductType.None)
            _card.ShowCost(_store.GetPriceText(Package.Product));
        else if (!Package.IsForAd)
            _card.ShowPrice(Package.Cost, _currencies.Has(Package.Cost));
        else if (_manager.GetSecondsToAd(Package) > 0)
            _card.ShowWait(() => _manager.GetSecondsToAd(Package));
        else
            _card.ShowAd(Package.Id, _currencies.Has(CurrencyType.SkipIts, 1) ? claim : watch_ad);
    }

    private static string Describe(RewardData reward) => reward.type switch
    {
        RewardType.Currency => $"{reward.GetAmount():N0}",
        RewardType.Dice => LocalizationService.Get(reward.GetAmount() == 1 ? roll_with_parameter : rolls_with_parameter, reward.GetAmount()),
        _ => RewardManager.GetAmountText(reward),
    };

    /// <summary>A smaller line: what else is in it, what a day of it costs, or how often it can be bought.</summary>
    private string DescribeMore()
    {
        if (Package.Rewards.Count > 1)
            return Describe(Package.Rewards[1]);
        if (Package.PurchaseLimit > 0)
            return LocalizationService.Get(available_with_number, _manager.GetPurchasesLeft(Package), Package.PurchaseLimit);
        return Package.Rewards[0].GetDuration() is > 0 and var minutes
            ? LocalizationService.Get(price_per_day, _store.GetPriceText(Package.Product, TimeSpan.FromMinutes(minutes).TotalDays))
            : "";
    }

    private string DescribeBonus()
    {
        var bonus = Package.Bonus[0].currency.currency;
        return bonus.type == Package.Rewards[0].currency.currency.type
            ? LocalizationService.Get(first_purchase_bonus, $"{bonus.amount:N0}")
            : LocalizationService.Get(first_purchase_bonus_parameter, $"{bonus.amount:N0}", CurrencySettings.Of(bonus.type).atlasIndex);
    }
}
