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
        State<Skirmish>("late", game => Fight(game, 8)),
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
