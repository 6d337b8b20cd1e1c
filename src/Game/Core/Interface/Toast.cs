namespace Sproutmere;

/// <summary>A short message that disappears by itself.</summary>
public sealed class Toast : Component
{
    private const float PopSeconds = 0.15f;
    private const float ReadSeconds = 2; // for a line
    private const float FadeSeconds = 0.3f;
    private const float Rise = 40; // units, while it fades

    private Label _text;
    private float _width;
    private Action _onRead;

    /// <summary>Shows a message in the middle of the screen, or where it hides nothing of what it is about. Replaces the previous one.</summary>
    public static Toast Show(string message, float fromTop = 964) => Show(message, textSize: 44, width: 792, place: new(540, fromTop));

    /// <summary>The same, but small and at the lower edge, where it hides neither a fight nor the buttons on both sides.</summary>
    /// <param name="onRead">Runs when it has stood there long enough to be read.</param>
    public static Toast ShowAside(string message, Action onRead = null)
    {
        var toast = Show(message, textSize: 32, width: 420, place: new(430, 1824));
        toast._onRead = onRead;
        return toast;
    }

    /// <summary>Takes it away before its time, unless that is over.</summary>
    public void Leave()
    {
        if (this.Exists())
            Object.Destroy();
    }

    private static Toast Show(string message, float textSize, float width, Vector2 place)
    {
        var scene = GameLoop.Current.Persistent; // the message may come during a change of scenes
        scene.Find<Toast>()?.Object.Destroy();
        var text = Ui.Label(message, new TextStyle { Size = textSize, Wrap = true });
        var line = Ui.Row(0, text.On("icons/ui/toast", new(54, 30, 54, 40))).Width(width + 108).CentreAt(place.X, place.Y);
        var toast = Ui.Canvas(CanvasOrder.Toasts, line).Object;
        toast.Add(new Group { BlocksPointer = false });
        var shown = new Toast { _text = text, _width = width };
        toast.Add(shown);
        scene.Add(toast);
        return shown;
    }

    protected override void OnEnabled()
    {
        AudioManager.Instance.PlaySound(AudioType.MenuElementAppearance);
        _text.Transform.LocalScale = Vector2.Zero;
        _text.Transform.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).Unscaled();

        var seconds = ReadSeconds * _text.Measure(_width).Y / _text.Measure(float.MaxValue).Y;
        _text.Rect.MoveAnchoredYTo(Rise, FadeSeconds).Delay(seconds).Unscaled();
        Object.Get<Group>().FadeTo(0, FadeSeconds).Delay(seconds).Unscaled().Then(() =>
        {
            _onRead?.Invoke();
            Object.Destroy();
        });
    }
}
