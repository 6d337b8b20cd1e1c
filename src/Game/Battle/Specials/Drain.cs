namespace Sproutmere;

/// <summary>Drains its target, and heals itself by the same amount.</summary>
public sealed class Drain : Special
{
    private const float SecondsBetweenSips = 0.1f;

    private Particles _juice;
    private bool _isDrinking;
    private float _secondsToSip;

    internal override void Advance()
    {
        if (!_isDrinking)
            return;

        if (Target is not { } target || Animator.State != "special")
        {
            Stop();
            return;
        }

        _secondsToSip -= Loop.Time.Delta;
        if (_secondsToSip > 0)
            return;

        _secondsToSip += SecondsBetweenSips;
        Effects[0].Apply(target);
        BattleCalculator.CalculateHeal(StatType.SpecialAttack, Soldier.HealthTarget, Soldier, Soldier, 1);
    }

    internal override void Reset()
    {
        base.Reset();
        Stop();
    }

    protected override void Hit(int hit)
    {
        if (hit > 0)
        {
            Stop();
            return;
        }

        (_isDrinking, _secondsToSip) = (true, 0);
        (_juice ??= Soldier.Figure.AddParticles("juice")).Play();
    }

    private void Stop()
    {
        _isDrinking = false;
        _juice?.Clear();
    }
}
