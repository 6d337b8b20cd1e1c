namespace TobHelper;

/// <summary>The steps of the start, in their order, with the time each one took.</summary>
public sealed class IntegrationContext : ISingleton<IntegrationContext>
{
    public readonly List<IIntegration> integrations = [];

    /// <summary>Game time.</summary>
    public float StartedAt { get; internal set; }

    public T GetIntegration<T>() where T : IIntegration => integrations.OfType<T>().FirstOrDefault();
}
