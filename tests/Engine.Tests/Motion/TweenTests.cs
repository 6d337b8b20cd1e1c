using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _diary = [];
    private readonly SceneObject _thing = new("thing");

    public TweenTests()
    {
        _loop.Open(new("farm", () => [_thing]));
        _loop.Step(0);
    }

    private Transform Place => _thing.Transform;

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void TweensArriveInLaterStepsInTheOrderOfTheirStart()
    {
        Place.ScaleTo(2, 0.3f).Then(Write("long"));
        Place.MoveTo(Vector2.One, 0).Then(Write("first")).Then(() => Place.RotateTo(90, 0).Then(Write("started in a call")));
        Place.TiltTo(Vector2.One, 0).Then(Write("second"));
        Assert.Empty(_diary);
        Assert.Equal(Vector2.Zero, Place.Point);

        Step(0.1f);
        Assert.Equal(["first", "second"], _diary);
        Step(0.1f);
        Assert.Equal(["first", "second", "started in a call"], _diary);
        _diary.Clear();

        Place.MoveTo(Vector2.Zero, 0.05f).Then(Write("short"));
        Step(0.2f);
        Assert.Equal(["long", "short"], _diary);
    }

    [Fact]
    public void CallsMayKillCompleteAndStartTweens()
    {
        Tween early = null, late = null;
        early = Place.ScaleTo(2, 1).Then(Write("early")).OnKill(Write("early killed")).Finally(Write("early over"));
        Place.MoveTo(Vector2.One, 0.1f).Then(() =>
        {
            early.Kill();
            late.Complete();
            Place.KillTweens(complete: true);
        }).Then(Write("trigger"));
        late = Place.RotateTo(90, 1).Then(Write("late")).OnKill(Write("late killed")).Finally(Write("late over"));
        Place.TiltTo(Vector2.One, 1).Then(Write("last"));
        Tween doubtful = null;
        doubtful = _loop.Tweens.Animate(0, 1, 1, _ => Write("never")()).OnStart(() => doubtful.Kill());

        Step(0.1f);
        Step(1);

        Assert.Equal(["early killed", "early over", "late", "late over", "last", "trigger"], _diary);
        Assert.Equal((90, Vector2.One), (Place.LocalRotation, Place.Tilt));
    }

    [Theory]
    [InlineData(1, LoopType.Restart, 0.75f, 7.5f)]
    [InlineData(1, LoopType.Restart, 5f, 10f)]
    [InlineData(3, LoopType.Restart, 2.25f, 2.5f)] // the rest of a frame counts for the next loop
    [InlineData(3, LoopType.Restart, 3f, 10f)]
    [InlineData(3, LoopType.Yoyo, 1.25f, 7.5f)]
    [InlineData(3, LoopType.Yoyo, 2.25f, 2.5f)]
    [InlineData(2, LoopType.Yoyo, 2f, 0f)]
    [InlineData(3, LoopType.Incremental, 2.25f, 22.5f)]
    [InlineData(3, LoopType.Incremental, 9f, 30f)]
    [InlineData(-1, LoopType.Restart, 1000.5f, 5f)]
    [InlineData(-1, LoopType.Yoyo, 1001.25f, 7.5f)]
    [InlineData(-1, LoopType.Incremental, 1000.5f, 10005f)]
    public void LoopsCarryOnExactly(int count, LoopType type, float seconds, float x)
    {
        foreach (var frames in new[] { 1, 7, 400 })
        {
            Place.Point = Vector2.Zero;
            var tween = Place.MoveXTo(10, 1).Ease(Ease.Linear).Delay(0.5f).Loops(count, type);
            Step(0.5f);
            for (var i = 0; i < frames; i++)
                Step(seconds / frames);

            Assert.Equal(x, Place.Point.X, 0.01f);
            tween.Kill();
        }
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void EndlessLoopsCompleteAtOnceAndComeToRest(int loops)
    {
        Place.ScaleTo(1.2f, 1).Loops(loops, LoopType.Yoyo).Then(Write("never")).Finally(Write("breath over"));
        var bounce = _loop.Tweens.Sequence().Append(Place.MoveYTo(5, 0.4f)).Append(Place.MoveYTo(0, 0.6f)).Wait(1).Loops(loops);
        var outer = _loop.Tweens.Sequence().Wait(0.2f).Append(bounce);
        var withoutLength = _loop.Tweens.Sequence().Append(Write("call")).Loops(loops);
        Step(0.4f);
        Assert.NotEqual((0, 1), (Place.Point.Y, Place.LocalScale.X));

        Place.KillTweens(complete: true);
        outer.Complete();
        withoutLength.Complete();

        Assert.False(outer.IsRunning);
        Assert.Equal((0, 1), (Place.Point.Y, Place.LocalScale.X));
        Assert.DoesNotContain("never", _diary);
        Assert.Contains("breath over", _diary);
    }

    [Fact]
    public void ATweenEndsWithItsTarget()
    {
        var card = _thing.Add(new SceneObject("card"));
        var owner = card.Add(new Owner());
        card.Transform.MoveXTo(10, 1).Then(Write("moved")).Finally(Write("move over"));
        card.Transform.ScaleTo(2, 1).WhileActive().Finally(Write("scale over"));
        owner.After(1, Write("called")).Finally(Write("wait over"));
        owner.Disabled = card.Transform.RotateTo(90, 1).WhileActive().Complete;
        Step(0.1f);

        card.Active = false;
        card.Active = true;
        Step(0.1f);
        Assert.Equal(["scale over"], _diary);
        Assert.Equal(90, card.Transform.LocalRotation);

        card.Destroy();
        var x = card.Transform.Point.X;
        Step(1);
        Assert.Equal(["scale over", "move over", "wait over"], _diary);
        Assert.Equal(x, card.Transform.Point.X);
    }

    [Fact]
    public void RoutinesWaitForTweensAndEndWithThem()
    {
        using var _ = _loop.Enter();
        var killed = Place.ScaleTo(2, 0.1f);
        var first = Wait(Place.MoveXTo(10, 0.1f), "arrived");
        var second = Wait(killed, "not killed");
        killed.Kill();
        Step(0.1f);

        Assert.Equal(["arrived"], _diary);
        Assert.True(first.IsCompletedSuccessfully);
        Assert.True(second.IsCanceled);
        Assert.True(killed.Task.IsCanceled);

        async Task Wait(Tween tween, string word)
        {
            await tween.Task;
            _diary.Add(word);
        }
    }

    [Fact]
    public void APauseStopsOnlyWhatFollowsTheGamesTime()
    {
        Place.MoveXTo(10, 0).Then(Write("game"));
        Place.MoveYTo(10, 0.1f).Unscaled().Then(Write("player"));

        _loop.Tweens.Step(0, 0.1f);
        Assert.Equal(["player"], _diary);
        _loop.Tweens.Step(0.01f, 0.1f);
        Assert.Equal(["player", "game"], _diary);
    }

    [Fact]
    public void AFaultInACallEndsNeitherTheOthersNorTheTweenTwice()
    {
        var faults = 0;
        _loop.FaultHandler = _ => faults++;
        Place.MoveXTo(10, 0).Then(() => throw new InvalidOperationException("rotten")).Finally(Write("over"));
        Place.MoveYTo(10, 0).Then(Write("good"));
        Step(0.1f);
        Step(0.1f);

        Assert.Equal(1, faults);
        Assert.Equal(["over", "good"], _diary);
    }

    [Fact]
    public void EasesKeepTheirEndsAndShapes()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            Assert.Equal(0, ease.At(0.0001f), 0.01f);
            Assert.Equal(1, ease.At(0.9999f), 0.01f);
        }

        Assert.Equal(Ease.OutQuad, default);
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f));
        Assert.Equal(0.125f, Ease.InCubic.At(0.5f));
        Assert.Equal(0.5f, Ease.InOutSine.At(0.5f), 0.001f);
        Assert.Equal(1.1f, Highest(Ease.OutBack, Easing.Overshoot), 0.01f);
        Assert.Equal(1.05f, Highest(Ease.OutBack, 1.1f), 0.01f);
        Assert.Equal(1, Highest(Ease.OutBounce, 0), 0.01f);

        static float Highest(Ease ease, float overshoot) => Enumerable.Range(0, 100).Max(i => ease.At(i / 100f, overshoot));
    }

    [Fact]
    public void TurnsTakeTheShorterWayUnlessToldHowFar()
    {
        Place.LocalRotation = 350;
        Place.RotateTo(10, 1).Ease(Ease.Linear);
        Step(0.5f);
        Assert.Equal(360, Place.LocalRotation, 0.01f);

        Place.KillTweens();
        Place.RotateBy(-720, 1);
        Step(1);
        Assert.Equal(-360, Place.LocalRotation, 0.01f);
    }

    [Fact]
    public void BlowsAndShakesMoveTheirTargetAndLeaveItWhereItWas()
    {
        var rest = new Vector2(3, 4);
        Place.Point = rest;
        Place.PunchScale(0.2f, 0.35f);
        Place.PunchRotation(30, 0.35f, vibrato: 1, elasticity: 0);
        Place.ShakePosition(5, 0.35f);
        var (scale, highestAngle, lowestAngle, way) = (0f, 0f, 0f, 0f);
        for (var i = 0; i < 35; i++)
        {
            Step(0.01f);
            scale = Math.Max(scale, Place.LocalScale.X);
            highestAngle = Math.Max(highestAngle, Place.LocalRotation);
            lowestAngle = Math.Min(lowestAngle, Place.LocalRotation);
            way = Math.Max(way, Vector2.Distance(Place.Point, rest));
        }

        Assert.Equal((1.2f, 30f, 0f, 5f), (MathF.Round(scale, 2), MathF.Round(highestAngle), lowestAngle, MathF.Round(way)));
        Assert.Equal((rest, 0, Vector2.One), (Place.Point, Place.LocalRotation, Place.LocalScale));
    }

    [Fact]
    public void AFlashKeepsItsColourWhileItComesAndGoes()
    {
        var image = _thing.Add(new Image());
        image.FlashTo(Color.White, 1).Ease(Ease.Linear).Loops(2, LoopType.Yoyo);
        foreach (var strength in new[] { 0.5f, 1, 0.5f, 0 })
        {
            Step(0.5f);
            Assert.Equal(strength == 0 ? Color.Clear : Color.White.WithAlpha(strength), image.Flash);
        }
    }

    [Fact]
    public void AWalkKeepsItsPaceAndTellsItsPoints()
    {
        Place.MoveAlong([new(0, 0), new(3, 0), new(3, 1)], 2, onPoint: point => _diary.Add($"{point}"))
            .Ease(Ease.Linear).Loops(-1).SpeedBased();
        Step(1);
        Assert.Equal(new Vector2(2, 0), Place.Point);
        Step(1.25f);
        Assert.Equal(new Vector2(0.5f, 0), Place.Point);
        Assert.Equal(["0", "1", "2", "0"], _diary);
    }

    [Fact]
    public void JumpsLandBetweenTheirLeaps()
    {
        Place.JumpTo(new(4, 0), height: 2, 1, count: 2).Ease(Ease.Linear);
        Vector2[] way = [new(1, 2), new(2, 0), new(3, 2), new(4, 0)];
        foreach (var point in way)
        {
            Step(0.25f);
            Assert.Equal(point, Place.Point);
        }
    }

    [Fact]
    public void CountsShowEachNumberOnceAndEndExactly()
    {
        var shown = new List<int>();
        _loop.Tweens.Count(20_000_001, 20_000_003, 1, shown.Add).Ease(Ease.Linear);
        for (var i = 0; i < 20; i++)
            Step(0.05f);
        Assert.Equal([20_000_001, 20_000_002, 20_000_003], shown);
    }

    [Fact]
    public void RunningTweensAllocateNothing()
    {
        for (var i = 0; i < 100; i++)
        {
            Place.ScaleTo(2, 0.5f).Loops(-1, LoopType.Yoyo);
            Place.ShakePosition(5, 100);
            _loop.Tweens.Sequence().Append(Place.RotateTo(90, 0.1f)).Append(() => { }).Append(Place.RotateTo(0, 0.1f)).Loops(-1);
        }

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 200; i++)
                Step(0.01f);
        }));
    }

    private Action Write(string word) => () => _diary.Add(word);

    private void Step(float seconds) => _loop.Tweens.Step(seconds, seconds);

    private sealed class Owner : Component
    {
        public Action Disabled { get; set; }

        protected override void OnDisabled() => Disabled();
    }
}
