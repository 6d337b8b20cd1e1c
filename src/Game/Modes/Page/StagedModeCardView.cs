using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The card of a mode with a series of stages: the next one, and how often the last one can still be repeated today.</summary>
public sealed class StagedModeCardView : GameModeCardView
{
    private static readonly Color Some = Color.Parse("#B8F25C");
    private static readonly Color None = Color.Parse("#EAE2E6");

    private readonly Label _progressText = Ui.Label("", 46);
    private readonly Label _blitzText = Ui.Label("", 34);

    public override void UpdateView()
    {
        base.UpdateView();
        var mode = Manager.Get<IStagedGameMode>(Data.GameMode);
        _progressText.Text = LocalizationService.Get(stage_with_number, mode.DisplayedStageNumber, CaseStyle.TitleCase);
        _blitzText.Object.Active = mode.LastCompletedIndex >= 0;
        var chance = mode.Blitz.Chance;
        _blitzText.Text = LocalizationService.Get(chance > 0 ? blitz_chance : non_blitz_chance, chance);
        _blitzText.Style = _blitzText.Style with { Fill = chance > 0 ? Some : None };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Progress.With(Ui.Column(-4, Align.Left, _progressText, _blitzText).At(left: 0));
    }

    protected internal override void Open() => Scene.Popup<StagedModeContentView>().Show(Data, UpdateView);
}
