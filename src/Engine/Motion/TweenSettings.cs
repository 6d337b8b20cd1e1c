namespace Sproutmere.Engine;

/// <summary>What can be said about every kind of tween. Each call returns the tween, so they chain.</summary>
public abstract class Tween<T> : Tween where T : Tween<T>
{
    private protected Tween(object? target) : base(target) { }

    private T Self => (T)this;

    /// <summary>Waits before the first loop. The target's place counts when the wait is over.</summary>
    public T Delay(float seconds)
    {
        DelaySeconds = seconds;
        return Self;
    }

    /// <summary>Plays several loops; a negative number never ends.</summary>
    public T Loops(int count, LoopType type = LoopType.Restart)
    {
        LoopCount = count < 0 ? int.MaxValue : Math.Max(1, count);
        LoopType = type;
        return Self;
    }

    /// <summary>Runs in the player's time, also while the game is paused. Parts of a sequence follow the sequence.</summary>
    public T Unscaled()
    {
        IsUnscaled = true;
        return Self;
    }

    /// <summary>
    /// Ends the tween when its object is switched off, not only when it is destroyed. Parts of a sequence follow the sequence.
    /// </summary>
    public T WhileActive()
    {
        TimesDisabled = Owner?.TimesDisabled;
        return Self;
    }

    /// <summary>When the delay is over.</summary>
    public T OnStart(Action call)
    {
        Started += call;
        return Self;
    }

    /// <summary>After each step.</summary>
    public T OnUpdate(Action call)
    {
        Updated += call;
        return Self;
    }

    /// <summary>At the end of each loop.</summary>
    public T OnLoop(Action call)
    {
        Looped += call;
        return Self;
    }

    /// <summary>When the tween has arrived.</summary>
    public T Then(Action call)
    {
        Completed += call;
        return Self;
    }

    /// <summary>When the tween ends before it has arrived.</summary>
    public T OnKill(Action call)
    {
        Killed += call;
        return Self;
    }

    /// <summary>When the tween is over, whichever way it ended.</summary>
    public T Finally(Action call)
    {
        Ended += call;
        return Self;
    }
}
