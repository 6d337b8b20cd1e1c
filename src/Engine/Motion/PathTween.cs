using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Follows a line through points, at an even pace however far they are apart.</summary>
internal sealed class PathTween : ValueTween
{
    private readonly Vector2[] _line;
    private readonly float[] _distances; // from the start of the line to each point
    private readonly Action<int>? _onPoint;
    private float _travelled;
    private int _nextPoint;

    /// <param name="onPoint">Hears the number of each point when it is reached, 0 at the start of each loop.</param>
    public PathTween(object target, TweenProperty property, ReadOnlySpan<Vector2> points, float seconds, Action<int>? onPoint)
        : base(target, property, new(points[^1], 0, 0), seconds)
    {
        _line = points.ToArray();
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
        while (_onPoint != null && IsRunning && _nextPoint < _line.Length && _distances[_nextPoint] <= _travelled)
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
}
