namespace Sproutmere.LuckyDefense;

/// <summary>A hero in a slot. He fights whom his slot has chosen, at a pace that upgrades quicken.</summary>
public sealed class Hero : Component, IBattler
{
    private const float SpawnBounceDuration = 0.2f;
    private const float TurnSeconds = 0.15f;
    private const float ShotRangeFactor = 1.3f; // the target walks on meanwhile
    private const string Blow = "blow"; // in content/data/projectiles.json
    private const float BlowSpeed = 16; // world units a second

    private readonly SceneObject _content = new("Content");
    private SoldierFigure _figure;
    private StatsController _stats;
    private float _timer; // seconds since the last attack

    private UpgradeManager _upgrades;
    private HeroManager _heroes;
    private LevelManager _level;
    private HeroRepository _repository;
    private SoldierManager _soldiers;
    private HeroSkinsManager _skins;
    private ProjectilePool _projectiles;
    private BattleField _field;

    public SoldierSettings Settings { get; private init; }
    public SoldierType SoldierType => Settings.type;
    public int Rank => Settings.rank;
    public Rarity Rarity { get; private init; }

    /// <summary>Where he stands or is about to arrive. Null in the pool.</summary>
    public Slot Slot { get; private set; }

    /// <summary>Whether he has not landed yet.</summary>
    public bool IsPending => !_content.Active;

    public bool IsMoving { get; private set; }

    /// <summary>Where he stands, or will stand when he has arrived.</summary>
    public Vector2 Place { get; private set; }

    public Vector2 WayLeft => IsMoving ? Place - Transform.Point : Vector2.Zero;

    /// <summary>World units on the flat ground.</summary>
    public float Range => _stats.GetCurrentValue(StatType.Range) * TowerGround.Stride;

    StatsController IBattler.BattlerStats => _stats;

    private float AttackInterval => _stats.GetCurrentValue(StatType.AttackSpeed) / _upgrades.GetFactor(Rarity) / _repository.AttackSpeedMultiplier;

    private float Damage => _stats.GetCurrentValue(StatType.Attack) * _upgrades.GetFactor(Rarity) * _repository.AttackMultiplier;

    public static SceneObject Template(SoldierSettings settings, Rarity rarity, string figure)
    {
        var hero = new Hero { Settings = settings, Rarity = rarity, _figure = new SoldierFigure(settings, figure) };
        hero._figure.Rig.Rank = 0; // the ring tells the rarity here
        hero._figure.HealthBar.Object.Active = false;
        var thing = new SceneObject($"{settings.type}").Also(new Canvas { InWorld = true });
        thing.Add(hero._content).With(new Sprite { Picture = Art.Get("tower/circle-common").Of(rarity) }.Put(scale: BoardShape.Scale));
        hero._figure.JoinTo(hero._content);
        if (settings.rank > 1)
            hero._content.With(new Sprite { Picture = Art.Get($"tower/rank-{settings.rank}") }.Put(scale: BoardShape.Scale));
        return thing.Also(hero).Also(hero._figure);
    }

    public void Construct(
        UpgradeManager upgrades, HeroManager heroes, LevelManager level, LuckyDefenseSettings settings, TowerGround ground, SoldierManager soldiers,
        HeroSkinsManager skins, ProjectilePool projectiles, BattleField field)
    {
        (_upgrades, _heroes, _level, _repository, _soldiers) = (upgrades, heroes, level, settings.Heroes, soldiers);
        (_skins, _projectiles, _field) = (skins, projectiles, field);
        _stats = _soldiers.CreatePlayerStatsController(Settings, _soldiers.GetLevel(SoldierType));
        _figure.SetSize(TowerGround.SizeOf(ground.HeroScales[Rank - 1]));
        _figure.Animator.HitReached += Attacked;
        level.LevelEnded += OnLevelEnded;
        upgrades.Upgraded += OnUpgraded;
    }

    /// <summary>Takes his place in a slot, still unseen.</summary>
    public void HideUntilSummoned(Slot slot)
    {
        (Slot, _timer, IsMoving) = (slot, 0, false);
        _figure.ResetState();
        Object.Active = true;
        _content.Active = false;
    }

    public void RevealFromSummon()
    {
        _content.Active = true;
        _content.Transform.LocalScale = Vector2.Zero;
        _content.Transform.ScaleTo(1, SpawnBounceDuration).Ease(Ease.OutBack);
    }

    public void ReturnToPool()
    {
        Transform.KillTweens();
        _content.Transform.KillTweens();
        SetLayer(0);
        Slot = null;
        Object.Active = false;
    }

    /// <summary>Goes to his place in a slot. He doesn't fight on the way.</summary>
    /// <param name="speed">World units a second; 0 to be there at once.</param>
    public void GoTo(Slot slot, Vector2 point, float speed)
    {
        (Slot, Place, _timer) = (slot, point, 0);
        Transform.KillTweens();
        var distance = Vector2.Distance(Transform.Point, point);
        if (speed == 0 || distance < 0.01f)
        {
            Transform.Point = point;
            IsMoving = _figure.Animator.IsMoving = false;
            return;
        }

        IsMoving = _figure.Animator.IsMoving = true;
        FaceDirection(point.X - Transform.Point.X);
        Transform.MoveTo(point, distance / speed).Ease(Ease.Linear).Then(() => IsMoving = _figure.Animator.IsMoving = false);
    }

    /// <summary>Raises him above what darkens the field, or takes him back among the others.</summary>
    public void SetLayer(int layer) => Object.Get<Canvas>().Layer = layer;

    protected override void OnUpdate()
    {
        if (IsPending || IsMoving || _level.IsLevelEnded || Slot?.CurrentTarget is not { } target)
        {
            (_figure.Aim, _figure.Animator.Speed) = (null, 1);
            return;
        }

        FaceDirection(target.Transform.Point.X - Transform.Point.X);
        _figure.Aim = target.Centre;
        _timer += Loop.Time.Delta;
        if (_timer < AttackInterval)
            return;

        _timer = MathF.Min(_timer - AttackInterval, Loop.Time.Delta); // the rest counts, or a little more speed would change nothing
        _figure.Animator.Speed = MathF.Max(1, _figure.Animator.GetShortestSeconds("attack") / AttackInterval); // or late upgrades would make nobody faster
        _figure.Animator.Trigger("attack");
    }

    private void FaceDirection(float directionX)
    {
        if (MathF.Abs(directionX) > 0.1f && MathF.Sign(directionX) != _figure.Side)
            _figure.Turn(MathF.Sign(directionX), TurnSeconds);
    }

    // Nobody leaves his slot: who has no weapon that shoots sends his blow across the field.
    private void Attacked()
    {
        if (IsPending || IsMoving || Slot?.CurrentTarget is not { } target)
            return;

        var isRanged = Settings.attackType == AttackType.Ranged;
        if (!isRanged)
            _figure.ShowStroke(_field);
        var shot = _projectiles.Pop(this, isRanged ? _skins.GetProjectileOverride(SoldierType, Rank) ?? Settings.projectileTemplate ?? Settings.path : Blow);
        if (shot == null)
            return;

        shot.Transform.Point = _figure.Rig.Muzzle;
        shot.SetGuided(target, target.Centre - shot.Transform.Point);
        shot.SetAssignedTarget(target, ignoresOthers: true);
        shot.SetRange(Range * ShotRangeFactor);
        shot.OnHit += DealDamage;
        target.OnDeath += Vanish;
        shot.OnGone += () => target.OnDeath -= Vanish;
        shot.Fire(Layers.ENEMY, isRanged ? Settings.projectileSpeed : BlowSpeed);

        // It could hit nobody else.
        void Vanish(IBattler _) => shot.DestroyProjectile();
    }

    private void DealDamage(HealthTarget target)
    {
        if (target.IsDead || _level.IsLevelEnded)
            return;

        var before = target.CurrentHealth;
        target.TakeDamage(Damage, this);
        _heroes.CountDamage(this, before - target.CurrentHealth);
    }

    private void OnUpgraded(UpgradeData upgrade)
    {
        if (!Object.Active || IsPending || !upgrade.AffectedRarities.Contains(Rarity))
            return;

        var arrows = _field.Play("hero-upgrade", Transform.Point);
        arrows.Tint = RarityColors.Of(Rarity);
        Object.Add(arrows.Object, keepWorldPlace: true);
    }

    private void OnLevelEnded(LuckyDefenseLevelResult result)
    {
        _figure.Aim = null;
        if (Object.ActiveInTree && !IsPending && result == LuckyDefenseLevelResult.Success)
            _figure.Cheer();
    }
}
