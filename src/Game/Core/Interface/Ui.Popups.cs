namespace Sproutmere;

partial class Ui
{
    private const float PopupWidth = 940;
    private const float PopupMiddle = 900; // from the upper edge of the screen

    /// <summary>
    /// A popup in the wooden frame, which is as high as its content. It is centred unless <paramref name="top"/> is given.
    /// </summary>
    /// <param name="closable">Without the close button, the player has to answer.</param>
    /// <param name="closesBeside">A tap beside the frame closes it, too.</param>
    public static SceneObject Popup<T>(
        Func<T, SceneObject[]> content, float? top = null, bool closable = true, float width = PopupWidth, bool closesBeside = false)
        where T : IPopup, new()
    {
        var popup = new T();
        var frame = Frame(content(popup)).Width(width).Solid();
        popup.Window = frame.Rect;
        if (closable)
            frame.With(popup.CloseButton = CloseButton().At(top: -20, right: -22).Free());
        if (top == null)
            frame.CentreAt(Screen.Width / 2, PopupMiddle);
        else
            frame.At(top: top);

        var backdrop = Backdrop();
        if (closesBeside)
            popup.Beside = backdrop.Get<Veil>();
        return Layer(popup, CanvasOrder.Popups, isOpen: false, backdrop, frame);
    }

    /// <summary>A popup without a frame: each part sets its own place.</summary>
    public static SceneObject Overlay<T>(Func<T, SceneObject[]> content) where T : IPopup, new()
    {
        var popup = new T();
        return Layer(popup, popup.IsPartOfScene ? CanvasOrder.Trays : CanvasOrder.Popups, isOpen: false, content(popup));
    }

    /// <summary>A speech bubble, to be placed with <see cref="Sproutmere.Bubble.PointAt"/>.</summary>
    public static Bubble Bubble(float width, params ReadOnlySpan<SceneObject> content)
    {
        var tail = Image("icons/ui/bubble-tail").Free();
        var body = Column(4, Align.Stretch, content).On("icons/ui/bubble", new(44, 32, 36, 46)).Width(width).With(tail).Solid();
        return body.Object.Add(new Bubble(body, tail));
    }

    /// <summary>The wooden frame, 940 wide, with its parts one below the other.</summary>
    public static Column Frame(params ReadOnlySpan<SceneObject> content) =>
        Column(24, Align.Stretch, content).Width(PopupWidth).On("ui/popup", new(66, 126, 66, 66));

    /// <summary>For a popup without a frame, which keeps it as its <see cref="IPopup.CloseButton"/>.</summary>
    public static BaseButton CloseButton() => Press(new BaseButton(), "ui/close");

    /// <summary>The ribbon over the upper edge of a popup.</summary>
    public static T Title<T>(T text, string color = "red") where T : Label => Ribbon(text, color).At(top: -70).Free();

    public static LocalizedRichText Title(LocalizationKey key, string color = "red") => Title(Label(key, 60), color);

    /// <summary>Darkens everything behind a popup.</summary>
    public static SceneObject Backdrop() => Area().Also(new Veil());

    /// <summary>A panel over the whole screen, closed unless it is open by default.</summary>
    public static SceneObject Panel<T>(Func<T, SceneObject[]> content) where T : IPanel, new()
    {
        var panel = new T();
        return Layer(panel, CanvasOrder.Panels, isOpen: panel.IsDefaultOpen, content(panel));
    }

    private static SceneObject Layer<T>(T screen, int order, bool isOpen, params ReadOnlySpan<SceneObject> content)
        where T : Component
    {
        var layer = Canvas(order, content).Object;
        layer.Name = typeof(T).Name;
        layer.Active = isOpen;
        layer.Get<Canvas>().Lifted = true;
        layer.Add(new Group { Alpha = isOpen ? 1 : 0 });
        layer.Add(screen);
        return layer;
    }
}
