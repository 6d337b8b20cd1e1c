namespace Sproutmere;

/// <summary>Stops once in each turn, when it faces the enemies, and throws its glove at them.</summary>
public sealed class PunchRotationBehavior : ISprinklerRotationBehavior
{
    private const float StraightUp = 90; // where the enemies come from
    private const float AngleTolerance = 2;
    private const float KnockbackStrength = 3;
    private const float Way = 3.5f; // world units
    private const float Seconds = 0.25f; // there, and as many back
    private const float GloveGrowth = 1.5f;
    private const float GloveRadius = 0.7f; // world units

    private readonly HashSet<HealthTarget> _hitList = [];
    private readonly List<HealthTarget> _touched = [];
    private TargetingManager _targetingManager;
    private VFXManager _effects;
    private Tween _punch;
    private bool _isWaitingLeaveTarget = true;

    private float TargetAngle => Sprinkler.IsPvPEnemy() ? -StraightUp : StraightUp;

    public void Construct(TargetingManager targetingManager, VFXManager effects)
    {
        _targetingManager = targetingManager;
        _effects = effects;
    }

    public override void Rotate(SprinklerSlot slot)
    {
        if (_punch != null)
            return;

        var before = DistanceToTarget(slot);
        slot.Rotation += Step;
        var distance = DistanceToTarget(slot);
        if (_isWaitingLeaveTarget)
        {
            _isWaitingLeaveTarget = MathF.Abs(distance) <= AngleTolerance;
            return;
        }

        // A fast sprinkler may pass this angle within a frame.
        var hasPassed = before * distance < 0 && MathF.Abs(before - distance) < 180;
        if (MathF.Abs(distance) <= AngleTolerance || hasPassed)
            Punch(slot, distance);
    }

    public override void OnChangeState(WaveState state) => EndPunch();

    protected override void OnCreated() => Sprinkler.Figure.Glove = Art.Get("board/sprinkler-punch-glove");

    protected override void OnUpdate()
    {
        if (_punch == null)
            return;

        _targetingManager.GetSoldierTargets(
            Sprinkler.Figure.HeadPoint, GloveRadius, Sprinkler.Slot.BaseController.TargetLayer, _touched);
        foreach (var target in _touched)
        {
            if (_hitList.Add(target))
                Hit(target);
        }
    }

    /// <summary>Degrees that are left to the punch.</summary>
    private float DistanceToTarget(SprinklerSlot slot) => BoardShape.Turn(BoardShape.SprinklerAngle(slot.Rotation), TargetAngle);

    private void Punch(SprinklerSlot slot, float distance)
    {
        slot.Rotation += distance;
        _isWaitingLeaveTarget = true;
        _hitList.Clear();
        AudioManager.Instance.PlaySound(AudioType.PunchSprinklerFire);
        _punch = this.Animate(0, 1, Seconds, Stretch).Loops(2, LoopType.Yoyo).Then(EndPunch);
    }

    private void Stretch(float share)
    {
        Sprinkler.Figure.GloveWay = Way * BoardShape.ArtUnits * share;
        Sprinkler.Figure.GloveScale = 1 + (GloveGrowth - 1) * share;
    }

    private void EndPunch()
    {
        _punch?.Kill();
        _punch = null;
        Stretch(0);
    }

    private void Hit(HealthTarget target)
    {
        var (glove, point) = (Sprinkler.Figure.HeadPoint, target.Transform.Point);
        BattleCalculator.CalculateBattle(StatType.SpecialAttack, 1, target, Sprinkler, target.OwnerBattler, isAoE: false);
        AudioManager.Instance.PlaySound(AudioType.PunchSprinklerHit);
        new KnockbackEffect(Sprinkler, KnockbackStrength, Transform).Apply(target);
        _effects.PlayParticle("sprinkler-punch-hit", glove).Transform.LocalRotation = Transform.Angle(point - glove) - 90;
    }
}
