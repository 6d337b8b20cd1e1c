namespace Sproutmere;

/// <summary>
/// The services that fighters need in every battle. The scene also brings a <see cref="BattleField"/>, a
/// <see cref="FloatingTextController"/> and a <see cref="CameraManager"/>, and each mode binds its own <see cref="ISoldierPool"/>.
/// </summary>
public sealed class CombatInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<TargetingManager>();
        bindings.Single<ProjectilePool>();
    }
}
