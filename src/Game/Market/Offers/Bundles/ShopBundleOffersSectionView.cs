namespace Sproutmere;

/// <summary>The bundles in the shop.</summary>
public sealed class ShopBundleOffersSectionView : Component, IShopSectionView
{
    private readonly Column _cards = Ui.Column(30, Align.Stretch);
    private ShopBundleOffersSectionManager _bundles;

    public static ShopBundleOffersSectionView Template()
    {
        var view = new ShopBundleOffersSectionView();
        return view._cards.Object.Add(view);
    }

    public void Construct(ShopBundleOffersSectionManager bundles, SignalBus signalBus)
    {
        _bundles = bundles;
        signalBus.Subscribe<IAPOfferCooldownChangedSignal>(_ => Object.FindAbove<ScrollView>().KeepPlace(Refresh));
    }

    public int GetClaimableCount() => 0;

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        _cards.Object.DestroyChildren();
        foreach (var offer in _bundles.GetActiveBundles())
        {
            var card = offer.Settings.HasTeam ? ShopBundleOffersSectionItemView.TeamTemplate() : ShopBundleOffersSectionItemView.Template();
            _cards.With(card.Object);
            card.Show(offer);
        }

        Object.Active = _cards.Object.Children.Count > 0;
    }
}
