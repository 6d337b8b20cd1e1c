using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Everything about a rune. Where runes are worn, it is also put on and taken off here.</summary>
public sealed class RuneInfoPopup : IPopup, IOnDemand
{
    private static readonly TextStyle DescriptionStyle =
        TextStyle.Sentence with { Size = 34, Align = TextAlign.Start, Stand = TextStand.Top, LineSpacing = 0.92f };

    private Label _name;
    private RuneItemView _item;
    private RarityTag _grade;
    private Label _power;
    private Label _description;
    private RuneStatRowView[] _statRows;
    private BaseButton _otherButton;
    private LocalizedRichText _actionLabel;
    private LocalizedRichText _otherLabel;
    private Label _loss;
    private RuneUIBridge _bridge;
    private Action _action;

    /// <summary>Equips a rune that makes the heroes stronger. For lessons that point at it.</summary>
    internal BaseButton ActionButton { get; private set; }

    public static SceneObject Template() => Ui.Popup<RuneInfoPopup>(popup =>
    [
        Ui.Title(popup._name = Ui.Label("", 60)),
        Ui.TextRow(32,
            Ui.Area(Ui.Rays(460, Color.Parse("#FFE9A3")), Ui.Scaled(1.36f, popup._item = Ui.RuneStone())).Size(310, 320),
            Ui.Column(20, Align.Stretch,
                Ui.Row(14, (popup._grade = Ui.RarityTag()).Width(220), (popup._power = Ui.Pill("icons/rune", Ui.Label(""), 60)).Grow()),
                (popup._description = Ui.Label("", DescriptionStyle)).Height(190)).Grow()),
        Ui.Column(8, Align.Stretch, [.. (popup._statRows = [.. Enumerable.Range(0, 7).Select(_ => Ui.RuneStatRow())]).Select(row => row.Object)]),
        (popup.ActionButton = Ui.Button(popup._actionLabel = Ui.Label(equip, 54))).Width(490).Unstretched(),
        Ui.Row(24,
            (popup._otherButton = Ui.Button(popup._otherLabel = Ui.Label(continue_, 54), ButtonColor.Blue)).Width(490),
            (popup._loss = Ui.Pill("icons/rune", Ui.Label("", TextStyle.Label with { Fill = RunePowerBarView.NegativeColor }), 70)).Width(210)).Unstretched(),
    ], closesBeside: true);

    public void Construct(RuneUIBridge bridge) => _bridge = bridge;

    /// <param name="action">Equips the rune or takes it off, after the popup was closed. Without it, there is only something to read.</param>
    public void Show(RuneItemModel rune, Action action = null)
    {
        _action = action;
        _name.Text = LocalizationService.Get(rune.Data.title);
        _item.Bind(rune);
        _grade.SetGrade(rune.Grade);
        _power.Text = $"+{rune.Power}";
        _description.Text = LocalizationService.Get(rune.Data.description);
        var rows = rune.StatRows.ToList();
        for (var i = 0; i < _statRows.Length; i++)
        {
            _statRows[i].Object.Active = i < rows.Count;
            if (i < rows.Count)
                _statRows[i].Bind(rows[i]);
        }

        var puts = action != null && !rune.IsEquipped;
        var isBetter = puts && rune.EquipHint != RuneEquipHint.None;
        (ActionButton.Object.Active, _otherButton.Object.Active) = (isBetter, !isBetter);
        _actionLabel.SetKey(rune.EquipHint == RuneEquipHint.EmptySlot ? equip : replace).SetText();
        _otherLabel.SetKey(action == null ? continue_ : puts ? replace : unequip).SetText();
        _loss.Object.Active = puts && rune.PowerGain < 0;
        _loss.Text = $"{rune.PowerGain}";
        Show();
        if (action != null)
            _bridge.MarkInspected(rune.SaveId);
    }

    protected override void OnInit()
    {
        ActionButton.Clicked += Answer;
        _otherButton.Clicked += Answer;
    }

    private void Answer()
    {
        Hide();
        Invoker.InvokeOnce(ref _action);
    }
}

public static class RuneGradeExtension
{
    /// <summary>Names a rarity and its tier: "EPIC 2".</summary>
    public static void SetGrade(this RarityTag tag, RuneGrade grade)
    {
        tag.Rarity = grade.rarity;
        if (grade.tier != Tier.Undefined)
            tag.Text += $" {(int)grade.tier}";
    }
}
