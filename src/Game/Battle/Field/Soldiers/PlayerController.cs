namespace Sproutmere;

/// <summary>A hero. Those who shoot keep their distance and fall back towards the farm.</summary>
public class PlayerController : SoldierController
{
    private const float FallbackThreshold = 1;
    private const float FallbackPosition = 4;
    private const float BaseLine = 6.5f; // world units; the end of the farm

    private MasteryManager _masteryManager;
    private HeroSkinsManager _heroSkinsManager;
    private BattleRules _rules;
    private string _projectile;
    private bool _isEverExitedBase;
    private float _fleePosition;

    public bool IsPvPEnemy { get; private set; }

    /// <summary>Whether it has one of the highest ranks, which improve its special attack.</summary>
    public bool IsDiamond => Level >= 10;

    protected internal override string GetProjectileTemplate => _projectile;

    // Heroes wait for their enemies where nothing hides them.
    protected override float HighestPlace => Field.PlayArea.Top;

    public void Construct(MasteryManager masteryManager, HeroSkinsManager heroSkinsManager, BattleRules rules)
    {
        _masteryManager = masteryManager;
        _heroSkinsManager = heroSkinsManager;
        _rules = rules;
    }

    public override bool PvPEnemy() => IsPvPEnemy;

    public override bool IsSkillUnlocked() => _masteryManager.HasUnlockedSkill(Settings.type);

    protected override void OnCreated() => _fleePosition = Loop.Random.Range(-FallbackPosition, FallbackPosition);

    protected override void OnDataSet() =>
        _projectile = _heroSkinsManager.GetProjectileOverride(Settings.type, Settings.rank) ?? base.GetProjectileTemplate;

    // The enemy nearest to the farm, measured from its own side of the field, so that an army uses the whole width.
    protected override HealthTarget FindTarget() => TargetingManager.GetNearest(
        BaseController.Exists() ? new(Transform.Point.X, BaseController.Transform.Point.Y) : Transform.Point, TargetLayer);

    protected override void TargetUpdate()
    {
        if (Settings.attackType == AttackType.Melee)
        {
            base.TargetUpdate();
            return;
        }

        var height = Transform.Point.Y - Field.Settings.Middle;
        _isEverExitedBase |= height > BaseLine;
        var (range, distance) = (Stats.GetCurrentValue(StatType.Range), DistanceTo(CurrentTarget));
        if (!Reaches(CurrentTarget))
            MoveToTarget();
        else if (CanAttack)
            AttackToTarget();
        else if (_rules.HeroesFallBack && !Settings.standsGround
            && distance <= range - FallbackThreshold && _isEverExitedBase && height > _fleePosition)
            Fallback();
        else
            HoldPosition();
    }

    protected override void OnTargetLayerSet()
    {
        if (!_rules.HasOpponent)
            return;

        IsPvPEnemy = BaseController.IsPvPEnemy();
        RecreateStatsController();
        Figure.HealthBar.SetFillSprite(Art.Get(IsPvPEnemy ? "ui/progress-red" : "ui/progress-green"));
        Figure.Rig.Look = Figure.Rig.Look with { Outline = Color.Parse(IsPvPEnemy ? "#EE3F3A" : "#2FA0F0") };
    }

    private void Fallback() => Walk(new(0, IsPvPEnemy ? 1 : -1), Stats.GetCurrentValue(StatType.MoveSpeed));
}

/// <summary>A plant has sent out a hero.</summary>
public readonly record struct PlayerSoldierSpawnedSignal(SoldierSettings settings, PlayerController playerSoldier);
