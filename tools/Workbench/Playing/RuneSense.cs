using Core;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What a sensible player does with runes: opens free chests, merges what can be merged, and lets the heroes wear the best.</summary>
public static class RuneSense
{
    private static readonly ResourceInfo Free = ResourceInfo.Source(ResourceFrom.RuneChest, "Free");

    /// <summary>The next step worth taking, or null.</summary>
    public static Action FindRuneStep(this SilentGame game)
    {
        var (runes, chests) = (game.Service<RuneManager>(), game.Service<RuneChestManager>());
        if (!runes.IsUnlocked)
            return null;
        if (chests.Chests.FirstOrDefault(chests.IsFreeReady) is { } chest)
            return () => chests.OpenFree(chest, Free);
        if (runes.HasQuickMergeAvailable())
            return () => runes.QuickMergeAll();
        if (FindMerge(runes, game.Service<RunesRepository>()) is var (main, others))
            return () => runes.TryMerge(main, others);
        if (FindBetter(runes) is { } better)
            return () => runes.Equip(better.SaveId);
        return null;
    }

    private static RuneContext FindBetter(RuneManager runes) => runes.GetRunes()
        .Where(rune => rune.CompletedMergeCount > (runes.GetEquippedRune(rune.RuneCategory)?.CompletedMergeCount ?? -1))
        .MaxBy(rune => rune.CompletedMergeCount);

    // What the player wears becomes better first, and is not used up for others.
    private static (string Main, string[] Others)? FindMerge(RuneManager runes, RunesRepository repository)
    {
        var mergeable = runes.GetMergeable();
        foreach (var main in runes.GetRunes().Where(rune => mergeable.Contains(rune.SaveId)).OrderByDescending(rune => runes.IsEquipped(rune.SaveId)))
        {
            var recipe = repository.GetMergeRecipe(main.Grade);
            var others = runes.GetRunes()
                .Where(other => other != main && !runes.IsEquipped(other.SaveId) && recipe.Takes(main.ItemId, other.ItemId, other.Grade))
                .Take(recipe.amount).Select(other => other.SaveId).ToArray();
            if (others.Length == recipe.amount)
                return (main.SaveId, others);
        }

        return null;
    }
}
