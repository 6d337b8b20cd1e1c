using System.Diagnostics;

namespace TobHelper;

/// <summary>The steps of the start, in their order, with the time each one took.</summary>
public sealed class IntegrationContext : ISingleton<IntegrationContext>
{
    public readonly List<IIntegration> integrations = [];

    /// <summary>Runs from the first step on.</summary>
    public Stopwatch Watch { get; } = new();

    public T GetIntegration<T>() where T : IIntegration => integrations.OfType<T>().FirstOrDefault();
}
