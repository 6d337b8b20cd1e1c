namespace Sproutmere;

/// <summary>A short message in the middle of the screen that disappears by itself.</summary>
public sealed class Toast : Component
{
    private const float TextWidth = 792;
    private const float PopSeconds = 0.15f;
    private const float ReadSeconds = 2; // for a line
    private const float FadeSeconds = 0.3f;
    private const float Rise = 40; // units, while it fades

    private Label _text;

    /// <summary>Replaces the previous one.</summary>
    public static void Show(string message)
    {
        var scene = GameLoop.Current.Persistent; // the message may come during a change of scenes
        scene.Find<Toast>()?.Object.Destroy();
        scene.Add(Template(message));
    }

    private static SceneObject Template(string message)
    {
        var text = Ui.Label(message, new TextStyle { Size = 44, Wrap = true });
        var line = Ui.Row(0, text.On("icons/ui/toast", new(54, 30, 54, 40))).Width(TextWidth + 108).CentreAt(540, 964);
        var toast = Ui.Canvas(CanvasOrder.Toasts, line).Object;
        toast.Add(new Group { BlocksPointer = false });
        toast.Add(new Toast { _text = text });
        return toast;
    }

    protected override void OnEnabled()
    {
        AudioManager.Instance?.PlaySound(AudioType.MenuElementAppearance);
        _text.Transform.LocalScale = Vector2.Zero;
        _text.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Unscaled();

        var seconds = ReadSeconds * _text.Measure(TextWidth).Y / _text.Measure(float.MaxValue).Y;
        _text.Rect.MoveAnchoredYTo(Rise, FadeSeconds).Delay(seconds).Unscaled();
        Object.Get<Group>().FadeTo(0, FadeSeconds).Delay(seconds).Unscaled().Then(Object.Destroy);
    }
}
