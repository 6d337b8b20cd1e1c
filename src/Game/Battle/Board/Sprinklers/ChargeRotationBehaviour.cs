namespace Sproutmere;

/// <summary>Charges while it turns. After a full turn, lightning strikes the enemy who is farthest away.</summary>
public sealed class ChargeRotationBehaviour : ISprinklerRotationBehavior
{
    private const float TotalAngleToCharge = 360;

    private const float BallHeight = 106; // in units of the body

    private readonly Sprite _glow = new() { Picture = Art.Get("board/sprinkler-electric-charge"), Order = 1 };
    private TargetingManager _targetingManager;
    private VFXManager _effects;
    private float _currentCharge;

    public void Construct(TargetingManager targetingManager, VFXManager effects)
    {
        _targetingManager = targetingManager;
        _effects = effects;
    }

    public override void Rotate(SprinklerSlot slot)
    {
        slot.Rotation += Step;
        _currentCharge += MathF.Abs(Step);
        ShowCharge();
        if (_currentCharge >= TotalAngleToCharge)
            Fire(slot);
    }

    public override void OnChangeState(WaveState state) => Reset();

    protected override void OnCreated()
    {
        Sprinkler.Figure.Body.With(_glow.Put(0, BallHeight));
        Reset();
    }

    private void Reset()
    {
        _currentCharge = 0;
        ShowCharge();
    }

    private void ShowCharge() => _glow.Transform.LocalScale = new(Math.Clamp(_currentCharge / TotalAngleToCharge, 0, 1));

    private void Fire(SprinklerSlot slot)
    {
        Reset();
        _effects.PlaySprinklerHit(SprinklerType.Electric, _glow.Transform.Point);
        if (_targetingManager.GetFurthestSoldier(Transform.Point, slot.BaseController.TargetLayer) is not { } target)
            return;

        _effects.PlayParticle("lightning", target.Transform.Point);
        BattleCalculator.CalculateBattle(StatType.SpecialAttack, 1, target, Sprinkler, target.OwnerBattler, isAoE: false);
    }
}
