namespace Sproutmere;

/// <summary>A bar whose colour follows a value at once, and whose white layer shows a moment later what has changed.</summary>
public sealed class BarFill(Image fill, Image white = null) : Component
{
    public void SetFill(float ratio, bool animate = true)
    {
        fill.Amount = ratio;
        if (white == null)
            return;

        white.KillTweens();
        if (animate)
            white.FillTo(ratio, 0.2f).Delay(0.5f).WhileActive();
        else
            white.Amount = ratio;
    }

    public void SetFillSprite(Picture sprite) => fill.Picture = sprite;
}
