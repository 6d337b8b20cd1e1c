using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Throws the value from side to side, ever less, until it is back where it was.</summary>
internal sealed class ShakeTween : ValueTween
{
    private const float GoldenPart = 0.618034f; // its multiples spread evenly and never seem to repeat

    private readonly int _throws;
    private readonly float _angle;
    private readonly float _randomness;

    /// <param name="strength">How far the first throws go.</param>
    /// <param name="vibrato">Throws a second.</param>
    /// <param name="angle">Degrees of the first throw; a value of one part only uses the sideways share.</param>
    /// <param name="randomness">Degrees by which a throw may miss the side opposite to the last one.</param>
    public ShakeTween(
        object target, TweenProperty property, float strength, float seconds, float vibrato, float angle, float randomness)
        : base(target, property, new(strength, strength, 0, 0), seconds)
    {
        _throws = Math.Max(3, (int)MathF.Round(vibrato * seconds));
        _angle = angle;
        _randomness = randomness;
        Relative().Ease(Engine.Ease.Linear);
    }

    private protected override Vector4 ValueAt(float share)
    {
        var thrown = (int)(share * _throws);
        var way = Engine.Ease.InOutSine.At(share * _throws - thrown);
        return From + (To - From) * new Vector4(Vector2.Lerp(Throw(thrown), Throw(thrown + 1), way), 0, 0);
    }

    private Vector2 Throw(int number)
    {
        if (number == 0 || number >= _throws)
            return Vector2.Zero;

        var miss = _randomness * (2 * (number * GoldenPart % 1) - 1);
        return Transform.Direction(_angle + 180 * number + miss) * (1 - (number - 1) / (float)_throws);
    }
}
