using System.Numerics;
using Sproutmere.Engine;
using TobHelper;
using static TobHelper.SoldierType;

namespace Sproutmere.Workbench;

internal sealed class CombatShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<Skirmish>(game => Fight(game, 2.2f)),
        State<Skirmish>("begun", game => Fight(game, 1)),
        State<Skirmish>("going", game => Fight(game, 4)),
        State<Skirmish>("late", game => Fight(game, 6)),
        State<Skirmish>("boss", FightBoss),
        State<Skirmish>("farm", AttackFarm),
        State<Skirmish>("farm-burns", game =>
        {
            var fight = Skirmish.Begin(game);
            fight.Farm.SetHealth(600);
            fight.AddEnemy(HeavyFarmer, new(-2, -3)); // has a flame thrower
            game.Do(() => Burning.Light(fight.Farm.HealthTarget, duration: 2, tick: 0.5f));
            game.RunSeconds(1.1f);
        }),
        State<Skirmish>("conditions", ShowConditions),
    ];

    /// <summary>As many as ever fight at once, strong enough to stand for a while.</summary>
    public static SilentGame OpenCrowded()
    {
        const float Strength = 1e6f;
        var (heroes, enemies) = (new[] { Tomato, Carrot, Corn, Broccoli, Asparagus }, new[] { Farmer, Chef, Granedier, Poacher, Sumo });
        var game = SilentGame.Played(default);
        var fight = Skirmish.Begin(game);
        fight.Farm.SetHealth(Strength);
        for (var i = 0; i < 30; i++)
            fight.AddHero(heroes[i % heroes.Length], new(i % 10 * 1.3f - 6, 5 + i / 10), rank: 5).HealthTarget.SetHealth(Strength);
        for (var i = 0; i < 40; i++)
            fight.AddEnemy(enemies[i % enemies.Length], new(i % 10 * 1.3f - 6, 9 + i / 10)).HealthTarget.SetHealth(Strength);
        game.RunSeconds(3); // until all are at it
        return game;
    }

    private static void FightBoss(SilentGame game)
    {
        game.Data.damageText.isDamageTextEnabled = true;
        var fight = Skirmish.Begin(game);
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
        fight.Farm.SetHealth(600);
        for (var i = 0; i < 10; i++)
            fight.AddHero(i % 2 == 0 ? Eggplant : Pepper, new(i * 1.2f - 5.4f, 6 + i % 2), rank: 3 + i % 2 * 7);
        fight.AddEnemy(FarmerMecha, new(0, 10)).AddFactorToStat(StatType.Health, 20);
        game.RunSeconds(2.6f);
    }

    private static void AttackFarm(SilentGame game)
    {
        game.Data.damageText.isDamageTextEnabled = true;
        var fight = Skirmish.Begin(game);
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
        fight.Farm.SetHealth(200);
        for (var i = 0; i < 6; i++)
            fight.AddEnemy(i % 2 == 0 ? Farmer : Chef, new(i - 4, 1 + i % 2));
        fight.AddEnemy(Poacher, new(2, -2));
        game.RunSeconds(6.5f);
    }

    // One of each, and what all of them look like together.
    private static void ShowConditions(SilentGame game)
    {
        var fight = Skirmish.Begin(game);
        var hero = fight.AddHero(Carrot, new(0, -4));
        StatusEffect[] effects =
        [
            new BurningEffect(hero, 9, 1, StatType.Attack), new PoisonEffect(hero, 9, 0), new SlowEffect(hero, 9, 0),
            new FreezeEffect(hero, 9, 0), new FrostEffect(hero, 9, 0),
        ];
        for (var i = 0; i < effects.Length; i++)
        {
            var enemy = fight.AddEnemy(Farmer, new(i * 2.4f - 5, 4));
            effects[i].SetForceProc();
            game.Do(() => enemy.StatusEffects.AddEffect(effects[i]));
        }

        var stunned = fight.AddEnemy(Sumo, new(0, 0));
        game.Do(() => stunned.Stun(9));
        game.RunSeconds(0.5f);
    }

    private static void Fight(SilentGame game, float seconds)
    {
        game.Data.damageText.isDamageTextEnabled = true;
        var fight = Skirmish.Begin(game);
        game.Do(() => game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
        fight.Farm.SetHealth(600);
        var heroes = new[] { Tomato, Carrot, Eggplant, Corn, Broccoli, Potato, Asparagus, Mushroom };
        for (var i = 0; i < heroes.Length; i++)
            fight.AddHero(heroes[i], new(i * 1.6f - 5.6f, 6.2f + i % 3 * 0.7f), i % 5 + 1);

        var enemies = new[] { Farmer, Chef, Chicken, Farmer, Granedier, Poacher, ZombieTomato, HeavyFarmer, Farmer };
        for (var i = 0; i < enemies.Length; i++)
            fight.AddEnemy(enemies[i], new(i * 1.5f - 6, 10.5f + i % 2));
        game.RunSeconds(seconds);
    }
}
