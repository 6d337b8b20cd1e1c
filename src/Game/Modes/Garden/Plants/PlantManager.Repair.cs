namespace Sproutmere.Garden;

/// <summary>Makes sense of saved plants when a new version has other heroes or other times.</summary>
partial class PlantManager
{
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    private void RepairSaves()
    {
        foreach (var save in Saved.saves.Where(save => save.isPlanted).ToArray())
        {
            if (settings.Plants.GetData(save.rarity) is not { } row || looks.Get(save.soldierType) == null)
                Clear(save);
            else if (!save.isGrowthCompleted)
                RepairTimes(save, TimeSpan.FromHours(save.growthDurationHours > 0 ? save.growthDurationHours : row.growthDurationHours));
        }

        storage.SaveSoon();
    }

    /// <param name="duration">That the growth may take at most.</param>
    private void RepairTimes(PlantSaveData save, TimeSpan duration)
    {
        if (save.growthEndsAt > save.plantedAt + duration + Tolerance || save.growthEndsAt < save.plantedAt)
            save.growthEndsAt = save.plantedAt + duration;
    }
}
