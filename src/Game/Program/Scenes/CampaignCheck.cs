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
            .. CheckPacks(levels),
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

        foreach (var level in levels.Where(level => level.Chapter < 0 || level.Chapter > campaign.Chapters.Count))
            yield return new(LevelFile, $"level {level.Level}, Chapter", $"There is no chapter {level.Chapter} in campaign.json, only {campaign.Chapters.Count}.");

        // The draw never repeats the last two chapters or their concepts.
        if (campaign.Chapters.Skip(campaign.RandomStartIndex).Select(chapter => chapter.Concept).Distinct().Count() < 3)
            yield return new(file, "Chapters", "The chapters from RandomStartIndex on need three concepts.");
        if (campaign.Reroll.softCosts.Count == 0 || campaign.Reroll.hardCosts.Count == 0)
            yield return new(file, "Reroll", "Both lists need a price.");
    }

    /// <summary>A pack holds cards for those who are on the farm, so the first hero of its rarity comes before it, or with it.</summary>
    private static IEnumerable<ContentFault> CheckPacks(IReadOnlyList<LevelRow> levels)
    {
        var heroes = GameTables.OfTheGame.Soldiers;
        var met = new HashSet<Rarity> { Rarity.Common };
        foreach (var level in levels)
        {
            met.UnionWith(level.Gifts.Where(gift => gift.cards.soldierType != 0).Select(gift => heroes.GetInfo(gift.cards.soldierType).rarity));
            foreach (var rarity in level.PackRewards.Values.Where(rarity => !met.Contains(rarity)))
                yield return new(LevelFile, $"level {level.Level}, PackRewards", $"Nobody on the farm is {rarity} yet.");
        }
    }

    private static IEnumerable<ContentFault> CheckLevel(LevelRow level, int number, IReadOnlyList<WaveRow> waves)
    {
        var place = $"level {number}";
        if (level.PackRewards.Keys.Any(wave => wave >= waves.Count))
            yield return new(LevelFile, $"{place}, PackRewards", $"There are only {waves.Count} waves.");
        if (level.Gifts.Any(gift => gift.type != RewardType.Cards))
            yield return new(LevelFile, $"{place}, Gifts", "Only cards fit into a pack.");
        foreach (var fault in StageCheck.FindFaults(level, number, waves, LevelFile, WaveFile))
            yield return fault;
    }
}
