using System.Numerics;
using Core;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static Sproutmere.StatType;

namespace Sproutmere.Tests;

/// <summary>
/// Fights the same battles with and without each rune and artifact, and compares what can be seen of them: how hard and how often
/// heroes hit, how far they reach, what farms endure, how much water flows.
/// </summary>
public sealed class BonusTests(ITestOutputHelper output)
{
    private const int Rolls = 20_000;
    private const float Strength = 1e9f;

    // Each way of attacking and each class, a healer and one whose skill burns
    private static readonly SoldierType[] Heroes = [SoldierType.Tomato, SoldierType.Broccoli, SoldierType.Garlic, SoldierType.Lemon];

    private static readonly StatType[] Effects = [Proc_Knockback, Proc_Stun, Proc_Burning, Proc_Poison, Proc_Slow, Proc_Freeze];

    [Fact]
    public void EachRuneAndArtifactChangesWhatItPromisesAndNothingElse()
    {
        var repository = ArtifactsRepository.OfTheGame;
        Bonus[] bonuses =
        [
            .. new ItemRepository().Items.Select(rune => new Bonus(
                $"{rune.id}",
                (target, stat) => target.kind == BonusTargetKind.Hero
                    ? (rune.baseStat.type == stat ? rune.baseStat.value : 0) + (rune.attributes[Rarity.Common] is var extra && extra.type == stat ? extra.value : 0)
                    : 0,
                data =>
                {
                    data.items.saves.Add(new() { id = "it", itemId = rune.id, rarity = Rarity.Common });
                    data.runes.GetSlot(rune.runeCategory).runeId = "it";
                })),
            .. repository.Artifacts.Select(artifact => new Bonus(
                artifact.id,
                (target, stat) => artifact.targetStat == stat && artifact.Reaches(target) ? artifact.GetValue(repository.GetMaxLevel(artifact)) : 0,
                data => data.artifacts.saves.Add(new() { artifactId = artifact.id, level = repository.GetMaxLevel(artifact) }))),
        ];

        var without = Measure(_ => { });
        var with = new Dictionary<Figure, float>[bonuses.Length];
        Parallel.For(0, bonuses.Length, i => with[i] = Measure(bonuses[i].Give));

        var faults = new List<string>();
        foreach (var (i, bonus) in bonuses.Index())
        {
            var hasEffect = false;
            foreach (var (figure, before) in without)
            {
                var (after, percent) = (with[i][figure], LocalizedStat.GetGain(figure.Stat, bonus.Promise(figure.Target, figure.Stat)));
                var (expected, tolerance) = Expect(figure.Stat, before, percent);
                hasEffect |= percent != 0;
                if (percent != 0)
                    output.WriteLine($"{bonus.Name,-18} {figure,-34} {percent,6:0.##} % {before,9:0.####} -> {after,9:0.####}");
                if (MathF.Abs(after - expected) > tolerance)
                    faults.Add($"{bonus.Name}: {figure} was {before}, became {after} in place of {expected}");
            }

            if (!hasEffect)
                faults.Add($"{bonus.Name} changes nothing that is measured");
        }

        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults));
    }

    /// <summary>What a stat's figure becomes with a bonus of so many percent, and how exactly that can be measured.</summary>
    private static (float Value, float Tolerance) Expect(StatType stat, float before, float percent) => stat switch
    {
        _ when percent == 0 => (before, stat.IsPercentage() ? 0.004f : before * 0.004f),
        CritChance => (before + percent / 100, 0.005f),
        _ when Effects.Contains(stat) && before == 0 => ((percent + 1) / 101, 0.005f), // chances are rolled from 0 to 100
        _ when Effects.Contains(stat) => (MathF.Min(1, before + percent / 101), 0.005f),
        Resist_Knockback or Resist_Stun => (before + percent / 101, 0.01f),
        DamageReduction or BossDamageReduction => (before - percent / 100, 0.001f),
        _ when stat.IsPercentage() => (before + percent / 100, 0.001f),
        _ => (before * (1 + percent / 100), before * 0.004f),
    };

    private static Dictionary<Figure, float> Measure(Action<Data> give)
    {
        using var game = new TestGame(data =>
        {
            foreach (var hero in Heroes)
                data.soldier.Unlock(hero);
            give(data);
        });
        var figures = new Dictionary<Figure, float>();
        foreach (var hero in Heroes)
            MeasureHero(game, hero, figures);
        MeasureFarm(game, figures);
        MeasureSprinklers(game, figures);
        return figures;
    }

    private static void MeasureHero(TestGame game, SoldierType type, Dictionary<Figure, float> figures)
    {
        var fight = Skirmish.Begin(game);
        var foe = fight.AddEnemy(SoldierType.Farmer, new(0, 12));
        var boss = fight.AddEnemy(SoldierType.FarmerMecha, new(9, 12));
        var hero = fight.AddHero(type, new(0, 2));
        var info = game.Service<SoldierManager>().GetInfo(type);
        var target = new BonusTarget(BonusTargetKind.Hero, type, info.@class, hero.Settings.attackType);
        Note(Health, hero.HealthTarget.MaxHealth);
        foreach (var one in (SoldierController[])[foe, boss, hero])
            one.HealthTarget.SetHealth(Strength);

        game.Do(() =>
        {
            var hit = Strike(hero, foe, Attack);
            Note(Attack, hit);
            Note(SpecialAttack, Strike(hero, foe, SpecialAttack));
            Note(SpecialBurnDamage, Strike(hero, foe, SpecialBurnDamage));
            Note(BossDamageMultiplier, Strike(hero, boss, Attack) / hit);
            Note(AoEDamageMultiplier, Strike(hero, foe, Attack, isAoE: true) / hit);
            Note(CritChance, Share(() => Hit(hero, foe, Attack).IsCritical));
            hero.Stats.AddAddition(CritChance, 100);
            Note(CritDamageMultiplier, Hit(hero, foe, Attack).Amount / hit);
            hero.Stats.AddAddition(CritChance, -100);

            var taken = Strike(foe, hero, Attack) / foe.Stats.GetCurrentValue(Attack);
            Note(DamageReduction, taken);
            Note(BossDamageReduction, Strike(boss, hero, Attack) / boss.Stats.GetCurrentValue(Attack) - taken);
            Note(HealingDone, Heal(hero, fight.Farm, HealingDone));
            Note(HealingReceivedMultiplier, Heal(foe, hero, Attack) / foe.Stats.GetCurrentValue(Attack));
            foreach (var (effect, chance) in hero.Effects.Select(effect => (effect, effect switch
            {
                KnockbackEffect => Proc_Knockback,
                StunEffect => Proc_Stun,
                _ => Undefined,
            })).Where(pair => pair.Item2 != Undefined))
                Note(chance, Share(effect.CanProc));
            foreach (var effect in hero.StatusEffectTemplates)
                Note(Enum.Parse<StatType>($"Proc_{effect.StatusType}"), Share(effect.CanProc));
            foreach (var chance in Effects) // of special attacks
                figures.TryAdd(new(target, chance), hero.Stats.GetCurrentValue(chance) > 0 ? Share(() => hero.Stats.Proc(chance)) : 0);
            Note(Resist_Knockback, Share(() => hero.Stats.Proc(Resist_Knockback)));
            Note(Resist_Stun, Share(() => hero.Stats.Proc(Resist_Stun)));
            Note(Value_StunTime, hero.Stats.GetCurrentValue(Value_StunTime));
        });

        Run(0.5f);
        var start = hero.Transform.Point.Y;
        Run(1);
        Note(MoveSpeed, hero.Transform.Point.Y - start);

        // It walks on as long as the foe is out of reach.
        var (near, far) = (0f, 9f);
        while (far - near > 0.005f)
        {
            hero.Transform.Point = new(0, 0);
            Run(0); // who stands lets his foe get a little farther
            var (distance, from) = ((near + far) / 2, hero.Transform.Point.Y);
            hero.Transform.Point = new(0, from = foe.Transform.Point.Y - distance);
            Run(0.05f);
            (near, far) = hero.Transform.Point.Y > from ? (near, distance) : (distance, far);
        }

        Note(StatType.Range, near);

        var hits = new List<double>();
        hero.Figure.Animator.HitReached += () => hits.Add(game.Loop.Time.Seconds);
        while (hits.Count < 20)
            Run(0);
        Note(AttackSpeed, (float)(hits[^1] - hits[4]) / (hits.Count - 5));

        // The enemies don't move from the spot.
        void Run(float seconds)
        {
            var end = game.Loop.Time.Seconds + seconds;
            do
            {
                (foe.Transform.Point, boss.Transform.Point) = (new(0, 12), new(9, 12));
                game.RunFrames(1);
            }
            while (game.Loop.Time.Seconds < end);
        }

        void Note(StatType stat, float value) => figures[new(target, stat)] = value;
    }

    private static void MeasureFarm(TestGame game, Dictionary<Figure, float> figures)
    {
        var fight = Skirmish.Begin(game);
        var foe = fight.AddEnemy(SoldierType.Farmer, new(0, 12));
        game.Do(() =>
        {
            fight.Farm.SetHealth(1000);
            figures[new(new(BonusTargetKind.Base), Health)] = fight.Farm.HealthTarget.MaxHealth;
            figures[new(new(BonusTargetKind.Base), DamageReduction)] = Strike(foe, fight.Farm, Attack) / foe.Stats.GetCurrentValue(Attack);
        });
    }

    private static void MeasureSprinklers(TestGame game, Dictionary<Figure, float> figures)
    {
        // The glove hits once a round, the pipe touches all enemies on its way.
        var board = BoardSample.Open(game, "Tomato=I3", sprinkler: "Punch:2");
        var sprinkler = board.Board.GetSprinklerSlot(0);
        var damage = new List<float>();
        board.Fight(0);
        game.Do(() =>
        {
            foreach (var point in (Vector2[])[new(0, 3), new(0, 5.5f)])
            {
                var enemy = game.Service<ISoldierPool>().GetEnemy(game.Service<EnemyRepository>().GetSettings(SoldierType.Farmer));
                enemy.HealthTarget.SetHealth(Strength);
                enemy.HealthTarget.OnDamaged += amount =>
                {
                    if (enemy.HealthTarget.LastDamageInfo.Attacker is PlaceableSprinkler) // the hero of the plant strikes too
                        damage.Add(amount);
                };
                enemy.Transform.Point = board.Board.Transform.Point + point;
            }
        });
        var (turned, last, flow) = (0f, sprinkler.Rotation, 0f);
        for (var frame = 0; frame < 360; frame++)
        {
            game.RunFrames(1);
            turned += MathF.Abs(MathF.IEEERemainder(sprinkler.Rotation - last, 360));
            last = sprinkler.Rotation;
            flow = MathF.Max(flow, ((PlaceablePlant)board["I3"].SlottedPlaceable).CurrentFill);
        }

        Note(RotationSpeed, turned / 6);
        Note(Attack, damage.Min());
        Note(SpecialAttack, damage.Max());
        Note(WaterAmount, flow / turned); // it flows faster the shorter a plant is passed

        void Note(StatType stat, float value) => figures[new(new(BonusTargetKind.Sprinkler), stat)] = value;
    }

    /// <summary>The damage of a hit that is not critical.</summary>
    private static float Strike(IBattler attacker, IBattler defender, StatType stat, bool isAoE = false)
    {
        DamageInfo hit;
        do
            hit = Hit(attacker, defender, stat, isAoE);
        while (hit.IsCritical);
        return hit.Amount;
    }

    private static DamageInfo Hit(IBattler attacker, IBattler defender, StatType stat, bool isAoE = false)
    {
        var target = new HealthTarget();
        target.SetHealth(Strength);
        BattleCalculator.CalculateBattle(stat, 1, target, attacker, defender, isAoE);
        return target.LastDamageInfo;
    }

    private static float Heal(IBattler healer, IBattler healed, StatType stat)
    {
        var (target, amount) = (new HealthTarget(), 0f);
        target.SetHealth(Strength);
        target.OnHealed += healing => amount = healing;
        BattleCalculator.CalculateHeal(stat, target, healer, healed, 1);
        return amount;
    }

    private static float Share(Func<bool> roll) => Enumerable.Range(0, Rolls).Count(_ => roll()) / (float)Rolls;

    /// <param name="Promise">Percent for a stat of somebody, by its text.</param>
    private sealed record Bonus(string Name, Func<BonusTarget, StatType, float> Promise, Action<Data> Give);

    /// <summary>What can be seen of a stat in battle.</summary>
    private readonly record struct Figure(BonusTarget Target, StatType Stat)
    {
        public override string ToString() => $"{(Target.kind == BonusTargetKind.Hero ? Target.hero : Target.kind)} {Stat}";
    }
}
