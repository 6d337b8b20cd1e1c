namespace Sproutmere;

partial class Ui
{
    private const float FaceRise = 10; // units; a button's lower edge is thick, so the middle of its face is higher

    /// <summary>A button with a word, 144 high. The word shrinks when the button is too narrow for it.</summary>
    public static BaseButton Button(LocalizationKey word, ButtonColor color = ButtonColor.Green, string icon = null) =>
        Button(Label(word, 48), color, icon);

    public static BaseButton Button(Label word, ButtonColor color = ButtonColor.Green, string icon = null) => icon == null
        ? Button((SceneObject)word, color)
        : Press(new BaseButton(), color, Signed(Image(icon).Size(84), word));

    /// <summary>A button with whatever stands on its face.</summary>
    public static BaseButton Button(SceneObject face, ButtonColor color = ButtonColor.Green) =>
        Press(new BaseButton(), color, face.At(16, 0, 16, FaceRise));

    /// <summary>The same for what costs something.</summary>
    public static CostlyButton CostlyButton(SceneObject face, ButtonColor color = ButtonColor.Green) =>
        Press(new CostlyButton(), color, face.At(16, 0, 16, FaceRise));

    public static CostlyButton CostlyButton(LocalizationKey word, ButtonColor color, string icon) =>
        Press(new CostlyButton(), color, Signed(Image(icon).Size(84), Label(word, 48)));

    /// <summary>A square button with a sign.</summary>
    public static BaseButton IconButton(string icon) => IconButton(Image(icon));

    /// <summary>The same for a sign that changes.</summary>
    public static BaseButton IconButton(Image icon) =>
        Press(new BaseButton(), "ui/square-blue", icon.Size(76).At(bottom: 20)).Size(99, 106);

    /// <summary>The same in cream, with a sign that changes.</summary>
    public static BaseButton CreamButton(Image sign) => Press(new BaseButton(), "ui/square-cream", sign.Size(82).At(bottom: 17)).Size(99, 106);

    /// <summary>A dark pill to press.</summary>
    public static BaseButton PillButton(params ReadOnlySpan<SceneObject> face) => Press(new BaseButton(), "ui/pill", face);

    /// <summary>A cream button at the side of a screen, with a word below it.</summary>
    public static BaseButton SideButton(string icon, Label word) => Press(new BaseButton(), "ui/square-cream",
        Image(icon).Size(96).CentreAt(64, 62),
        word.Size(160, 44).CentreAt(64, 138)).Size(129, 138);

    /// <summary>The green plus at the end of a counter.</summary>
    public static BaseButton PlusButton() => Press(new BaseButton(), "icons/plus").Size(50);

    /// <summary>Explains something.</summary>
    public static BaseButton InfoButton() => Press(new BaseButton(), "icons/info").Size(58);

    // A word ends farther from the edge than a picture begins, which brings air of its own.
    private static SceneObject Signed(SceneObject sign, Label word) => Row(8, sign, word).At(12, 0, 24, FaceRise);

    private static T Press<T>(T button, ButtonColor color, SceneObject face) where T : BaseButton
    {
        Press(button, GroundOf(color), face);
        button.GreyPicture = Art.Get("ui/button-disabled");
        if (color == ButtonColor.Gold)
            button.Object.Add(new UIGlareLoop());
        return button;
    }

    internal static string GroundOf(ButtonColor color) => "ui/button-" + color switch
    {
        ButtonColor.Blue => "secondary",
        ButtonColor.Gold => "gold",
        ButtonColor.Red => "danger",
        _ => "primary",
    };
}

public enum ButtonColor
{
    Green, // the main answer
    Blue, // the others
    Gold, // playing and buying, one a screen
    Red, // what can't be undone
}
