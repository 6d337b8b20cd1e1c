namespace Sproutmere;

/// <summary>Drops a row of bombs in front of it.</summary>
public sealed class BombRow : Special
{
    private const float FirstBomb = 2; // world units in front of it
    private const float BombsApart = 2.5f;

    protected override bool CanHit => Target != null;

    protected override void Hit(int hit)
    {
        for (var i = 0; i < Settings.Count; i++)
        {
            if (Soldier.Shoot(Soldier.GetProjectileTemplate) is not { } shot)
                return;

            var place = Transform.Point - new Vector2(0, FirstBomb + BombsApart * i);
            shot.AddEffects(Soldier.Effects);
            shot.AddStatusEffects(Soldier.StatusEffectTemplates);
            shot.SetAttackGround(place, Soldier.Stats.GetCurrentValue(StatType.AreaOfEffect), _ => Shake());
            shot.Fire(Soldier.TargetLayer, Soldier.Settings.projectileSpeed);
        }
    }
}
