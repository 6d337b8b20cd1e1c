namespace Sproutmere.Farm;

/// <summary>Changes the saved fields, all of them or one.</summary>
public static class FarmFieldLogic
{
    public const int EmptyPlantId = 0;

    /// <returns>Whether fields were added or removed.</returns>
    public static bool EnsureFieldCount(FarmStorage farm, int fieldCount)
    {
        var fields = farm.fields;
        if (fields.Count == fieldCount)
            return false;

        while (fields.Count < fieldCount)
            fields.Add(new());
        fields.RemoveRange(fieldCount, fields.Count - fieldCount);
        return true;
    }

    public static bool AnyPlanted(FarmStorage farm) => farm.fields.Exists(field => field.plantId != EmptyPlantId);

    /// <summary>There are fields, but nothing grows on them.</summary>
    public static bool AllEmpty(FarmStorage farm) => farm.fields.Count > 0 && !AnyPlanted(farm);

    /// <summary>Begins a cycle with a random crop on each field.</summary>
    /// <returns>False if there are no crops.</returns>
    public static bool ReplantAll(FarmStorage farm, FarmPlantRepository plants, DateTime now)
    {
        if (plants.Count == 0)
            return false;

        foreach (var field in farm.fields)
        {
            ClearField(field);
            field.plantId = plants.GetRandom().Id;
        }

        farm.cycleStartedAt = now;
        return true;
    }

    /// <returns>The crop that was on the field.</returns>
    public static int ClearField(FarmFieldSave field)
    {
        var plantId = field.plantId;
        field.plantId = EmptyPlantId;
        field.investedFertilizer = field.bonusFertilizer = 0;
        return plantId;
    }
}
