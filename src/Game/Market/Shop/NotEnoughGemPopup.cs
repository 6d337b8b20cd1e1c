using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells gems wherever the player wants to pay more than he has, and tells who asked for them.</summary>
public sealed class NotEnoughGemPopup : IPopup, IOnDemand
{
    private const int SmallOnes = 3;
    private const float Gap = 26;

    private Row _smallOnes;
    private Action<InAppPurchaseProductType> _onPurchase;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Gem];

    protected override bool PausesGame => true;

    private static IReadOnlyList<ShopPackage> Packages => [.. ShopSettings.OfTheGame.Gems.Where(package => !package.IsForAd)];

    public static SceneObject Template() => Ui.Popup<NotEnoughGemPopup>(popup =>
    {
        return
        [
            Ui.Title(not_enough_gems_title),
            popup._smallOnes = CreateRow(Packages.Take(SmallOnes), 414),
            CreateRow(Packages.Skip(SmallOnes), 465),
        ];

        Row CreateRow(IEnumerable<ShopPackage> packages, float height) => Ui.Row(Gap, [.. packages.Select(package =>
        {
            var card = ShopPackageView.UprightTemplate(package, nameof(NotEnoughGemPopup), height);
            card.Taken += popup.Hide;
            card.Received += () => popup.Answer(package.Product);
            return card.Object.Grow();
        })]);
    });

    /// <param name="onPurchase">Called with the package when its gems have arrived.</param>
    public void Show(Action<InAppPurchaseProductType> onPurchase)
    {
        _onPurchase = onPurchase;
        Show();
    }

    /// <summary>Leaves out the small packages as long as none of them would do.</summary>
    /// <param name="missing">Gems; 0 for all packages.</param>
    public void ConfigureForConversionOffer(float missing) =>
        _smallOnes.Object.Active = Packages.Count <= SmallOnes
        || missing <= Packages.Take(SmallOnes).Max(package => package.Rewards[0].GetAmount());

    private void Answer(InAppPurchaseProductType package) => Invoker.InvokeOnce(ref _onPurchase, package);
}
