namespace Sproutmere;

/// <summary>A line to type in, with its name above. What can't be read is pale.</summary>
internal static class NamedField
{
    private const float PaleAlpha = 0.4f;
    private const float TextSize = 28;

    /// <param name="take">Throws a <see cref="FormatException"/> for what it can't read.</param>
    public static SceneObject Template(string name, string value, Action<string> take)
    {
        var input = new TextInput { MostCharacters = 400 };
        var field = Ui.Field(input, "");
        input.Text = value;
        input.Line.Style = input.Line.Style with { Size = TextSize, Wrap = false };
        input.Changed += () =>
        {
            try
            {
                take(input.Text);
                input.Line.Alpha = 1;
            }
            catch (FormatException)
            {
                input.Line.Alpha = PaleAlpha;
            }
        };
        return Ui.Area(Ui.Words(name, 24).At(left: 8, top: 0), field.At(0, 30, 0, 0).Also(new Clip())).Grow();
    }
}
