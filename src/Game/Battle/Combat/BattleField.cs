namespace Sproutmere;

/// <summary>The ground on which all fight. Fighters, shots and what is seen of their blows lie on it.</summary>
public sealed class BattleField : Component, ISceneService
{
    /// <summary>World units of one unit of a figure.</summary>
    public const float FigureScale = 0.5f * BoardShape.StandingScale;

    private const float Wilderness = 8; // world units around the play area, where nobody comes back from

    private readonly EffectPool _effects = new();

    /// <summary>Where enemies begin to fight and can be pushed about, in world units.</summary>
    public Box PlayArea { get; set; } = new(-7.2f, -8, 14.4f, 20.5f);

    public static SceneObject Template()
    {
        var field = new BattleField();
        var effects = new SceneObject("Effects");
        effects.Transform.LocalScale = new(FigureScale);
        effects.Add(field._effects);
        var thing = new SceneObject("BattleField");
        thing.Add(effects);
        thing.Add(field);
        return thing;
    }

    /// <summary>Plays an effect of content/effects at a point of the world, in the scale of the figures.</summary>
    public Particles Play(string effect, Vector2 point, float rotation = 0) => _effects.Play(effect, point, rotation);

    public bool IsLost(Vector2 point) => !PlayArea.Grown(Wilderness).Contains(point);
}
