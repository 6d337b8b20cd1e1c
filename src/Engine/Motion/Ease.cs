namespace Sproutmere.Engine;

/// <summary>How a tween spreads its way over its time. In starts gently, out arrives gently; the first one is the default.</summary>
public enum Ease
{
    // Families of three, in the order that Easing reads them: out, in, both.
    OutQuad, InQuad, InOutQuad,
    OutCubic, InCubic, InOutCubic,
    OutQuart, InQuart, InOutQuart,
    OutExpo, InExpo, InOutExpo,
    OutSine, InSine, InOutSine,
    OutBack, InBack, InOutBack,
    OutElastic, InElastic, InOutElastic,
    OutBounce, InBounce, InOutBounce,
    OutFlash, InFlash, InOutFlash,
    Linear,
}

public static class Easing
{
    /// <summary>Takes the back eases a tenth of the way past their end, and the flash eases once back.</summary>
    public const float Overshoot = 1.70158f;

    /// <summary>How much of the way is done after a share of the time, both from 0 to 1.</summary>
    public static float At(this Ease ease, float time, float overshoot = Overshoot)
    {
        if (ease == Ease.Linear || time is 0 or 1)
            return time;
        if (ease >= Ease.OutFlash)
            return Flicker(((Ease)(ease - Ease.OutFlash)).At(time), (int)overshoot);

        var family = (Ease)((int)ease / 3 * 3);
        return ((int)ease % 3) switch
        {
            0 => 1 - In(family, 1 - time, overshoot),
            1 => In(family, time, overshoot),
            _ when time < 0.5f => In(family, 2 * time, overshoot) / 2,
            _ => 1 - In(family, 2 - 2 * time, overshoot) / 2,
        };
    }

    private static float In(Ease family, float time, float overshoot) => family switch
    {
        Ease.OutQuad => time * time,
        Ease.OutCubic => time * time * time,
        Ease.OutQuart => time * time * time * time,
        Ease.OutExpo => Expo(time),
        Ease.OutSine => 1 - MathF.Cos(time * MathF.PI / 2),
        Ease.OutBack => time * time * ((overshoot + 1) * time - overshoot),
        Ease.OutElastic => Expo(time) * MathF.Cos((1 - time) * MathF.Tau / 0.3f),
        _ => 1 - Fall(1 - time),
    };

    private static float Expo(float time) => (MathF.Pow(2, 10 * time) - 1) / 1023;

    // A ball that falls for 4 parts of 11, then hops for 4, 2 and 1.
    private static float Fall(float time)
    {
        time *= 2.75f;
        return time switch
        {
            < 1 => time * time,
            < 2 => Hop(time - 1.5f, 0.5f),
            < 2.5f => Hop(time - 2.25f, 0.25f),
            _ => Hop(time - 2.625f, 0.125f),
        };
    }

    private static float Hop(float fromTop, float halfWidth) => 1 - halfWidth * halfWidth + fromTop * fromTop;

    // There, and then back and forth this many times; the pace is that of the quad eases.
    private static float Flicker(float time, int returns)
    {
        var strokes = time * (2 * returns + 1);
        return 1 - MathF.Abs(1 - strokes % 2);
    }
}
