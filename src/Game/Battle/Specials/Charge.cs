namespace Sproutmere;

/// <summary>Once in its life, it charges at a target that comes near. Its first hit there is a special one.</summary>
public sealed class Charge : Special
{
    private State _state;
    private bool _hasHit;
    private Particles _trail;

    /// <summary>Whether it stamps before it charges. Its first hit is then an ordinary one.</summary>
    public bool WindsUp { get; init; }

    /// <summary>The effect of its special hit.</summary>
    public string Look { get; init; } = "hit-critical";

    /// <summary>The effect behind it while it charges.</summary>
    public string Trail { get; init; } = "dash";

    public override bool IsBusy => _state == State.Charging;

    internal override bool Move()
    {
        if (_state == State.Over)
            return false;

        // If the target gets away, it walks like everyone, and charges again when the target is near.
        if (Target is not { } target || Soldier.DistanceTo(target) >= Settings.ChargeDistance)
        {
            _trail?.Stop();
            return false;
        }

        if (_state == State.Waiting)
            Start();
        if (_state == State.WindingUp)
            WindUp();
        else if (Soldier.DistanceTo(target) > Soldier.Stats.GetCurrentValue(StatType.Range))
            Storm(target.Transform.Point);
        else
            Arrive();
        return true;
    }

    internal override void StartAttack()
    {
        base.StartAttack();
        if (WindsUp && Target is { } target)
            Field.Play("palm", target.Centre);
    }

    internal override void OnStunned() => _trail?.Stop();

    internal override void OnKilled() => _trail?.Stop();

    internal override void Reset()
    {
        base.Reset();
        (_state, _hasHit) = (State.Waiting, false);
        _trail?.Clear();
    }

    protected override void Attack() => HitOnce();

    protected override void Hit(int hit)
    {
        if (_state == State.WindingUp)
            _state = State.Charging;
        else
            HitOnce();
    }

    private void Start()
    {
        _state = WindsUp ? State.WindingUp : State.Charging;
        Animator.Play("special");
        PlaySound(AudioType.Charge);
    }

    private void WindUp()
    {
        Soldier.HoldPosition();
        if (!Animator.WillHit)
            Animator.Play("special"); // a stun interrupted it
    }

    private void Storm(Vector2 point)
    {
        Soldier.Rush(point, Settings.ChargeSpeed);
        _trail ??= Soldier.Figure.AddParticles(Trail);
        _trail.Transform.Point = Soldier.HealthTarget.Centre;
        _trail.Transform.Up = point - Transform.Point;
        _trail.Play();
    }

    private void Arrive()
    {
        _state = State.Over;
        _trail?.Stop();
        Soldier.HoldPosition();
        if (!Animator.WillHit)
            Animator.Play("idle"); // stops the run, but not an attack that hasn't hit yet
    }

    private void HitOnce()
    {
        if (_hasHit || WindsUp)
        {
            base.Attack();
            return;
        }

        _hasHit = true;
        if (Target is not { } target)
            return;

        Field.Play(Look, target.Centre);
        PlaySound(AudioType.Slam);
        Shake();
        if (IsDiamond)
        {
            var radius = Soldier.Stats.Scale(StatType.AreaOfEffect, Settings.DiamondRadius);
            Burst("slam", Transform.Point, radius);
            Strike(Transform.Point, radius);
        }
        else
            Strike(target);
    }

    private enum State { Waiting, WindingUp, Charging, Over }
}
