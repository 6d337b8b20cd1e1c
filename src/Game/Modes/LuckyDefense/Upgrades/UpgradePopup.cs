using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>What can be improved for the rest of the battle, which goes on meanwhile.</summary>
public sealed class UpgradePopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.DefenseCoin, CurrencyType.DefenseDiamond];

    public static SceneObject Template() => Ui.Popup<UpgradePopup>(_ =>
    [
        Ui.Title(upgrades),
        Ui.Sentence(upgrades_info, 34),
        Ui.Grid(2, 24,
            UpgradeView.Template(UpgradeType.Common_Rare, upgrade_common_rare, Rarity.Rare),
            UpgradeView.Template(UpgradeType.Epic, upgrade_epic, Rarity.Epic),
            UpgradeView.Template(UpgradeType.Legendary_Mythical, upgrade_legendary_mythical, Rarity.Legendary),
            UpgradeView.Template(UpgradeType.Summon_Rate, upgrade_summon_rate, Rarity.Uncommon)),
    ]);
}
