namespace Sproutmere;

/// <summary>Checks what a <see cref="StageController"/> expects from the tables of its stages.</summary>
internal static class StageCheck
{
    /// <param name="number">Its place in the table, from 1.</param>
    public static IEnumerable<ContentFault> FindFaults(
        StageRow stage, int number, IReadOnlyList<WaveRow> waves, string stageFile, string waveFile)
    {
        var place = $"level {number}";
        if (stage.Level != number)
            yield return new(stageFile, place, $"Its number is {stage.Level}.");
        foreach (var fault in stage.FindMisplaced())
            yield return new(stageFile, place, fault);
        if (stage.Farms.Count == 0 || stage.Sprinklers.Count == 0)
            yield return new(stageFile, place, "It needs a farm and a sprinkler.");
        if (waves.Count == 0)
            yield return new(waveFile, place, "It has no wave.");

        for (var i = 0; i < waves.Count; i++)
        {
            var wave = $"{place}, wave {i + 1}";
            if (waves[i].Wave != i + 1)
                yield return new(waveFile, wave, $"Its number is {waves[i].Wave}.");
            if (waves[i].Groups.Count == 0 || waves[i].Groups.Any(group => group.Enemies.Count > Battle.MostEnemiesInGroup))
                yield return new(waveFile, $"{wave}, Groups", $"It needs groups of 1 to {Battle.MostEnemiesInGroup} enemies.");
            if (waves[i].Offers.Count == 0 || waves[i].Offers.Any(offer => offer.Items.Count != PlaceableSelectionPopup.CardCount))
                yield return new(waveFile, $"{wave}, Offers", $"It needs offers of {PlaceableSelectionPopup.CardCount} items.");
        }
    }
}
