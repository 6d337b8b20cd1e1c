using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.SoldierType;

namespace Sproutmere.Tests;

public sealed class SpecialTests
{
    [Flags]
    public enum Deed
    {
        None = 0,
        HitsAGroup = 1,
        Burns = 2,
        Poisons = 4,
        Slows = 8,
        Freezes = 16,
        Stuns = 32,
        Pushes = 64,
    }

    [Theory]
    [InlineData(Broccoli, Deed.HitsAGroup)]
    [InlineData(Carrot, Deed.Pushes | Deed.Stuns)]
    [InlineData(Corn, Deed.HitsAGroup)]
    [InlineData(Eggplant, Deed.HitsAGroup | Deed.Stuns)]
    [InlineData(Watermelon, Deed.HitsAGroup | Deed.Stuns)]
    [InlineData(Pepper, Deed.HitsAGroup | Deed.Burns)]
    [InlineData(Mushroom, Deed.HitsAGroup | Deed.Poisons)]
    [InlineData(Asparagus, Deed.Burns | Deed.Pushes)]
    [InlineData(Pumpkin, Deed.Slows)]
    [InlineData(Potato, Deed.HitsAGroup | Deed.Pushes)]
    [InlineData(Kiwi, Deed.HitsAGroup | Deed.Pushes)]
    [InlineData(Durian, Deed.HitsAGroup | Deed.Burns | Deed.Stuns)]
    [InlineData(Pear, Deed.HitsAGroup | Deed.Pushes)]
    [InlineData(Radish, Deed.HitsAGroup)]
    [InlineData(Sunflower, Deed.HitsAGroup | Deed.Burns)]
    public void HeroesDoWhatTheirSkillSaysOnceTheyHaveLearntIt(SoldierType hero, Deed deeds)
    {
        Assert.Equal(Deed.None, Watch(hero, level: 1) & deeds);
        Assert.Equal(deeds, Watch(hero, level: 2) & deeds);
    }

    [Theory]
    [InlineData(Frostberry, Deed.HitsAGroup | Deed.Freezes)]
    [InlineData(Mandrake, Deed.HitsAGroup)] // also beside enemies who stand
    [InlineData(HeavyFarmer, Deed.HitsAGroup | Deed.Burns)]
    [InlineData(SushiChef, Deed.Pushes | Deed.Stuns)]
    [InlineData(PastryChef, Deed.Pushes | Deed.Stuns)]
    [InlineData(FarmerTruck, Deed.HitsAGroup)]
    [InlineData(ZombieCarrot, Deed.Poisons | Deed.Pushes | Deed.Stuns)]
    [InlineData(ZombieTree, Deed.HitsAGroup | Deed.Pushes)]
    [InlineData(PlagueDoctor, Deed.HitsAGroup | Deed.Poisons)]
    [InlineData(Fatman, Deed.HitsAGroup | Deed.Poisons)]
    public void OthersKnowTheirSpecialFromTheStart(SoldierType fighter, Deed deeds) => Assert.Equal(deeds, Watch(fighter, level: 1) & deeds);

    [Theory]
    [InlineData(Corn, Deed.Pushes)]
    [InlineData(Garlic, Deed.Stuns)]
    public void DiamondHeroesCanDoMore(SoldierType hero, Deed deeds)
    {
        Assert.Equal(Deed.None, Watch(hero, level: 2, rank: 9) & deeds);
        Assert.Equal(deeds, Watch(hero, level: 2, rank: 10) & deeds);
    }

    [Theory]
    [InlineData(Tomato)]
    [InlineData(PotMan)]
    [InlineData(ZombieTomato)]
    public void SomeBurstWhenTheyFall(SoldierType type)
    {
        using var game = new TestGame();
        var (fighter, foes) = Skirmish.Begin(game).AddWithFoes(type);
        fighter.Transform.Point = foes[0].Transform.Point;
        var killed = 0;
        game.Signals.Subscribe<SoldierKilledSignal>(_ => killed++);
        game.Do(() => fighter.HealthTarget.ForceDamage(float.MaxValue));
        Assert.Equal(1, killed);

        var health = foes.Select(foe => foe.HealthTarget.CurrentHealth).ToArray();
        game.RunSeconds(1.5f);
        Assert.All(foes.Zip(health), pair => Assert.True(pair.First.HealthTarget.CurrentHealth < pair.Second));
        Assert.False(fighter.Object.Active);
    }

    /// <summary>It is counted as beaten before it bursts, and a wave that is won must not be lost any more.</summary>
    [Fact]
    public void TheLastEnemyOfAWaveBurstsForShow()
    {
        using var game = new TestGame();
        var fight = Skirmish.Begin(game);
        fight.Farm.SetHealth(1);
        var enemy = fight.AddEnemy(PotMan, fight.Farm.Transform.Point);
        game.Signals.Subscribe<SoldierKilledSignal>(_ => game.Signals.Fire(new WaveEndedSignal(0, false)));
        game.Do(() => enemy.HealthTarget.ForceDamage(float.MaxValue));
        game.RunSeconds(1.5f);
        Assert.False(fight.Farm.IsDestroyed);
    }

    [Fact]
    public void CansThatAreLeftAfterAWaveBurstForShow()
    {
        using var game = new TestGame();
        var fight = Skirmish.Begin(game);
        fight.Farm.SetHealth(1e6f);
        var machine = fight.AddEnemy(VendingMachine, fight.Farm.Transform.Point + new Vector2(0, 2.5f));
        machine.HealthTarget.SetHealth(1e6f);
        while (machine.Figure.Animator is not { State: "special", WillHit: false })
            game.RunFrames(1);
        game.RunSeconds(0.6f); // until the cans lie there

        game.Do(() => game.Signals.Fire(new WaveEndedSignal(0, false)));
        var health = fight.Farm.HealthTarget.CurrentHealth;
        game.RunSeconds(1.5f);
        Assert.Equal(health, fight.Farm.HealthTarget.CurrentHealth);
    }

    /// <summary>The wave would otherwise be won with an enemy on the field.</summary>
    [Theory]
    [InlineData(Cartman)]
    [InlineData(AlienUfoBoss)]
    public void WhoeverClimbsOutOfAWreckIsThereWhenItFalls(SoldierType type)
    {
        using var game = new TestGame();
        var enemies = 0;
        game.Signals.Subscribe<EnemySoldierSpawnedSignal>(_ => enemies++);
        var enemy = Skirmish.Begin(game).AddEnemy(type, new(0, 8));
        int? left = null;
        game.Signals.Subscribe<SoldierKilledSignal>(_ => left = enemies - 1);
        game.Do(() => enemy.HealthTarget.ForceDamage(float.MaxValue));
        Assert.Equal(1, left);
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void TheShotOfADiamondPepperFliesOn(int rank, bool burnsWhoStandsBehind)
    {
        using var game = new TestGame(data => data.soldier.GetSave(Pepper).level = 2);
        var fight = Skirmish.Begin(game);
        fight.AddWithFoes(Pepper, rank);
        var behind = fight.AddEnemy(Farmer, new(-1.7f, 10)); // as the shot flies
        behind.HealthTarget.SetHealth(1e6f);
        behind.AddFactorToStat(StatType.MoveSpeed, -1);

        var isBurning = false;
        for (var frame = 0; frame < 12 * 60; frame++)
        {
            game.RunFrames(1);
            isBurning |= behind.StatusEffects.Has(StatusEffectType.Burning);
        }

        Assert.Equal(burnsWhoStandsBehind, isBurning);
    }

    [Fact]
    public void ABouncingShotWhoseTargetFallsHitsWhoeverStandsBehind()
    {
        using var game = new TestGame(data => data.soldier.GetSave(Avocado).level = 2);
        var (_, foes) = Skirmish.Begin(game).AddWithFoes(Avocado);
        var behind = foes[1];
        behind.Transform.Point = new(-0.5f, 8.8f); // as the shot flies
        game.Do(() => foes[2].HealthTarget.ForceDamage(float.MaxValue));
        var struck = 0;
        behind.HealthTarget.OnDamaged += _ => struck++;

        while (!game.Loop.Scene.Find<BattleField>().Object.FindAll<Projectile>().Any(shot => shot.IsActive && shot.Settings.Spin > 0))
            game.RunFrames(1);
        game.Do(() => foes[0].HealthTarget.ForceDamage(float.MaxValue));
        game.RunSeconds(1);
        Assert.Equal(1, struck);
    }

    [Fact]
    public void ADaggerWhoseTargetFallsTurnsBackWhereItLies()
    {
        using var game = new TestGame();
        var (hero, foes) = Skirmish.Begin(game).AddWithFoes(Starfruit);
        while (!Daggers().Any())
            game.RunFrames(1);
        game.Do(() => foes[0].HealthTarget.ForceDamage(float.MaxValue));

        var farthest = 0f;
        for (var frame = 0; frame < 60; frame++)
        {
            farthest = Daggers().Select(dagger => Vector2.Distance(dagger.Transform.Point, hero.Muzzle)).Append(farthest).Max();
            game.RunFrames(1);
        }

        Assert.Equal(Vector2.Distance(hero.Muzzle, foes[0].HealthTarget.Centre), farthest, 0.5f);
        Assert.Empty(Daggers());

        IEnumerable<Projectile> Daggers() => game.Loop.Scene.Find<BattleField>().Object.FindAll<Projectile>()
            .Where(shot => shot.IsActive && shot.Settings.Picture == "fx/dagger");
    }

    [Fact]
    public void SeedsFlyNoFartherThanTheHeroShoots()
    {
        using var game = new TestGame(data => data.soldier.GetSave(Pitaya).level = 2);
        var (hero, foes) = Skirmish.Begin(game).AddWithFoes(Pitaya);
        foes[1].Transform.Point = hero.Transform.Point + new Vector2(0, 6.5f);
        game.Do(() => foes[2].HealthTarget.ForceDamage(float.MaxValue));
        var (near, far) = (0, 0);
        foes[0].HealthTarget.OnDamaged += _ => near++;
        foes[1].HealthTarget.OnDamaged += _ => far++;
        game.RunSeconds(9);
        Assert.Equal((true, 0), (near > 0, far));
    }

    [Fact]
    public void FlamesReachAsFarAsTheHeroShoots()
    {
        using var game = new TestGame(data => data.soldier.GetSave(Sunflower).level = 2);
        var fight = Skirmish.Begin(game);
        fight.AddHero(Sunflower, new(0, 2));
        var enemy = fight.AddEnemy(Farmer, new(0, 8));
        enemy.HealthTarget.SetHealth(1e6f);
        enemy.AddFactorToStat(StatType.MoveSpeed, -1);
        var isBurning = false;
        for (var frame = 0; frame < 8 * 60; frame++)
        {
            game.RunFrames(1);
            isBurning |= enemy.StatusEffects.Has(StatusEffectType.Burning);
        }

        Assert.True(isBurning);
    }

    [Theory]
    [InlineData(Sunflower)]
    [InlineData(Banana)]
    [InlineData(Pitaya)]
    public void AGreaterRangeTakesNothingFromASpecial(SoldierType type)
    {
        Assert.InRange(Harm(0.5f) / Harm(0), 0.9f, 1.2f);

        float Harm(float gain)
        {
            using var game = new TestGame(data => data.soldier.GetSave(type).level = 2);
            var fight = Skirmish.Begin(game);
            fight.AddHero(type, new(0, 1)).AddFactorToStat(StatType.Range, gain); // a perk
            var enemy = fight.AddEnemy(Farmer, new(0, 10));
            enemy.HealthTarget.SetHealth(1e6f);
            enemy.AddFactorToStat(StatType.MoveSpeed, -1);
            game.RunSeconds(20);
            return enemy.HealthTarget.MaxHealth - enemy.HealthTarget.CurrentHealth;
        }
    }

    [Fact]
    public void BothStarsOfTheWhiteNinjaFindWhomTheyAreMeantFor()
    {
        using var game = new TestGame();
        var (ninja, heroes) = Skirmish.Begin(game).AddWithFoes(WhiteNinja);
        while (ninja.Figure.Animator.State != "special")
            game.RunFrames(1);

        var struck = 0;
        heroes[0].HealthTarget.OnDamaged += _ => struck++;
        game.RunSeconds(1.4f);
        Assert.Equal(4, struck); // on their way out and back
    }

    [Fact]
    public void TheConeLiesOnTheGroundOnceForBothVolleys()
    {
        using var game = new TestGame(data => data.soldier.GetSave(Pitaya).level = 2);
        Skirmish.Begin(game).AddWithFoes(Pitaya);
        var most = 0;
        for (var frame = 0; frame < 10 * 60; frame++)
        {
            game.RunFrames(1);
            most = Math.Max(most, game.Loop.Scene.Find<BattleField>().Object.FindAll<Engine.Effect>()
                .Count(effect => effect is { Name: "cone", IsActive: true }));
        }

        Assert.Equal(1, most);
    }

    [Fact]
    public void ABarShowsWhatAShellStillHolds()
    {
        using var game = new TestGame();
        var fight = Skirmish.Begin(game);
        var coconut = fight.AddHero(Coconut, new(0, 4));
        var shield = coconut.Stats.GetCurrentValue(StatType.ShieldHealth);
        Assert.Null(Bar());

        Hit(0.2f); // opens the shell
        Assert.Equal(1, Bar());
        Hit(0.2f);
        Assert.Equal(0.8f, Bar().Value, 0.01f);
        Hit(0.5f);
        Assert.Equal(0.3f, Bar().Value, 0.01f);
        coconut.AddFactorToStat(StatType.ShieldHealth, 1); // a perk
        Hit(0.3f);
        Assert.Equal(0.5f, Bar().Value, 0.01f);
        Hit(1.1f);
        Assert.Null(Bar());

        void Hit(float share)
        {
            game.Do(() => coconut.HealthTarget.ForceDamage(share * shield));
            game.RunSeconds(1);
        }

        float? Bar() => coconut.Object.FindAll<Image>()
            .FirstOrDefault(image => image.IsActive && image.Picture?.Name == "ui/progress-blue")?.Amount;
    }

    [Fact]
    public void AStunOnlyDelaysACharge()
    {
        using var game = new TestGame();
        var (sumo, heroes) = Skirmish.Begin(game).AddWithFoes(Sumo);
        for (var frame = 0; frame < 300 && sumo.Figure.Animator.State != "special"; frame++)
            game.RunFrames(1);
        game.RunSeconds(0.2f);
        game.Do(() => sumo.Stun(0.5f));

        var struck = 0;
        foreach (var hero in heroes)
            hero.HealthTarget.OnDamaged += _ => struck++;
        game.RunSeconds(6);
        Assert.True(struck > 1);
    }

    [Fact]
    public void AStunCostsOneSpecialAndNotThoseAfterIt()
    {
        using var game = new TestGame();
        var (mosquito, heroes) = Skirmish.Begin(game).AddWithFoes(Mosquito);
        WaitFor(special: true);
        game.RunSeconds(0.6f); // it has begun to drink
        game.Do(() => mosquito.Stun(0.5f));
        WaitFor(special: false);
        WaitFor(special: true);

        var sips = 0;
        foreach (var hero in heroes)
            hero.HealthTarget.OnDamaged += _ => sips++;
        WaitFor(special: false);
        Assert.InRange(sips, 10, 14);

        void WaitFor(bool special)
        {
            while (mosquito.Figure.Animator.State == "special" != special)
                game.RunFrames(1);
        }
    }

    [Fact]
    public void WhatLengthensStunsAlsoLengthensThoseOfSpecials()
    {
        Assert.Equal(1.5f * LongestStun(0), LongestStun(0.5f), 0.05f);

        static float LongestStun(float bonus)
        {
            using var game = new TestGame(data => data.soldier.GetSave(Watermelon).level = 5);
            var (watermelon, foes) = Skirmish.Begin(game).AddWithFoes(Watermelon);
            watermelon.Stats.AddFactor(StatType.Proc_Stun, 9);
            watermelon.Stats.AddPermanentFactor(StatType.Value_StunTime, bonus);
            var (longest, current) = (0, new int[foes.Length]);
            for (var frame = 0; frame < 6 * 60; frame++)
            {
                game.RunFrames(1);
                for (var i = 0; i < foes.Length; i++)
                    longest = Math.Max(longest, current[i] = foes[i].IsStunned ? current[i] + 1 : 0);
            }

            Assert.True(longest > 0);
            return longest / 60f;
        }
    }

    [Theory]
    [InlineData(AlienRobot, false)]
    [InlineData(AlienRobot, true)]
    [InlineData(AlienUfoBoss, false)]
    [InlineData(AlienUfoBoss, true)]
    public void CapturedHeroesComeFree(SoldierType type, bool isKilled)
    {
        using var game = new TestGame();
        var (captor, heroes) = Skirmish.Begin(game).AddWithFoes(type);
        for (var frame = 0; frame < 15 * 60 && heroes.All(IsFree); frame++)
            game.RunFrames(1);
        Assert.Contains(heroes, hero => !IsFree(hero));

        game.RunSeconds(0.3f);
        if (isKilled)
            game.Do(() => captor.HealthTarget.ForceDamage(float.MaxValue));
        else
            game.RunSeconds(1.5f);
        Assert.All(heroes, hero => Assert.True(IsFree(hero)));

        static bool IsFree(SoldierController hero) =>
            hero.HealthTarget.IsTargetable && hero.Transform.LocalScale == Vector2.One;
    }

    [Fact]
    public void AMineThatIsCapturedWhileItDigsInGoesWithItsExplosion()
    {
        using var game = new TestGame();
        var mine = Skirmish.Begin(game).AddWithFoes(Mandrake).Fighter;
        while (mine.Figure.Animator.State != "special")
            game.RunFrames(1);
        game.Do(() => mine.SetLock(true));
        game.RunSeconds(4);
        Assert.False(mine.Object.Active);
    }

    [Fact]
    public void NobodyHangsOrLeavesAnythingBehind()
    {
        using var game = new TestGame(data =>
        {
            foreach (var type in Enum.GetValues<SoldierType>())
                data.soldier.GetSave(type).level = 5;
        });
        var fight = Skirmish.Begin(game);
        foreach (var type in Enum.GetValues<SoldierType>().Except([Undefined]))
        {
            // Once it falls, once the wave ends in the middle of whatever it does.
            var (fighter, foes) = fight.AddWithFoes(type, rank: 10);
            game.RunSeconds(7);
            for (var blow = 0; blow < 8; blow++) // a shell takes the first ones
            {
                game.Do(() => fighter.HealthTarget.ForceDamage(float.MaxValue));
                game.RunSeconds(0.5f);
            }

            Assert.False(fighter.Object.Active, $"{type} does not fall.");

            fighter = fight.AddWithFoes(type, rank: 10).Fighter;
            game.RunSeconds(4.1f);
            game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Constructing)));
            game.RunSeconds(3); // popcorn pops a second time
            var left = game.Loop.Scene.Find<BattleField>().Object.FindAll<Component>().Where(part =>
                part is { IsActive: true } and (SoldierController or Projectile or GroundEffectApplier or Engine.Effect)).ToArray();
            Assert.True(left.Length == 0, $"{type} leaves {string.Join(", ", left.Select(part => part.Object))}.");
            Assert.DoesNotContain(foes, foe => foe.IsStunned || !foe.HealthTarget.IsTargetable);
        }
    }

    private static Deed Watch(SoldierType type, int level, int rank = 1)
    {
        using var game = new TestGame(data => data.soldier.GetSave(type).level = level);
        var (fighter, foes) = Skirmish.Begin(game).AddWithFoes(type, rank);
        if (type == Garlic)
            fighter.Transform.Point = new(0, 5.6f); // only those near the healed friend are stunned
        fighter.Stats.AddFactor(StatType.Proc_Knockback, 9); // so that luck plays no part
        fighter.Stats.AddFactor(StatType.Proc_Stun, 9);
        var places = foes.Select(foe => foe.Transform.Point).ToArray();
        var (deeds, struck) = (Deed.None, 0);
        foreach (var foe in foes)
            foe.HealthTarget.OnDamaged += _ => struck++;

        for (var frame = 0; frame < 12 * 60; frame++)
        {
            struck = 0;
            game.RunFrames(1);
            if (struck > 1)
                deeds |= Deed.HitsAGroup;
            for (var i = 0; i < foes.Length; i++)
            {
                if (foes[i].IsStunned)
                    deeds |= Deed.Stuns;
                if (Vector2.Distance(foes[i].Transform.Point, places[i]) > 0.3f)
                    deeds |= Deed.Pushes;
                foreach (var (condition, deed) in Conditions)
                {
                    if (foes[i].StatusEffects.Has(condition))
                        deeds |= deed;
                }
            }
        }

        return deeds;
    }

    private static readonly (StatusEffectType, Deed)[] Conditions =
    [
        (StatusEffectType.Burning, Deed.Burns), (StatusEffectType.Poison, Deed.Poisons), (StatusEffectType.Slow, Deed.Slows),
        (StatusEffectType.Freeze, Deed.Freezes),
    ];
}
