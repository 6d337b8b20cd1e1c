namespace Sproutmere;

/// <summary>Throws cans at targets in front of it, which explode after a while. They don't damage plants.</summary>
public sealed class CanBombs : Special
{
    private const int Cans = 2;

    protected override void Hit(int hit)
    {
        for (var i = 0; i < Cans; i++)
        {
            var targets = Gather(Ahead, Settings.Range);
            if (targets.Count == 0)
            {
                Soldier.TriggerAttack();
                return;
            }

            if (ProjectilePool.Pop(Soldier, Soldier.GetProjectileTemplate + "-special") is not { } can)
                return;

            var place = Loop.Random.Pick(targets).Transform.Point;
            can.Transform.Point = Soldier.Muzzle;
            can.Transform.Up = place - Soldier.Muzzle;
            can.SetAttackGround(place, 0, Light);
            can.Fire(Soldier.TargetLayer, Settings.ShotSpeed);
        }
    }

    // Cans explode even if the fighter dies meanwhile.
    private void Light(Vector2 place)
    {
        var can = Field.Play("can-bomb", place);
        Field.After(Settings.Delay, () =>
        {
            can.Clear();
            Explode(place);
        }).Unscaled();
    }

    private void Explode(Vector2 place)
    {
        Burst("can-blast", place, Radius);
        PlaySound(AudioType.DynamiteExplosion);
        if (Field.IsWaveOver)
            return;

        var struck = Gather(place, Radius).Where(target => target.Kind != TargetKind.Plant).ToList();
        Effects[0].ApplyAll(struck);
    }
}
