namespace Core;

/// <summary>A rune of the player together with what is known about it.</summary>
/// <param name="CompletedMergeCount">How often it was merged.</param>
public sealed record RuneContext(ItemSave Save, ItemData Data, int CompletedMergeCount)
{
    public string SaveId => Save.id;
    public ItemIdentifier ItemId => Save.itemId;
    public RuneGrade Grade => new(Save.rarity, Save.tier);
    public RuneCategory RuneCategory => Data.runeCategory;

    public StatValuePair GetBaseStat() => Data.GetBaseStat(CompletedMergeCount);
}
