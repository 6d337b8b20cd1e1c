namespace Sproutmere;

/// <summary>A bar whose colour follows a value at once, and whose white layer shows for a moment what was lost.</summary>
public sealed class BarFill(Image fill, Image white) : Component
{
    private const float GrowSeconds = 0.4f;

    public void SetFill(float ratio, bool animate = true)
    {
        fill.Amount = ratio;
        white.KillTweens();
        if (animate)
            white.FillTo(ratio, 0.2f).Delay(0.5f).WhileActive();
        else
            white.Amount = ratio;
    }

    /// <summary>White shows how far the colour is about to come.</summary>
    public void ShowAhead(float ratio) => white.Amount = MathF.Min(1, ratio);

    /// <summary>White shows how far it has come, and the colour follows.</summary>
    public ValueTween GrowTo(float ratio)
    {
        white.KillTweens();
        white.Amount = ratio;
        fill.KillTweens();
        return fill.FillTo(ratio, GrowSeconds).Ease(Ease.OutCubic).Unscaled();
    }

    public void SetFillSprite(Picture sprite) => fill.Picture = sprite;
}

partial class Ui
{
    /// <summary>A bar in its groove: blue, bronze, diamond, gold, green or red. Further parts are placed in its middle.</summary>
    public static BarFill Bar(string color, float height, params ReadOnlySpan<SceneObject> middle)
    {
        var fill = Image($"ui/progress-{color}", FillFrom.Left, 0).Fill(height / 7);
        var white = Image("ui/progress-white", FillFrom.Left, 0).Fill(height / 7);
        return Image("ui/progress-track").Height(height).With(white, fill).With(middle).Object.Add(new BarFill(fill, white));
    }
}
