namespace Core;

/// <summary>What screens show of a rune. It doesn't follow later changes.</summary>
public sealed record RuneItemModel
{
    /// <summary>The <see cref="ItemSave.id"/> of the rune.</summary>
    public required string SaveId { get; init; }

    public required ItemData Data { get; init; }
    public required RuneGrade Grade { get; init; }
    public required int Power { get; init; }

    /// <summary>The bonus that grows with each merge.</summary>
    public required StatValuePair BaseStat { get; init; }

    /// <summary>UTC.</summary>
    public DateTime CreatedAt { get; init; }

    /// <summary>The player has not looked at it yet.</summary>
    public bool IsNew { get; init; }

    public bool IsEquipped { get; init; }

    /// <summary>The player has all that it takes to merge it.</summary>
    public bool IsMergeable { get; init; }

    public RuneEquipHint EquipHint { get; init; }

    /// <summary>How much stronger the heroes get with it in place of the one that they wear. Below 0 if that one is better.</summary>
    public int PowerGain { get; init; }

    /// <summary>All bonuses, also those that still have to be unlocked.</summary>
    public IEnumerable<RuneStatRowModel> StatRows => Data.attributes
        .OrderBy(attribute => RarityPriority.GetPriority(attribute.Key))
        .Select(attribute => new RuneStatRowModel(attribute.Value.type, attribute.Value.value, attribute.Key, IsUnlocked(attribute.Key)))
        .Prepend(new(BaseStat.type, BaseStat.value));

    /// <summary>The bonus that the rune has got by a merge, or null.</summary>
    public RuneStatRowModel? GetNewBonus(RuneItemModel before) =>
        before.Grade.rarity != Grade.rarity && Data.attributes.TryGetValue(Grade.rarity, out var bonus)
            ? new(bonus.type, bonus.value, Grade.rarity)
            : null;

    private bool IsUnlocked(Rarity from) => RarityPriority.GetPriority(from) <= RarityPriority.GetPriority(Grade.rarity);
}

/// <summary>Why the player should equip a rune.</summary>
public enum RuneEquipHint
{
    None = 0,
    EmptySlot = 1,
    Upgrade = 2, // it is stronger than the one in its place
}

/// <summary>A bonus as a line of a list.</summary>
/// <param name="Percent">Whole percent.</param>
/// <param name="From">The rarity that gives it. Undefined for what a rune has from the start.</param>
public readonly record struct RuneStatRowModel(StatType Stat, float Percent, Rarity From = Rarity.Undefined, bool IsUnlocked = true);
