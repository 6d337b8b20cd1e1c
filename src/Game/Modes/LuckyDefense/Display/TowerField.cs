namespace Sproutmere.LuckyDefense;

/// <summary>The ground of the battle: the road around the slots, the burrow of the enemies, and what grows beside them.</summary>
public sealed class TowerField : Component
{
    private const float BurrowScale = 0.88f; // all of it has room beside the edge of the screen

    private static readonly Framing WholeScreen = new(Screen.Height / 2, 1);

    public void Construct(TowerGround ground, LevelManager level, CameraManager cameraManager)
    {
        cameraManager.OpenCamera(WholeScreen);
        var (corner, burrow) = (TowerGround.PointAt(0, 0), ground.Way[0]);
        Object.With(
            new Sprite { Picture = Art.Get($"tower/field-{level.Data.World}"), Layer = TowerLayers.Field }.Put(corner.X, corner.Y, BoardShape.Scale),
            new Sprite { Picture = Art.Get("tower/burrow"), Layer = TowerLayers.Slots }.Put(burrow.X, burrow.Y, BurrowScale * BoardShape.Scale));
        Object.With([.. ground.GetProps(level.Data.World)]);
    }
}
