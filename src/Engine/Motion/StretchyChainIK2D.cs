using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Bends a chain of joints until its tip reaches a target: an arm, a hose. Each joint hangs below the one before it, and its picture
/// points along its own x axis. The chain can stretch, and something beside it can pull it into a bow.
/// </summary>
public sealed class StretchyChainIK2D(params Transform[] joints) : Component
{
    private const float Epsilon = 1e-6f;

    private readonly float[] _restLengths = new float[joints.Length - 1];
    private readonly float[] _solvedLengths = new float[joints.Length - 1];
    private readonly Vector2[] _solvedPositions = new Vector2[joints.Length];
    private readonly Vector2[] _baseLocalPositions = new Vector2[joints.Length];
    private readonly Vector2[] _baseLocalScales = new Vector2[joints.Length];
    private float _totalRestLength;

    /// <summary>Where the tip goes. Must not hang below a joint.</summary>
    public Transform? Target { get; set; }

    /// <summary>The chain bows towards it.</summary>
    public Transform? PullTarget { get; set; }

    public int Iterations { get; set => field = Math.Max(1, value); } = 16;

    /// <summary>So near is near enough, in world units.</summary>
    public float Tolerance { get; set => field = MathF.Max(0.0001f, value); } = 0.001f;

    /// <summary>How far the joints turn, from 0 to 1.</summary>
    public float Weight { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public float PullWeight { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Whether the chain is always as long as its way, or else as it was put together.</summary>
    public bool AllowStretch { get; set; } = true;

    /// <summary>World units that a bow adds to the length.</summary>
    public float ArcSlack { get; set => field = MathF.Max(0, value); } = 0.25f;

    /// <summary>The same as a share of the way to the target.</summary>
    public float ArcSlackRatio { get; set => field = MathF.Max(0, value); } = 0.15f;

    /// <summary>1 for a chain as long as it was put together.</summary>
    public float CurrentStretch { get; private set; } = 1;

    [MemberNotNullWhen(true, nameof(PullTarget))]
    private bool IsBowed => PullTarget != null && PullWeight > 0;

    protected override void OnEnabled()
    {
        _totalRestLength = 0;
        for (var i = 0; i < joints.Length; i++)
        {
            (_baseLocalPositions[i], _baseLocalScales[i]) = (joints[i].LocalPoint, joints[i].LocalScale);
            if (i > 0)
                _totalRestLength += _restLengths[i - 1] = MathF.Max(Epsilon, Vector2.Distance(joints[i - 1].Point, joints[i].Point));
        }
    }

    protected override void OnDisabled() => RestoreRestStretch();

    protected override void OnLateUpdate()
    {
        if (Target == null)
            return;
        if (IsDrivenByChain(Target) || IsDrivenByChain(PullTarget))
            throw new InvalidOperationException("The target of a chain can't hang on the chain itself.");

        RestoreRestStretch();
        if (Weight == 0)
            return;

        Solve();
        ApplySolvedPose();
    }

    private bool IsDrivenByChain(Transform? thing) => thing != null && thing.Object.IsBelow(joints[0].Object);

    private void RestoreRestStretch()
    {
        for (var i = 0; i < joints.Length; i++)
            (joints[i].LocalPoint, joints[i].LocalScale) = (_baseLocalPositions[i], _baseLocalScales[i]);
    }

    private void Solve()
    {
        var (root, target) = (joints[0].Point, Target!.Point);
        var distance = Vector2.Distance(root, target);
        var slack = IsBowed ? ArcSlack + distance * ArcSlackRatio : 0;
        CurrentStretch = AllowStretch ? (distance + slack) / _totalRestLength : 1;
        Stretch();

        var length = 0f;
        for (var i = 0; i < _solvedLengths.Length; i++)
            length += _solvedLengths[i] = AllowStretch ? MathF.Max(Epsilon, CurrentStretch * _totalRestLength / _solvedLengths.Length) : _restLengths[i];
        for (var i = 0; i < joints.Length; i++)
            _solvedPositions[i] = joints[i].Point;

        if (distance >= length - Tolerance)
        {
            var direction = distance > Epsilon ? (target - root) / distance : Vector2.UnitX;
            for (var i = 0; i < _solvedLengths.Length; i++)
                _solvedPositions[i + 1] = _solvedPositions[i] + direction * _solvedLengths[i];
            return;
        }

        for (var i = 0; i < Iterations; i++)
        {
            BackwardPass(target);
            ForwardPass(root);
            ApplyPullDirection(length);
            ForwardPass(root);
            BackwardPass(target);
            ForwardPass(root);
            if (Vector2.Distance(_solvedPositions[^1], target) <= Tolerance)
                return;
        }
    }

    /// <summary>Gives all segments the same length, from the root on: each stretches those after it as well.</summary>
    private void Stretch()
    {
        if (!AllowStretch)
            return;

        var length = CurrentStretch * _totalRestLength / _restLengths.Length;
        for (var i = 0; i < _restLengths.Length; i++)
        {
            var present = Vector2.Distance(joints[i].Point, joints[i + 1].Point);
            if (present > Epsilon)
                joints[i].LocalScale *= new Vector2(length / present, 1);
        }
    }

    private void BackwardPass(Vector2 tip)
    {
        _solvedPositions[^1] = tip;
        for (var i = _solvedPositions.Length - 2; i >= 0; i--)
            _solvedPositions[i] = _solvedPositions[i + 1] + Direct(_solvedPositions[i] - _solvedPositions[i + 1], -Vector2.UnitX) * _solvedLengths[i];
    }

    private void ForwardPass(Vector2 root)
    {
        _solvedPositions[0] = root;
        for (var i = 0; i < _solvedLengths.Length; i++)
            _solvedPositions[i + 1] = _solvedPositions[i] + Direct(_solvedPositions[i + 1] - _solvedPositions[i], Vector2.UnitX) * _solvedLengths[i];
    }

    /// <summary>Moves the inner joints to the side of the pull, into half a wave that is as high as the chain has slack.</summary>
    private void ApplyPullDirection(float chainLength)
    {
        var root = _solvedPositions[0];
        var way = _solvedPositions[^1] - root;
        var distance = way.Length();
        if (!IsBowed || distance <= Epsilon)
            return;

        var axis = way / distance;
        var side = PullTarget.Point - Project(PullTarget.Point);
        if (side.LengthSquared() <= Epsilon)
            return;

        side = Vector2.Normalize(side);
        var (slack, done) = (MathF.Max(0, chainLength - distance), 0f);
        for (var i = 1; i < _solvedPositions.Length - 1; i++)
        {
            done += _solvedLengths[i - 1];
            var foot = Project(_solvedPositions[i]);
            var height = MathF.Max(Vector2.Distance(_solvedPositions[i], foot), slack * MathF.Sin(Math.Clamp(done / chainLength, 0, 1) * MathF.PI) / 2);
            if (height > Epsilon)
                _solvedPositions[i] = Vector2.Lerp(_solvedPositions[i], foot + side * height, PullWeight);
        }

        Vector2 Project(Vector2 point) => root + axis * Vector2.Dot(axis, point - root);
    }

    // Turning a joint moves all after it, so each is looked at when those before it are done.
    private void ApplySolvedPose()
    {
        for (var i = 0; i < _solvedLengths.Length; i++)
        {
            var (present, wanted) = (joints[i + 1].Point - joints[i].Point, _solvedPositions[i + 1] - _solvedPositions[i]);
            if (present.LengthSquared() > Epsilon && wanted.LengthSquared() > Epsilon)
                joints[i].LocalRotation += Weight * MathF.IEEERemainder(Transform.Angle(wanted) - Transform.Angle(present), 360);
        }

        for (var i = 0; i < joints.Length; i++)
            joints[i].LocalScale = _baseLocalScales[i];
        Stretch();
    }

    private static Vector2 Direct(Vector2 way, Vector2 otherwise) => way.LengthSquared() > Epsilon ? Vector2.Normalize(way) : otherwise;
}
