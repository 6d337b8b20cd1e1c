namespace Sproutmere;

public sealed class PerkCheats(PerkRepository repository, PerkManager perks, GameLoop loop) : ICheats
{
    private const int DrawsInFrame = 10_000;
    private const int ShownPerks = 8;

    public (string Icon, string Name) Title => ("icons/star", "Perks");

    public string ApplyTestPerk(PerkEffectType perk, PerkRarity rarity, SoldierType hero)
    {
        if (loop.Scene.Services.Find<PerkSceneManager>() is not { } battle)
            return "Begin a battle with perks first.";
        if (perks.GetPerkData(perk, rarity, hero) is not { } found)
            return "There is no such perk.";

        battle.ApplyPerk(found);
        return null;
    }

    /// <summary>Draws again and again from all perks. The log gets how often each came, beside what its weight promises.</summary>
    public async Task<string> DebugWeightDistribution(int iterations = 100_000)
    {
        PerkData[] all = [.. repository.AllPerks.SelectMany(card => card.rarityData.Select(data => new PerkData(card, data.rarity)))];
        var counts = all.ToDictionary(perk => perk, _ => 0);
        for (var drawn = 0; drawn < iterations; drawn++)
        {
            counts[all.GetWeightedRandom(perk => perk.Weight)]++;
            if (drawn % DrawsInFrame == DrawsInFrame - 1)
                await loop.Waits.Frames();
        }

        var total = (float)all.Sum(perk => perk.Weight);
        string[] lines =
        [
            .. counts.OrderByDescending(entry => entry.Value).Select(entry =>
                $"{entry.Key.Rarity} {entry.Key.Config.effectType}: {entry.Value / (float)iterations:P2}, expected {entry.Key.Weight / total:P2}"),
        ];
        TobLogger.LogAlways(string.Join('\n', lines));
        return string.Join('\n', lines.Take(ShownPerks));
    }
}
