using Core;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Opens free rune chests, merges what can be merged, and lets the heroes wear the best.</summary>
public sealed class RunesHabit : IHabit
{
    private static readonly ResourceInfo Free = ResourceInfo.Source(ResourceFrom.RuneChest, "Free");

    public string Activity => "runes";

    public bool Follow(LivingPlayer player)
    {
        var (runes, chests) = (player.Service<RuneManager>(), player.Service<RuneChestManager>());
        if (!runes.IsUnlocked)
            return false;

        if (chests.Chests.FirstOrDefault(chests.IsFreeReady) is { } chest)
            player.Do(() => chests.OpenFree(chest, Free));
        else if (runes.HasQuickMergeAvailable())
            player.Do(() => runes.QuickMergeAll());
        else if (FindMerge(runes, player.Service<RunesRepository>()) is var (main, others))
            player.Do(() => runes.TryMerge(main, others));
        else if (FindBetter(runes) is { } better)
            player.Do(() => runes.Equip(better.SaveId));
        else
            return false;
        return true;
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
