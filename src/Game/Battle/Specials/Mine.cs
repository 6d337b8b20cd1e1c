namespace Sproutmere;

/// <summary>Digs itself in instead of its first attack. It can't be attacked there, and explodes when an enemy comes near.</summary>
public sealed class Mine : Special
{
    private State _state;

    public override bool IsBusy => _state != State.Walking;

    internal override void StartAttack() => _state = State.Digging;

    internal override bool Move()
    {
        if (_state == State.Walking)
            return false;

        Soldier.HoldPosition();
        return true;
    }

    internal override void Advance()
    {
        if (_state == State.Digging && !Animator.WillHit && !Soldier.IsStunned)
            Animator.Play("special");
        else if (_state == State.Armed && Gather(Transform.Point, Settings.DetectionRadius).Count > 0)
            Explode();
    }

    internal override void Reset()
    {
        base.Reset();
        _state = State.Walking;
    }

    protected override void Hit(int hit)
    {
        _state = State.Armed;
        Soldier.HealthTarget.IsTargetable = false;
        Animator.Idle = "mine";
    }

    private void Explode()
    {
        _state = State.Exploded;
        Burst("explosion", Transform.Point, Radius);
        PlaySound(AudioType.DynamiteExplosion);
        Strike(Transform.Point, Radius);
        Soldier.HealthTarget.SetImmune(false); // somebody may have captured it
        Soldier.HealthTarget.TakeDamage(Soldier.HealthTarget.CurrentHealth, Soldier);
    }

    private enum State { Walking, Digging, Armed, Exploded }
}
