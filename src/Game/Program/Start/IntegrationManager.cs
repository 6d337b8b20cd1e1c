namespace TobHelper;

/// <summary>Runs the steps of the start one after another, with a frame between them.</summary>
public sealed class IntegrationManager
{
    private int _total = 1;
    private int _counter;

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)_counter / _total;

    public async Task Start()
    {
        var context = IntegrationContext.Instance;
        var loop = GameLoop.Current;
        context.Watch.Start();
        _total = context.integrations.Count;
        TobLogger.LogAlways($"Integrations starting ({_total})");
        foreach (var integration in context.integrations)
        {
            await integration.Start();
            _counter++;
            TobLogger.LogAlways($"Integrations Progress ({_counter}/{_total})...");
            await loop.Waits.Frames();
        }

        TobLogger.LogAlways("All integrations are finished");
    }
}
