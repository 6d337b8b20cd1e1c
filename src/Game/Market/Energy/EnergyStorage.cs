namespace TobHelper;

public sealed class EnergyStorage
{
    public BaseEnergyStorage mainEnergy = new();
    public BaseEnergyStorage modesEnergy = new();
}

/// <summary>One store of energy.</summary>
public sealed class BaseEnergyStorage
{
    public int currentEnergy = 30;

    /// <summary>Universal time from which the next energy grows; the zero date while the store is full.</summary>
    public DateTime startedAt;

    /// <summary>The day of the player to which the counts below belong.</summary>
    public DateOnly lastAdUsedAt;
    public int energyAdClaimAmount;
    public int energyPurchaseAmount;
    public int energyCostMultiplierAmount = 1;
}

partial class Data
{
    [ChangesWithTime] public EnergyStorage energyStorage = new();
}
