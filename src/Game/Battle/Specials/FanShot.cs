namespace Sproutmere;

/// <summary>A fan of shots that pass through everyone.</summary>
public sealed class FanShot : SpecialShot
{
    protected override void Hit(int hit)
    {
        Field.Play("muzzle", Soldier.Muzzle).Transform.Up = Target.Centre - Soldier.Muzzle;
        for (var i = 0; i < Settings.Count; i++)
            Fire(Settings.ConeAngle * (i / MathF.Max(1, Settings.Count - 1f) - 0.5f));
    }

    protected override bool Begin()
    {
        if (!base.Begin())
            return false;

        if (IsFirstHit) // it still lies there for the second volley
            Field.Play("cone", Transform.Point).Transform.Up = Target.Transform.Point - Transform.Point;
        return true;
    }
}
