namespace TobHelper;

/// <summary>What covers what on the screen. Within one order, what was shown last is in front.</summary>
public static class CanvasOrder
{
    public const int Panels = 0;

    /// <summary>Popups that are a part of their scene, such as the cards of a battle.</summary>
    public const int Trays = 60;

    /// <summary>What the player has in hand. No card hides it, but each window does.</summary>
    public const int Hand = 80;
    public const int Popups = 100;

    /// <summary>A counter stays visible over the popup that spends from it.</summary>
    public const int Counters = 200;
    public const int Tutorial = 300;
    public const int Loading = 340;
    public const int Ads = 350;
    public const int Toasts = 400;
}
