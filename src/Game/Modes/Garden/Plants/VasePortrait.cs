namespace Sproutmere.Garden;

/// <summary>A vase with a happy seedling, before rays in the colour of its rarity.</summary>
public sealed class VasePortrait : Component
{
    private static readonly Dictionary<Rarity, Color> PaleColors = new()
    {
        [Rarity.Common] = Color.Parse("#D5DEE6"),
        [Rarity.Uncommon] = Color.Parse("#CBEDC2"),
        [Rarity.Rare] = Color.Parse("#BFE0FC"),
        [Rarity.Epic] = Color.Parse("#E0C8F8"),
        [Rarity.Legendary] = Color.Parse("#FFE0AE"),
        [Rarity.Mythical] = Color.Parse("#FBC0D0"),
    };

    private const float FullHeight = 520;

    private readonly Patch _ground = Ui.Patch(Color.White);
    private VasePot _vase;

    public Rarity Rarity
    {
        set
        {
            _ground.Color = PaleColors[value];
            _vase.Rarity = value;
        }
    }

    /// <param name="parts">Stand before it.</param>
    public static VasePortrait Template(float height, params ReadOnlySpan<SceneObject> parts)
    {
        var scale = height / FullHeight;
        var portrait = new VasePortrait { _vase = VasePot.Picture(Rarity.Common, SeedlingMood.Happy, 0, -200 * scale, 1.16f * scale) };
        return Ui.Stage(height, portrait._ground, portrait._vase).With(parts).Add(portrait);
    }
}
