namespace Sproutmere;

/// <summary>The picture of the shovel when it digs up a plant and carries it to its new slot.</summary>
public sealed class ShovelController : Component, ISceneService
{
    private const float Size = 1.8f * BoardShape.StandingScale;
    private const float BladeUpright = 45; // degrees, for the picture leans
    private const float CarriedScale = 0.45f * BoardShape.StandingScale;

    // Of the middle of the shovel over the foot of a plant, in world units
    private const float Raised = 1.6f;
    private const float InTheGround = 0.75f;

    private readonly Particles _trail = new("dig-trail");
    private Sprite _shovel;
    private PlantFigure _plant;

    public static SceneObject Template()
    {
        var controller = new ShovelController();
        return controller.Put()
            .With(
                controller._trail.Put(scale: BattleField.FigureScale),
                controller._shovel = new Sprite { Picture = Art.Get("icons/shovel") }.Put(scale: Size),
                controller._plant = PlantFigure.Template().Put(0, -0.6f, CarriedScale).Hidden())
            .Also(new Canvas { InWorld = true, Layer = BoardLayers.Tool })
            .Hidden();
    }

    /// <summary>Shows a plant on the blade, or none.</summary>
    public void Carry(PlaceableSettings plant)
    {
        _plant.Object.Active = plant != null;
        if (plant != null)
            _plant.Show(plant);
    }

    /// <param name="from">The foot of the plant.</param>
    /// <param name="to">The foot of the plant at its new place.</param>
    public void PlayShovelSequence(Vector2 from, Vector2 to, Action onDig, Action onPlant, Action onHide)
    {
        Object.Active = true;
        Carry(null);
        Transform.Point = from + new Vector2(0, Raised);
        _shovel.Transform.LocalRotation = BladeUpright;
        _shovel.Transform.LocalScale = new(0.3f * Size);
        this.Sequence()
            .Append(_shovel.Transform.ScaleTo(Size, 0.2f).Ease(Ease.OutBack))
            .Append(Transform.MoveTo(from + new Vector2(0, InTheGround), 0.12f).Ease(Ease.InQuad))
            .Append(onDig)
            .Wait(0.1f)
            .Append(Transform.MoveTo(from + new Vector2(0, Raised), 0.2f).Ease(Ease.OutBack))
            .Append(_trail.Play)
            .Append(Transform.JumpTo(to + new Vector2(0, Raised), 0.8f, 0.4f))
            .Append(_trail.Stop)
            .Append(Transform.MoveTo(to + new Vector2(0, InTheGround), 0.12f).Ease(Ease.InQuad))
            .Append(onPlant)
            .Append(_shovel.Transform.ScaleTo(0, 0.15f).Ease(Ease.InBack))
            .Append(onHide);
    }

    public void Hide()
    {
        this.KillTweens();
        _trail.Clear();
        Object.Active = false;
    }
}
