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
