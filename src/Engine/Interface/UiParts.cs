using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// The words in which screens are written: each makes an object with the part that matters on it. A game's own class of words
/// inherits these, so that a screen reads as one tree, and <see cref="Placing"/> says where its parts stand:
/// <code>
/// Ui.Area(
///     Ui.Label("Sunny Acres", 54).At(top: 300),
///     Ui.Row(24,
///         view._share = Ui.Button("ui/button-secondary", Ui.Label("Share")),
///         view._play = Ui.Button("ui/button-gold", Ui.Label("Play")).Width(552)).At(bottom: 262))
/// </code>
/// </summary>
public abstract class UiParts
{
    /// <summary>A layer over the whole screen. One with a higher order covers the others.</summary>
    public static Canvas Canvas(int order, params ReadOnlySpan<SceneObject?> children)
    {
        var canvas = On(new Canvas { Order = order });
        canvas.Rect.Anchor = canvas.Rect.Pivot = Vector2.Zero;
        canvas.Rect.Size = Screen.Size;
        return canvas.With(children);
    }

    /// <summary>
    /// A tree whose top part carries a component of the game. Its fields take what it needs while the tree is written:
    /// <code>Ui.View&lt;PriceTag&gt;(tag => Ui.Row(8, Ui.Image("icons/gem"), tag._price = Ui.Label("")))</code>
    /// </summary>
    public static T View<T>(Func<T, SceneObject> tree) where T : Component, new()
    {
        var view = new T();
        return tree(view).Add(view);
    }

    /// <summary>An empty rectangle that fills its parent; its children stand where they say themselves.</summary>
    public static SceneObject Area(params ReadOnlySpan<SceneObject?> children) =>
        new SceneObject("Area", new UiRect()).Fill().With(children);

    /// <summary>Children side by side.</summary>
    public static Row Row(float spacing, params ReadOnlySpan<SceneObject?> children) => Row(spacing, Align.Centre, children);

    public static Row Row(float spacing, Align align, params ReadOnlySpan<SceneObject?> children) =>
        Fitted(new Row { Spacing = spacing, Align = align }).With(children);

    /// <summary>A row that is read like a line of text, so that a name stands before its value in every language.</summary>
    public static Row TextRow(float spacing, params ReadOnlySpan<SceneObject?> children) =>
        Fitted(new Row { Spacing = spacing, IsText = true }).With(children);

    /// <summary>Children one below the other.</summary>
    public static Column Column(float spacing, params ReadOnlySpan<SceneObject?> children) => Column(spacing, Align.Centre, children);

    public static Column Column(float spacing, Align align, params ReadOnlySpan<SceneObject?> children) =>
        Fitted(new Column { Spacing = spacing, Align = align }).With(children);

    /// <summary>Children in rows of equal cells.</summary>
    public static Grid Grid(int columns, float spacing, params ReadOnlySpan<SceneObject?> children) =>
        Fitted(new Grid { Columns = columns, Spacing = new(spacing) }).With(children);

    /// <summary>Shows the upper part of a tall column or grid, which can be scrolled.</summary>
    public static ScrollView Scroll(SceneObject content) => Scroll(content.At(left: 0, top: 0, right: 0), sideways: false);

    /// <summary>Shows the left part of a long row, which can be scrolled.</summary>
    public static ScrollView ScrollSideways(SceneObject content) => Scroll(content.At(left: 0, top: 0, bottom: 0), sideways: true);

    /// <summary>
    /// Particles around the middle of a part, which gives them no room. They play when they are told to, or whenever they are shown.
    /// </summary>
    public static Effect Effect(string name, bool playsWhenShown = false)
    {
        var effect = On(new Effect(name) { PlaysWhenShown = playsWhenShown });
        effect.Rect.IsFree = true;
        return effect;
    }

    /// <summary>A picture in its natural size.</summary>
    public static Image Image(string picture) => Image(Art.Get(picture));

    public static Image Image(Picture picture)
    {
        var image = New<Image>();
        image.Picture = picture;
        image.Rect.Size = picture.Size;
        return image;
    }

    /// <summary>A bar or round countdown that is filled from a side.</summary>
    public static Image Image(string picture, FillFrom side, float amount = 1)
    {
        var image = Image(picture);
        (image.FilledFrom, image.Amount) = (side, amount);
        return image;
    }

    /// <summary>A rectangle of one colour.</summary>
    public static Patch Patch(Color color, float corner = 0)
    {
        var patch = New<Patch>();
        (patch.Color, patch.Corner) = (color, corner);
        return patch;
    }

    /// <summary>A character of the game. Its height is measured from the feet to the top, and its feet are on its place.</summary>
    public static Rig Figure(string character, float height)
    {
        var rig = New<Rig>();
        rig.Character = Cast.Get(character);
        rig.Transform.LocalScale = new(height / rig.Character.Height);
        return rig;
    }

    public static Label Label(string text, float size = 34) => Label(text, TextStyle.Label with { Size = size });

    public static Label Label(string text, TextStyle style)
    {
        var label = Fitted(new Label { Style = style });
        label.Text = text;
        return label;
    }

    /// <summary>Shows a part larger or smaller than it was drawn up, in the room that it then needs.</summary>
    public static SceneObject Scaled(float scale, SceneObject part)
    {
        // The part keeps its own scale, which is moved when it is pressed.
        var size = ((UiRect)part.Transform).Size;
        var holder = Area(part).Size(size.X, size.Y);
        holder.Transform.LocalScale = new(scale);
        return Area(holder).Size(size.X * scale, size.Y * scale);
    }

    /// <summary>Some parts that are faded, switched off or made transparent for the pointer together.</summary>
    public static Group Group(params ReadOnlySpan<SceneObject?> children) => New<Group>().Fill().With(children);

    /// <summary>A picture to press. What stands on it moves with it.</summary>
    public static Button Button(string picture, params ReadOnlySpan<SceneObject?> children) => Press(new Button(), picture, children);

    /// <summary>The same for a kind of button of the game.</summary>
    protected static T Press<T>(T button, string picture, params ReadOnlySpan<SceneObject?> children) where T : Button
    {
        var face = Area(children);
        Image(picture).With(face).Object.Add(button);
        button.Face = (UiRect)face.Transform;
        return button;
    }

    private static ScrollView Scroll(SceneObject content, bool sideways)
    {
        var view = New<ScrollView>().With(content);
        view.Object.Add<Clip>();
        (view.Horizontal, view.Vertical) = (sideways, !sideways);
        return view;
    }

    protected static T New<T>() where T : Component, new() => On(new T());

    /// <summary>Gives a part an object of its own.</summary>
    protected static T On<T>(T part) where T : Component => new SceneObject(typeof(T).Name, new UiRect()).Add(part);

    /// <summary>The same for a part that is as large as what it shows.</summary>
    protected static T Fitted<T>(T part) where T : Content
    {
        On(part);
        part.Rect.FitsWidth = part.Rect.FitsHeight = true;
        return part;
    }
}
