using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>Counts down to the harvest.</summary>
public sealed class FarmCycleTimerView : FarmClockView
{
    private readonly Label _text = Ui.Label("", 40);
    private readonly Image _fill = Ui.Image("ui/progress-gold", FillFrom.Left);
    private FarmFieldManager _fields;
    private Clock _clock;

    public static FarmCycleTimerView Template() => Ui.View<FarmCycleTimerView>(timer => Ui.Image("ui/progress-track").Size(350, 64).With(
        timer._fill.Fill(9), timer._text.At(50, 0, 20, 4), Ui.Image("icons/clock").Size(76).At(left: -22)));

    public void Construct(FarmFieldManager fields, Clock clock) => (_fields, _clock) = (fields, clock);

    protected override void Refresh()
    {
        var state = _fields.GetCycleState();
        _fill.Amount = state.phase == FarmCyclePhase.AwaitingReplant ? 0 : state.progress;
        _text.Text = state.phase switch
        {
            FarmCyclePhase.Growing => RichTextExtension.GetClockString((float)(state.cycleEndsAt - _clock.UtcNow).TotalSeconds),
            FarmCyclePhase.HarvestReady => LocalizationService.Get(harvest_ready),
            _ => "",
        };
    }
}
