using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Takes a value of its target from where it stands, when the tween starts, to somewhere else.</summary>
public class ValueTween : Tween<ValueTween>
{
    private const double SlowestSpeed = 1e-3; // at none at all the tween would never arrive

    private readonly TweenProperty _property;
    private readonly object _subject;
    private readonly Vector4? _fixedStart;
    private Ease _ease;
    private float _overshoot = Easing.Overshoot;
    private bool _isRelative;

    internal ValueTween(object target, TweenProperty property, Vector4 to, float seconds) : this(target, target, property, to, seconds)
    {
    }

    /// <summary>Hands the values from one end to the other to a call, in the name of an owner.</summary>
    internal ValueTween(object? owner, Delegate call, TweenProperty property, Vector4 from, Vector4 to, float seconds)
        : this(owner, call, property, to, seconds) => _fixedStart = from;

    private ValueTween(object? owner, object subject, TweenProperty property, Vector4 to, float seconds) : base(owner)
    {
        _property = property;
        _subject = subject;
        To = to;
        Length = seconds;
    }

    private protected Vector4 From { get; private set; }
    private protected Vector4 To { get; private set; }

    private protected virtual float Distance => (_isRelative ? To : To - Read()).Length();

    /// <param name="ease">How the way is spread over the time.</param>
    /// <param name="overshoot">How far the back eases swing past the end; how often the flash eases go back.</param>
    public ValueTween Ease(Ease ease, float overshoot = Easing.Overshoot)
    {
        _ease = ease;
        _overshoot = overshoot;
        return this;
    }

    /// <summary>The value given is how far to go, not where to.</summary>
    public ValueTween Relative()
    {
        _isRelative = true;
        return this;
    }

    /// <summary>The seconds given are units a second. The way is measured now, so this is said last.</summary>
    public ValueTween SpeedBased()
    {
        Length = Distance / Math.Max(Length, SlowestSpeed);
        return this;
    }

    internal override void Renew()
    {
        base.Renew();
        To -= From;
        _isRelative = true;
    }

    private protected override void Begin()
    {
        From = Read();
        if (_isRelative)
            To += From;
        else if (_property.IsAngle)
            To = From with { X = From.X + MathF.IEEERemainder(To.X - From.X, 360) };
    }

    private protected override void Place(double seconds)
    {
        var time = seconds >= Length ? 1 : (float)Math.Max(0, seconds / Length);
        var value = ValueAt(_ease.At(time, _overshoot));
        if (LoopType == LoopType.Incremental)
            value += (To - From) * LoopIndex;
        _property.Write(_subject, value);
    }

    /// <summary>The value after a share of the way.</summary>
    private protected virtual Vector4 ValueAt(float share) => Vector4.Lerp(From, To, share);

    private Vector4 Read() => _fixedStart ?? _property.Read(_subject);
}
