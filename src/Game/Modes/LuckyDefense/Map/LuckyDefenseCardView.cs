using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>The card of the mode, with the level that comes next.</summary>
public sealed class LuckyDefenseCardView : GameModeCardView
{
    private readonly Label _level = Ui.Label("", 46);
    private readonly Label _bestWave = Ui.Label("", 34);
    private LuckyDefenseManager _progress;
    private SideModesConfigProvider _remote;

    public void ConstructProgress(LuckyDefenseManager progress, SideModesConfigProvider remote) => (_progress, _remote) = (progress, remote);

    public override void UpdateView()
    {
        base.UpdateView();
        Object.Active = _remote.IsLuckyDefenseModeEnabled;
        _level.Text = LocalizationService.Get(stage_with_number, _progress.CurrentLevel + 1, CaseStyle.TitleCase);
        _bestWave.Text = LocalizationService.Get(best_wave_with_parameter, _progress.BestWave);
        _bestWave.Object.Active = _progress.BestWave > 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Progress.With(Ui.Column(-4, Align.Left, _level, _bestWave).At(left: 0));
    }
}
