namespace Sproutmere;

/// <summary>How a fighter walks among the others, and what keeps it from walking.</summary>
partial class SoldierController
{
    private const float Nimbleness = 9; // how much of the way to another speed it makes in a second
    private const float ElbowRoom = 12; // how much of an overlap two fighters undo in a second

    private const float Slimness = 0.8f; // fighters are taller than wide, and shall not hide each other
    private const float OrdinaryRadius = 0.55f; // world units
    private const float FriendRoom = 1.15f; // of their ground: figures are wider than their feet
    private const float FoeRoom = 0.7f; // foes come nearer than friends: blows have to reach

    private const float FLIP_DISTANCE_THRESHOLD = 0.5f; // world units
    private const float FLIP_COOLDOWN = 0.5f; // seconds
    private const float FLIP_MIN_DURATION = 0.15f;
    private const float FLIP_MAX_DURATION = 0.35f;

    private const float LeapHeight = 0.8f; // world units
    private const float LeapSeconds = 0.15f;

    private Vector2 _velocity;
    private Vector2 _wantedVelocity;
    private double _flipTime;
    private float _leapSeconds; // left of being knocked back
    private Vector2 _leapStart;
    private Vector2 _leapEnd;
    private float _stunSeconds; // left
    private Particles _stunParticles;
    private bool _isFrozen;

    public UnitAreaState UnitAreaState { get; private set; }

    /// <summary>Half the width of the ground it stands on, in world units.</summary>
    public float Radius { get; private set; }

    public bool IsStunned => _stunSeconds > 0;

    private bool IsWalking => _wantedVelocity != Vector2.Zero;

    /// <summary>Whether it can move and fight at all.</summary>
    private bool IsFree => _isActivated && !_isGameplayPaused && !_isFrozen && !IsStunned && _leapSeconds <= 0;

    /// <summary>Throws it away from a point. Nobody is thrown out of the play area.</summary>
    public void Knockback(Vector2 origin, float strength)
    {
        var way = Transform.Point - origin;
        var end = Transform.Point + (way.Length() < 1e-5f ? Vector2.Zero : Vector2.Normalize(way) * strength);
        if (HealthTarget.IsDead || !_field.PlayArea.Contains(end))
            return;

        HoldPosition();
        (_leapSeconds, _leapStart, _leapEnd) = (LeapSeconds, Transform.Point, end);
    }

    /// <param name="duration">Seconds as the player feels them, however fast the game runs.</param>
    public void Stun(float duration)
    {
        if (HealthTarget.IsDead)
            return;

        _stunSeconds = duration;
        HoldPosition();
        Animator.Play("idle"); // the blow is lost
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

    /// <summary>Takes it out of the fight without it leaving: nobody can hurt it or push it.</summary>
    public void SetLock(bool state)
    {
        _isActivated = !state;
        HealthTarget.IsTargetable = !state;
        HealthTarget.SetImmune(state);
        HoldPosition();
    }

    protected virtual void OnEnteredPlayArea() { }

    /// <summary>A foot comes down.</summary>
    protected virtual void TriggerStep() { }

    protected void MoveToTarget() => Move(_currentTarget.Transform.Point);

    protected void Move(Vector2 position)
    {
        var way = position - Transform.Point;
        if (way.Length() > 1e-5f)
            Walk(Vector2.Normalize(way), Stats.GetCurrentValue(StatType.MoveSpeed));
    }

    /// <param name="speed">World units a second.</param>
    protected void Walk(Vector2 direction, float speed)
    {
        _wantedVelocity = direction * speed;
        Animator.IsMoving = true;
        _attackDelayInterval.Update();
    }

    /// <summary>Storms at a point, faster than anybody walks.</summary>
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

    /// <summary>Turns to its target now and then, not like a weathercock.</summary>
    private void LookUpdate()
    {
        var way = _currentTarget.Transform.Point.X - Transform.Point.X;
        if (MathF.Abs(way) <= FLIP_DISTANCE_THRESHOLD || MathF.Sign(way) == Figure.Side)
            return;

        // Each at its own moment and speed.
        var now = Loop.Time.Seconds;
        if (_flipTime < now - FLIP_COOLDOWN)
            _flipTime = now + Loop.Random.Range(0, FLIP_COOLDOWN);
        else if (_flipTime <= now)
            Figure.Turn(MathF.Sign(way), Loop.Random.Range(FLIP_MIN_DURATION, FLIP_MAX_DURATION));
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
        else if (!_isGameplayPaused && !_isFrozen)
            Advance(Loop.Time.Delta);
        UpdateArea();
        Figure.Aim = IsFree && !IsWalking && HasValidTarget(_currentTarget) ? _currentTarget.Centre : null;
        if (!_isGameplayPaused)
            Special?.Advance();
    }

    private void Advance(float seconds)
    {
        _velocity += (_wantedVelocity - _velocity) * MathF.Min(1, Nimbleness * seconds);
        var point = Transform.Point + _velocity * seconds + FindPush() * MathF.Min(1, ElbowRoom * seconds);
        var (left, right) = (_field.PlayArea.X + Radius, _field.PlayArea.Right - Radius);
        Transform.Point = point with { X = Math.Clamp(point.X, left, right) }; // all can be seen as a whole
    }

    // Nobody stands where somebody else does. Who walks makes way for who stands, and small ones for large ones. Whoever is in
    // the way is walked round: a crowd surrounds its foes, and doesn't jostle those who fight. A boss gives way to nobody but a
    // boss: a whole army would shove it off the field.
    private Vector2 FindPush()
    {
        var (push, point, isWalking) = (Vector2.Zero, Transform.Point, IsWalking);
        var others = TargetingManager.Soldiers;
        for (var i = 0; i < others.Count; i++)
        {
            var other = others[i].Soldier;
            if (other == this || others[i].IsDead || Boss() && !other.Boss())
                continue;

            var way = point - other.Transform.Point;
            way.Y *= Slimness;
            var room = (Radius + other.Radius) * (others[i].Layer == HealthTarget.Layer ? FriendRoom : FoeRoom);
            if (way.LengthSquared() >= room * room)
                continue;

            var distance = way.Length();
            var away = distance > 0.01f ? way / distance : Loop.Random.OnCircle();
            var share = isWalking == other.IsWalking ? 0.5f : isWalking ? 0.9f : 0.1f;
            var weight = Radius * Radius / (other.Radius * other.Radius);
            push += (away + FindDetour(away)) * (room - distance) * share * 2 / (1 + weight);
        }

        return push;
    }

    /// <summary>Sideways, the more the one whom it keeps away from stands in its way.</summary>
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
        Transform.Point = Vector2.Lerp(_leapStart, _leapEnd, share);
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

    private void UpdateAnimator() => Animator.Speed = _isFrozen || _isGameplayPaused ? 0 : 1;

    private void EndStun()
    {
        _stunSeconds = 0;
        _stunParticles?.Clear();
        Figure.Rig.Mood = null;
    }

    private void ResetMovement()
    {
        HoldPosition();
        (_leapSeconds, _isFrozen, _flipTime, UnitAreaState) = (0, false, 0, UnitAreaState.Undefined);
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
