using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Follows a line through points, at an even pace however far they are apart.</summary>
internal sealed class PathTween : ValueTween
{
    private const int StepsOfACurve = 12; // between two points

    private readonly Vector2[] _line;
    private readonly float[] _distances; // from the start of the line to each step on it
    private readonly int _stepsBetweenPoints;
    private readonly Action<int> _onPoint;
    private float _travelled;
    private int _nextPoint;

    /// <param name="onPoint">Hears the number of each point when it is reached, 0 at the start of each loop.</param>
    public PathTween(object target, TweenProperty property, ReadOnlySpan<Vector2> points, float seconds, bool curved, Action<int> onPoint)
        : base(target, property, new(points[^1], 0, 0), seconds)
    {
        _stepsBetweenPoints = curved ? StepsOfACurve : 1;
        _line = curved ? Curve(points) : points.ToArray();
        _distances = new float[_line.Length];
        for (var i = 1; i < _line.Length; i++)
            _distances[i] = _distances[i - 1] + Vector2.Distance(_line[i - 1], _line[i]);
        _onPoint = onPoint;
    }

    private protected override float Distance => _distances[^1];

    private protected override void BeginLoop() => _nextPoint = 0;

    private protected override void Advance(double seconds)
    {
        base.Advance(seconds);
        while (_onPoint != null && IsRunning && _nextPoint * _stepsBetweenPoints < _line.Length
            && _distances[_nextPoint * _stepsBetweenPoints] <= _travelled)
            _onPoint(_nextPoint++);
    }

    private protected override Vector4 ValueAt(float share)
    {
        _travelled = Math.Clamp(share, 0, 1) * Distance;
        var step = 1;
        while (step < _line.Length - 1 && _distances[step] < _travelled)
            step++;
        if (step == _line.Length || _distances[step] == _distances[step - 1])
            return new(_line[^1], 0, 0);

        var way = (_travelled - _distances[step - 1]) / (_distances[step] - _distances[step - 1]);
        return new(Vector2.Lerp(_line[step - 1], _line[step], way), 0, 0);
    }

    // Passes each point in the direction from the one before to the one after it.
    private static Vector2[] Curve(ReadOnlySpan<Vector2> points)
    {
        var line = new Vector2[(points.Length - 1) * StepsOfACurve + 1];
        for (var i = 0; i < line.Length; i++)
        {
            var point = Math.Min(i / StepsOfACurve, points.Length - 2);
            var way = i / (float)StepsOfACurve - point;
            var (from, to) = (points[point], points[point + 1]);
            var leaving = (to - points[Math.Max(0, point - 1)]) / 2;
            var arriving = (points[Math.Min(points.Length - 1, point + 2)] - from) / 2;
            var (square, cube) = (way * way, way * way * way);
            line[i] = from * (2 * cube - 3 * square + 1) + to * (3 * square - 2 * cube)
                + leaving * (cube - 2 * square + way) + arriving * (cube - square);
        }

        return line;
    }
}
