namespace Sproutmere;

/// <summary>What the developers' panels are made of.</summary>
partial class Ui
{
    /// <summary>A card or another picture to press.</summary>
    public static BaseButton Tile(string picture, params ReadOnlySpan<SceneObject> face) => Press(new BaseButton(), picture, face);

    /// <summary>A line to type in.</summary>
    public static Image Field(TextInput input, string hint, string icon = "icons/edit")
    {
        input.Line = Words("", 32);
        input.Hint = Label(hint, Brown(32, TextAlign.Start) with { Fill = Color.Parse("#A08060") });
        return Image("ui/panel-inset").With(
            input.Line.At(left: 20, right: 56), input.Hint.At(left: 20, right: 56), Image(icon).Size(40).At(right: 14)).Also(input);
    }
}
