using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>All rune chests that can be opened.</summary>
public sealed class RuneChestPurchasePopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Gem];

    public static SceneObject Template() => Ui.Popup<RuneChestPurchasePopup>(_ =>
    [
        Ui.Title(rune_chest_purchase_title),
        .. RuneChestsRepository.OfTheGame.Chests.Select(chest => RuneChestCardView.Template(chest).Object),
    ], closesBeside: true);
}
