using System.Numerics;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// A field without plants and waves, on which any fighters can be let loose on each other:
/// <code>
/// var fight = Skirmish.Begin(game);
/// fight.AddHero(SoldierType.Carrot, new(0, 5));
/// fight.AddEnemy(SoldierType.Farmer, new(1, 8));
/// game.RunSeconds(3);
/// </code>
/// </summary>
public sealed class Skirmish : Component
{
    private SoldierRepository _heroes;
    private EnemyRepository _enemies;
    private ISoldierPool _pool;

    public BaseController Farm { get; private set; }

    public static SceneObject Template() => new SceneObject("Skirmish").Add(new Skirmish());

    /// <summary>Changes to the field; the fight can begin.</summary>
    public static Skirmish Begin(SilentGame game)
    {
        game.Loop.Open(new("Skirmish", Build, new CombatInstaller(new BattleRules()), new SoldierPoolInstaller()));
        game.RunFrames(1);
        return game.Loop.Scene.Find<Skirmish>();
    }

    public void Construct(SoldierRepository heroes = null, EnemyRepository enemies = null, ISoldierPool pool = null)
    {
        _heroes = heroes;
        _enemies = enemies;
        _pool = pool;
    }

    /// <param name="rank">From 1 to 10.</param>
    public PlayerController AddHero(SoldierType type, Vector2 point, int rank = 1) =>
        AddHero(_heroes.Settings.First(hero => hero.type == type && hero.rank == rank), point);

    public PlayerController AddHero(SoldierSettings settings, Vector2 point)
    {
        using var _ = Loop.Enter();
        return Start(_pool.GetPlayer(settings, settings.rank, Farm), point);
    }

    public EnemyController AddEnemy(SoldierType type, Vector2 point) => AddEnemy(_enemies.GetSettings(type), point);

    public EnemyController AddEnemy(EnemySettings settings, Vector2 point)
    {
        using var _ = Loop.Enter();
        return Start(_pool.GetEnemy(settings), point);
    }

    /// <summary>Adds a fighter of either side, and three foes side by side who await it. None of them falls by itself.</summary>
    public (SoldierController Fighter, SoldierController[] Foes) AddWithFoes(SoldierType type, int rank = 1)
    {
        const float Strength = 1e6f;
        var isEnemy = _enemies.GetSettings(type) != null;
        SoldierController fighter = isEnemy ? AddEnemy(type, new(0, 8)) : AddHero(type, new(0, 4), rank);
        SoldierController[] foes =
        [
            .. from x in (float[])[0, -1.2f, 1.2f]
                select isEnemy ? (SoldierController)AddHero(SoldierType.Tomato, new(x, 4.4f)) : AddEnemy(SoldierType.Farmer, new(x, 7.6f)),
        ];
        fighter.HealthTarget.SetHealth(Strength);
        foreach (var foe in foes)
        {
            foe.HealthTarget.SetHealth(Strength);
            foe.AddFactorToStat(StatType.MoveSpeed, -1);
        }

        return (fighter, foes);
    }

    private static T Start<T>(T soldier, Vector2 point) where T : SoldierController
    {
        soldier.Transform.Point = point;
        soldier.Activate();
        return soldier;
    }

    private static IEnumerable<SceneObject> Build()
    {
        var field = new SceneObject("Field");
        field.Add(new Sprite { Picture = Art.Get("board/field"), Layer = -20 });
        field.Transform.LocalScale = new(1.1f / BoardShape.ArtUnits);
        field.Transform.LocalPoint = new(-8.25f, 18);

        var skirmish = Template();
        var farm = BaseController.Template();
        farm.Transform.LocalPoint = new(-5.1f, -4.6f);
        skirmish.Get<Skirmish>().Farm = farm;
        return [CameraManager.Template(), FloatingTextController.Template(), BattleField.Template(), field, farm, skirmish];
    }
}

/// <summary>What a field needs from which soldiers come without a whole stage.</summary>
internal sealed class SoldierPoolInstaller : IInstaller
{
    public void Install(Bindings bindings) => bindings.Single<DefaultSoldierPool>();
}
