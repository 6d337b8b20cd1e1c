using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Everything about a hero: numbers, mastery, skill, looks, and what its plant does when it merges.</summary>
public sealed class CharacterInfoPopup() : InfoPopup<SoldierType, SoldierInfo, TroopsSoldierView>(
    hero_locked_info,
    new(Ui.StatRow(), StatType.Attack, "attack", attack),
    new(Ui.StatRow(), StatType.AttackSpeed, "attack-speed", attack_speed),
    new(Ui.StatRow(), StatType.Range, "range", range),
    new(Ui.StatRow(), StatType.Health, "health", health),
    new(Ui.StatRow(), StatType.WaterAmount, "water", growth_cost))
{
    private readonly ClassTag _class = Ui.ClassTag().Width(252);
    private TabsUI _tabs;
    private MasteryInfoView _mastery;
    private SkillInfoView _skill;
    private SkinsInfoView _skins;
    private SceneObject _skinsTab;
    private SoldierManager _soldierManager;
    private HeroSkinsManager _heroSkinsManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.SeedToken];
    protected override RosterManager<SoldierType, SoldierInfo> Manager => _soldierManager;
    protected override SoldierType Type => Info.type;
    protected override LocalizationKey NotThereYet => not_ready_yet;

    private bool IsRanged => _soldierManager.GetSettings(Type).attackType == AttackType.Ranged;

    public static SceneObject Template() => Ui.Popup<CharacterInfoPopup>(popup =>
    {
        (popup._mastery, popup._skill, popup._skins) = (MasteryInfoView.Template(), SkillInfoView.Template(), SkinsInfoView.Template());
        var masteryTab = Ui.InsetTab("icons/star", mastery);
        var skillTab = Ui.InsetTab("icons/stat/special-attack", skill);
        var skinsTab = Ui.InsetTab("icons/skin", skin_title);
        popup._skinsTab = skinsTab;
        var details = Ui.Column(0, Align.Stretch,
            Ui.Row(16, Align.Stretch, masteryTab.Grow(), skillTab.Grow(), skinsTab.Grow()).Height(76).Also(
                popup._tabs = new TabsUI(new(masteryTab, popup._mastery), new(skillTab, popup._skill), new(skinsTab, popup._skins))),
            Ui.Image("ui/panel-inset").Height(526).With(popup._mastery, popup._skill, popup._skins, SkillUnlockedView.Template()));
        return popup.Build("red", popup._class, details, statHeight: 70);
    }, top: 246);

    public void Construct(SoldierManager soldierManager, HeroSkinsManager heroSkinsManager, SignalBus signalBus)
    {
        (_soldierManager, _heroSkinsManager) = (soldierManager, heroSkinsManager);
        signalBus.Subscribe<ShowCharacterInfoPopupSignal>(signal => Show(signal.Info, signal.OnHide));
    }

    protected override void OnInit()
    {
        base.OnInit();
        Card.OfferUniversalCards();
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        _tabs.SelectTab(0);
        _class.Class = Info.@class;
        _skinsTab.Active = _heroSkinsManager.GetVariants(Type).Count > 1;
    }

    protected override void Refresh()
    {
        _mastery.SetType(Type);
        _skill.SetType(Type);
        _skins.SetType(Type);
    }

    protected override string Describe(StatType stat) => stat switch
    {
        StatType.Range when !IsRanged => LocalizationService.Get(melee, CaseStyle.TitleCase),
        StatType.WaterAmount => GameUtilities.ChangeMoneyFormat(_soldierManager.Repository.GetPlaceableSetting(Type).fillAmount),
        _ => base.Describe(stat),
    };

    protected override float GetGain(StatType stat) => stat == StatType.Range && !IsRanged ? 0 : base.GetGain(stat);

    protected override void Choose() => SignalBus.Fire(new CharacterChosenSignal(Type));
}

/// <summary>The player wants to put a hero into the deck.</summary>
public readonly record struct CharacterChosenSignal(SoldierType Type);
