using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A package of the shop on its card.</summary>
public sealed class ShopPackageView : Component
{
    private const float TitleHeight = 34;
    private const float BonusHeight = 34;

    private ShopPackage _package;
    private string _source;
    private GoodsCard _card;
    private Row _goods;
    private Image _picture;
    private Label _amountText;
    private Label _noteText;
    private Label _bonusText;
    private ShopPackageManager _manager;
    private PurchaseService _store;
    private CurrencyManager _currencies;
    private SignalBus _signalBus;

    /// <summary>The player has got it.</summary>
    public event Action Taken;

    private bool HasTitle => _package.TitleKey != undefined;

    /// <param name="source">Where in the game it is offered, for reports.</param>
    public static ShopPackageView Template(ShopPackage package, string source, float width) => Ui.View<ShopPackageView>(view =>
    {
        (view._package, view._source) = (package, source);
        view._goods = Ui.Row(10,
            (view._picture = Ui.Image("icons/gift")).Size(110),
            Ui.Column(-8, view._amountText = Ui.Label("", 50), view._noteText = Ui.Label("", 28))).Height(110);
        view._bonusText = Ui.Gain("", 27).Height(BonusHeight).At(left: 10, right: 10, bottom: 104);
        var title = view.HasTitle ? Ui.Label(package.TitleKey, 26).SetOptions(CaseStyle.UpperCase).Height(TitleHeight).At(14, 8, 14) : null;
        return view._card = Ui.GoodsCard(view.HasTitle ? 268 : 250, title, view._goods, view._bonusText).Width(width);
    });

    public void Construct(ShopPackageManager manager, PurchaseService store, CurrencyManager currencies, SignalBus signalBus) =>
        (_manager, _store, _currencies, _signalBus) = (manager, store, currencies, signalBus);

    protected override void OnCreated()
    {
        _picture.Picture = _manager.PictureOf(_package);
        _card.Rarity = _package.IsForAd ? Rarity.Uncommon : _package.Color;
        _card.Clicked += () => _manager.Take(_package, _source, OnTaken);
        _card.Countdown.OnFinish += _ => Refresh();
    }

    protected override void OnEnabled()
    {
        Refresh();
        _signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<CurrencyChangedSignal>(OnCurrencyChanged);

    private void OnTaken()
    {
        Refresh();
        Taken?.Invoke();
    }

    private void OnCurrencyChanged(CurrencyChangedSignal _) => ShowCost();

    private void Refresh()
    {
        var hasBonus = _manager.HasFirstTimeBonus(_package);
        _bonusText.Text = hasBonus ? DescribeBonus() : "";
        _goods.At(left: 12, top: (HasTitle ? 38 : 14) + (hasBonus ? 0 : 14), right: 20);
        _amountText.Text = Describe(_manager.HasFree(_package) ? _manager.GetRewards(_package)[0] : _package.Rewards[0]);
        _noteText.Text = DescribeMore();
        _amountText.Object.Active = _amountText.Text != "";
        _noteText.Object.Active = _noteText.Text != "";
        _card.Condition = _manager.GetMissingHero(_package) is not Rarity.Undefined and var rarity
            ? LocalizationService.Get(hero_unlock_chain, LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(rarity)))
            : "";
        ShowCost();
    }

    private void ShowCost()
    {
        _card.IsWaiting = _manager.HasFree(_package);
        if (_manager.HasFree(_package))
            _card.ShowFree();
        else if (_package.Product != InAppPurchaseProductType.None)
            _card.ShowCost(_store.GetPriceText(_package.Product));
        else if (!_package.IsForAd)
            _card.ShowPrice(_package.Cost, _currencies.Has(_package.Cost));
        else if (_manager.GetSecondsToAd(_package) > 0)
            _card.ShowWait(() => _manager.GetSecondsToAd(_package));
        else
            _card.ShowAd(_currencies.Has(CurrencyType.SkipIts, 1) ? claim : watch_ad);
    }

    private static string Describe(RewardData reward) => reward.type switch
    {
        RewardType.Currency => $"{reward.GetAmount():N0}",
        RewardType.SpeedUp when reward.GetDuration() < 0 => LocalizationService.Get(duration_infinite, CaseStyle.UpperCase),
        RewardType.SpeedUp => LocalizationService.Get(duration_h, reward.GetDuration() / 60, CaseStyle.UpperCase),
        RewardType.Dice => LocalizationService.Get(reward.GetAmount() == 1 ? roll_with_parameter : rolls_with_parameter, reward.GetAmount()),
        _ => RewardManager.GetAmountText(reward),
    };

    /// <summary>A smaller line: what else is in it, what a day of it costs, or how often it can be bought.</summary>
    private string DescribeMore()
    {
        if (_package.Rewards.Count > 1)
            return Describe(_package.Rewards[1]);
        if (_package.PurchaseLimit > 0)
            return LocalizationService.Get(available_with_number, _manager.GetPurchasesLeft(_package), _package.PurchaseLimit);
        return _package.Rewards[0].GetDuration() is > 0 and var minutes
            ? LocalizationService.Get(price_per_day, _store.GetPriceText(_package.Product, TimeSpan.FromMinutes(minutes).TotalDays))
            : "";
    }

    private string DescribeBonus()
    {
        var bonus = _package.Bonus[0].currency.currency;
        return bonus.type == _package.Rewards[0].currency.currency.type
            ? LocalizationService.Get(first_purchase_bonus, $"{bonus.amount:N0}")
            : LocalizationService.Get(first_purchase_bonus_parameter, $"{bonus.amount:N0}", CurrencySettings.Of(bonus.type).atlasIndex);
    }
}
