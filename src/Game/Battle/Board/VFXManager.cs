namespace TobHelper;

/// <summary>
/// Plays the effects of sprinklers and merges in the world. It is part of the battle's scene, in the scale of the
/// figures, and a service of that scene.
/// </summary>
public sealed class VFXManager : Component, ISceneService
{
    private const string SprinklerHit = "sprinkler-hit";
    private const string ClockworkHeal = "sprinkler-clockwork-heal";
    private const string MergeProjectile = "merge-projectile";
    private const string MergeProjectileImpact = "merge-projectile-impact";

    private readonly Dictionary<SprinklerType, string> _sprinklerHits = [];
    private EffectPool _effects;

    /// <param name="layer">The drawing layer of the effects in the world.</param>
    public static SceneObject Template(int layer = 0) =>
        new VFXManager { _effects = new EffectPool { Layer = layer } }.Put(scale: BattleField.FigureScale);

    public void PlaySprinklerHit(SprinklerType type, Vector2 position) => PlayParticle(_sprinklerHits[type], position);

    public void PlayClockworkHeal(Vector2 position) => PlayParticle(ClockworkHeal, position);

    /// <summary>The caller moves it to its target and stops it there.</summary>
    public Particles PlayMergeProjectile(Vector2 position) => PlayParticle(MergeProjectile, position);

    public Particles PlayMergeProjectileImpact(Vector2 position) => PlayParticle(MergeProjectileImpact, position);

    /// <summary>Plays any effect of the game by its name. Until it is over, the caller may move, colour or stop it.</summary>
    public Particles PlayParticle(string name, Vector2 position) => _effects.Play(name, position);

    // All effects are created in advance, so that the first hits of a battle cause no delay.
    protected override void OnCreated()
    {
        Object.Add(_effects);
        foreach (var type in Enum.GetValues<SprinklerType>())
        {
            var own = $"{SprinklerHit}-{type.ToString().ToLowerInvariant()}";
            _sprinklerHits[type] = EffectLibrary.Game.Names.Contains(own) ? own : SprinklerHit;
        }

        foreach (var hit in _sprinklerHits.Values.Distinct())
            _effects.Prepare(hit, 4);
        _effects.Prepare(ClockworkHeal, 3);
        _effects.Prepare(MergeProjectile, 5);
        _effects.Prepare(MergeProjectileImpact, 5);
    }
}
