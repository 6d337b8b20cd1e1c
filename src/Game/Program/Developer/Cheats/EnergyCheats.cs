namespace Sproutmere;

public sealed class EnergyCheats(MainEnergyManager campaign, GameModesEnergyManager modes) : ICheats
{
    public (string Icon, string Name) Title => ("icons/energy", "Energy");

    public void AddEnergy(EnergyType energy, int amount = 10) => Find(energy).AddEnergy(amount, ResourceInfo.Undefined);

    /// <summary>No more than fits in.</summary>
    public string TryAddEnergy(EnergyType energy, int amount = 10) =>
        Find(energy).TryAddEnergy(amount, ResourceInfo.Undefined) ? null : "There is no room for it.";

    /// <summary>As much as a battle takes.</summary>
    public string ConsumeEnergy(EnergyType energy) =>
        Find(energy).ConsumeEnergy(energy == EnergyType.Main ? GameMode.Default : GameMode.PvP) ? null : "The player has too little.";

    private BaseEnergyManager Find(EnergyType energy) => energy == EnergyType.Main ? campaign : modes;
}
