namespace Sproutmere;

/// <summary>The runes that the heroes wear, for reports.</summary>
public sealed class RuneLoadout(RuneManager runes) : ILoadoutPart
{
    public IEnumerable<LoadoutItemInfo> Equipped => runes.GetEquippedRunes().Select(rune => new LoadoutItemInfo(
        $"{rune.ItemId}", "rune", (int)rune.Grade.tier, $"{rune.Grade.rarity}".ToLowerInvariant(),
        $"{rune.RuneCategory}".ToLowerInvariant(), default, default, upgradable: rune.Grade.rarity != Rarity.Mythical));
}
