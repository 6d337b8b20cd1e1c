using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Plays the tweens of a running game, in the order in which they were started. What a call starts begins with the next step.
/// Most tweens are started on what they move; here are those that hand their values to a call.
/// </summary>
public sealed class Tweens(GameLoop loop)
{
    // Whoever uses these says where they start, so nobody reads them.
    private static readonly TweenProperty<Action<float>, float> Numbers = new(null!, (call, value) => call(value));
    private static readonly TweenProperty<Action<Vector2>, Vector2> Vectors = new(null!, (call, value) => call(value));

    private readonly List<Tween> _tweens = [];

    /// <summary>A sequence to be filled. It ends with its owner.</summary>
    public Sequence Sequence(Component? owner = null) => Start(new Sequence(owner));

    /// <summary>Calls after some game time.</summary>
    public Sequence After(float seconds, Action call, Component? owner = null) => Sequence(owner).Wait(seconds).Then(call);

    /// <summary>Hands over all values on the way from one number to another.</summary>
    public ValueTween Animate(float from, float to, float seconds, Action<float> call, Component? owner = null) =>
        Start(new ValueTween(owner, call, Numbers, new(from, 0, 0, 0), new(to, 0, 0, 0), seconds));

    public ValueTween Animate(Vector2 from, Vector2 to, float seconds, Action<Vector2> call, Component? owner = null) =>
        Start(new ValueTween(owner, call, Vectors, new(from, 0, 0), new(to, 0, 0), seconds));

    /// <summary>Counts from one whole number to another and hands over each that is shown, the first one at the start.</summary>
    public ValueTween Count(int from, int to, float seconds, Action<int> call, Component? owner = null)
    {
        int? shown = null;
        return Animate(0, 1, seconds, Show, owner);

        void Show(float share)
        {
            var number = (int)Math.Round(from + ((double)to - from) * share);
            if (number == shown)
                return;

            shown = number;
            call(number);
        }
    }

    /// <summary>Ends all tweens of a transform, of a component, or of an object with all that is on it. Sequences end as a whole.</summary>
    public void Kill(object target, bool complete = false)
    {
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (tween.IsPart || tween.Target != target && tween.Owner != target)
                continue;

            if (complete)
                tween.Complete();
            else
                tween.Kill();
        }
    }

    public void KillAll()
    {
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            if (!_tweens[i].IsPart)
                _tweens[i].Kill();
        }
    }

    internal static SceneObject? OwnerOf(object? target) => target switch
    {
        Transform transform => transform.Object,
        Component component => component.Object,
        _ => target as SceneObject,
    };

    /// <summary>The player of the game to which something belongs.</summary>
    internal static Tweens For(object? target) => (OwnerOf(target)?.Scene?.Loop ?? GameLoop.Current).Tweens;

    /// <summary>Where a shake begins, so that two of them look different.</summary>
    internal float AnyAngle() => loop.Random.Range(0f, 360f);

    internal T Start<T>(T tween) where T : Tween
    {
        _tweens.Add(tween);
        return tween;
    }

    internal void Step(float scaled, float unscaled)
    {
        // Only here does the list shrink, so any call may start and end tweens.
        _tweens.RemoveAll(static tween => tween.IsPart || !tween.IsRunning);
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            try
            {
                tween.Step(tween.IsUnscaled ? unscaled : scaled, standsStill: !tween.IsUnscaled && scaled == 0);
            }
            catch (Exception fault)
            {
                loop.Report(fault);
            }
        }
    }
}
