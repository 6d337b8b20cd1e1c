namespace Sproutmere;

/// <summary>Never attacks. The first hit opens a shell that takes all further damage. When it breaks, it hits everyone around.</summary>
public sealed class Shell : Special
{
    // The damage at which each crack appears, as a share of the shell's health
    private static readonly float[] CrackAt = [0, 0.15f, 0.35f, 0.65f];

    private readonly Particles[] _cracks = new Particles[CrackAt.Length];
    private Particles _dome;
    private BarFill _bar;
    private State _state;
    private float _damage; // so far; a perk may raise what it can take

    public override bool IsBusy => true;

    private float MaxHealth => Soldier.Stats.GetCurrentValue(StatType.ShieldHealth);

    internal override bool Move()
    {
        if (_state == State.Waiting)
            return false;

        Soldier.HoldPosition();
        return true;
    }

    // A stun may interrupt the motion that opens or breaks the shell, so it is played again.
    internal override void Advance()
    {
        if (_state is State.Opening or State.Breaking && !Animator.WillHit && !Soldier.IsStunned)
            Animator.Play(_state == State.Opening ? "attack" : "special");
    }

    internal override void OnDamaged(float amount)
    {
        if (_state == State.Waiting)
        {
            _state = State.Opening;
            ShowBar();
        }
        else if (_state == State.Open)
            Crack(amount);
    }

    internal override void OnKilled() => Clear();

    internal override void Reset()
    {
        base.Reset();
        _state = State.Waiting;
        Clear();
    }

    protected override void OnEnabled() => Soldier.HealthTarget.SetShieldStatus(true);

    // The shell is open.
    protected override void Attack()
    {
        if (_state != State.Opening)
            return;

        _state = State.Open;
        _damage = 0;
        (_dome ??= Soldier.Figure.AddParticles("shell")).Play();
        PlaySound(AudioType.ShellOpen);
        Animator.Idle = "shielded";
    }

    protected override void Hit(int hit)
    {
        _state = State.Broken;
        Burst("explosion", Transform.Point, Radius);
        PlaySound(AudioType.DynamiteExplosion);
        var struck = Gather(Transform.Point, Radius);
        Effects[0].ApplyAll(struck);
        if (IsDiamond)
            new StunEffect(Soldier, StunSeconds).ApplyAll(struck);
        Soldier.HealthTarget.SetShieldStatus(false);
        Animator.Idle = "broken";
    }

    private void ShowBar()
    {
        _bar ??= Soldier.Figure.AddBar("blue");
        _bar.SetFill(1, animate: false);
        _bar.Object.Active = true;
    }

    private void Crack(float damage)
    {
        _damage += damage;
        var lost = _damage / MaxHealth;
        _bar.SetFill(1 - lost);
        for (var i = 0; i < CrackAt.Length; i++)
        {
            if (i == 0 || lost > CrackAt[i])
                (_cracks[i] ??= Soldier.Figure.AddParticles($"shell-crack-{i + 1}")).Play();
        }

        if (lost < 1)
            return;

        _state = State.Breaking;
        Clear();
        Field.Play("shell-break", Transform.Point);
        Animator.Play("special");
    }

    private void Clear()
    {
        _dome?.Clear();
        _bar?.Object.Active = false;
        foreach (var crack in _cracks)
            crack?.Clear();
    }

    private enum State { Waiting, Opening, Open, Breaking, Broken }
}
