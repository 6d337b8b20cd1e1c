namespace Sproutmere;

/// <summary>The missions of a list, one below the other. What can be claimed comes to the top, what was claimed to the end.</summary>
public sealed class MissionRows : Component
{
    private const float Step = MissionsItemElementView.Height + 10;
    private const float SlideSeconds = 0.25f;

    private readonly List<MissionsItemElementView> _rows = []; // from top to bottom

    public static MissionRows Template() => Ui.View<MissionRows>(_ => Ui.Area());

    /// <summary>Shows these in place of those that were there.</summary>
    public void Fill(IEnumerable<MissionsItemElementView> rows)
    {
        Object.DestroyChildren();
        _rows.Clear();
        _rows.AddRange(rows);
        this.Height(_rows.Count * Step).With([.. _rows.Select(row => row.Object)]);
    }

    public void UpdateView()
    {
        var sorted =
            from row in _rows
            orderby row.Mission.isClaimed, !row.Mission.IsCompleted
            select row;
        foreach (var (i, row) in sorted.Index())
        {
            row.UpdateView();
            row.MoveTo(i * Step, SlideSeconds);
        }
    }
}
