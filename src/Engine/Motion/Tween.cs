namespace Sproutmere.Engine;

/// <summary>What follows the end of a loop.</summary>
public enum LoopType
{
    Restart,
    /// <summary>The same way back; two loops are there and back.</summary>
    Yoyo,
    /// <summary>The same way once more, from where the last loop ended.</summary>
    Incremental,
}

/// <summary>
/// Something that runs over time. It starts with the next step of the game, never inside the call that made it, and is over
/// when it has arrived, when it is killed or when its target is gone. What is over stays over: killing it does nothing.
/// </summary>
public abstract class Tween
{
    /// <summary>Where a loop stands that has not begun.</summary>
    private protected const double Before = -1;

    // Finite, so that sums and differences of it stay numbers.
    private const double Forever = 1e8;

    // An endless loop without any length would never leave its frame.
    private const double ShortestEndlessLoop = 1 / 60.0;

    private double _time; // since the start, with the delay
    private bool _begun;
    private bool _arrived;
    private bool _ended;
    private TaskCompletionSource? _awaited;

    private protected Tween(object? target)
    {
        Target = target;
        Owner = Tweens.OwnerOf(target);
    }

    public bool IsRunning => !_arrived && !_ended;

    /// <summary>
    /// Lets a routine wait: <c>await tween.Task</c>. It is cancelled when the tween ends before it has arrived.
    /// The tween itself can't be awaited, or every routine would have to await every tween that it starts.
    /// </summary>
    public Task Task
    {
        get
        {
            if (_awaited == null)
            {
                _awaited = new();
                if (_ended)
                    Release();
            }

            return _awaited.Task;
        }
    }

    internal object? Target { get; }
    internal SceneObject? Owner { get; }

    /// <summary>True when a sequence plays this tween.</summary>
    internal bool IsPart { get; set; }

    internal bool IsUnscaled { get; private protected set; }

    /// <summary>Seconds from the start to the end, with delay and all loops.</summary>
    internal double Total => DelaySeconds + (IsEndless ? Forever : LoopCount * Length);

    /// <summary>Seconds of one loop.</summary>
    private protected double Length { get; set; }

    private protected double DelaySeconds { get; set; }
    private protected int LoopCount { get; set; } = 1;
    private protected LoopType LoopType { get; set; }
    private protected int LoopIndex { get; private set; }

    /// <summary>How often the owner had been switched off when the tween was told to end with that.</summary>
    private protected int? TimesDisabled { get; set; }

    private protected Action? Started { get; set; }
    private protected Action? Updated { get; set; }
    private protected Action? Looped { get; set; }
    private protected Action? Completed { get; set; }
    private protected Action? Killed { get; set; }
    private protected Action? Ended { get; set; }

    private bool IsEndless => LoopCount == int.MaxValue;
    private double LoopLength => IsEndless ? Math.Max(Length, ShortestEndlessLoop) : Length;
    private bool IsWayBack => LoopType == LoopType.Yoyo && LoopIndex % 2 == 1;

    private bool IsTargetGone => Owner is { IsDestroyed: true };

    /// <summary>Ends the tween where it stands.</summary>
    public void Kill()
    {
        if (IsRunning)
            End();
    }

    /// <summary>Plays the rest at once, with its callbacks. An endless tween finishes its loop and never calls <c>Then</c>.</summary>
    public void Complete() => Play(Total);

    internal void Step(double seconds, bool standsStill)
    {
        if (IsTargetGone || TimesDisabled < Owner?.TimesDisabled)
            End();
        else if (!standsStill)
            Play(_time + seconds);
    }

    /// <summary>Plays on to a moment after the start, with all callbacks on the way. Any of them may kill or complete the tween.</summary>
    internal void Play(double time)
    {
        if (!IsRunning)
            return;
        if (IsTargetGone)
        {
            End();
            return;
        }

        _time = time;
        if (!IsReached(DelaySeconds, time))
            return;
        if (!_begun)
        {
            _begun = true;
            Begin();
            Started?.Invoke();
            if (!IsRunning)
                return;
        }

        var (loop, seconds) = Locate(time);
        while (LoopIndex < loop)
        {
            PlayLoop(LoopLength);
            if (IsRunning)
                Looped?.Invoke();
            if (!IsRunning)
                return;

            LoopIndex++;
            if (!IsWayBack)
                BeginLoop();
        }

        PlayLoop(seconds);
        if (IsRunning)
            Updated?.Invoke();
        if (IsRunning && IsReached(Total, time))
            Arrive();
    }

    /// <summary>Shows a moment without callbacks: a sequence on its way back.</summary>
    internal void Show(double time)
    {
        if (_ended || IsTargetGone || !_begun || time == _time)
            return;

        (LoopIndex, var seconds) = Locate(time);
        _time = time;
        _arrived = IsReached(Total, time);
        Place(IsWayBack ? LoopLength - seconds : seconds);
    }

    /// <summary>Goes back to before the start, without callbacks.</summary>
    internal void Rewind()
    {
        if (_ended || IsTargetGone || !_begun || _time == 0 && !_arrived)
            return;

        ForgetProgress();
        Place(Before);
    }

    /// <summary>Makes the tween go its way once more, from wherever its target stands then.</summary>
    internal virtual void Renew()
    {
        ForgetProgress();
        _begun = false;
    }

    /// <summary>The tween is over for good.</summary>
    internal virtual void End()
    {
        if (_ended)
            return;

        _ended = true;
        if (!_arrived)
            Killed?.Invoke();
        Ended?.Invoke();
        if (_awaited != null)
            Release();
    }

    /// <summary>Frame times add up to a moment only roughly.</summary>
    private protected static bool IsReached(double moment, double time) => time > moment - 1e-6;

    /// <summary>Looks at where the target stands.</summary>
    private protected virtual void Begin() { }

    /// <summary>Comes before each further loop that goes forward.</summary>
    private protected virtual void BeginLoop() { }

    /// <summary>Plays a loop up to this many seconds after its start.</summary>
    private protected virtual void Advance(double seconds) => Place(seconds);

    /// <summary>Shows a loop as it is this many seconds after its start. No callbacks run.</summary>
    private protected abstract void Place(double seconds);

    private void PlayLoop(double seconds)
    {
        if (IsWayBack)
            Place(LoopLength - seconds);
        else
            Advance(seconds);
    }

    private void Arrive()
    {
        _arrived = true;
        try
        {
            Looped?.Invoke();
            if (!IsEndless)
                Completed?.Invoke();
        }
        finally
        {
            if (!IsPart)
                End();
        }
    }

    // At the end of time an endless tween finishes the loop it is in; there and back belong together.
    private (int Loop, double Seconds) Locate(double time)
    {
        if (IsReached(Total, time))
            return (!IsEndless ? LoopCount - 1 : LoopType == LoopType.Yoyo ? LoopIndex | 1 : LoopIndex, LoopLength);

        var played = Math.Max(0, time - DelaySeconds);
        var loop = (int)(played / LoopLength);
        if (IsReached((loop + 1) * LoopLength, played))
            loop++;
        return (loop, Math.Max(0, played - loop * LoopLength));
    }

    private void ForgetProgress()
    {
        _time = 0;
        LoopIndex = 0;
        _arrived = false;
    }

    private void Release()
    {
        if (_arrived)
            _awaited!.TrySetResult();
        else
            _awaited!.TrySetCanceled();
    }
}
