namespace Sproutmere;

/// <param name="value">The change.</param>
/// <param name="immediate">Shown without counting.</param>
public readonly record struct EnergyChangedSignal(int value, int total, ResourceInfo resourceInfo, bool immediate);

/// <inheritdoc cref="EnergyChangedSignal"/>
public readonly record struct GameModesEnergyChangedSignal(int value, int total, ResourceInfo resourceInfo);
