using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Leads from the shop to the chains, and shows what comes next in each.</summary>
public sealed class ShopChainOffersSectionView : Component, IShopSectionView
{
    private static readonly Color StepColor = Color.Parse("#FFE9A3");

    private readonly Column _banners = Ui.Column(30, Align.Stretch);
    private ShopChainOffersSectionManager[] _chains;
    private RewardManager _rewardManager;

    public static ShopChainOffersSectionView Template()
    {
        var view = new ShopChainOffersSectionView();
        return view._banners.Object.Add(view);
    }

    public void Construct(
        ShopChainOffersSectionManagerV1 first, ShopChainOffersSectionManagerV2 second, RewardManager rewardManager, SignalBus signalBus)
    {
        (_chains, _rewardManager) = ([first, second], rewardManager);
        signalBus.Subscribe<IAPOfferCooldownChangedSignal>(_ => Object.FindAbove<ScrollView>().KeepPlace(Refresh));
    }

    public int GetClaimableCount() => _chains.Count(chain => chain.HasGift);

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        _banners.Object.DestroyChildren();
        foreach (var chain in _chains.Where(chain => chain.IsInShop))
            AddBanner(chain);
        Object.Active = _banners.Object.Children.Count > 0;
    }

    private static SceneObject LevelCover(int level) => Ui.LockedCover(Ui.TextRow(20,
        Ui.Image("icons/lock").Size(96),
        Ui.Label(LocalizationService.Get(unlocks_at_level, level), 50))).Solid().Free();

    private void AddBanner(ShopChainOffersSectionManager chain)
    {
        var next = chain.IsCompleted ? null : chain.GetStep(chain.ClaimedCount); // then only the bar is left
        var (reward, dot) = (Ui.RewardCell(116), Ui.Badge());
        var button = Ui.Button(next is { IsFree: false }
            ? Ui.Label(chain.GetPriceText(next), 46)
            : Ui.Label(next == null ? claim : free, 46).SetOptions(CaseStyle.UpperCase));
        button.Clicked += () => Scene.Popup<ShopChainOffersPopup>().Show(chain, onHide: Refresh);
        _banners.With(Ui.TextRow(22,
                Ui.Image("icons/offer/chain").Size(140),
                Ui.Column(2, Align.Stretch,
                    Ui.Label(chain.Title, new TextStyle { Size = 50, Align = TextAlign.Start }),
                    Ui.Label(
                        LocalizationService.Get(progress_with_number, Math.Min(chain.ClaimedCount + 1, chain.Steps.Count), chain.Steps.Count),
                        new TextStyle { Size = 36, Align = TextAlign.Start, Fill = StepColor })).Grow(),
                reward,
                button.Size(210, 100).With(dot.At(top: -18, right: -18)))
            .On("icons/rarity/square-uncommon", new(24, 20, 30, 28)).Height(190).With(chain.IsUnlocked ? null : LevelCover(chain.UnlockLevel)));
        dot.IsOn = chain.HasGift;
        _rewardManager.Show(reward, (next?.rewards ?? chain.BarReward.rewards)[0]);
    }
}
