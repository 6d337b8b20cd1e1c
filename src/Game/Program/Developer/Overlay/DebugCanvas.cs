namespace Sproutmere;

/// <summary>
/// Shows developers what is running, over every scene, below its popups and without being in the pointer's way: the keys at the upper edge,
/// below them the build, where the player is, and the numbers of a battle.
/// </summary>
public sealed class DebugCanvas : Component
{
    private const float SecondsBetweenReadings = 0.25f;
    private const string Keys = "F1 options   F2 show room   F3 an hour later   F4 reports   F5 hide this   F6 layout editor";

    private static readonly TextStyle Small = new() { Size = 20, Align = TextAlign.Start, Ink = Color.Clear };

    private readonly Label _textBuild = Line();
    private readonly Label _textPower = Line();
    private readonly Label _textStageInfo = Line();
    private readonly Label _textChapter = Line();
    private readonly Label _textLevel = Line();
    private readonly Label _textEndlessWave = Line();
    private readonly DebugController _controller;
    private readonly Column _numbers;
    private float _seconds;

    private DebugCanvas(DebugController controller)
    {
        _controller = controller;
        _numbers = Ui.Column(10, Align.Left, _textBuild, _textChapter, _textLevel, _textStageInfo, _textEndlessWave, _textPower);
    }

    public static SceneObject Template(DebugController controller)
    {
        var view = new DebugCanvas(controller);
        return Ui.Canvas(CanvasOrder.Popups - 1,
            OnDark(Ui.Row(0, Ui.Label(Keys, Small)), 2).At(top: 0),
            OnDark(view._numbers, 12).At(left: 12, top: 150)).Also(new Group { BlocksPointer = false }).Also(view).Object;
    }

    protected override void OnUpdate()
    {
        _seconds -= Loop.Time.UnscaledDelta;
        if (_seconds > 0)
            return;

        _seconds = SecondsBetweenReadings;
        Show(_textBuild, _controller.Build);
        Show(_textChapter, _controller.Chapter);
        Show(_textLevel, _controller.Level);
        Show(_textStageInfo, _controller.StageInfo);
        Show(_textEndlessWave, _controller.EndlessWave);
        Show(_textPower, _controller.Power);
    }

    private static Label Line() => Ui.Label("", Small);

    private static T OnDark<T>(T content, float margin) where T : Content
    {
        content.Padding = new(14, margin, 14, margin);
        content.Object.AddBehind(new Patch { Color = Color.Black.WithAlpha(0.5f), Corner = 12 });
        return content;
    }

    private static void Show(Label label, string text)
    {
        label.Text = text;
        label.Object.Active = text != "";
    }
}
