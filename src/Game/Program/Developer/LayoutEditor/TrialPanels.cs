namespace Sproutmere;

/// <summary>How a trial ended, for the designer.</summary>
public abstract class TrialPanel : IPanel
{
    private Label _report;
    private BaseButton _againButton;
    private BaseButton _editButton;
    private StageManager _stages;
    private DeveloperTools _tools;

    public void Construct(StageManager stages, DeveloperTools tools) => (_stages, _tools) = (stages, tools);

    protected static SceneObject Template<T>(string title, string color) where T : TrialPanel, new() => Ui.Panel<T>(panel =>
    [
        Ui.Backdrop(),
        Ui.Frame(
            Ui.Title(Ui.Label(title, 64), color),
            panel._report = Ui.Sentence("", 40),
            Ui.Row(20,
                panel._againButton = Ui.Button(Ui.Label("Once more", 42), ButtonColor.Blue).Size(380, 132),
                panel._editButton = Ui.Button(Ui.Label("Edit", 42)).Size(380, 132))).CentreAt(540, 900),
    ]);

    protected override void OnInit()
    {
        _againButton.Clicked += _tools.TryLevel;
        _editButton.Clicked += _tools.OpenLayoutEditor;
    }

    protected override void BeforeOpen()
    {
        var stage = _stages.ActiveStage;
        _report.Text = $"Waves cleared: {Math.Min(stage.WaveIndex, stage.WaveCount)} of {stage.WaveCount}\nHealth left: {MathF.Min(1, stage.GetTotalHealthRatio()):P0}";
    }
}

public sealed class TrialWonPanel : TrialPanel
{
    public static SceneObject Template() => Template<TrialWonPanel>("Won", "red");
}

public sealed class TrialLostPanel : TrialPanel
{
    public static SceneObject Template() => Template<TrialLostPanel>("Lost", "blue");
}
