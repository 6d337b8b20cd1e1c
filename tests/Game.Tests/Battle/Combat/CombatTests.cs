using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static Sproutmere.StatType;

namespace Sproutmere.Tests;

public sealed class CombatTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Skirmish _fight;
    private readonly List<float> _damage = [];

    public CombatTests() => _fight = Skirmish.Begin(_game);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(100)]
    [InlineData(170, CritChance, 100f, CritDamageMultiplier, 20f)]
    [InlineData(50, Attack, -50f)]
    [InlineData(0, Attack, -100f)]
    public void DamageFollowsTheAttacker(float damage, params object[] additions)
    {
        var (hero, enemy) = (AddHero((Attack, 100)), AddEnemy("farmer", (Health, 1000)));
        for (var i = 0; i < additions.Length; i += 2)
            hero.Stats.AddAddition((StatType)additions[i], (float)additions[i + 1]);

        Hit(enemy, hero, isAoE: false);
        Assert.Equal(damage, _damage.Sum(), 0.01f);
    }

    [Fact]
    public void BossesAndAreasHaveNumbersOfTheirOwn()
    {
        var hero = AddHero((Health, 1000), (Attack, 100), (DamageReduction, 10), (BossDamageReduction, 15), (BossDamageMultiplier, 50),
            (AoEDamageMultiplier, 20));
        var settings = Enemy("farmer-mecha", (Health, 1000), (Attack, 100)) with { enemyMainRole = EnemyMainRole.Boss };
        var boss = _fight.AddEnemy(settings, new(0, 9));

        Hit(hero, boss, isAoE: false);
        Hit(boss, hero, isAoE: true);
        Assert.Equal([75, 180], _damage.Select(damage => MathF.Round(damage)));
    }

    [Fact]
    public void TheEdgeGlowsUntilTheLastBossHasFallen()
    {
        var warning = _game.Ask(() => _game.Loop.Scene.Add(BossWarningView.Template()).Get<BossWarningView>());
        var bosses = new[] { _fight.AddEnemy(SoldierType.FarmerMecha, new(-3, 9)), _fight.AddEnemy(SoldierType.FarmerMecha, new(3, 9)) };
        _fight.AddEnemy(SoldierType.Farmer, new(0, 9));
        foreach (var boss in bosses)
        {
            Assert.True(warning.Object.Active);
            _game.Do(() => boss.HealthTarget.ForceDamage(1e6f));
            _game.RunSeconds(2);
        }

        Assert.False(warning.Object.Active);
    }

    [Fact]
    public void AnArmyDoesNotShoveABossAway()
    {
        var boss = _fight.AddEnemy(SoldierType.AlienUfoBoss, new(0, 9));
        boss.HealthTarget.SetImmune(true);
        for (var i = 0; i < 15; i++)
            _fight.AddHero(i % 3 == 0 ? SoldierType.Pear : SoldierType.Potato, new(i % 5 - 2, i / 5)).HealthTarget.SetImmune(true);

        _game.RunSeconds(20);
        Assert.Equal(9, boss.Transform.Point.Y, 0.5f);
    }

    [Fact]
    public void WhoFindsNoRoomAtTheFrontGoesRoundTheSides()
    {
        var giant = _fight.AddEnemy(Enemy("stone-giant", (Health, 1000)), new(0, 9));
        giant.HealthTarget.SetImmune(true);
        var heroes = Enumerable.Range(0, 8).Select(i => _fight.AddHero(SoldierType.Tomato, new(0.1f * (i % 2), -0.8f * i))).ToArray();

        _game.RunSeconds(8);
        Assert.InRange(heroes.Count(hero => hero.Reaches(giant.HealthTarget)), 6, 8);
        Assert.Contains(heroes, hero => hero.Transform.Point.Y > giant.Transform.Point.Y + 1); // behind him
    }

    /// <summary>In a crowd, friends push those who stand in reach out of it again and again.</summary>
    [Theory]
    [InlineData(SoldierType.Farmer)]
    [InlineData(SoldierType.Spider)]
    public void ElbowsKeepNobodyFromStriking(SoldierType type)
    {
        var hero = AddHero((Health, 1e6f));
        var waits = new int[8]; // frames since the last blow of each
        var enemies = waits.Select((_, i) => _fight.AddEnemy(type, new(1.5f * i - 5, 9))).ToArray();
        foreach (var (i, enemy) in enemies.Index())
            enemy.Figure.Animator.HitReached += () => waits[i] = 0;

        var longest = 0;
        for (var frame = 0; frame < 40 * 60; frame++)
        {
            _game.RunFrames(1);
            for (var i = 0; i < waits.Length; i++)
            {
                var isInReach = enemies[i].DistanceTo(hero.HealthTarget) < enemies[i].Stats.GetCurrentValue(StatType.Range) + 0.05f;
                longest = Math.Max(longest, waits[i] = isInReach ? waits[i] + 1 : 0);
            }
        }

        Assert.InRange(longest, 60, 5 * 60);
    }

    [Fact]
    public void WhoIsThrownBackStandsAgainBeforeTheNextBlow()
    {
        var hero = AddHero((Health, 1e6f));
        var enemy = _fight.AddEnemy(SoldierType.Farmer, new(0, 8));
        enemy.HealthTarget.SetImmune(true);
        _game.RunSeconds(8);
        _game.Do(() => enemy.Knockback(hero.Transform.Point, 1));

        var (framesInReach, hasHit) = (0, false);
        enemy.Figure.Animator.HitReached += () => hasHit = true;
        for (var frame = 0; frame < 5 * 60 && !hasHit; frame++)
        {
            _game.RunFrames(1);
            framesInReach += enemy.DistanceTo(hero.HealthTarget) <= enemy.Stats.GetCurrentValue(StatType.Range) ? 1 : 0;
        }

        Assert.InRange(framesInReach, 30, 45);
    }

    [Fact]
    public void ABurnOfOneSecondTicksFourTimes()
    {
        var (hero, enemy) = (AddHero((Value_BurnDamage, 10)), AddEnemy("farmer", (Health, 1000)));
        enemy.HealthTarget.OnDamaged += _damage.Add;
        _game.Do(() => enemy.StatusEffects.AddEffect(Forced(new BurningEffect(hero, 1, 0.25f, Value_BurnDamage))));

        Assert.Equal([10], _damage);
        _game.RunSeconds(0.7f);
        Assert.Equal([10, 10, 10], _damage);
        _game.RunSeconds(2);
        Assert.Equal([10, 10, 10, 10], _damage);
        Assert.False(enemy.StatusEffects.Has(StatusEffectType.Burning));
    }

    [Fact]
    public void ASecondSlowTakesThePlaceOfTheFirst()
    {
        var (hero, enemy) = (AddHero(), AddEnemy("farmer", (Health, 1000), (MoveSpeed, 10)));
        Slow();
        _game.RunSeconds(1.5f);
        Slow();
        _game.RunSeconds(1.5f);
        Assert.Equal(8, enemy.Stats.GetCurrentValue(MoveSpeed), 0.01f);
        _game.RunSeconds(0.6f);
        Assert.Equal(10, enemy.Stats.GetCurrentValue(MoveSpeed), 0.01f);

        void Slow() => _game.Do(() => enemy.StatusEffects.AddEffect(Forced(new SlowEffect(hero, 2, 0))));
    }

    [Fact]
    public void AFighterComesBackFromItsPoolLikeNew()
    {
        var hero = AddHero((Value_BurnDamage, 10));
        var settings = Enemy("farmer", (Health, 100), (Attack, 10), (AttackSpeed, 1), (MoveSpeed, 2));
        var enemy = _fight.AddEnemy(settings, new(0, 10));
        _game.Do(() =>
        {
            foreach (var effect in (StatusEffect[])[
                new BurningEffect(hero, 9, 1, Value_BurnDamage), new PoisonEffect(hero, 9, 0), new SlowEffect(hero, 9, 0),
                new FrostEffect(hero, 9, 0), new FreezeEffect(hero, 9, 0)])
                enemy.StatusEffects.AddEffect(Forced(effect));
            enemy.Stun(9);
            enemy.IsSummon = true;
            enemy.AddFactorToStat(Health, 0.5f);
            enemy.Knockback(default, 1);
            enemy.HealthTarget.ForceDamage(1000);
        });
        _game.RunSeconds(1);
        Assert.False(enemy.Object.Active);

        var again = _fight.AddEnemy(settings, new(0, 10));
        Assert.Same(enemy, again);
        Assert.Equal([100, 10, 1, 2], new[] { Health, Attack, AttackSpeed, MoveSpeed }.Select(again.Stats.GetCurrentValue));
        Assert.Equal(100, again.HealthTarget.CurrentHealth);
        Assert.False(again.IsStunned || again.IsSummon || again.HealthTarget.IsDead);
        Assert.DoesNotContain(Enum.GetValues<StatusEffectType>(), again.StatusEffects.Has);
        _game.RunSeconds(1);
        Assert.InRange(again.Transform.Point.Y, 7, 9); // it walks
    }

    [Fact]
    public void BlowsLandAtTheSpeedOfTheFighterAndKill()
    {
        SoldierKilledSignal killed = default;
        _game.Signals.Subscribe<SoldierKilledSignal>(signal => killed = signal);
        var hero = AddHero((Health, 1000), (Attack, 10), (AttackSpeed, 1), (StatType.Range, 1.3f), (MoveSpeed, 2));
        var enemy = AddEnemy("farmer", (Health, 95));
        enemy.HealthTarget.OnDamaged += _damage.Add;

        _game.RunSeconds(6.4f);
        Assert.InRange(_damage.Count, 4, 6); // it had to walk there first
        _game.RunSeconds(6);
        Assert.Equal((enemy, hero), (killed.soldier, killed.killedBy));
        Assert.False(enemy.Object.Active);
    }

    [Fact]
    public void EveryThirdAttackIsSpecial()
    {
        var hero = AddHero((Health, 1000));
        hero.HealthTarget.OnDamaged += _damage.Add;
        _fight.AddEnemy(
            Enemy("farmer", (Health, 1000), (Attack, 10), (SpecialAttack, 50), (AttackSpeed, 1), (StatType.Range, 1.3f), (MoveSpeed, 2))
                with { special = new() { Every = 3 } }, new(0, 6));

        _game.RunSeconds(7);
        Assert.Equal([10, 10, 50, 10, 10, 50], _damage.Take(6));
    }

    [Fact]
    public void ACoveredBattleStandsStill()
    {
        var settings = Enemy("farmer", (Health, 1000), (StatType.Range, 1), (MoveSpeed, 2));
        var hero = AddHero((Health, 1000), (StatType.Range, 1), (MoveSpeed, 2));
        _fight.AddEnemy(settings, new(3, 9));
        _game.RunSeconds(0.5f);
        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(true)));
        var enemy = _fight.AddEnemy(settings with { }, new(-3, 9)); // the first of its kind comes while nobody may move
        _game.RunFrames(1);
        var places = (hero.Transform.Point, enemy.Transform.Point);
        _game.RunSeconds(1);
        Assert.Equal(places, (hero.Transform.Point, enemy.Transform.Point));

        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(false)));
        _game.RunSeconds(0.5f);
        Assert.NotEqual(places.Item1, hero.Transform.Point);
        Assert.NotEqual(places.Item2, enemy.Transform.Point);
    }

    /// <summary>Conditions and shots in the air go on while the battle is covered.</summary>
    [Fact]
    public void WhatHappensToAFighterInACoveredBattleIsSeenAfterwards()
    {
        var (frozen, pot) = (AddHero((Health, 1000)), _fight.AddEnemy(SoldierType.PotMan, new(0, 5)));
        var freeze = new FreezeEffect(frozen, 0.5f, 0);
        freeze.SetForceProc();
        _game.Do(() => frozen.StatusEffects.AddEffect(freeze));
        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(true)));
        _game.Do(() => pot.HealthTarget.ForceDamage(float.MaxValue));
        _game.RunSeconds(2);
        Assert.Equal(1000, frozen.HealthTarget.CurrentHealth);

        _game.Do(() => _game.Signals.Fire(new GameplayPauseSignal(false)));
        _game.RunSeconds(1.5f);
        Assert.Equal(1, frozen.Figure.Animator.Speed);
        Assert.True(frozen.HealthTarget.CurrentHealth < 1000);
    }

    [Fact]
    public void AShotHitsAllAroundAndGoesBackToItsPool()
    {
        var hero = _fight.AddHero(new SoldierSettings
        {
            type = SoldierType.Corn, path = "corn", attackType = AttackType.Ranged, areaOfEffect = true, projectileSpeed = 10,
            stats = Stats((Health, 1000), (Attack, 10), (AttackSpeed, 30), (StatType.Range, 6), (AreaOfEffect, 2)),
        }, new(0, 4));
        var enemies = new[] { AddEnemy("farmer", (Health, 100)), AddEnemy("farmer", (Health, 100)) };
        _game.RunSeconds(3);
        Assert.Equal([90, 90], enemies.Select(enemy => enemy.HealthTarget.CurrentHealth));
        Assert.DoesNotContain(_game.Loop.Scene.Find<BattleField>().Object.FindAll<Projectile>(), shot => shot.Object.Active);
    }

    /// <summary>With the speed-up, a shot flies farther in a slow frame than its target is broad.</summary>
    [Fact]
    public void ShotsHitOnSlowComputersToo()
    {
        var hits = 0;
        foreach (var foe in _fight.AddWithFoes(SoldierType.Asparagus).Foes)
            foe.HealthTarget.OnDamaged += _ => hits++;
        _game.Loop.Time.Scale = TimeManager.SPEED_UP;
        for (var frame = 0; frame < 150; frame++)
            _game.Loop.Step(1 / 15.0);
        Assert.InRange(hits, 8, 20);
    }

    [Fact]
    public void AFallingFarmPushesItsEnemiesAway()
    {
        var farm = _fight.Farm;
        farm.SetHealth(100);
        var enemy = AddEnemy("farmer", (Health, 1000));
        enemy.Transform.Point = farm.HealthTarget.Transform.Point + new Vector2(1, 1);
        _game.RunFrames(2);
        _game.Do(() => farm.HealthTarget.ForceDamage(100));
        _game.RunSeconds(0.3f);
        Assert.True(farm.IsDestroyed);
        Assert.InRange(Vector2.Distance(enemy.Transform.Point, farm.HealthTarget.Transform.Point), 2.2f, 5);

        _game.Do(farm.Restore);
        Assert.False(farm.IsDestroyed);
        Assert.Equal(100, farm.HealthTarget.CurrentHealth);
    }

    private void Hit(SoldierController target, SoldierController attacker, bool isAoE)
    {
        target.HealthTarget.OnDamaged += _damage.Add;
        _game.Do(() => BattleCalculator.CalculateBattle(Attack, 1, target.HealthTarget, attacker, target, isAoE));
    }

    private PlayerController AddHero(params (StatType, float)[] stats) =>
        _fight.AddHero(new SoldierSettings { type = SoldierType.Carrot, path = "carrot", stats = Stats(stats) }, new(0, 5));

    private EnemyController AddEnemy(string figure, params (StatType, float)[] stats) => _fight.AddEnemy(Enemy(figure, stats), new(0, 9));

    private static EnemySettings Enemy(string figure, params (StatType, float)[] stats) => new() { path = figure, stats = Stats(stats) };

    private static StatsContainer Stats(params (StatType Type, float Value)[] stats)
    {
        var container = new StatsContainer();
        container.Levels.Add(new([.. stats.Select(stat => new StatValuePair(stat.Type, stat.Value))]));
        return container;
    }

    private static StatusEffect Forced(StatusEffect effect)
    {
        effect.SetForceProc();
        return effect;
    }
}
