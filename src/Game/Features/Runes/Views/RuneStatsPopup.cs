using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What all worn runes give together.</summary>
public sealed class RuneStatsPopup : IPopup, IOnDemand
{
    private const int MostRowsInSight = 8;
    private const float RowHeight = 76;
    private const float RowSpacing = 12;

    private RunePowerBarView _power;
    private Label _emptyLabel;
    private ScrollView _list;
    private Column _rows;
    private RuneManager _runeManager;

    public static SceneObject Template() => Ui.Popup<RuneStatsPopup>(popup =>
    [
        Ui.Title(bonus_of_all_runes),
        (popup._power = Ui.RunePowerBar(412)).Unstretched(),
        popup._list = Ui.Scroll(popup._rows = Ui.Column(RowSpacing, Align.Stretch)),
        (popup._emptyLabel = Ui.Sentence(empty_slot_info, 36)).Height(180),
    ], closesBeside: true);

    public void Construct(RuneManager runeManager) => _runeManager = runeManager;

    protected override void OnBeforeShow()
    {
        _power.SetImmediate(_runeManager.GetTotalPower());
        _rows.Object.DestroyChildren();
        var stats = StatsController.AllTypes.Where(stat => _runeManager.GetStatBonus(stat) != 0).ToList();
        foreach (var stat in stats)
        {
            var row = Ui.RuneStatRow();
            row.Bind(new(stat, _runeManager.GetStatBonus(stat), Rarity.Uncommon));
            _rows.With(row);
        }

        _list.Height(Math.Min(stats.Count, MostRowsInSight) * (RowHeight + RowSpacing) - RowSpacing);
        _list.NormalizedPosition = Vector2.One;
        (_list.Object.Active, _emptyLabel.Object.Active) = (stats.Count > 0, stats.Count == 0);
    }
}
