namespace Sproutmere.LuckyDefense;

/// <summary>Walks round the field until he falls. He attacks nobody: it is enough that he is there.</summary>
public sealed class Enemy : Component, IBattler
{
    private const float AppearSeconds = 0.3f;

    private SoldierFigure _figure;
    private PassingHealthBar _healthBar;
    private Tween _walk;
    private int _coinDrops; // of a boss, so far

    private EnemyManager _manager;
    private LevelManager _level;
    private BattleField _field;
    private FloatingTextController _floatingText;
    private LuckyDefenseSettings _settings;

    public bool IsBoss { get; private init; }

    public HealthTarget HealthTarget { get; } = new() { Layer = Layers.ENEMY };

    public static SceneObject Template(EnemySettings settings)
    {
        var enemy = new Enemy { IsBoss = settings.IsBoss(), _figure = new SoldierFigure(settings, settings.path) };
        enemy._healthBar = PassingHealthBar.On(enemy._figure.HealthBar);
        var thing = new SceneObject($"{settings.type}").Also(new Canvas { InWorld = true });
        enemy._figure.JoinTo(thing);
        return thing.Also(enemy).Also(enemy.HealthTarget).Also(enemy._figure);
    }

    bool IBattler.Boss() => IsBoss;

    public void Construct(
        EnemyManager manager, LevelManager level, BattleField field, FloatingTextController floatingText, LuckyDefenseSettings settings)
    {
        (_manager, _level, _field, _floatingText, _settings) = (manager, level, field, floatingText, settings);
        HealthTarget.SetBattler(this);
        HealthTarget.OnDamaged += OnDamaged;
        HealthTarget.OnHealthChanged += _ => OnHealthChanged();
        HealthTarget.OnDeath += _ => Fall();
        level.LevelEnded += _ => Stop();
        _figure.Animator.Ended += OnMotionEnded;
    }

    /// <summary>Begins a life in the burrow.</summary>
    public void Initialize(TowerGround ground, EnemyStatValues stats)
    {
        var (way, turningPoint) = IsBoss ? (ground.BossWay, ground.BossTurningPoint) : (ground.Way, ground.TurningPoint);
        Transform.Point = way[0];
        Object.Active = true;
        _coinDrops = 0;
        _healthBar.Hide();
        HealthTarget.SetHealth(IsBoss ? stats.BossHealth : stats.EnemyHealth);
        _figure.ResetState();
        _figure.SetSize(TowerGround.SizeOf(IsBoss ? ground.BossScale : ground.EnemyScale));
        _figure.Animator.IsMoving = true;
        Transform.LocalScale = Vector2.Zero;
        Transform.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack);
        _walk = Transform.MoveAlong(way, (IsBoss ? stats.BossMoveSpeed : stats.EnemyMoveSpeed) * TowerGround.Stride, point =>
        {
            if (point == 0 || point == turningPoint)
                _figure.Turn(point == 0 ? -1 : 1, seconds: 0.2f);
        }).SpeedBased().Ease(Ease.Linear).Loops(-1);
        if (IsBoss)
            AudioManager.Instance.PlaySound(AudioType.BattleBoss);
    }

    private void OnHealthChanged()
    {
        _healthBar.Show(HealthTarget.HealthRatio);
        for (; IsBoss && _coinDrops < (int)((1 - HealthTarget.HealthRatio) * _level.Data.BossCoinDrops); _coinDrops++)
            _manager.NotifyBossDropped();
    }

    private void OnDamaged(float damage)
    {
        _figure.Flinch();
        _floatingText.ShowNumber(_figure.HealthBar.Transform.Point, damage, _settings.GetDamageStyle(damage));
    }

    private void Fall()
    {
        Stop();
        _healthBar.Hide();
        AudioManager.Instance.PlaySound(AudioType.EnemyDeath);
        _figure.Animator.Play("death");
        _manager.NotifyEnemyDefeated(this);
    }

    private void Stop()
    {
        _walk?.Kill();
        _figure.Animator.IsMoving = false;
    }

    private void OnMotionEnded(string motion)
    {
        if (motion != "death" || !HealthTarget.IsDead)
            return;

        _field.Play("death", Transform.Point);
        Object.Active = false;
    }
}
