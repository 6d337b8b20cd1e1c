using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Where particles fly: coins to their counter. It stands on a part of the interface or on anything in the world, and may move.
/// Effects get it as their <see cref="Effect.Attractor"/>.
/// </summary>
public sealed class Attractor : Component
{
    /// <summary>Seconds in which a particle still flies as it was thrown.</summary>
    public float Delay { get; set; } = 0.1f;

    /// <summary>How near the middle a particle has arrived, in the units that it flies through.</summary>
    public float Radius { get; set; }

    /// <summary>Units a second. A particle that would be faster takes longer than its effect says.</summary>
    public float TopSpeed { get; set; } = float.PositiveInfinity;

    /// <summary>How a particle spreads the way over its time.</summary>
    public Ease Ease { get; set; } = Ease.InQuad;

    /// <summary>Raised for every particle that arrives, which is still alive then.</summary>
    public event Action<Effect>? Arrived;

    internal void Report(Effect effect) => Arrived?.Invoke(effect);

    /// <summary>The actual duration of a flight that should take this many seconds.</summary>
    internal float SecondsFor(float distance, float seconds) =>
        MathF.Max(seconds, Delay + 2 * distance / TopSpeed); // the last steps are twice as fast as the mean

    /// <summary>Where a particle is that would be at this place without the attractor.</summary>
    internal Vector2 Pull(Vector2 place, Vector2 target, float age, float life) =>
        Vector2.Lerp(place, target, Ease.At(Math.Clamp((age - Delay) / MathF.Max(0.01f, life - Delay), 0, 1)));
}
