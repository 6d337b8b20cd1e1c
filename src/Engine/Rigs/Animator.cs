namespace Sproutmere.Engine;

/// <summary>
/// Plays the motions of the <see cref="Rig"/> on the same object. By itself the figure stands or walks;
/// after any other motion it goes back to that.
/// </summary>
public sealed class Animator : Component
{
    private const float BlendSeconds = 0.08f;

    private readonly List<string> _triggers = [];
    private float _blendedSeconds;
    private long? _firstFrame; // of the present motion
    private int _nextMoment;
    private bool _isOver;

    /// <summary>A blow lands or a shot leaves. It never comes when the motion was cut off before.</summary>
    public event Action? HitReached;

    /// <summary>A foot comes down.</summary>
    public event Action? Stepped;

    /// <summary>Any other moment, by name. It always comes: if the motion is cut off or the object goes, then at once.</summary>
    public event Action<string>? MomentReached;

    /// <summary>A motion that doesn't loop is over or was cut off. Comes once for each, with the name it was asked by.</summary>
    public event Action<string>? Ended;

    /// <summary>1 is the speed that the motions were made for, 0 freezes.</summary>
    public float Speed { get; set => field = Math.Max(0, value); } = 1;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>Walks where it would stand.</summary>
    public bool IsMoving { get; set; }

    /// <summary>The motion in which the figure stands: another one than "idle" after its shell broke, for example.</summary>
    public string Idle
    {
        get;
        set
        {
            field = value;
            if (IsAtEase)
                StartEase();
        }
    } = "idle";

    /// <summary>The name by which the present motion was asked for.</summary>
    public string? State { get; private set; }

    /// <summary>Seconds that the figure has moved. They begin anywhere, so that no two stand in step.</summary>
    internal float Age { get; private set; }

    internal Motion? Motion { get; private set; }
    internal float Seconds { get; private set; }
    internal Motion? Reaction { get; private set; }
    internal float ReactionSeconds { get; private set; }

    /// <summary>How much of the present motion is to be seen, against the pose before it.</summary>
    internal float Blend => Math.Min(1, _blendedSeconds / BlendSeconds);

    /// <summary>Whether a hit of the present motion is still to come.</summary>
    public bool WillHit
    {
        get
        {
            for (var i = _nextMoment; i < Motion?.Moments.Count; i++)
            {
                if (Motion.Moments[i].Name == Motion.Hit)
                    return true;
            }

            return false;
        }
    }

    private bool IsAtEase => State is "idle" or "walk";
    private Rig Rig => field ??= Object.Get<Rig>()!;

    /// <summary>Plays a motion as soon as the present one has had its last hit, so that no blow is lost.</summary>
    public void Trigger(string motion)
    {
        Need(motion);
        if (!_triggers.Contains(motion))
            _triggers.Add(motion);
    }

    public void ResetTriggers() => _triggers.Clear();

    /// <summary>Plays a motion from its start, now, whatever is going on or waiting.</summary>
    public void Play(string motion)
    {
        ResetTriggers();
        Switch(motion, Need(motion), 0);
        if (IsAtEase)
            IsMoving = State == "walk";
    }

    /// <summary>Plays a short motion on top of the present one, which goes on: a flinch must not cost the blow.</summary>
    public void React(string motion)
    {
        Reaction = Need(motion);
        ReactionSeconds = 0;
    }

    public bool Has(string motion) => Find(motion) != null;

    /// <summary>Seconds until another motion may follow this one, at speed 1. Nobody strikes faster, unless <see cref="Speed"/> grows.</summary>
    public float GetShortestSeconds(string motion) => Need(motion).Moments is [.., var last] ? last.Seconds : 0;

    protected override void OnCreated() => Age = Loop.Random.Range(0f, 10f);

    protected override void OnEnabled()
    {
        if (Motion == null && Rig.Character != null)
            StartEase();
    }

    protected override void OnUpdate()
    {
        var seconds = IsUnscaled ? Loop.Time.UnscaledDelta : Loop.Time.Delta;
        _blendedSeconds += seconds;
        seconds *= Speed;
        if (seconds == 0)
            return;

        Age += seconds;
        ReactionSeconds += seconds;
        if (ReactionSeconds >= Reaction?.Length)
            Reaction = null;
        Advance(seconds);
    }

    protected override void OnDisabled() => Stop();

    /// <summary>Forgets everything that was going on.</summary>
    internal void Stop()
    {
        ResetTriggers();
        Reaction = null;
        Switch(null, null, 0);
    }

    internal void StartEase()
    {
        var state = IsMoving ? "walk" : "idle";
        var motion = Need(state);
        Switch(state, motion, Age % motion.Length);
    }

    // Every call on the way may play another motion, freeze the figure or take it away.
    private void Advance(float seconds)
    {
        while (IsActive && Speed > 0 && Motion != null)
        {
            StartWaiting();
            var moments = Motion.Moments;
            var stop = _nextMoment < moments.Count ? moments[_nextMoment].Seconds : Motion.Length;
            if (_isOver || Seconds + seconds < stop)
            {
                Seconds += seconds;
                return;
            }

            seconds -= stop - Seconds;
            Seconds = stop;
            if (_nextMoment < moments.Count)
                Reach(moments[_nextMoment++]);
            else
                Finish();
        }
    }

    private void StartWaiting()
    {
        var mayCutIn = Motion!.Loops || _isOver || !Motion.Stays && _nextMoment == Motion.Moments.Count;
        if (_triggers.Count > 0 && mayCutIn)
        {
            var state = _triggers[0];
            _triggers.RemoveAt(0);
            Switch(state, Need(state), 0);
        }
        else if (State == (IsMoving ? "idle" : "walk"))
            StartEase();
    }

    private void Reach(Moment moment)
    {
        if (moment.Name == Motion.Hit)
            HitReached?.Invoke();
        else if (moment.Name == Motion.Step)
            Stepped?.Invoke();
        else
            MomentReached?.Invoke(moment.Name);
    }

    private void Finish()
    {
        if (Motion!.Loops)
        {
            Seconds = 0;
            _nextMoment = 0;
        }
        else if (Motion.Stays)
        {
            _isOver = true;
            Ended?.Invoke(State!);
        }
        else
            StartEase();
    }

    private void Switch(string? state, Motion? motion, float seconds)
    {
        var (oldState, old, next, isOver) = (State, Motion, _nextMoment, _isOver);
        if (old == null)
            _blendedSeconds = BlendSeconds;
        else if (_firstFrame < Loop?.Time.Frame) // nobody has seen a motion that began in this frame: it leaves no trace
        {
            Rig.KeepPose();
            _blendedSeconds = 0;
        }

        _firstFrame = Loop?.Time.Frame;
        (State, Motion, Seconds, _isOver) = (state, motion, seconds, false);
        _nextMoment = 0;
        while (_nextMoment < motion?.Moments.Count && motion.Moments[_nextMoment].Seconds < seconds)
            _nextMoment++;
        if (old == null || old.Loops || isOver)
            return;

        for (; next < old.Moments.Count; next++)
        {
            if (old.Moments[next].Name is not (Motion.Hit or Motion.Step))
                Reach(old.Moments[next]);
        }

        Ended?.Invoke(oldState!);
    }

    private Motion? Find(string motion) => Rig.Character.MotionFor(motion == "idle" ? Idle : motion);

    private Motion Need(string motion) =>
        Find(motion) ?? throw new KeyNotFoundException($"The character \"{Rig.Character.Name}\" has no motion \"{motion}\".");
}
