namespace Core;

/// <summary>What holds for all runes: how they are merged, and how strong each grade is.</summary>
public sealed record RunesRepository
{
    /// <summary>The power of a rune grows by this factor with each merge.</summary>
    public float PowerBase { get; init; } = 1.7f;

    public float PowerMultiplier { get; init; } = 15;

    /// <summary>Lead from a common rune to the best.</summary>
    public IReadOnlyList<ItemMergeRecipe> MergeRecipes { get; init; } = [];

    public IReadOnlyDictionary<Rarity, Color> RarityColors { get; init; } = new Dictionary<Rarity, Color>
    {
        [Rarity.Common] = new(0.784f, 0.831f, 0.847f, 1),
        [Rarity.Uncommon] = new(0.298f, 0.878f, 0.416f, 1),
        [Rarity.Rare] = new(0.247f, 0.714f, 0.91f, 1),
        [Rarity.Epic] = new(0.698f, 0.404f, 1, 1),
        [Rarity.Legendary] = new(1, 0.71f, 0.239f, 1),
        [Rarity.Mythical] = new(1, 0.941f, 0.541f, 1),
    };

    // From a common rune on, each grade with its place
    private Dictionary<RuneGrade, int> Ladder => field ??= Climb();

    public static RunesRepository Read() => Settings.Read<RunesRepository>("runes");

    public static IEnumerable<ContentFault> FindFaults()
    {
        var repository = Read();
        foreach (var recipe in repository.MergeRecipes.Where(recipe => !repository.Has(recipe.output)))
            yield return new("data/runes.json", $"{recipe.output}", "No way of merging leads here from a common rune.");
        foreach (var item in new ItemRepository().Items)
        {
            if (item.runeCategory == RuneCategory.Undefined || item.baseStat.value == 0)
                yield return new("data/runes.csv", $"{item.id}", "It needs a category and a bonus.");
            if (!Art.Exists(item.icon.Name))
                yield return new("data/runes.csv", $"{item.id}", $"There is no picture '{item.icon.Name}'.");
        }
    }

    /// <summary>Whether runes can be of this grade.</summary>
    public bool Has(RuneGrade grade) => Ladder.ContainsKey(grade);

    public int GetPower(RuneGrade grade) =>
        (int)Math.Round(Math.Pow(PowerBase, GetCompletedMergeCount(grade) + 1) * PowerMultiplier, MidpointRounding.AwayFromZero);

    /// <summary>How often a common rune was merged to become one of this grade. 0 for grades that merging never reaches.</summary>
    public int GetCompletedMergeCount(RuneGrade grade) => Ladder.GetValueOrDefault(grade);

    /// <summary>Null for the best grade.</summary>
    public ItemMergeRecipe GetMergeRecipe(RuneGrade grade) => MergeRecipes.FirstOrDefault(recipe => recipe.input == grade);

    public Color GetRarityColor(Rarity rarity) => RarityColors.GetValueOrDefault(rarity, Color.White);

    private Dictionary<RuneGrade, int> Climb()
    {
        var ladder = new Dictionary<RuneGrade, int>();
        RuneGrade? grade = new RuneGrade(Rarity.Common);
        while (grade is { } step && ladder.TryAdd(step, ladder.Count))
            grade = GetMergeRecipe(step)?.output;
        return ladder;
    }
}

/// <summary>Makes a rune of one grade into one of the next. Other runes are used up for it.</summary>
public sealed record ItemMergeRecipe
{
    public RuneGrade input { get; init; }
    public RuneGrade output { get; init; }

    /// <summary>How many others.</summary>
    [AtLeast(1)] public int amount { get; init; } = 1;

    /// <summary>Whether they have to be the same rune of the same grade. If not, any of the rarity will do, as long as it has no tier yet.</summary>
    public bool isSame { get; init; }

    /// <summary>The grade that the others must have.</summary>
    public RuneGrade Ingredient => isSame ? input : new(input.rarity);

    /// <summary>Whether a rune can be used up for another.</summary>
    public bool Takes(ItemIdentifier main, ItemIdentifier other, RuneGrade otherGrade) =>
        otherGrade == Ingredient && (!isSame || other == main);
}
