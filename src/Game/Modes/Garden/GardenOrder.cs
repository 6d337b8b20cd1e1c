namespace Sproutmere.Garden;

/// <summary>What covers what in the garden, between the ground and the popups.</summary>
internal static class GardenOrder
{
    public const int Signs = CanvasOrder.Panels + 1;
    public const int Tools = Signs + 1;
    public const int Sun = Tools + 1;
    public const int Counters = Sun + 1;
}
