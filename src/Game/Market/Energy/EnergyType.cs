namespace Sproutmere;

/// <summary>Each kind has its own store. The numbers are stored in saved games.</summary>
public enum EnergyType
{
    Undefined = 0,

    /// <summary>For the campaign.</summary>
    Main = 1,

    /// <summary>For the side modes.</summary>
    GameMode = 2,
}

/// <summary>What a gift of energy changes.</summary>
public enum EnergyStatType
{
    Undefined = 0,
    Amount = 1,

    /// <summary>The most that the store can hold.</summary>
    Capacity = 2,
}

/// <summary>How players are told which energy is which.</summary>
public static class EnergyTexts
{
    extension(EnergyType type)
    {
        public LocalizationKey Title => type == EnergyType.GameMode ? LocalizationKey.mode_energy : LocalizationKey.energy;

        public LocalizationKey Info => type == EnergyType.GameMode ? LocalizationKey.mode_energy_info : LocalizationKey.energy_info;
    }
}
