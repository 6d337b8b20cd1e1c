using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Motion that belongs to a component and ends with it.</summary>
public static class ComponentTweens
{
    extension(Component owner)
    {
        /// <inheritdoc cref="Tweens.Sequence"/>
        public Sequence Sequence() => Tweens.For(owner).Sequence(owner);

        /// <inheritdoc cref="Tweens.After"/>
        public Sequence After(float seconds, Action call) => Tweens.For(owner).After(seconds, call, owner);

        /// <inheritdoc cref="Tweens.Animate(float, float, float, Action{float}, Component)"/>
        public ValueTween Animate(float from, float to, float seconds, Action<float> call) =>
            Tweens.For(owner).Animate(from, to, seconds, call, owner);

        /// <inheritdoc cref="Tweens.Animate(Vector2, Vector2, float, Action{Vector2}, Component)"/>
        public ValueTween Animate(Vector2 from, Vector2 to, float seconds, Action<Vector2> call) =>
            Tweens.For(owner).Animate(from, to, seconds, call, owner);

        /// <inheritdoc cref="Tweens.Count"/>
        public ValueTween Count(int from, int to, float seconds, Action<int> call) =>
            Tweens.For(owner).Count(from, to, seconds, call, owner);

        /// <summary>Ends all tweens that this component owns.</summary>
        public void KillTweens(bool complete = false) => Tweens.For(owner).Kill(owner, complete);
    }

    /// <summary>Ends the tweens of an object, of its transform and of all its components.</summary>
    public static void KillTweens(this SceneObject thing, bool complete = false) => Tweens.For(thing).Kill(thing, complete);
}
