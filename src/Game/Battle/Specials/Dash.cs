namespace Sproutmere;

/// <summary>Dashes forward with a burning cart, and sets fire to everyone on its way.</summary>
public sealed class Dash : Special
{
    private const float Seconds = 0.15f;
    private const float Reach = 1.5f; // world units to either side

    private readonly List<HealthTarget> _passed = [];
    private Particles _fire;
    private bool _isDashing;

    internal override bool Move() => _isDashing;

    internal override void Reset()
    {
        base.Reset();
        Transform.KillTweens();
        _isDashing = false;
        _passed.Clear();
        _fire?.Clear();
    }

    protected override bool Begin()
    {
        (_fire ??= Soldier.Figure.AddParticles("fire-patch")).Play();
        return true;
    }

    protected override void Hit(int hit)
    {
        _isDashing = true;
        Soldier.HoldPosition();
        _passed.Clear();
        Transform.MoveYTo(Transform.Point.Y - Settings.ChargeDistance, Seconds).Ease(Ease.OutSine).OnUpdate(Pass).Then(Arrive);
    }

    private void Pass()
    {
        foreach (var foe in Gather(Transform.Point, Reach))
        {
            if (!_passed.Contains(foe))
                _passed.Add(foe);
        }
    }

    private void Arrive()
    {
        if (!_isDashing)
            return;

        _isDashing = false;
        _fire.Stop();
        Inflict(_passed);
        foreach (var foe in _passed)
        {
            if (foe.Soldier == null) // who can't burn take the damage at once
                BattleCalculator.CalculateBattle(StatType.SpecialBurnDamage, 1, foe, Soldier, foe.OwnerBattler, isAoE: false);
        }
    }
}
