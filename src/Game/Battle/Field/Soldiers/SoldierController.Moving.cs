namespace Sproutmere;

/// <summary>How a fighter moves among the others, and what stops it.</summary>
partial class SoldierController
{
    private const float Nimbleness = 9; // how quickly it gets to another speed; higher is quicker
    private const float ElbowRoom = 12; // how quickly fighters that overlap move apart; higher is quicker

    private const float Slimness = 0.8f; // more distance in depth, so that nobody hides the one behind
    private const float OrdinaryRadius = 0.55f; // world units
    private const float ArmsLength = 0.5f; // world units beyond its radius

    // How it goes round friends in its way
    private const float Foresight = 3.5f; // world units ahead
    private const float Berth = 1.1f; // world units to each side of its way
    private const float WidestTurn = 75; // degrees
    private const float Stubbornness = 1; // friends more than on the other side, until it changes its mind

    // Where a fighter would hide a plant, in world units from its foot
    private const float PlantRoom = 1; // to each side
    private const float PlantHeight = 1.6f; // in front of it
    private const float PlantBehind = 0.2f;
    private const float PlantPush = 0.3f; // how firmly fighters leave that place

    private const float FlipDistanceThreshold = 0.5f; // world units
    private const float FlipCooldown = 0.5f; // seconds
    private const float FlipMinDuration = 0.15f;
    private const float FlipMaxDuration = 0.35f;

    private const float LeapHeight = 0.8f; // world units
    private const float LeapSeconds = 0.15f;

    private Vector2 _velocity;
    private Vector2 _wantedVelocity;
    private double _flipTime;
    private float _leapSeconds; // left of a knockback
    private Vector2 _leapStart;
    private Vector2 _leapEnd;
    private float _detourSide; // 1 for the left of its way, -1 for the right, 0 while the way is free
    private float _stunSeconds; // left
    private Particles _stunParticles;
    private bool _isFrozen;

    public UnitAreaState UnitAreaState { get; private set; }

    /// <summary>Half the width of its shadow, in world units.</summary>
    public float Radius { get; private set; }

    public bool IsStunned => _stunSeconds > 0;

    /// <summary>How fast it walks to its target, in world units a second.</summary>
    protected virtual float Pace => Stats.GetCurrentValue(StatType.MoveSpeed);

    /// <summary>How far up the field it goes.</summary>
    protected virtual float HighestPlace => float.MaxValue;

    private bool IsWalking => _wantedVelocity != Vector2.Zero;

    /// <summary>Whether it can move and fight.</summary>
    private bool IsFree => _isActivated && !_field.IsPaused && !_isFrozen && !IsStunned && _leapSeconds <= 0;

    /// <summary>Throws it away from a point, unless it would land outside the play area.</summary>
    public void Knockback(Vector2 origin, float strength)
    {
        var way = Transform.Point - origin;
        var end = Transform.Point + (way.Length() < 1e-5f ? Vector2.Zero : Vector2.Normalize(way) * strength);
        if (HealthTarget.IsDead || !_field.PlayArea.Contains(end))
            return;

        HoldPosition();
        (_leapSeconds, _leapStart, _leapEnd) = (LeapSeconds, Transform.Point, end);
    }

    /// <param name="duration">Seconds of real time, even if the game runs faster.</param>
    public void Stun(float duration)
    {
        if (HealthTarget.IsDead)
            return;

        _stunSeconds = duration;
        HoldPosition();
        Animator.Play("idle"); // cancels its attack
        Figure.Rig.Mood = "hurt";
        (_stunParticles ??= Figure.AddParticles("stunned")).Play();
        Special?.OnStunned();
    }

    public void SetFrozen(bool isFrozen)
    {
        if (isFrozen && HealthTarget.IsDead)
            return;

        _isFrozen = isFrozen;
        UpdateAnimator();
        if (isFrozen)
            HoldPosition();
    }

    /// <summary>Takes it out of the fight for a while: it doesn't act, and can't be attacked or damaged.</summary>
    public void SetLock(bool state)
    {
        _isActivated = !state;
        HealthTarget.IsTargetable = !state;
        HealthTarget.SetImmune(state);
        HoldPosition();
    }

    protected virtual void OnEnteredPlayArea() { }

    /// <summary>Called with each step of its walk.</summary>
    protected virtual void TriggerStep() { }

    protected void MoveToTarget() => Move(_currentTarget.Transform.Point);

    protected void Move(Vector2 position)
    {
        var way = position - Transform.Point;
        if (way.Length() > 1e-5f)
            Walk(GoRound(Vector2.Normalize(way), way.Length()), Pace);
    }

    /// <param name="speed">World units a second.</param>
    protected void Walk(Vector2 direction, float speed)
    {
        _wantedVelocity = direction * speed;
        Animator.IsMoving = true;
        _attackDelayInterval.Update();
    }

    /// <summary>Turns away from friends who stand in the way, to where fewer of them are: so a full front grows wider, not deeper.</summary>
    private Vector2 GoRound(Vector2 heading, float distance)
    {
        if (Boss())
            return heading;

        var (left, right, point) = (0f, 0f, Transform.Point);
        var (side, foresight) = (new Vector2(-heading.Y, heading.X), MathF.Min(distance, Foresight));
        var others = TargetingManager.Soldiers;
        for (var i = 0; i < others.Count; i++)
        {
            var other = others[i];
            if (other.Layer != HealthTarget.Layer || other.IsDead)
                continue;

            var way = other.Transform.Point - point;
            var (ahead, aside) = (Vector2.Dot(way, heading), Vector2.Dot(way, side));
            if (ahead <= 0 || ahead > foresight || MathF.Abs(aside) > Berth)
                continue;

            var weight = 1 - MathF.Abs(aside) / Berth;
            if (aside > 0)
                left += weight;
            else
                right += weight;
        }

        if (left + right == 0)
            _detourSide = 0;
        else if (_detourSide == 0 || _detourSide * (left - right) > Stubbornness)
            _detourSide = left > right || left == right && Transform.Point.X > 0 == heading.Y > 0 ? -1 : 1;
        var turn = _detourSide * MathF.Min(1, left + right) * WidestTurn * MathF.PI / 180;
        return heading * MathF.Cos(turn) + side * MathF.Sin(turn);
    }

    /// <summary>Charges towards a point, at full speed from the start.</summary>
    /// <param name="speed">World units a second.</param>
    internal void Rush(Vector2 point, float speed)
    {
        var way = point - Transform.Point;
        if (way.Length() > 1e-5f)
            _velocity = _wantedVelocity = Vector2.Normalize(way) * speed;
        Animator.IsMoving = true;
    }

    internal void HoldPosition()
    {
        _velocity = _wantedVelocity = Vector2.Zero;
        Animator.IsMoving = false;
    }

    /// <summary>Turns towards its target, but not too often.</summary>
    private void LookUpdate()
    {
        var way = _currentTarget.Transform.Point.X - Transform.Point.X;
        if (MathF.Abs(way) <= FlipDistanceThreshold || MathF.Sign(way) == Figure.Side)
            return;

        // At random moments and speeds, so that a group doesn't turn as one.
        var now = Loop.Time.Seconds;
        if (_flipTime < now - FlipCooldown)
            _flipTime = now + Loop.Random.Range(0, FlipCooldown);
        else if (_flipTime <= now)
            Figure.Turn(MathF.Sign(way), Loop.Random.Range(FlipMinDuration, FlipMaxDuration));
    }

    protected sealed override void OnPhysicsStep()
    {
        if (IsFree)
            Think();
    }

    protected sealed override void OnUpdate()
    {
        if (HealthTarget.IsDead)
            return;

        if (_stunSeconds > 0 && (_stunSeconds -= Loop.Time.UnscaledDelta) <= 0)
            EndStun();
        if (_leapSeconds > 0)
            Leap();
        else if (!_field.IsPaused && !_isFrozen)
            Advance(Loop.Time.Delta);
        UpdateArea();
        Figure.Aim = IsFree && !IsWalking && HasValidTarget(_currentTarget) ? _currentTarget.Centre : null;
        if (!_field.IsPaused)
            Special?.Advance();
    }

    private void Advance(float seconds)
    {
        _velocity += (_wantedVelocity - _velocity) * MathF.Min(1, Nimbleness * seconds);
        StandAt(Transform.Point + _velocity * seconds + FindPush() * MathF.Min(1, ElbowRoom * seconds));
    }

    // Nobody is cut off by the edge of the screen.
    private void StandAt(Vector2 point)
    {
        var room = _field.PlayArea.Width / 2 - Radius - ArmsLength;
        var middle = _field.PlayArea.Centre.X;
        Transform.Point = new(Math.Clamp(point.X, middle - room, middle + room), MathF.Min(point.Y, HighestPlace));
    }

    // Keeps fighters from overlapping. Those who walk give way to those who stand, and small ones to large ones. They also walk
    // around others in their way, so that a crowd surrounds its enemies instead of pushing the front row. A boss only gives way
    // to bosses, because an army would push it off the field.
    private Vector2 FindPush()
    {
        var (push, point, isWalking, isBoss) = (Vector2.Zero, Transform.Point, IsWalking, Boss());
        var (friendRoom, foeRoom) = (FriendRoom, _field.Settings.FoeRoom);
        var others = TargetingManager.Soldiers;
        for (var i = 0; i < others.Count; i++)
        {
            var target = others[i];
            if (target.Soldier is not { } other || other == this || target.IsDead || isBoss && !other.Boss())
                continue;

            var way = point - other.Transform.Point;
            way.Y *= Slimness;
            var room = (Radius + other.Radius) * (target.Layer == HealthTarget.Layer ? friendRoom : foeRoom);
            if (way.LengthSquared() >= room * room)
                continue;

            var distance = way.Length();
            var away = distance > 0.01f ? way / distance : Loop.Random.OnCircle();
            var share = isWalking == other.IsWalking ? 0.5f : isWalking ? 0.9f : 0.1f;
            var weight = Radius * Radius / (other.Radius * other.Radius);
            push += (away + FindDetour(away)) * (room - distance) * share * 2 / (1 + weight);
        }

        return push + FindWayPastPlants();
    }

    // Fighters pass beside plants instead of in front of them.
    private Vector2 FindWayPastPlants()
    {
        var (push, point) = (0f, Transform.Point);
        var plants = TargetingManager.Others;
        for (var i = 0; i < plants.Count; i++)
        {
            if (plants[i].Kind != TargetKind.Plant || plants[i].IsDead)
                continue;

            var way = point - plants[i].Transform.Point;
            var room = PlantRoom - MathF.Abs(way.X);
            if (room > 0 && way.Y < PlantBehind && way.Y > -PlantHeight)
                push += way.X < 0 ? -room : room;
        }

        return new(push * PlantPush, 0);
    }

    /// <summary>A push to the side, to walk around others. It is strongest for those straight ahead.</summary>
    private Vector2 FindDetour(Vector2 away)
    {
        if (!IsWalking)
            return Vector2.Zero;

        var heading = Vector2.Normalize(_wantedVelocity);
        var side = new Vector2(-heading.Y, heading.X);
        return side * (MathF.Max(0, -Vector2.Dot(away, heading)) * (Vector2.Dot(away, side) < 0 ? -1 : 1));
    }

    private void Leap()
    {
        _leapSeconds -= Loop.Time.Delta;
        var share = Math.Clamp(1 - _leapSeconds / LeapSeconds, 0, 1);
        StandAt(Vector2.Lerp(_leapStart, _leapEnd, share));
        Figure.Rig.Height = 4 * share * (1 - share) * LeapHeight / BattleField.FigureScale;
    }

    private void UpdateArea()
    {
        var point = Transform.Point;
        var before = UnitAreaState;
        UnitAreaState = _field.PlayArea.Contains(point) ? UnitAreaState.WithinBounds : UnitAreaState.OutOfBounds;
        if (UnitAreaState == UnitAreaState.WithinBounds && before != UnitAreaState.WithinBounds)
            OnEnteredPlayArea();
        if (_field.IsLost(point))
            HealthTarget.ForceDamage(float.MaxValue);
    }

    private void UpdateAnimator() => Animator.Speed = _isFrozen || _field.IsPaused ? 0 : Boss() && HealthTarget.IsDead ? BossFallSpeed : 1;

    private void EndStun()
    {
        _stunSeconds = 0;
        _stunParticles?.Clear();
        Figure.Rig.Mood = null;
    }

    private void ResetMovement()
    {
        HoldPosition();
        (_leapSeconds, _isFrozen, _flipTime, _detourSide, UnitAreaState) = (0, false, 0, 0, UnitAreaState.Undefined);
        HealthTarget.IsTargetable = true;
    }

    private void MeasureBody()
    {
        Radius = Figure.Radius;
        HealthTarget.Bulk = MathF.Max(0, Radius - OrdinaryRadius);
    }
}

public enum UnitAreaState
{
    Undefined = 0,
    OutOfBounds = 1,
    WithinBounds = 2,
}
