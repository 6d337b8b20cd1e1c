using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The skill of a hero, locked until it is learnt, and the neighbours that grow when its plant merges: one merge level after the
/// other, as more and more of them do.
/// </summary>
public sealed class SkillInfoView : TabContentUI
{
    private const float SecondsPerSpread = 4; // to read its sentence

    private readonly Label _title = Ui.Words("", 38);
    private readonly Label _description = Ui.Words("", 28);
    private readonly Label _buff = Ui.Words("", 28);
    private readonly Label _level = Ui.Label("", 32);
    private readonly BuffPatternInfoChartPieElement _spread = Ui.SpreadChart(196);
    private PlaceableSettings[] _spreads = [];
    private PlaceableSettings _shownSpread;
    private double _opened;
    private SceneObject _lock;
    private SoldierManager _soldierManager;
    private MasteryManager _masteryManager;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static SkillInfoView Template() => Ui.View<SkillInfoView>(view => Ui.Column(14, Align.Stretch,
        Ui.Column(0, Align.Stretch,
            Ui.TextRow(16,
                Ui.Image("icons/stat/special-attack").Size(54),
                view._title.Height(54).Grow(),
                view._lock = Ui.Row(8, view._level, Ui.Image("icons/lock").Size(50))),
            view._description,
            Ui.TextRow(10, Ui.Image("icons/level/diamond").Size(56).With(Ui.Label($"{PlaceableSettings.DiamondLevel}", 30)), view._buff.Grow()))
            .On("ui/panel", new(22, 8, 22, 16), cornerScale: 0.7f).Grow(),
        Ui.SparksPanel(view._spread).Height(236)).Fill(16));

    public void Construct(SoldierManager soldierManager, MasteryManager masteryManager) =>
        (_soldierManager, _masteryManager) = (soldierManager, masteryManager);

    public void SetType(SoldierType type)
    {
        var info = _soldierManager.GetInfo(type);
        _title.Text = LocalizationService.Get(info.skillNameKey);
        _description.Text = Describe(_soldierManager, info);
        _buff.Text = LocalizationService.Get(info.buffDescriptionKey);
        var plants = _soldierManager.Repository.Placeables.Where(plant => plant.soldierType == type).ToArray();
        _spreads = [.. plants.Skip(1).Where(plant => !plant.SpreadSteps.SequenceEqual(plants[plant.mergeLevel - 1].SpreadSteps))];
        OnShow();

        _lock.Active = !_masteryManager.HasUnlockedSkill(type);
        _level.Text = LocalizationService.Get(level_with_number, _masteryManager.GetSkillUnlockLevel(type), CaseStyle.TitleCase);
    }

    protected override void OnShow() => _opened = Loop.Time.UnscaledSeconds; // the first level that sends sparks comes first

    protected override void OnUpdate()
    {
        var spread = _spreads.ElementAtOrDefault((int)((Loop.Time.UnscaledSeconds - _opened) / SecondsPerSpread) % Math.Max(1, _spreads.Length));
        if (spread == null || spread == _shownSpread)
            return;

        _shownSpread = spread;
        _spread.Initialize(spread);
        _spread.Transform.PunchScale(0.06f, 0.3f).Unscaled();
    }

    /// <summary>The description of a hero's skill with its current numbers.</summary>
    internal static string Describe(SoldierManager soldierManager, SoldierInfo info)
    {
        var values = (info.skillStats ?? []).Select(stat => LocalizedStat.Write(stat, soldierManager.GetStatCurrentValue(info.type, stat)));
        return LocalizationService.Get(info.skillDescriptionKey, [.. values]);
    }
}
