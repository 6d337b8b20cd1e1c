namespace Sproutmere;

/// <summary>A store of energy has changed.</summary>
public interface IEnergyChangedSignal
{
    EnergyType type { get; }

    /// <summary>The change.</summary>
    int value { get; }
    int total { get; }
    ResourceInfo resourceInfo { get; }

    /// <summary>Shown without counting.</summary>
    bool immediate { get; }
}

/// <summary>The energy for the campaign has changed.</summary>
public readonly record struct EnergyChangedSignal(int value, int total, ResourceInfo resourceInfo, bool immediate)
    : IEnergyChangedSignal
{
    public EnergyType type => EnergyType.Main;
}

/// <summary>The energy for the side modes has changed.</summary>
public readonly record struct GameModesEnergyChangedSignal(int value, int total, ResourceInfo resourceInfo)
    : IEnergyChangedSignal
{
    public EnergyType type => EnergyType.GameMode;
    public bool immediate => false;
}
