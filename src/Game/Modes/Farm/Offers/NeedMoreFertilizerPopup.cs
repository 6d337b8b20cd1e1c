using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Sells fertilizer in three sizes.</summary>
public sealed class NeedMoreFertilizerPopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.Fertilizer];

    public static SceneObject Template() => Ui.Popup<NeedMoreFertilizerPopup>(_ =>
    [
        Ui.Title(fertilizer),
        Ui.Row(24, Align.Stretch,
            NeedMoreFertilizerItemView.Template(FertilizerOfferType.Tier1, Rarity.Uncommon, ButtonColor.Green, 1).Grow(),
            NeedMoreFertilizerItemView.Template(FertilizerOfferType.Tier2, Rarity.Uncommon, ButtonColor.Green, 1, 2).Grow(),
            NeedMoreFertilizerItemView.Template(FertilizerOfferType.Tier3, Rarity.Epic, ButtonColor.Gold, 2, 3).Grow()),
    ]);
}
