using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>A blow: the value is pushed away, swings back past its start and comes to rest there.</summary>
internal sealed class PunchTween : ValueTween
{
    private readonly int _blows;
    private readonly float _elasticity;

    /// <param name="vibrato">Swings a second, to either side.</param>
    /// <param name="elasticity">How far it swings back past the start, from 0 to 1.</param>
    public PunchTween(object target, TweenProperty property, Vector4 strength, float seconds, float vibrato, float elasticity)
        : base(target, property, strength, seconds)
    {
        _blows = Math.Max(1, (int)MathF.Round(vibrato * seconds / 2));
        _elasticity = Math.Clamp(elasticity, 0, 1);
        Relative();
    }

    private protected override Vector4 ValueAt(float share) => Vector4.Lerp(From, To, Swing(share));

    // A swing back is as short as it is small, so the speed does not jump when the start is passed.
    private float Swing(float share)
    {
        if (share >= 1)
            return 0;

        var blow = (int)(share * _blows);
        var strength = 1 - blow / (float)_blows;
        var way = (share * _blows - blow) * (1 + _elasticity);
        return strength * (way < 1 ? MathF.Sin(way * MathF.PI) : -_elasticity * MathF.Sin((way - 1) / _elasticity * MathF.PI));
    }
}
