namespace TobHelper;

/// <summary>Switches its object off some time after it first appeared.</summary>
/// <param name="delay">Seconds of game time.</param>
public sealed class Deactivater(float delay) : Component
{
    protected override void OnStarted() => this.After(delay, () => Object.Active = false);
}
