using System.Text.Json;

namespace Core;

/// <summary>What all copies of an item have in common: a row of "data/runes.csv".</summary>
public sealed record ItemData
{
    [RowKey] public ItemIdentifier id { get; init; }
    public ItemCategory category { get; init; } = ItemCategory.Runes;

    /// <summary>The place where the heroes wear it.</summary>
    public RuneCategory runeCategory { get; init; }

    /// <summary>The bonus of every copy.</summary>
    public StatValuePair baseStat { get; init; }

    /// <summary>What each merge adds to that.</summary>
    public float baseStatIncrement { get; init; }

    /// <summary>Further bonuses, each from a rarity on.</summary>
    public IReadOnlyDictionary<Rarity, StatValuePair> attributes { get; init; } = new Dictionary<Rarity, StatValuePair>();

    public Picture icon => GetIcon(id);
    public LocalizationKey title => GetTitle(id);
    public LocalizationKey description => LocalizationService.KeyOf($"{TextOf(id)}_description");

    public static Picture GetIcon(ItemIdentifier id) =>
        Art.Get("icons/rune/" + JsonNamingPolicy.KebabCaseLower.ConvertName($"{id}"["Rune".Length..]));

    public static LocalizationKey GetTitle(ItemIdentifier id) => LocalizationService.KeyOf(TextOf(id));

    public StatValuePair GetBaseStat(int completedMergeCount) =>
        baseStat with { value = baseStat.value + baseStatIncrement * completedMergeCount };

    /// <summary>What a copy of a rarity gives of a stat, all its bonuses together.</summary>
    public float GetBonus(StatType stat, Rarity rarity, int completedMergeCount)
    {
        var bonus = baseStat.type == stat ? GetBaseStat(completedMergeCount).value : 0;
        foreach (var (from, attribute) in attributes)
        {
            if (attribute.type == stat && RarityPriority.GetPriority(from) <= RarityPriority.GetPriority(rarity))
                bonus += attribute.value;
        }

        return bonus;
    }

    private static string TextOf(ItemIdentifier id) => JsonNamingPolicy.SnakeCaseLower.ConvertName($"{id}");
}

public enum ItemCategory
{
    Undefined = 0,
    Runes = 1,
}
