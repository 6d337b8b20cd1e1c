using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>The chances of a summon, now and after the next upgrade. Any press closes it.</summary>
public sealed class SummonRateInfoPopup : PassingPopup, IOnDemand
{
    // A row each: these share one chance.
    internal static readonly Rarity[][] Groups = [[Rarity.Common, Rarity.Uncommon], [Rarity.Rare], [Rarity.Epic], [Rarity.Legendary, Rarity.Mythical]];

    private static readonly Color Better = Color.Parse("#B8F25C");

    private readonly Dictionary<Rarity, (Label Now, Label Next)> _rates = [];
    private UpgradeManager _upgrades;
    private LuckyDefenseSettings _settings;

    protected override bool IsOnlyText => true;

    public static SceneObject Template() => Ui.Popup<SummonRateInfoPopup>(popup =>
    [
        Ui.Title(upgrade_summon_rate, "blue"),
        Ui.Sentence(summon_rate_info, 34),
        Ui.Column(14, Align.Stretch, [.. Groups.Select(popup.CreateRow)]),
    ], closable: false, width: 800);

    public void Construct(UpgradeManager upgrades, LuckyDefenseSettings settings) => (_upgrades, _settings) = (upgrades, settings);

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        var level = _upgrades.GetLevel(UpgradeType.Summon_Rate);
        foreach (var (rarity, (now, next)) in _rates)
        {
            var (rate, nextRate) = (_settings.Summoning.GetRate(rarity, level), _settings.Summoning.GetRate(rarity, level + 1));
            (now.Text, next.Text) = (Percent.Write(rate), Percent.Write(nextRate));
            next.Style = next.Style with { Fill = nextRate > rate ? Better : Color.White };
        }
    }

    private SceneObject CreateRow(Rarity[] rarities)
    {
        var (now, next) = _rates[rarities[0]] = (Ui.Label("", 38), Ui.Label("", 38));
        return Ui.ListRow(20 + 68 * rarities.Length,
            Ui.Column(6, Align.Stretch, [.. rarities.Select(CreateName)]).Grow(),
            Ui.Row(8, now.Width(120), Ui.Image("icons/arrow-track-green").Size(36), next.Width(120)));
    }

    private static SceneObject CreateName(Rarity rarity)
    {
        var name = Ui.Words(LocalizedRarity.GetLocalizedRarity(rarity), 36);
        name.Style = name.Style with { Wrap = false };
        return Ui.TextRow(16, Ui.Image($"icons/rarity/hex-{rarity}".ToLowerInvariant()).Size(62), name.Grow());
    }
}
