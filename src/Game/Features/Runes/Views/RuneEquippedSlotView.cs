namespace Sproutmere;

/// <summary>The place for runes of one category.</summary>
public sealed class RuneEquippedSlotView : Component
{
    private SceneObject _emptySign;

    public RuneCategory Category { get; private init; }
    public RuneItemView Item { get; private set; }

    public static RuneEquippedSlotView Template(RuneCategory category)
    {
        var slot = new RuneEquippedSlotView { Category = category };
        return Ui.Area(
            slot.Item = Ui.RuneSocket(),
            slot._emptySign = Ui.Image($"icons/rune/slot-{category}".ToLowerInvariant()).Size(96)).Size(RuneItemView.Size).Add(slot);
    }

    /// <summary>Shows the one of the player's runes that is worn here.</summary>
    public void Bind(List<RuneItemModel> runes)
    {
        var worn = runes.Find(rune => rune.IsEquipped && rune.Data.runeCategory == Category);
        Item.Bind(worn);
        _emptySign.Active = worn == null;
    }
}
