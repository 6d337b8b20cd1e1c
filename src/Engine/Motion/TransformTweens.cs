using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Motion of places: <c>icon.Transform.ScaleTo(1.2f, 0.3f).Ease(Ease.OutBack).Loops(2, LoopType.Yoyo).Unscaled()</c>.
/// </summary>
public static class TransformTweens
{
    private static readonly TweenProperty<Transform, Vector2> Point = new(it => it.Point, (it, point) => it.Point = point);
    private static readonly TweenProperty<Transform, float> X = new(it => it.Point.X, (it, x) => it.Point = it.Point with { X = x });
    private static readonly TweenProperty<Transform, float> Y = new(it => it.Point.Y, (it, y) => it.Point = it.Point with { Y = y });

    private static readonly TweenProperty<Transform, Vector2> LocalPoint =
        new(it => it.LocalPoint, (it, point) => it.LocalPoint = point);
    private static readonly TweenProperty<Transform, float> LocalY =
        new(it => it.LocalPoint.Y, (it, y) => it.LocalPoint = it.LocalPoint with { Y = y });

    private static readonly TweenProperty<Transform, Vector2> Scale = new(it => it.LocalScale, (it, scale) => it.LocalScale = scale);
    private static readonly TweenProperty<Transform, float> ScaleX =
        new(it => it.LocalScale.X, (it, x) => it.LocalScale = it.LocalScale with { X = x });
    private static readonly TweenProperty<Transform, float> ScaleY =
        new(it => it.LocalScale.Y, (it, y) => it.LocalScale = it.LocalScale with { Y = y });

    private static readonly TweenProperty<Transform, float> Rotation =
        new(it => it.LocalRotation, (it, angle) => it.LocalRotation = angle) { IsAngle = true };
    private static readonly TweenProperty<Transform, Vector2> Tilt = new(it => it.Tilt, (it, tilt) => it.Tilt = tilt);

    private static readonly TweenProperty<UiRect, Vector2> Anchored =
        new(it => it.AnchoredPosition, (it, point) => it.AnchoredPosition = point);
    private static readonly TweenProperty<UiRect, float> AnchoredX =
        new(it => it.AnchoredPosition.X, (it, x) => it.AnchoredPosition = it.AnchoredPosition with { X = x });
    private static readonly TweenProperty<UiRect, float> AnchoredY =
        new(it => it.AnchoredPosition.Y, (it, y) => it.AnchoredPosition = it.AnchoredPosition with { Y = y });

    extension(Transform transform)
    {
        /// <summary>Moves to a point of the world.</summary>
        public ValueTween MoveTo(Vector2 point, float seconds) => Point.Start(transform, point, seconds);

        public ValueTween MoveXTo(float x, float seconds) => X.Start(transform, x, seconds);

        public ValueTween MoveYTo(float y, float seconds) => Y.Start(transform, y, seconds);

        /// <summary>Moves as seen from the parent.</summary>
        public ValueTween MoveLocalTo(Vector2 point, float seconds) => LocalPoint.Start(transform, point, seconds);

        public ValueTween MoveLocalYTo(float y, float seconds) => LocalY.Start(transform, y, seconds);

        public ValueTween ScaleTo(float scale, float seconds) => Scale.Start(transform, new(scale), seconds);

        public ValueTween ScaleTo(Vector2 scale, float seconds) => Scale.Start(transform, scale, seconds);

        public ValueTween ScaleXTo(float x, float seconds) => ScaleX.Start(transform, x, seconds);

        public ValueTween ScaleYTo(float y, float seconds) => ScaleY.Start(transform, y, seconds);

        /// <summary>Turns to an angle the shorter way round, as seen from the parent.</summary>
        public ValueTween RotateTo(float degrees, float seconds) => Rotation.Start(transform, degrees, seconds);

        /// <summary>Turns by any angle, also several times round.</summary>
        public ValueTween RotateBy(float degrees, float seconds) => Rotation.Start(transform, degrees, seconds).Relative();

        /// <summary>Turns over, like a card.</summary>
        public ValueTween TiltTo(Vector2 degrees, float seconds) => Tilt.Start(transform, degrees, seconds);

        /// <summary>Leaps to a point of the world.</summary>
        public ValueTween JumpTo(Vector2 point, float height, float seconds, int count = 1) =>
            Start(new JumpTween(transform, Point, point, height, seconds, count));

        /// <summary>Follows a line through points of the world, beginning at the first.</summary>
        /// <param name="onPoint">Hears the number of each point when it is reached.</param>
        public ValueTween MoveAlong(ReadOnlySpan<Vector2> points, float seconds, Action<int>? onPoint = null) =>
            Start(new PathTween(transform, Point, points, seconds, onPoint));

        /// <summary>Pushes the size, which swings back to where it was.</summary>
        /// <param name="vibrato">Swings a second, to either side.</param>
        /// <param name="elasticity">How far it swings past its rest, from 0 to 1.</param>
        public ValueTween PunchScale(float strength, float seconds, float vibrato = 6, float elasticity = 0.6f) =>
            transform.PunchScale(new Vector2(strength), seconds, vibrato, elasticity);

        public ValueTween PunchScale(Vector2 strength, float seconds, float vibrato = 6, float elasticity = 0.6f) =>
            Start(new PunchTween(transform, Scale, new(strength, 0, 0), seconds, vibrato, elasticity));

        public ValueTween PunchRotation(float degrees, float seconds, float vibrato = 6, float elasticity = 0.6f) =>
            Start(new PunchTween(transform, Rotation, new(degrees, 0, 0, 0), seconds, vibrato, elasticity));

        public ValueTween PunchPosition(Vector2 strength, float seconds, float vibrato = 6, float elasticity = 0.6f) =>
            Start(new PunchTween(transform, LocalPoint, new(strength, 0, 0), seconds, vibrato, elasticity));

        /// <summary>Throws the place about, ever less.</summary>
        /// <param name="vibrato">Throws a second.</param>
        /// <param name="randomness">Degrees by which a throw may miss the opposite side.</param>
        public ValueTween ShakePosition(float strength, float seconds, float vibrato = 20, float randomness = 90) =>
            Start(new ShakeTween(transform, LocalPoint, strength, seconds, vibrato, Tweens.For(transform).AnyAngle(), randomness));

        public ValueTween ShakeRotation(float degrees, float seconds, float vibrato = 20, float randomness = 45) =>
            Start(new ShakeTween(transform, Rotation, degrees, seconds, vibrato, 0, randomness));

        /// <summary>Ends all tweens of this transform.</summary>
        public void KillTweens(bool complete = false) => Tweens.For(transform).Kill(transform, complete);
    }

    extension(UiRect rect)
    {
        /// <summary>Moves the anchored position.</summary>
        public ValueTween MoveAnchoredTo(Vector2 position, float seconds) => Anchored.Start(rect, position, seconds);

        public ValueTween MoveAnchoredXTo(float x, float seconds) => AnchoredX.Start(rect, x, seconds);

        public ValueTween MoveAnchoredYTo(float y, float seconds) => AnchoredY.Start(rect, y, seconds);

        /// <summary>Leaps with the anchored position.</summary>
        public ValueTween JumpAnchoredTo(Vector2 position, float height, float seconds, int count = 1) =>
            Start(new JumpTween(rect, Anchored, position, height, seconds, count));
    }

    private static T Start<T>(T tween) where T : Tween => Tweens.For(tween.Target).Start(tween);
}
