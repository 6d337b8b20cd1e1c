using System.Numerics;
using System.Runtime.CompilerServices;

namespace Sproutmere.Engine;

/// <summary>A value that tweens know how to read and to write.</summary>
internal abstract class TweenProperty
{
    /// <summary>Degrees: a tween takes the shorter way round.</summary>
    public bool IsAngle { get; init; }

    public abstract Vector4 Read(object target);
    public abstract void Write(object target, Vector4 value);
}

/// <summary>
/// Makes a value of one to four floats movable. A class keeps one for each such value and starts tweens with it:
/// <code>
/// private static readonly TweenProperty&lt;Bar, float&gt; Share = new(bar => bar.Share, (bar, share) => bar.Share = share);
/// public ValueTween ShareTo(float share, float seconds) => Share.Start(this, share, seconds);
/// </code>
/// </summary>
internal sealed class TweenProperty<TTarget, TValue>(Func<TTarget, TValue> read, Action<TTarget, TValue> write) : TweenProperty
    where TTarget : class
    where TValue : unmanaged
{
    public ValueTween Start(TTarget target, TValue to, float seconds) =>
        Tweens.For(target).Start(new ValueTween(target, this, Pack(to), seconds));

    public override Vector4 Read(object target) => Pack(read((TTarget)target));

    public override void Write(object target, Vector4 value) => write((TTarget)target, Unsafe.As<Vector4, TValue>(ref value));

    public static Vector4 Pack(TValue value)
    {
        var packed = Vector4.Zero;
        Unsafe.As<Vector4, TValue>(ref packed) = value;
        return packed;
    }
}
