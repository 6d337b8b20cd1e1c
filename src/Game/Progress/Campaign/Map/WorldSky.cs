namespace Sproutmere;

/// <summary>In which light the landscape around the screen lies while the player is in a world.</summary>
public static class WorldSky
{
    private static readonly Dictionary<string, Color> Skies = new()
    {
        ["orchard"] = Color.Parse("#FFB04A40"),
        ["kitchen"] = Color.Parse("#FFD29A55"),
        ["graveyard"] = Color.Parse("#4A3A8A80"),
        ["supermarket"] = Color.Parse("#8CC0F055"),
        ["japan"] = Color.Parse("#FFA8C455"),
        ["snow"] = Color.Parse("#E4F2FFA0"),
        ["forest"] = Color.Parse("#0F5A4A60"),
        ["insect"] = Color.Parse("#D8C04050"),
        ["alien"] = Color.Parse("#6A3AC080"),
    };

    /// <summary>Clear for the meadow, where the game begins.</summary>
    public static Color Of(string world) => Skies.GetValueOrDefault(world, Color.Clear);
}
