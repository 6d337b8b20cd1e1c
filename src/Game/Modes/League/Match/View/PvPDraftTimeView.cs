namespace Sproutmere;

/// <summary>The time that is left to choose. When it runs short, the bar turns red and pulses, ever faster.</summary>
public sealed class PvPDraftTimeView : Component
{
    private const float ShortShare = 0.4f;
    private const float RedShare = 0.25f;
    private const float Growth = 0.12f;

    // Pulses a second, there or back
    private const float SlowPulse = 1;
    private const float FastPulse = 3;

    private BarFill _bar;
    private Label _step;
    private PvPDraft _draft;
    private float _pulse;
    private int _shownStep;

    public static SceneObject Template() => Ui.View<PvPDraftTimeView>(view => (view._bar = Ui.Bar("green", 52)).Width(600).With(
        Ui.Image("icons/clock").Size(88).CentreAt(-8, 26),
        Ui.Pill(view._step = Ui.Label(""), 64).Width(120).CentreAt(592, 26))).Object;

    public void Construct(PvPDraft draft) => _draft = draft;

    protected override void OnEnabled()
    {
        (_pulse, _shownStep) = (0, 0);
        AudioManager.Instance.PlaySound(AudioType.PvPDraftStageWaiting, dontDuplicate: true, loop: true);
    }

    protected override void OnDisabled() => AudioManager.Instance.StopSound(AudioType.PvPDraftStageWaiting);

    protected override void OnUpdate()
    {
        var share = _draft.TimeShare;
        if (_shownStep != _draft.Step)
            _step.Text = $"{_shownStep = _draft.Step}/{_draft.StepCount}";
        _bar.SetFill(share, animate: false);
        _bar.SetFillSprite(Art.Get(share < RedShare ? "ui/progress-red" : share < 0.5f ? "ui/progress-gold" : "ui/progress-green"));
        if (share < ShortShare)
            _pulse += Loop.Time.Delta * float.Lerp(FastPulse, SlowPulse, share / ShortShare);
        Transform.LocalScale = new(1 + Growth * (1 - MathF.Cos(_pulse * MathF.PI)) / 2);
    }
}
