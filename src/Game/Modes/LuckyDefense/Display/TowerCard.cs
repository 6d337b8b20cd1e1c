namespace Sproutmere.LuckyDefense;

/// <summary>The card of a wheel or an upgrade, in the colour of a rarity.</summary>
internal static class TowerCard
{
    private const float CornerScale = 1.4f;

    public static Image Template(Rarity rarity, float width, float height) => Ground(rarity).Size(width, height);

    /// <summary>Covers the card as long as the player has none of its heroes.</summary>
    public static SceneObject Lock(Rarity rarity)
    {
        var shade = Ground(rarity);
        shade.Flash = Color.Parse("#2A1230").WithAlpha(1);
        shade.Alpha = 0.65f;
        return Ui.Area(shade.Fill(), Ui.Image("icons/lock").Size(110)).Solid().Hidden();
    }

    private static Image Ground(Rarity rarity)
    {
        var ground = Ui.Image("icons/rarity/square-common");
        (ground.Picture, ground.CornerScale) = (ground.Picture.Of(rarity), CornerScale);
        return ground;
    }
}
