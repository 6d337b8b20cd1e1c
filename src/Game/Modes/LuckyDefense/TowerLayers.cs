namespace Sproutmere.LuckyDefense;

/// <summary>What covers what on the field, from the ground up. Heroes and enemies stand in layer 0.</summary>
internal static class TowerLayers
{
    public const int Field = -20;
    public const int Slots = -10;
    public const int Glow = -9;
    public const int Marks = -8;

    // Above the numbers of the damage
    public const int Dark = 10;
    public const int Chosen = 11; // heroes, and the ring of their reach
}
