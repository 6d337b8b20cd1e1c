namespace TobHelper;

/// <summary>What covers what on the screen. Among equals, what was shown later is in front.</summary>
public static class CanvasOrder
{
    public const int Panels = 0;
    public const int Popups = 100;

    /// <summary>The counter of what can be spent shines over the popup that wants it.</summary>
    public const int Counters = 200;
    public const int Tutorial = 300;
    public const int Ads = 350;
    public const int Toasts = 400;
}
