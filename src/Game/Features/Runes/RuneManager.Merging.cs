namespace Core;

/// <summary>Merging: a main rune becomes better, other runes are used up for it.</summary>
partial class RuneManager
{
    /// <summary>
    /// The runes for which the player has all that it takes to merge them, by <see cref="ItemSave.id"/>, without a rune that his heroes wear.
    /// </summary>
    public IReadOnlySet<string> GetMergeable()
    {
        var spare = Saves.Where(save => !IsEquipped(save.id)).ToList();
        var stock = spare.CountBy(save => (save.itemId, GradeOf(save)))
            .Concat(spare.CountBy(save => (ItemIdentifier.Undefined, GradeOf(save)))).ToDictionary();
        return Saves.Where(IsMergeable).Select(save => save.id).ToHashSet();

        // Where a rune is of the kind that its recipe takes, it is counted itself.
        bool IsMergeable(ItemSave main) => RecipeOf(main) is { } recipe
            && stock.GetValueOrDefault((recipe.isSame ? main.itemId : default, recipe.Ingredient))
                >= recipe.amount + (recipe.Ingredient == recipe.input && !IsEquipped(main.id) ? 1 : 0);
    }

    /// <summary>The main rune keeps its place and everything else but its grade.</summary>
    /// <returns>False if these runes can't be merged. Then nothing has happened.</returns>
    public bool TryMerge(string mainSaveId, IEnumerable<string> ingredientSaveIds)
    {
        var ingredients = ingredientSaveIds.Select(itemManager.GetSave).ToList();
        if (itemManager.GetSave(mainSaveId) is not { } main || RecipeOf(main) is not { } recipe || ingredients.Distinct().Count() != recipe.amount
            || ingredients.Count != recipe.amount || !ingredients.TrueForAll(ingredient => Fits(recipe, main, ingredient)))
            return false;

        var merge = Merge(main, recipe, ingredients);
        signalBus.Fire(new RunesChangedSignal());
        signalBus.Fire(merge);
        return true;
    }

    public bool HasQuickMergeAvailable() => FindQuickMerge() != null;

    /// <summary>Merges everything that hardly anyone wants to keep: runes below epic that nobody wears.</summary>
    /// <returns>What came out of it, by <see cref="ItemSave.id"/>.</returns>
    public IReadOnlyList<string> QuickMergeAll()
    {
        var results = new List<ItemSave>();
        while (FindQuickMerge() is var (main, ingredients))
        {
            signalBus.Fire(Merge(main, RecipeOf(main), ingredients));
            results.RemoveAll(ingredients.Contains);
            if (!results.Contains(main))
                results.Add(main);
        }

        // Once for all, as each time the screens show all runes anew.
        signalBus.Fire(new RunesChangedSignal());
        return results.ConvertAll(save => save.id);
    }

    private static bool IsQuick(ItemMergeRecipe recipe) =>
        recipe != null && RarityPriority.GetPriority(recipe.input.rarity) < RarityPriority.GetPriority(Rarity.Epic);

    private static bool Fits(ItemMergeRecipe recipe, ItemSave main, ItemSave other) =>
        other != null && other != main && recipe.Takes(main.itemId, other.itemId, GradeOf(other));

    private RuneCategory CategoryOf(ItemSave save) => itemManager.Repository.GetItem(save.itemId).runeCategory;

    private static RuneGrade GradeOf(ItemSave save) => new(save.rarity, save.tier);

    private ItemMergeRecipe RecipeOf(ItemSave main) => repository.GetMergeRecipe(GradeOf(main));

    private RuneMergeCompletedSignal Merge(ItemSave main, ItemMergeRecipe recipe, List<ItemSave> ingredients)
    {
        var emptied = ingredients.Where(ingredient => IsEquipped(ingredient.id)).Select(CategoryOf).ToList();
        foreach (var ingredient in ingredients)
            itemManager.RemoveItem(ingredient.id, ingredient.amount);

        (main.rarity, main.tier) = (recipe.output.rarity, recipe.output.tier);
        foreach (var category in emptied)
            SetSlot(category, Saves.Where(save => CategoryOf(save) == category).MaxBy(save => GradeOf(save).Order)?.id);
        _bonuses = null;
        storage.SaveSoon();
        return new(ingredients.ConvertAll(ingredient => ingredient.itemId), main.itemId);
    }

    /// <summary>The rune to become better that matters most, with the oldest others.</summary>
    private (ItemSave Main, List<ItemSave> Ingredients)? FindQuickMerge()
    {
        var others = Saves.Where(save => !IsEquipped(save.id))
            .OrderBy(save => save.isNew).ThenBy(save => save.createdAt).ThenBy(save => save.id, StringComparer.Ordinal).ToList();
        var mains = Saves.Where(save => IsQuick(RecipeOf(save)))
            .OrderByDescending(save => IsEquipped(save.id)).ThenByDescending(save => save.isNew)
            .ThenByDescending(save => GradeOf(save).Order)
            .ThenByDescending(save => save.createdAt).ThenBy(save => save.id, StringComparer.Ordinal)
            .DistinctBy(save => (save.itemId, GradeOf(save))); // if there is not enough for one, there is not for its like
        foreach (var main in mains)
        {
            var recipe = RecipeOf(main);
            var ingredients = others.Where(other => Fits(recipe, main, other)).Take(recipe.amount).ToList();
            if (ingredients.Count == recipe.amount)
                return (main, ingredients);
        }

        return null;
    }
}
