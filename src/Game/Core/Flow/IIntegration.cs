using System.Diagnostics;

namespace TobHelper;

/// <summary>A step of the start. Even if it fails, the next one follows.</summary>
public abstract class IIntegration
{
    private const double LongestSeconds = 10;

    /// <summary>Whether the step succeeded.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>True seconds: those of the game stand still while a step works.</summary>
    public float Duration { get; private set; }

    public async Task Start()
    {
        var loop = GameLoop.Current;
        var watch = Stopwatch.StartNew();
        try
        {
            var work = OnStart();
            var isInTime = await Task.WhenAny(work, loop.Waits.UnscaledSeconds(LongestSeconds)) == work;
            IsAvailable = isInTime && await work;
            if (!isInTime)
                TobLogger.LogAlways($"{GetType().Name} timed out after {LongestSeconds} seconds.");
        }
        catch (Exception fault)
        {
            TobLogger.Exception(fault, $"{GetType().Name} failed");
        }

        Duration = (float)watch.Elapsed.TotalSeconds;
    }

    /// <summary>Does the work and tells whether it succeeded. An answer that comes too late is ignored.</summary>
    protected abstract Task<bool> OnStart();
}
