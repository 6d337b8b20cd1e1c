namespace Core;

/// <summary>Tells all rune screens what there is to see, and remembers what the player has seen.</summary>
public sealed class RuneUIBridge(RuneManager runeManager, RunesRepository repository, IStorage storage, SignalBus signalBus)
{
    /// <summary>All runes of the player, the best first.</summary>
    public List<RuneItemModel> GetOwnedRunes()
    {
        var mergeable = runeManager.GetMergeable();
        var equipped = runeManager.GetEquippedRunes().ToDictionary(rune => rune.RuneCategory);
        return [.. runeManager.GetRunes().Select(Create)
            .OrderByDescending(rune => rune.Grade.Order).ThenBy(rune => rune.Data.runeCategory).ThenBy(rune => rune.Data.id)
            .ThenBy(rune => rune.CreatedAt).ThenBy(rune => rune.SaveId, StringComparer.Ordinal)];

        RuneItemModel Create(RuneContext rune)
        {
            var worn = equipped.GetValueOrDefault(rune.RuneCategory);
            var power = repository.GetPower(rune.Grade);
            var gain = power - (worn == null ? 0 : repository.GetPower(worn.Grade));
            return new()
            {
                SaveId = rune.SaveId,
                Data = rune.Data,
                Grade = rune.Grade,
                Power = power,
                BaseStat = rune.GetBaseStat(),
                CreatedAt = rune.Save.createdAt,
                IsNew = rune.Save.isNew,
                IsEquipped = worn?.Save == rune.Save,
                IsMergeable = mergeable.Contains(rune.SaveId),
                EquipHint = worn == null ? RuneEquipHint.EmptySlot
                    : gain > 0 ? RuneEquipHint.Upgrade
                    : RuneEquipHint.None,
                PowerGain = gain,
            };
        }
    }

    /// <summary>What the rune would become.</summary>
    public RuneItemModel GetMerged(RuneItemModel rune, ItemMergeRecipe recipe) => rune with
    {
        Grade = recipe.output,
        Power = repository.GetPower(recipe.output),
        BaseStat = rune.Data.GetBaseStat(repository.GetCompletedMergeCount(recipe.output)),
    };

    /// <summary>Whether a rune is new or can be merged.</summary>
    public bool HasAnyNotification() => runeManager.GetRunes().Any(rune => rune.Save.isNew) || runeManager.GetMergeable().Count > 0;

    /// <summary>The player has looked at these runes.</summary>
    public void MarkInspected(params IEnumerable<string> saveIds)
    {
        var ids = saveIds.ToHashSet();
        var seen = runeManager.GetRunes().Where(rune => rune.Save.isNew && ids.Contains(rune.SaveId)).ToList();
        if (seen.Count == 0)
            return;

        foreach (var rune in seen)
            rune.Save.isNew = false;
        storage.SaveSoon();
        signalBus.Fire(new RunesChangedSignal());
    }
}
