using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The card of a plant's hero. It slides up over the tray, or down from above if it would cover the plant.
/// </summary>
public sealed class CharacterInfoMiniPopup : PassingPopup
{
    private const float Height = 870;
    private const float Margin = 20;

    private SceneObject _window;
    private HeroCard _card;
    private BuffPatternInfoChartPieElement _spread;
    private Label _name;
    private RarityTag _rarity;
    private ClassTag _class;
    private StatRow _damage;
    private StatRow _health;
    private StatRow _speed;
    private StatRow _range;
    private StatRow _water;
    private StatRow _merges;
    private Label _skill;
    private SoldierManager _soldierManager;
    private PlaceableSettingsRepository _placeables;
    private MasteryManager _masteryManager;
    private BattleRules _rules;

    public static SceneObject Template() => Ui.Overlay<CharacterInfoMiniPopup>(popup =>
    [
        popup._window = Ui.Area(
            Ui.Image("ui/popup").Fill(),
            (popup._card = Ui.HeroCard()).At(left: 62, top: 56),
            Ui.Column(12, Align.Stretch,
                (popup._name = Ui.Label("", new TextStyle { Size = 56, Align = TextAlign.Start })).Height(62),
                Ui.Row(16, (popup._rarity = Ui.RarityTag()).Grow(), (popup._class = Ui.ClassTag()).Grow()),
                Ui.Row(16, (popup._damage = Ui.StatRow()).Grow(), (popup._health = Ui.StatRow()).Grow()),
                Ui.Row(16, (popup._speed = Ui.StatRow()).Grow(), (popup._range = Ui.StatRow()).Grow())).At(left: 346, right: 56, top: 46),
            Ui.Column(12, Align.Stretch,
                Ui.Row(16, (popup._merges = Ui.StatRow()).Grow(), (popup._water = Ui.StatRow()).Grow()),
                (popup._skill = Ui.Label("", TextStyle.Sentence with { Align = TextAlign.Start, Stand = TextStand.Top }))
                    .On("ui/panel-inset", new(24, 18, 24, 18)).Grow(),
                Ui.SparksPanel(popup._spread = Ui.SpreadChart(170)).Height(206)).At(left: 56, right: 56, top: 372, bottom: 56))
            .Height(Height).At(left: 30, right: 30, bottom: Margin)
            .Solid(),
    ]);

    public void Construct(
        SignalBus signalBus, SoldierManager soldierManager, PlaceableSettingsRepository placeables, MasteryManager masteryManager, BattleRules rules)
    {
        (_soldierManager, _placeables, _masteryManager, _rules) = (soldierManager, placeables, masteryManager, rules);
        signalBus.Subscribe<ShowCharacterInfoMiniPopupSignal>(signal => Show(signal.Settings, signal.ScreenPoint, signal.OnHide, signal.Ring));
        signalBus.Subscribe<HideCharacterInfoMiniPopupSignal>(_ =>
        {
            if (Shown)
                Hide();
        });
    }

    /// <param name="screenPoint">Where the plant stands.</param>
    public void Show(PlaceableSettings settings, Vector2 screenPoint, Action onHide, RingType? ring = null)
    {
        Fill(settings, ring);
        var window = (UiRect)_window.Transform;
        var isAbove = screenPoint.Y < Height + 2 * Margin;
        if (isAbove)
            _window.At(left: 30, right: 30, top: Margin);
        else
            _window.At(left: 30, right: 30, bottom: Margin);
        var place = window.AnchoredPosition;
        window.AnchoredPosition += new Vector2(0, isAbove ? Height : -Height);
        window.KillTweens();
        window.MoveAnchoredTo(place, FadeDurationShow).Ease(Ease.OutBack, 0.8f).Unscaled();
        Show(onHide);
    }

    private void Fill(PlaceableSettings settings, RingType? ring)
    {
        var (hero, fighter) = (_soldierManager.GetInfo(settings.soldierType), settings.soldierSettings);
        var level = _soldierManager.GetLevel(settings.soldierType);
        _card.ShowOnlyHero();
        _card.Rarity = _rarity.Rarity = hero.rarity;
        _card.SetHero(_soldierManager.GetVariantInfo(settings.soldierType));
        _card.Name = LocalizationService.Get(level_with_number, level);
        _card.Level = settings.mergeLevel;
        _card.LevelSign.Object.Active = settings.mergeLevel > 0;
        _spread.Initialize(FindSpread(settings), ring);
        _name.Text = LocalizationService.Get(hero.title);
        _class.Class = hero.@class;

        _damage.Show(Art.Get("icons/stat/attack"), "", Write(StatType.Attack));
        _health.Show(Art.Get("icons/stat/health"), "", Write(StatType.Health));
        _speed.Show(Art.Get("icons/stat/attack-speed"), "", LocalizationService.Get(time_with_s, $"{1 / Value(StatType.AttackSpeed):0.00}"));
        _range.Show(Art.Get("icons/stat/range"), "",
            fighter.attackType == AttackType.Ranged ? Write(StatType.Range) : LocalizationService.Get(melee, CaseStyle.TitleCase));
        _merges.Show(Art.Get("icons/merge"), LocalizationService.Get(merge_level), $"{settings.mergeLevel}");
        _water.Show(Art.Get("icons/stat/water"), LocalizationService.Get(growth_cost),
            LocalizedStat.Write(StatType.WaterAmount, _rules.GetFillAmount(settings)));
        _skill.Text = LocalizationService.Get(
            hero.skillDescriptionKey, [.. (hero.skillStats ?? []).Select(Write)]);
        if (!_masteryManager.HasUnlockedSkill(hero.type)) // he has yet to learn it
            _skill.Text = $"{LocalizationService.Get(level_with_number, _masteryManager.GetSkillUnlockLevel(hero.type))}: {_skill.Text}";

        float Value(StatType stat) => fighter.stats.GetStatValue(level, stat) * (1 + _masteryManager.GetStatBonus(hero.type, stat) / 100);
        string Write(StatType stat) => LocalizedStat.Write(stat, Value(stat));
    }

    /// <summary>What the plant will merge into: the next step that sends out sparks.</summary>
    private PlaceableSettings FindSpread(PlaceableSettings plant)
    {
        var merged = _placeables.GetMerged(plant);
        while (merged.mergedPlaceable != null && !merged.SpreadSteps.Any())
            merged = merged.mergedPlaceable;
        return merged;
    }
}

/// <param name="ScreenPoint">Where the plant stands.</param>
public readonly record struct ShowCharacterInfoMiniPopupSignal(PlaceableSettings Settings, Vector2 ScreenPoint, Action OnHide, RingType? Ring = null);

public readonly record struct HideCharacterInfoMiniPopupSignal;
