using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    private readonly TestCast _cast = new("""
        {
          "characters": {
            "leek": {"height": 100, "parts": [{"slot": "body", "part": "body/leek", "x": 0, "y": 0}]}
          },
          "motions": {
            "idle": {"length": 1, "loop": true, "tracks": {"all": {"y": [[0, 0], [0.5, -10], [1, 0]]}}},
            "walk": {"length": 0.4, "loop": true, "steps": [0.2, 0.4]},
            "attack": {"length": 0.5, "hits": [0.1, 0.3], "tracks": {"body": {"x": [[0, 0], [0.1, 60], [0.5, 0]]}}},
            "open": {"length": 0.6, "stay": true, "hits": [0.1], "moments": {"creak": 0, "opened": 0.4}},
            "land": {"length": 0.4, "tracks": {"all": {"y": [[0, -100], [0.4, 0]]}}},
            "hurt": {"length": 0.2, "tracks": {"all": {"x": [[0, 0], [0.1, -10], [0.2, 0]]}}}
          }
        }
        """);

    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _diary = [];
    private readonly SceneObject _figure = new("leek");
    private readonly Animator _animator;
    private readonly Rig _rig;

    public AnimatorTests()
    {
        _rig = _figure.Add(new Rig { Character = _cast.Find("leek") });
        _animator = _figure.Add<Animator>();
        _animator.HitReached += () => _diary.Add("hit");
        _animator.Stepped += () => _diary.Add("step");
        _animator.MomentReached += _diary.Add;
        _animator.Ended += motion => _diary.Add($"{motion} ended");
        _loop.Open(new("field", () => [_figure]));
        _loop.Step(0);
    }

    public void Dispose()
    {
        _loop.Dispose();
        _cast.Dispose();
    }

    [Theory]
    [InlineData(0.01, 1)]
    [InlineData(0.06, 50)] // a single frame in which everything happens
    public void EachMomentComesOnceAndInOrder(double frame, float speed)
    {
        _animator.Speed = speed;
        _animator.Play("open");
        Run(0.7 / speed, frame);
        Assert.Equal(["creak", "hit", "opened", "open ended"], _diary);
        Assert.Equal("open", _animator.State);

        _diary.Clear();
        _animator.Trigger("attack");
        Run(0.6 / speed, frame);
        Assert.Equal(["hit", "hit", "attack ended"], _diary);
        Assert.Equal("idle", _animator.State);
    }

    [Fact]
    public void WhatIsCutOffHitsNobodyButKeepsNobodyWaiting()
    {
        _animator.Play("open");
        Run(0.05);
        _animator.Play("idle");
        Run(1);
        Assert.Equal(["creak", "opened", "open ended"], _diary);

        _diary.Clear();
        _animator.Play("open");
        _figure.Destroy();
        Run(0.1);
        Assert.Equal(["creak", "opened", "open ended"], _diary);
    }

    [Fact]
    public void AnAttackWaitsForTheBlowsOfTheOneBefore()
    {
        _animator.Trigger("attack");
        Run(0.15);
        _animator.Trigger("attack");
        _animator.React("hurt");
        Run(0.17);
        Assert.Equal(["hit", "hit", "attack ended"], _diary); // the second began before the first was over
        Assert.Equal("attack", _animator.State);
    }

    [Fact]
    public void FreezingStopsEverythingAtOnce()
    {
        _animator.HitReached += () => _animator.Speed = 0;
        _animator.Speed = 50;
        _animator.Play("attack");
        _animator.Trigger("open");
        Run(1);
        Assert.Equal(["hit"], _diary);

        _animator.Speed = 1;
        _animator.ResetTriggers();
        Run(0.21);
        Assert.Equal(["hit", "hit"], _diary);
    }

    [Fact]
    public void FeetStepAsLongAsTheFigureMoves()
    {
        _animator.IsMoving = true;
        Run(2);
        _animator.IsMoving = false;
        Run(1);
        Assert.Equal(10, _diary.Count(moment => moment == "step"));

        _animator.Play("walk");
        Run(1.1);
        Assert.Equal(15, _diary.Count(moment => moment == "step"));
    }

    [Fact]
    public void OnlyUnscaledFiguresMoveDuringAPause()
    {
        _loop.Time.Scale = 0;
        _animator.Trigger("attack");
        Run(0.5);
        Assert.Empty(_diary);

        _animator.IsUnscaled = true;
        Run(0.2);
        Assert.Equal(["hit"], _diary);
    }

    [Fact]
    public void MotionsPassIntoEachOtherWithoutAJump()
    {
        var place = Place();
        for (var frame = 0; frame < 300; frame++)
        {
            if (frame % 23 == 0)
                _animator.Play("attack");
            if (frame % 23 == 6)
                _animator.Play("idle"); // where the attack has gone 60 units
            _animator.IsMoving = frame % 90 > 45;
            _loop.Step(1 / 60.0);
            Assert.InRange(Vector2.Distance(place, Place()), 0, 20);
            place = Place();
        }
    }

    /// <summary>It would flash up in the pose in which it stands, before it grows out of the ground.</summary>
    [Fact]
    public void AFigureThatBeginsWithAMotionIsNeverSeenAsItStands()
    {
        _figure.Active = false;
        _loop.Step(0.01);
        _figure.Active = true;
        _animator.Play("land");
        _loop.Step(0.01);
        Assert.InRange(Place().Y, 95, 100);
    }

    [Fact]
    public void AFigureMayStandInAnotherMotion()
    {
        _animator.Idle = "walk";
        Run(0.45);
        Assert.Contains("step", _diary);

        _animator.Idle = "idle";
        _diary.Clear();
        Run(1);
        Assert.Empty(_diary);
    }

    private Vector2 Place() => _rig.PlaceOf("body").Translation;

    private void Run(double seconds, double frame = 0.01)
    {
        for (var time = 0.0; time < seconds - 1e-9; time += frame)
            _loop.Step(frame);
    }
}
