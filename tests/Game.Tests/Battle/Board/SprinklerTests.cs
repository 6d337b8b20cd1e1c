using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class SprinklerTests : IDisposable
{
    private static readonly Vector2 Above = new(0, 2.4f); // over the last ring

    private readonly TestGame _game = new();
    private readonly List<float> _damage = [];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Basic:3", 1)]
    [InlineData("Basic:1", 0)] // too short
    public void ThePipeHurtsEnemiesOnceARound(string sprinkler, int hits)
    {
        var board = BoardSample.Open(_game, sprinkler: sprinkler);
        board.Fight(0);
        AddEnemy(Above);
        _game.RunSeconds(4); // a whole turn
        Assert.Equal(hits, _damage.Count);
        Assert.Equal(hits * 6, board.Board.GetSprinklerSlot(0).Sprinkler.TotalDamageCausedByWave);
    }

    [Fact]
    public void ThePunchComesOnceARoundAndThrowsBack()
    {
        var board = BoardSample.Open(_game, sprinkler: "Punch:2");
        board.Fight(0);
        var enemy = AddEnemy(new(0, 3.9f)); // beyond the pipes, within reach of the glove
        _game.RunSeconds(4);
        Assert.Single(_damage);
        Assert.True(enemy.Transform.Point.Y > 5.6f);
    }

    [Fact]
    public void LightningStrikesWhoeverIsFarthestAfterAFullTurn()
    {
        var board = BoardSample.Open(_game, sprinkler: "Electric:1");
        board.Fight(0);
        var (near, far) = (AddEnemy(new(0, 7)), AddEnemy(new(2, 10)));
        _game.RunSeconds(3.5f);
        Assert.Empty(_damage);

        _game.RunSeconds(0.2f);
        Assert.Single(_damage);
        Assert.True(far.HealthTarget.HealthRatio < near.HealthTarget.HealthRatio);
    }

    [Fact]
    public void ClockworkMendsTheFarmWithEachPlant()
    {
        var board = BoardSample.Open(_game, "Tomato=I1 M3 O5", sprinkler: "Clockwork:3");
        var farm = board.Board.BaseController.HealthTarget;
        _game.Do(() => farm.ForceDamage(100));
        board.Fight(4);
        Assert.Equal(502.4f, farm.CurrentHealth, 0.01f);
    }

    [Theory]
    [InlineData("Carrot=I6", 0.5f)]
    [InlineData("Carrot=I5", 1)]
    public void APlantBehindTheSprinklerCanBeSeenWithAnotherInHand(string plant, float alpha)
    {
        var board = BoardSample.Open(_game, plant);
        var figure = board.Board.GetSprinklerSlot(0).Sprinkler.Figure;
        _game.Do(() => _game.Signals.Fire(new PlaceableActivatedSignal(board.Board.Plants[0])));
        _game.RunSeconds(1);
        Assert.Equal(alpha, figure.Look.Alpha);

        _game.Do(() => _game.Signals.Fire(new PlaceableDroppedSignal()));
        _game.RunSeconds(1);
        Assert.Equal(1, figure.Look.Alpha);
    }

    [Fact]
    public void ASprinklerHardlySwellsWhenTheFarmIsHit()
    {
        var board = BoardSample.Open(_game);
        var body = board.Board.GetSprinklerSlot(0).Sprinkler.Figure.Body.Transform;
        var size = body.LocalScale.Y;
        _game.Do(() => board.Board.BaseController.HealthTarget.ForceDamage(10));
        var largest = 0f;
        for (var frame = 0; frame < 15; frame++)
        {
            _game.RunFrames(1);
            largest = MathF.Max(largest, body.LocalScale.Y);
        }

        Assert.InRange(largest, size * 1.01f, size * 1.15f);
    }

    [Fact]
    public void DivineWaterMakesHeroesHardierUntilTheyFall()
    {
        var board = BoardSample.Open(_game, "Tomato=I0", sprinkler: "Divine:3");
        board.Fight(0);
        var hero = AddHero(Above);
        var health = hero.HealthTarget.MaxHealth;
        _game.RunSeconds(4);
        Assert.Equal(health + 14, hero.HealthTarget.MaxHealth);

        _game.Do(hero.Stash);
        _game.RunFrames(2);
        Assert.Equal(health, AddHero(Above).Stats.GetCurrentValue(StatType.Health));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("Poison;Repair", true)]
    public void DesignersMayGiveASprinklerWhatOthersDo(string effects, bool isPoisoned)
    {
        ContentCheck.Draft("data/sprinklers.csv", $"Type,Effects,Stats.RotationSpeed,Stats.Attack,Stats.HealingDone\nFast,{effects},135,6,1");
        var board = BoardSample.Open(_game, "Tomato=I3", sprinkler: "Basic:0");
        board.Drag(new SprinklerRepository().GetSettings(SprinklerType.Fast), "I0");
        board.Drop();
        _game.Do(() => board.Board.BaseController.HealthTarget.ForceDamage(100));
        board.Fight(0);
        var enemy = AddEnemy(Vector2.Zero);
        _game.RunSeconds(3); // a whole turn

        Assert.Equal(isPoisoned, enemy.StatusEffects.Has(StatusEffectType.Poison));
        Assert.Equal(isPoisoned, board.Board.BaseController.HealthTarget.CurrentHealth > 500);
    }

    private EnemyController AddEnemy(Vector2 point)
    {
        using var _ = _game.Loop.Enter();
        var enemy = _game.Service<ISoldierPool>().GetEnemy(_game.Service<EnemyRepository>().GetSettings(SoldierType.Farmer));
        enemy.HealthTarget.SetHealth(1000);
        enemy.HealthTarget.OnDamaged += _damage.Add;
        enemy.Transform.Point = point;
        return enemy;
    }

    private PlayerController AddHero(Vector2 point)
    {
        using var _ = _game.Loop.Enter();
        var settings = _game.Service<PlaceableSettingsRepository>().GetSoldierSettingsForData(SoldierType.Tomato, 0).soldierSettings;
        var hero = _game.Service<ISoldierPool>().GetPlayer(settings, 1, _game.Loop.Scene.Find<SlotsManager>().BaseController);
        hero.Transform.Point = point;
        return hero;
    }
}
