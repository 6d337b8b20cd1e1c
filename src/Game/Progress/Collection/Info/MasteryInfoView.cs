using System.Text.Json;

namespace Sproutmere;

/// <summary>The mastery levels of a hero: reached, next and future ones.</summary>
public sealed class MasteryInfoView : TabContentUI
{
    private Column _tiersContainer;
    private ScrollView _scroll;
    private SoldierManager _soldierManager;
    private MasteryManager _masteryManager;
    private PerkManager _perkManager;
    private SignalBus _signalBus;
    private ListRow _goal;
    private ListRow _nextTier;
    private Image _nextTierSign;
    private SoldierType _type;
    private int _level;

    public override TabContentType TabContentType => TabContentType.Undefined;

    private string SkillTitle => LocalizationService.Get(_soldierManager.GetInfo(_type).skillNameKey);

    public static MasteryInfoView Template() => Ui.View<MasteryInfoView>(view =>
        (view._scroll = Ui.Scroll(view._tiersContainer = Ui.Column(12, Align.Stretch))).Fill(16)
            .Also(new LanguageListener(() => view._type = default))); // the next hero is written anew, even if it is the same

    public void Construct(SoldierManager soldierManager, MasteryManager masteryManager, PerkManager perkManager, SignalBus signalBus)
    {
        _soldierManager = soldierManager;
        _masteryManager = masteryManager;
        _perkManager = perkManager;
        _signalBus = signalBus;
    }

    public void SetType(SoldierType type)
    {
        var level = _soldierManager.GetLevel(type);
        if (type != _type || level != _level)
            ShowTiers(type, level);

        // It shines while the player can afford it.
        var isWithinReach = _soldierManager.IsUnlocked(type) && _soldierManager.IsUpgradable(type);
        _nextTier?.Color = isWithinReach ? "gold" : null;
        _nextTierSign?.Picture = _nextTierSign.Picture.Of(isWithinReach ? Rarity.Legendary : Rarity.Common);
    }

    protected override void OnShow() => GoToGoal(0);

    private void ShowTiers(SoldierType type, int level)
    {
        var isUpgrade = type == _type;
        (_type, _level) = (type, level);
        (_nextTier, _nextTierSign) = (null, null);
        _tiersContainer.Object.DestroyChildren();
        var rows = _masteryManager.GetTiers(type)
            .Select(tier => (Tier: tier, Row: AddTier(tier, isNew: isUpgrade && tier.requiredLevel == level))).ToArray();
        _goal = rows.FirstOrDefault(row => row.Tier.requiredLevel > level, rows.LastOrDefault()).Row;
        GoToGoal(isUpgrade ? 0.3f : 0);
    }

    // A list finds its place only while it is open.
    private void GoToGoal(float seconds)
    {
        if (_goal == null || !IsActive)
            return;

        _scroll.Show(_goal, seconds);
        _goal = null;
    }

    private ListRow AddTier(MasteryTier tier, bool isNew)
    {
        var isReached = tier.requiredLevel <= _level;
        var links = new Links();
        links.Followed += _ => Explain(tier, links.PointerPoint);
        var sign = Ui.Image($"icons/rarity/hex-{(isReached ? "uncommon" : "common")}");
        var row = Ui.ListRow(90,
            sign.Size(70).With(Ui.Label($"{tier.requiredLevel}", 36)),
            Ui.Words(Describe(tier), 32).Grow().Also(links),
            Ui.Image(isReached ? "icons/check" : "icons/lock").Size(58));
        row.Color = isReached ? "green" : null;
        _tiersContainer.With(row);
        if (tier.requiredLevel == _level + 1)
            (_nextTier, _nextTierSign) = (row, sign);
        if (isNew)
            row.Transform.PunchScale(0.1f, 0.5f, vibrato: 2).Unscaled();

        return row;
    }

    private string Describe(MasteryTier tier) => tier.type switch
    {
        MasteryRewardType.UnlockNewSkill => LocalizationService.Get(tier.DescriptionKey, SkillTitle),
        MasteryRewardType.UnlockPerkRarity => TextEffectColorRepository.ProcessEffectText(
            LocalizationService.Get(tier.DescriptionKey, NameOf(tier.unlockedPerkRarity)), "colorful", ColorOf(tier.unlockedPerkRarity)),
        _ => LocalizationService.Get(
            tier.DescriptionKey, string.Join(" & ", tier.statTypes.Where(IsOfUse).Select(NameOf)), Percent.Write(tier.percent, "+0.##")),
    };

    // All heroes share the same tiers, but not all strike, heal or burn.
    private bool IsOfUse(StatType stat) => _soldierManager.GetSettings(_type).Uses(stat);

    private void Explain(MasteryTier tier, Vector2 screenPoint)
    {
        if (tier.type == MasteryRewardType.UnlockNewSkill)
        {
            var description = SkillInfoView.Describe(_soldierManager, _soldierManager.GetInfo(_type));
            _signalBus.Fire(new ShowMiniInfoPopupSignal(SkillTitle, description, screenPoint));
            return;
        }

        var perk = _perkManager.GetPerkData(PerkEffectType.IncreaseCharacterSpecial, tier.unlockedPerkRarity, _type);
        _signalBus.Fire(new ShowMiniInfoPopupSignal(
            NameOf(tier.unlockedPerkRarity), PerkFace.Describe(perk, _soldierManager), screenPoint));
    }

    private static string NameOf(StatType stat) =>
        LocalizationService.Get(LocalizationService.KeyOf(JsonNamingPolicy.SnakeCaseLower.ConvertName($"{stat}")));

    private static string NameOf(PerkRarity rarity) =>
        LocalizationService.Get(LocalizedRarity.GetLocalizedPerkRarity(rarity), CaseStyle.TitleCase);

    // Dark enough for words on cream, green and gold.
    private static Color ColorOf(PerkRarity rarity) => Color.Parse(rarity switch
    {
        PerkRarity.Uncommon => "#2B8124",
        PerkRarity.Rare => "#1763B0",
        PerkRarity.Epic => "#8E3FD5",
        PerkRarity.Legendary => "#C2540A",
        PerkRarity.Mythical => "#C81E5B",
        _ => "#5E6B78",
    });
}
