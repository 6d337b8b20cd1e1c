using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class PhysicsTests : IDisposable
{
    private const int Wall = 1, Balls = 2, Ghosts = 4;

    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _story = [];

    public PhysicsTests()
    {
        _loop.Open(new("field", () => []));
        _loop.Step(0);
    }

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(45, 1, 1 / 60.0)]
    [InlineData(90, 1.5f, 1 / 60.0)]
    [InlineData(90, 1, 1 / 15.0)] // a slow computer
    public void AFastBallNeverLeavesAClosedBox(float speed, float timeScale, double frame)
    {
        Add(new PathCollider(new(-4, -6), new(4, -6), new(4, 6), new(-4, 6)) { IsClosed = true, Bounce = 0.9f });
        for (var i = 0; i < 8; i++)
            Add(new CircleCollider { Radius = 0.2f, Bounce = 1.3f }, new(i - 3.5f, i % 3 * 2 - 2)); // bumpers

        var balls = Enumerable.Range(0, 40)
            .Select(i => AddBall(new(i % 8 - 3.2f, i / 8 * 0.9f - 5), speed * Transform.Direction(i * 37), Wall)).ToArray();
        _loop.Time.Scale = timeScale;
        for (var time = 0.0; time < 10; time += frame)
        {
            _loop.Step(frame);
            Assert.All(balls, ball => Assert.True(MathF.Abs(ball.Transform.Point.X) < 4 && MathF.Abs(ball.Transform.Point.Y) < 6));
        }

        Assert.Contains(balls, ball => ball.Velocity.Length() > 5); // kept alive by the bumpers
    }

    [Fact]
    public void TriggersTellOnceWhoComesAndGoesHoweverItMoved()
    {
        var hole = Add(new CircleCollider { Radius = 1, IsTrigger = true });
        Listen(hole);
        var ball = AddBall(new(0, 3), Vector2.Zero);
        Run(1);
        Tell("fallen through");

        var cart = Add(new BoxCollider { Layer = Ghosts }, new(5, 0)); // moved by code, with no body at all
        Run(0.1f);
        cart.Transform.Point = new(1, 0);
        Run(0.1f);
        cart.Transform.Point = new(5, 0);
        Run(0.1f);
        Tell("passed");

        hole.Radius = 5; // grows over what stands there
        Run(0.1f);
        cart.Object.Active = false;
        Run(0.1f);
        hole.Enabled = false;
        cart.Object.Active = true;
        Run(0.1f);
        hole.Enabled = true;
        Run(0.1f);
        Assert.True(ball.Transform.Point.Y < -1);
        Assert.Equal("+Ball -Ball fallen through +Box -Box passed +Box -Box +Box", string.Join(' ', _story));
    }

    [Fact]
    public void ABallThatAHoleTookIsSeenByNoOther()
    {
        foreach (var _ in Enumerable.Range(0, 2))
        {
            var hole = Add(new CircleCollider { Radius = 1, IsTrigger = true });
            Listen(hole);
            hole.Entered += ball => ball.Object.Destroy();
        }

        AddBall(new(0, 3), Vector2.Zero);
        Run(2);
        Assert.Equal("+Ball -Ball", string.Join(' ', _story));
    }

    [Fact]
    public void ABodyLeavesWithTheCollidersBelowIt()
    {
        Listen(Add(new CircleCollider { IsTrigger = true }));
        var cart = new SceneObject("Cart");
        cart.Add(new Body());
        cart.Add(new SceneObject("Wheel")).Add(new CircleCollider());
        _loop.Scene.Add(cart);
        Run(0.1f);
        cart.Destroy();
        Run(0.1f);
        Assert.Equal("+Wheel -Wheel", string.Join(' ', _story));
    }

    [Fact]
    public void AFlapOpensToOneSide()
    {
        Add(new PathCollider(new(-2, 0), new(2, 0)) { HalfWidth = 0.1f, OpenWay = Vector2.UnitY });
        var ball = AddBall(new(0, -3), new(0, 12));
        Run(0.5f);
        Assert.True(ball.Transform.Point.Y > 1);

        Run(4);
        Assert.Equal(0.35f, ball.Transform.Point.Y, 0.02f); // came to rest on it
    }

    [Fact]
    public void OnlyLayersThatAgreeTouch()
    {
        Add(new BoxCollider { Size = new(20, 1), Layer = Wall, TouchedLayers = Balls }, new(0, -2));
        var ball = AddBall(Vector2.Zero, Vector2.Zero, Wall);
        var ghost = Add(new CircleCollider { Layer = Ghosts }, new(3, 0)).Object.Add(new Body());
        Run(2);
        Assert.InRange(ball.Transform.Point.Y, -1.3f, -1.2f);
        Assert.True(ghost.Transform.Point.Y < -10);
    }

    [Fact]
    public void PhysicsFollowsTheTimeOfTheGame()
    {
        var ball = AddBall(Vector2.Zero, new(1, 0), gravityShare: 0);
        _loop.Time.Scale = 0;
        Run(1);
        Assert.Equal(Vector2.Zero, ball.Transform.Point);

        _loop.Time.Scale = 1.5f;
        Run(2);
        Assert.Equal(3, ball.Transform.Point.X, 0.05f);

        ball.Transform.Point = new(-5, 7); // code has the last word
        Run(1);
        Assert.Equal(-3.5f, ball.Transform.Point.X, 0.05f);
    }

    [Fact]
    public void WhatMovesGlidesBetweenTheSteps()
    {
        var ball = AddBall(Vector2.Zero, new(6, 0), gravityShare: 0);
        Run(0.1f);
        for (var i = 0; i < 30; i++)
        {
            var before = ball.Transform.Point.X;
            _loop.Step(1 / 144.0);
            Assert.Equal(6 / 144f, ball.Transform.Point.X - before, 0.001f);
        }
    }

    [Fact]
    public void SearchesFindShapesAndNotTheirFramesWithoutMakingGarbage()
    {
        var wall = Add(new PathCollider(new(0, 0), new(10, 10)));
        var box = Add(new BoxCollider { Size = new(2, 2) }, new(20, 0), turn: 45);
        var pin = Add(new CircleCollider { Layer = Balls, IsTrigger = true }, new(25, 0));
        var (found, hits) = (new List<Collider>(), new List<RayHit>());

        Assert.Empty(In(new(8, 2), 4));
        Assert.Equal([wall], In(new(8, 2), 4.3f));
        Assert.Empty(In(new(21, 1), 0.1f)); // beside the turned box
        Assert.Equal([box], In(new(21.3f, 0), 0));
        Assert.Equal([pin], In(new(22, 0), 9, Balls));

        _loop.Physics.FindOnWay(new(30, 0), new(10, 0), hits);
        Assert.Equal([pin, box], hits.Select(hit => hit.Collider));
        Assert.Equal(20 + MathF.Sqrt(2), hits[1].Point.X, 0.01f);

        Assert.Equal(0, Garbage.Of(() =>
        {
            _loop.Physics.FindInCircle(new(22, 0), 9, found);
            _loop.Physics.FindOnWay(new(30, 0), new(10, 0), hits);
        }));

        List<Collider> In(Vector2 centre, float radius, int layers = Physics.AllLayers)
        {
            _loop.Physics.FindInCircle(centre, radius, found, layers);
            return found;
        }
    }

    private T Add<T>(T collider, Vector2 point = default, float turn = 0) where T : Collider
    {
        var thing = new SceneObject(typeof(T).Name.Replace("Collider", ""));
        (thing.Transform.Point, thing.Transform.Rotation) = (point, turn);
        thing.Add(collider);
        _loop.Scene.Add(thing);
        return collider;
    }

    private Body AddBall(Vector2 point, Vector2 velocity, int touchedLayers = Physics.AllLayers, float gravityShare = 1)
    {
        var ball = Add(new CircleCollider { Radius = 0.25f, Layer = Balls, TouchedLayers = touchedLayers, Bounce = 0.5f }, point);
        ball.Object.Name = "Ball";
        return ball.Object.Add(new Body { Velocity = velocity, GravityShare = gravityShare });
    }

    private void Listen(Collider collider)
    {
        collider.Entered += other => _story.Add($"+{other.Object.Name}");
        collider.Exited += other => _story.Add($"-{other.Object.Name}");
    }

    private void Tell(string moment) => _story.Add(moment);

    private void Run(float seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
            _loop.Step(1 / 60.0);
    }
}
