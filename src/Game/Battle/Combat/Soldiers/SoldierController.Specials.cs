using System.Globalization;

namespace Sproutmere;

/// <summary>
/// How every few attacks one becomes special. By itself that is a slam or a shot that hits all around; kinds with more to offer
/// override <see cref="SpecialAttack"/>, and find here what they are made of.
/// </summary>
partial class SoldierController
{
    private const float UsualSpecialRadius = 1.5f; // world units

    private readonly List<Effect> _specialEffects = [];
    private readonly List<HealthTarget> _gathered = new(16);
    private int _specialAttackCount;
    private float _specialRadius;
    private int _currentAttackCount;

    /// <summary>What its special attack does to those it hits.</summary>
    protected IReadOnlyList<Effect> SpecialEffects => _specialEffects;

    protected virtual bool HasSpecialAttack => _specialAttackCount > 0;

    /// <summary>Starts the motion of an attack. A special one that was cut off before it hit comes again.</summary>
    protected virtual void StartAttackAnimation()
    {
        if (HasSpecialAttack && ++_currentAttackCount >= _specialAttackCount)
            Animator.Trigger("special");
        else
            Animator.Trigger("attack");
    }

    /// <summary>A special motion reaches the moment at which it hits; some do so several times.</summary>
    protected virtual void SpecialAttack()
    {
        if (Settings.attackType == AttackType.Melee)
        {
            Field.Play("slam", Transform.Point);
            PlaySound(AudioType.MeleeHit);
            Strike(Gather(Transform.Point, _specialRadius), _specialEffects, []);
        }
        else if (HasValidTarget(CurrentTarget) && (Shoot(GetProjectileTemplate + "-special") ?? Shoot(GetProjectileTemplate)) is { } shot)
        {
            shot.AddEffects(_specialEffects);
            shot.SetAreaOfEffect(_specialRadius);
            shot.Fire(TargetLayer, Settings.projectileSpeed);
        }
    }

    /// <summary>A number of its special attack, from the tables of fighters.</summary>
    protected float GetSpecialValue(string name, float otherwise = 0) =>
        Settings.special.TryGetValue(name, out var value) ? float.Parse(value, CultureInfo.InvariantCulture) : otherwise;

    /// <summary>Everyone whom it could hit around a point. Good until the next call.</summary>
    protected IReadOnlyList<HealthTarget> Gather(Vector2 center, float radius, bool onlySoldiers = false)
    {
        if (onlySoldiers)
            TargetingManager.GetSoldierTargets(center, radius, TargetLayer, _gathered);
        else
            TargetingManager.GetTargets(center, radius, TargetLayer, _gathered);
        return _gathered;
    }

    /// <summary>Lets an effect hold a target, whatever the chances say. Plants and farms feel nothing.</summary>
    protected static void Force(StatusEffect effect, HealthTarget target)
    {
        effect.SetForceProc();
        target.Soldier?.StatusEffects.AddEffect(effect);
    }

    private void SetUpSpecialAttack()
    {
        _specialAttackCount = (int)GetSpecialValue("_specialAttackCount");
        _specialRadius = GetSpecialValue("_specialRadius", GetSpecialValue("_slamRadius", GetSpecialValue("_radius", UsualSpecialRadius)));
        _specialEffects.Clear();
        _specialEffects.Add(new DamageEffect(this, StatType.SpecialAttack));
        _specialEffects.Add(new KnockbackEffect(this, GetSpecialValue("_knockbackStrength"), Transform));
        _specialEffects.Add(new StunEffect(this, GetSpecialValue("_stunDuration")));
    }
}
