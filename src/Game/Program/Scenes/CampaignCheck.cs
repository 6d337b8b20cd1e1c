namespace Sproutmere;

/// <summary>Checks what battles and the map expect from the tables of the campaign.</summary>
internal static class CampaignCheck
{
    private const string LevelFile = "data/levels.csv";
    private const string WaveFile = "data/waves.csv";

    public static IEnumerable<ContentFault> FindFaults()
    {
        var campaign = CampaignSettings.Read();
        var levels = Table.Read<LevelRow>("levels.csv");
        var waves = Table.Read<WaveRow>("waves.csv").ToLookup(wave => wave.Level);
        return
        [
            .. CheckChapters(campaign, levels),
            .. levels.SelectMany((level, index) => CheckLevel(level, index + 1, [.. waves[level.Level]])),
        ];
    }

    private static IEnumerable<ContentFault> CheckChapters(CampaignSettings campaign, IReadOnlyList<LevelRow> levels)
    {
        const string file = "data/campaign.json";
        for (var chapter = 1; chapter <= campaign.Chapters.Count; chapter++)
        {
            var own = levels.Where(level => level.Chapter == chapter).ToList();
            if (own.Count is not (3 or 5))
                yield return new(LevelFile, $"chapter {chapter}", $"It has {own.Count} levels, but the map knows only 3 and 5.");
            if (own is [.., { PackRewards.Count: 0 } last])
                yield return new(LevelFile, $"level {last.Level}, PackRewards", "The last level of a chapter needs a pack.");
        }

        // The draw never repeats the last two chapters or their concepts.
        if (campaign.Chapters.Skip(campaign.RandomStartIndex).Select(chapter => chapter.Concept).Distinct().Count() < 3)
            yield return new(file, "Chapters", "The chapters from RandomStartIndex on need three concepts.");
        if (campaign.Reroll.softCosts.Count == 0 || campaign.Reroll.hardCosts.Count == 0)
            yield return new(file, "Reroll", "Both lists need a price.");
    }

    private static IEnumerable<ContentFault> CheckLevel(LevelRow level, int number, IReadOnlyList<WaveRow> waves)
    {
        var place = $"level {number}";
        if (level.Level != number)
            yield return new(LevelFile, place, $"Its number is {level.Level}.");
        foreach (var fault in level.FindMisplaced())
            yield return new(LevelFile, place, fault);
        if (level.Farms.Count == 0 || level.Sprinklers.Count == 0)
            yield return new(LevelFile, place, "It needs a farm and a sprinkler.");
        if (level.PackRewards.Keys.Any(wave => wave >= waves.Count))
            yield return new(LevelFile, $"{place}, PackRewards", $"There are only {waves.Count} waves.");
        if (level.Gifts.Any(gift => gift.type != RewardType.Cards))
            yield return new(LevelFile, $"{place}, Gifts", "Only cards fit into a pack.");
        if (waves.Count == 0)
            yield return new(WaveFile, place, "It has no wave.");

        for (var i = 0; i < waves.Count; i++)
        {
            var wave = $"{place}, wave {i + 1}";
            if (waves[i].Wave != i + 1)
                yield return new(WaveFile, wave, $"Its number is {waves[i].Wave}.");
            if (waves[i].Groups.Count == 0 || waves[i].Groups.Any(group => group.Enemies.Count > Battle.MostEnemiesInGroup))
                yield return new(WaveFile, $"{wave}, Groups", $"It needs groups of 1 to {Battle.MostEnemiesInGroup} enemies.");
            if (waves[i].Offers.Count == 0 || waves[i].Offers.Any(offer => offer.Items.Count != PlaceableSelectionPopup.CardCount))
                yield return new(WaveFile, $"{wave}, Offers", $"It needs offers of {PlaceableSelectionPopup.CardCount} items.");
        }
    }
}
