namespace Sproutmere;

partial class Ui
{
    private const float PopupWidth = 940;
    private const float PopupMiddle = 900; // from the upper edge of the screen

    /// <summary>
    /// A popup in the wooden frame, which is as high as its content. It stands in the middle, or so far from the upper edge.
    /// </summary>
    /// <param name="closable">Without the close button, the player has to answer.</param>
    public static SceneObject Popup<T>(Func<T, SceneObject[]> content, float? top = null, bool closable = true)
        where T : IPopup, new()
    {
        var popup = new T();
        var frame = Column(24, Align.Stretch, content(popup)).Width(PopupWidth).On("ui/popup", new(66, 126, 66, 66)).Solid();
        popup.Window = frame.Rect;
        if (closable)
            frame.With(popup.CloseButton = Press(new BaseButton(), "ui/close").At(top: -20, right: -22).Free());
        if (top == null)
            frame.CentreAt(Screen.Width / 2, PopupMiddle);
        else
            frame.At(top: top);
        return Layer(popup, Backdrop(), frame);
    }

    /// <summary>The ribbon over the upper edge of a popup.</summary>
    public static T Title<T>(T text, string color = "red") where T : Label => Ribbon(text, color).At(top: -70).Free();

    public static LocalizedRichText Title(LocalizationKey key, string color = "red") => Title(Label(key, 60), color);

    /// <summary>Darkens all that lies behind a popup.</summary>
    public static SceneObject Backdrop() => Area().Also(new Veil());

    private static SceneObject Layer<T>(T popup, params ReadOnlySpan<SceneObject> content) where T : IPopup
    {
        var layer = Canvas(CanvasOrder.Popups, content).Object;
        layer.Name = typeof(T).Name;
        layer.Active = false;
        layer.Get<Canvas>().Lifted = true;
        layer.Add(new Group { Alpha = 0 });
        layer.Add(popup);
        return layer;
    }
}
