namespace Sproutmere;

/// <summary>What fighters need in every battle. Each mode also binds its own <see cref="ISoldierPool"/>.</summary>
public sealed class CombatInstaller(BattleRules rules) : IInstaller
{
    public static IEnumerable<SceneObject> Parts() =>
        [CameraManager.Template(), BattleField.Template(), FloatingTextController.Template()];

    public void Install(Bindings bindings)
    {
        bindings.Instance(rules);
        bindings.Single<BattleSpeed>();
        bindings.Single<TargetingManager>();
        bindings.Single<ProjectilePool>();
        bindings.Single<WonCoins>();
    }
}
