using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Goes to a point in one or more leaps.</summary>
internal sealed class JumpTween(object target, TweenProperty property, Vector2 to, float height, float seconds, int count)
    : ValueTween(target, property, new(to, 0, 0), seconds)
{
    private protected override Vector4 ValueAt(float share)
    {
        var leap = Math.Clamp(share, 0, 1) * count % 1;
        return base.ValueAt(share) + new Vector4(0, height * 4 * leap * (1 - leap), 0, 0);
    }
}
