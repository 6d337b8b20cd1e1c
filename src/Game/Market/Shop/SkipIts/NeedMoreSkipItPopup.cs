using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells skip-its during a battle, which is paused meanwhile.</summary>
public sealed class NeedMoreSkipItPopup : IPopup
{
    private const string PurchaseSource = "NeedMoreSkipItPopup";

    private static readonly Rarity[] Colors = [Rarity.Rare, Rarity.Rare, Rarity.Epic, Rarity.Legendary];

    private ShopSkipItsSectionManager _manager;
    private RewardManager _rewardManager;
    private PurchaseService _store;
    private Grid _packages;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.SkipIts];

    protected override bool PausesGame => true;

    public static SceneObject Template() => Ui.Popup<NeedMoreSkipItPopup>(popup =>
    [
        Ui.Title(shop_skip_its),
        Ui.Sentence(ad_free_card, 40),
        popup._packages = Ui.Grid(2, 24),
    ]);

    public void Construct(ShopSkipItsSectionManager manager, RewardManager rewardManager, PurchaseService store, SignalBus signalBus)
    {
        (_manager, _rewardManager, _store) = (manager, rewardManager, store);
        signalBus.Subscribe<ShowNeedMoreSkipItPopupSignal>(_ => Show());
        signalBus.Subscribe<InfiniteSkipItsActivatedSignal>(OnInfiniteActivated);
    }

    protected override void OnBeforeShow() => ShowPackages();

    private void ShowPackages()
    {
        _packages.Object.DestroyChildren();
        foreach (var (place, package) in _manager.Packages.Index())
            _packages.With(Card(package, Colors[place % Colors.Length]));
    }

    private SceneObject Card(ShopSkipItsSectionItemData package, Rarity color)
    {
        var button = Ui.Button(Ui.Label(_store.GetPriceText(package.product), 52));
        button.Clicked += () => _manager.Purchase(package, PurchaseSource, OnResult);
        var bonus = _manager.HasFirstTimeBonus(package)
            ? LocalizationService.Get(first_purchase_bonus_parameter, package.firstTimeGemReward, CurrencySettings.GEM_ATLAS_INDEX)
            : "";
        return Ui.PackageCard(color, _rewardManager.GetLargeIcon(package.reward).Name, button,
            Ui.Label(package.titleKey, 40), Ui.Label(RewardManager.GetAmountText(package.reward), 64), Ui.Gain(bonus, 30)).Width(392);
    }

    private void OnResult(Result result)
    {
        if (result.IsSuccess)
            ShowPackages();
    }

    private void OnInfiniteActivated(InfiniteSkipItsActivatedSignal _)
    {
        if (Shown)
            Hide();
    }
}

/// <summary>Opens it from the counter of skip-its, unless they are unlimited.</summary>
public sealed class NeedMoreSkipItButton : BaseButton
{
    private SignalBus _signalBus;
    private SkipItsManager _skipItsManager;

    public void Construct(SignalBus signalBus, SkipItsManager skipItsManager) => (_signalBus, _skipItsManager) = (signalBus, skipItsManager);

    protected override void OnCreated() => Clicked += () =>
    {
        if (!_skipItsManager.HasInfinite())
            _signalBus.Fire(new ShowNeedMoreSkipItPopupSignal());
    };
}

public readonly record struct ShowNeedMoreSkipItPopupSignal;
