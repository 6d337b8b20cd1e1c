using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Sells gems wherever the player wants to pay more than he has.</summary>
public sealed class NotEnoughGemPopup : IPopup, IOnDemand
{
    private const int SmallOnes = 3;
    private const float Gap = 26;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Gem];

    protected override bool PausesGame => true;

    public static SceneObject Template() => Ui.Popup<NotEnoughGemPopup>(popup =>
    {
        var packages = ShopSettings.OfTheGame.Gems.Where(package => !package.IsForAd).ToList();
        return
        [
            Ui.Title(not_enough_gems_title),
            CreateRow(packages.Take(SmallOnes), 414),
            CreateRow(packages.Skip(SmallOnes), 465),
        ];

        Row CreateRow(IEnumerable<ShopPackage> packages, float height) => Ui.Row(Gap, [.. packages.Select(package =>
        {
            var card = ShopPackageView.UprightTemplate(package, nameof(NotEnoughGemPopup), height);
            card.Taken += popup.Hide;
            return card.Object.Grow();
        })]);
    });
}
