using System.Numerics;

namespace Sproutmere.Engine.Tests;

public sealed class SequenceTests : IDisposable
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _diary = [];
    private readonly Transform _icon = new SceneObject("icon").Transform;

    public void Dispose() => _loop.Dispose();

    [Theory]
    [InlineData(LoopType.Restart, 3)]
    [InlineData(LoopType.Yoyo, 2)] // calls are left out on the way back
    [InlineData(LoopType.Incremental, 3)]
    public void OneLongFrameDoesWhatManyShortOnesDo(LoopType type, int times)
    {
        string[] loop = ["begin", "moved", "half", "turned", "pop", "pop", "end"];
        string[] expected = [.. Enumerable.Repeat(loop, times).SelectMany(words => words), "over"];

        Play(type, frames: 1);
        Assert.Equal(expected, _diary);
        _diary.Clear();
        Play(type, frames: 1000);
        Assert.Equal(expected, _diary);
    }

    [Theory]
    [InlineData(LoopType.Restart, 2.5f, 0.5f, 1f)]
    [InlineData(LoopType.Restart, 3.5f, 1f, 1.5f)]
    [InlineData(LoopType.Yoyo, 2.5f, 1f, 1.5f)]
    [InlineData(LoopType.Yoyo, 3.5f, 0.5f, 1f)]
    [InlineData(LoopType.Yoyo, 4f, 0f, 1f)]
    [InlineData(LoopType.Incremental, 2.5f, 1.5f, 2f)]
    [InlineData(LoopType.Incremental, 3.5f, 2f, 2.5f)]
    public void PartsStartWhereEarlierOnesEnded(LoopType type, float seconds, float x, float scale)
    {
        using var _ = _loop.Enter();
        foreach (var frames in new[] { 1, 100 })
        {
            _icon.Point = Vector2.Zero;
            _icon.LocalScale = Vector2.One;
            var sequence = _loop.Tweens.Sequence()
                .Append(_icon.MoveXTo(1, 1).Ease(Ease.Linear))
                .Append(_icon.ScaleTo(1, 1).Relative().Ease(Ease.Linear))
                .Loops(3, type);
            for (var i = 0; i < frames; i++)
                Step(seconds / frames);

            Assert.Equal(x, _icon.Point.X, 0.001f);
            Assert.Equal(scale, _icon.LocalScale.X, 0.001f);
            sequence.Kill();
        }
    }

    [Fact]
    public void ASequenceEndsAsAWhole()
    {
        using var _ = _loop.Enter();
        Sequence sequence = null;
        sequence = _loop.Tweens.Sequence()
            .Append(_icon.MoveXTo(1, 1).Finally(Write("part over")))
            .Append(() => sequence.Kill())
            .Append(Write("never"))
            .Then(Write("never"))
            .OnKill(Write("killed"));

        _icon.KillTweens(); // parts belong to their sequence
        Step(5);

        Assert.Equal(1, _icon.Point.X);
        Assert.Equal(["killed", "part over"], _diary);
    }

    private void Play(LoopType type, int frames)
    {
        using var _ = _loop.Enter();
        _icon.Point = Vector2.Zero;
        var pops = _loop.Tweens.Sequence().Wait(0.1f).Append(_icon.PunchScale(1, 0.1f).Loops(2).OnLoop(Write("pop")));
        _loop.Tweens.Sequence()
            .Append(Write("begin"))
            .Append(_icon.MoveXTo(1, 1).Then(Write("moved")))
            .Join(_icon.RotateTo(90, 1.5f).Then(Write("turned")))
            .Insert(1.2, Write("half"))
            .Insert(1.6, pops)
            .Wait(0.1f)
            .Append(Write("end"))
            .Loops(3, type)
            .Then(Write("over"));
        for (var i = 0; i < frames; i++)
            Step(10f / frames);
    }

    private Action Write(string word) => () => _diary.Add(word);

    private void Step(float seconds) => _loop.Tweens.Step(seconds, seconds);
}
