using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>What can be improved for the rest of the battle, which goes on meanwhile.</summary>
public sealed class UpgradePopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.DefenseCoin, CurrencyType.DefenseDiamond];

    public static SceneObject Template() => Ui.Popup<UpgradePopup>(_ =>
    [
        Ui.Title(upgrades),
        Ui.Grid(2, 24,
            UpgradeView.Template(UpgradeType.Common_Rare, upgrade_common_rare, "blue", "icons/rarity/hex-rare"),
            UpgradeView.Template(UpgradeType.Epic, upgrade_epic, "purple", "icons/rarity/hex-epic"),
            UpgradeView.Template(UpgradeType.Legendary_Mythical, upgrade_legendary_mythical, "gold", "icons/rarity/hex-legendary"),
            UpgradeView.Template(UpgradeType.Summon_Rate, upgrade_summon_rate, "green", "icons/summon")),
    ]);

    public void Construct(LevelManager level) => level.LevelEnding += _ =>
    {
        if (Shown)
            Hide();
    };
}
