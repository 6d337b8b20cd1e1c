namespace Sproutmere.Garden;

/// <summary>The soil, the pot and the plant in it. A ripe plant wears the pot, on boots of its own.</summary>
public sealed class VasePot : Component
{
    private const float LockedLight = 0.12f;
    private const float BootsHeight = 22;

    // The hop of a pot that is glad to be there, and of a ripe plant
    private const float HopHeight = 12;
    private const float HopSeconds = 0.55f;

    private const float DropHeight = 300;
    private const float DropSeconds = 0.3f;

    private readonly Sprite _soil = new() { Picture = Art.Get("board/garden-patch") };
    private readonly Sprite _back = new();
    private readonly Sprite _front = new();
    private readonly SceneObject _body = new("Pot");
    private readonly SceneObject[] _limbs = [Limb("foot-boot", -34, -6), Limb("foot-boot", 32, -6), Limb("hand-glove", -118, 190), Limb("hand-glove", 118, 190)];
    private readonly Particles _dust = new("dust");

    public Plant Plant { get; } = Plant.Template();

    /// <summary>How high the plant reaches above the foot of the vase.</summary>
    public float Top => Plant.Top + (IsWorn ? BootsHeight : 0);

    /// <summary>Without colour while the vase is locked.</summary>
    public float Saturation
    {
        set
        {
            foreach (var sprite in (Sprite[])[_soil, _back, _front])
                sprite.Look = new Look { Grey = 1 - value, Flash = Color.White.WithAlpha(LockedLight * (1 - value)) };
        }
    }

    private bool IsWorn => Plant.Phase == PlantVisualPhase.Last;

    public Rarity Rarity
    {
        set
        {
            _front.Picture = Art.Get("board/garden-pot-common").Of(value);
            _back.Picture = Art.Get($"{_front.Picture.Name}-back");
        }
    }

    public static VasePot Template(Rarity rarity)
    {
        var pot = new VasePot { Rarity = rarity };
        return new SceneObject("Vase").With(
            pot._soil.Put(),
            pot._body.With(
                pot._limbs[0], pot._limbs[1], pot._back.Put(), pot.Plant, pot._front.Put(), pot._limbs[2], pot._limbs[3]),
            pot._dust.Put()).Add(pot);
    }

    /// <summary>A pot with a seedling, for a picture: without the ground that it stands on.</summary>
    public static VasePot Picture(Rarity rarity, SeedlingMood mood, float x, float y, float scale)
    {
        var pot = Template(rarity);
        pot._soil.Picture = Art.Get("rig/shared/shadow");
        pot._soil.Transform.LocalScale = new(1.5f);
        pot.Plant.ShowSeedling(mood);
        return pot.Put(x, y, scale);
    }

    /// <summary>Shows a plant in the pot, or an empty pot.</summary>
    public void Show(PlantVisualPhase phase, SoldierType hero, PlantData look)
    {
        Plant.Show(phase, hero, look);
        foreach (var limb in _limbs)
            limb.Active = IsWorn;
        if (IsWorn)
            Hop();
        else
            Rest();
    }

    /// <summary>Hops until it is told to rest.</summary>
    public void Hop()
    {
        Rest();
        var (body, ground) = (_body.Transform, _body.Transform.LocalPoint.Y);
        this.Sequence()
            .Append(body.MoveLocalYTo(ground + HopHeight, 0.5f * HopSeconds).Ease(Ease.OutSine))
            .Join(body.ScaleTo(new Vector2(0.97f, 1.05f), 0.5f * HopSeconds).Ease(Ease.OutSine))
            .Append(body.MoveLocalYTo(ground, 0.35f * HopSeconds).Ease(Ease.InSine))
            .Join(body.ScaleTo(new Vector2(1.06f, 0.94f), 0.35f * HopSeconds).Ease(Ease.InSine))
            .Append(body.ScaleTo(1, 0.15f * HopSeconds).Ease(Ease.InOutSine))
            .Loops(-1);
    }

    public void Rest()
    {
        this.KillTweens();
        _body.Active = true;
        (_body.Transform.LocalPoint, _body.Transform.LocalScale) = (new(0, IsWorn ? BootsHeight : 0), Vector2.One);
    }

    /// <summary>The plant has left with its pot.</summary>
    public void Leave()
    {
        Show(PlantVisualPhase.Undefined, SoldierType.Undefined, null);
        _body.Active = false;
    }

    /// <summary>A new pot drops into its place.</summary>
    public async Task DropIn()
    {
        Rest();
        var body = _body.Transform;
        (body.LocalPoint, body.LocalScale) = (new(0, DropHeight), new(0.7f));
        await this.Sequence()
            .Append(body.MoveLocalYTo(0, DropSeconds).Ease(Ease.InQuad))
            .Join(body.ScaleTo(1, DropSeconds)).Task;
        _dust.Play();
        await body.PunchScale(new Vector2(0.16f, -0.2f), 0.4f).Task;
    }

    private static SceneObject Limb(string part, float x, float y) =>
        new Sprite { Picture = Art.Get($"rig/shared/{part}") }.Put(x, y, 1.05f).Hidden();
}
