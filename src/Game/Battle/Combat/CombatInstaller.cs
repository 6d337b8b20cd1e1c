namespace Sproutmere;

/// <summary>
/// What every battle needs to let fighters fight. The scene brings a <see cref="BattleField"/>, a <see cref="FloatingTextController"/>
/// and a <see cref="CameraManager"/>; each mode binds its own <see cref="ISoldierPool"/>.
/// </summary>
public sealed class CombatInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<TargetingManager>();
        bindings.Single<ProjectilePool>();
    }
}
