namespace Sproutmere;

/// <summary>Throws several sticks at the ground around the target. Enemies that can call others drop them there.</summary>
public sealed class Dynamite : Special
{
    private const float Spread = 2; // world units to each side, more for each further stick
    private const float DepthSpread = 0.35f;
    private const float SlowestBy = 2; // the sticks fly at different speeds

    protected override void Attack()
    {
        for (var i = 0; i < Settings.Count && Target is { } target; i++)
        {
            if (Soldier.Shoot(Soldier.GetProjectileTemplate) is not { } shot)
                return;

            var aside = new Vector2(Loop.Random.Range(-Spread, Spread), Loop.Random.Range(-DepthSpread, DepthSpread)) * i;
            shot.AddEffects(Soldier.Effects);
            shot.AddStatusEffects(Soldier.StatusEffectTemplates);
            shot.SetAttackGround(
                target.Transform.Point + aside, Soldier.Stats.GetCurrentValue(StatType.AreaOfEffect), Land);
            shot.Fire(Soldier.TargetLayer, Soldier.Settings.projectileSpeed - Loop.Random.Range(0, SlowestBy));
        }
    }

    protected override void Hit(int hit) { }

    private void Land(Vector2 place)
    {
        Shake(isSpecial: false);
        Call(place);
    }
}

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
