namespace TobHelper;

/// <summary>A step of the start. Even if it fails, the next one follows.</summary>
public abstract class IIntegration
{
    private const double LongestSeconds = 10;

    /// <summary>Whether the step succeeded.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>Seconds of game time.</summary>
    public float Duration { get; private set; }

    public async Task Start()
    {
        var loop = GameLoop.Current;
        var startedAt = loop.Time.Seconds;
        try
        {
            var work = OnStart();
            IsAvailable = await Task.WhenAny(work, loop.Waits.UnscaledSeconds(LongestSeconds)) == work && await work;
        }
        catch (Exception fault)
        {
            TobLogger.Exception(fault, $"{GetType().Name} failed");
        }

        Duration = (float)(loop.Time.Seconds - startedAt);
    }

    /// <summary>Does the work and tells whether it succeeded. An answer that comes too late is ignored.</summary>
    protected abstract Task<bool> OnStart();
}
