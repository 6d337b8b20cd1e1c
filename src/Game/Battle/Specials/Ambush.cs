namespace Sproutmere;

/// <summary>Disappears, attacks twice behind a hero, and comes back.</summary>
public sealed class Ambush : Special
{
    private const float StrikeReach = 2; // world units
    private static readonly Vector2 Behind = new(0.15f, 1);

    private Vector2 _home;
    private Vector2 _place;
    private bool _isAway;

    // A stun cancels the rest of the motion, so it has to return at once.
    internal override void OnStunned() => Return();

    internal override bool Move()
    {
        if (_isAway)
            Soldier.HoldPosition();
        return _isAway;
    }

    internal override void Reset()
    {
        base.Reset();
        _isAway = false;
    }

    protected override bool Begin()
    {
        if (FindVictim() is not { } victim)
        {
            Finish();
            return false;
        }

        _place = victim.Transform.Point + Behind;
        Field.Play("portal", Transform.Point);
        Field.Play("portal", _place);
        return true;
    }

    protected override void Hit(int hit)
    {
        if (hit == 0)
            (_home, _isAway) = (Transform.Point, true);
        else if (!_isAway)
            return; // a stun has ended the attack
        else if (hit == 1)
            Appear(_place);
        else if (hit < Hits - 1)
            Stab();
        else
            Return();
    }

    // The nearest of those who shoot, or else the nearest of all.
    private HealthTarget FindVictim() => Gather(Transform.Point, Settings.Range, onlySoldiers: true)
        .MinBy(hero => (hero.Soldier.Settings.attackType != AttackType.Ranged, hero.DistanceTo(Transform.Point)));

    private void Stab()
    {
        if (Gather(Transform.Point, StrikeReach).MinBy(target => target.DistanceTo(Transform.Point)) is not { } nearest)
            return;

        Field.Play("ninja-slash", nearest.Centre);
        PlaySound(AudioType.MeleeHit);
        Effects[0].Apply(nearest);
    }

    private void Return()
    {
        if (!_isAway)
            return;

        _isAway = false;
        Appear(_home);
        Finish();
    }

    private void Appear(Vector2 place)
    {
        Field.Play("smoke-bomb", Transform.Point);
        Transform.Point = place;
        Field.Play("smoke-bomb", place);
        PlaySound(AudioType.Throw);
    }
}
