namespace Sproutmere;

/// <summary>A bonus of runes as a line of a list. One that the rune still has to earn is pale, behind a lock.</summary>
public sealed class RuneStatRowView : Component
{
    internal Image Icon;
    internal Label Description;

    public void Bind(RuneStatRowModel row)
    {
        Icon.Picture = row.From == Rarity.Undefined
            ? Art.Get("icons/star")
            : Art.Get($"icons/rune/{(row.IsUnlocked ? "dot" : "lock")}-common").Of(row.From);
        Description.Text = LocalizedStat.Describe(row.Stat, row.Percent, row.IsUnlocked);
        Description.Alpha = row.IsUnlocked ? 1 : 0.5f;
    }
}

partial class Ui
{
    /// <summary>A line for a bonus of runes, 76 high.</summary>
    public static RuneStatRowView RuneStatRow(string ground = "ui/panel-inset") => View<RuneStatRowView>(row => TextRow(20,
        (row.Icon = Image("icons/star")).Size(56),
        (row.Description = Words("")).Grow()).On(ground, new(14, 0, 24, 0)).Height(76));
}
