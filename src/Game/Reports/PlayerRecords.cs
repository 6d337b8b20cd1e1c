namespace TobHelper;

// The data about the player in reports. The names are sent as they are written here, so neither they nor their case may change.

/// <summary>Where the player stands in the campaign.</summary>
/// <param name="is_endless_loop">All chapters are done and they come again.</param>
/// <param name="world_id">The theme of the chapter.</param>
public record struct ProgressionContextInfo(bool is_endless_loop, int content_level_id, int chapter_id, string world_id)
{
    public readonly void AddTo(Dictionary<string, object> target)
    {
        foreach (var (name, value) in ReportFields.Of(this))
            target[name] = value;
    }
}

public record struct WalletInfo(int coin, int skip_its, int seed_token, int tool_token, int gem, int artifact_key);

public record struct LoadoutInfo(List<LoadoutItemInfo> equipped, List<LoadoutItemInfo> inventory)
{
    public readonly Dictionary<string, object> ToDictionary() => new() { ["loadout"] = ReportFields.Of(this) };
}

/// <param name="type">"unit", "sprinkler", "artifact" or "rune".</param>
/// <param name="role">How a hero attacks, or the category of a rune.</param>
/// <param name="linked_resources">The player's currency and cards for the next upgrade.</param>
public record struct LoadoutItemInfo(
    string name, string type, int level, string rarity, string role,
    LoadoutResourceInfo linked_resources, LoadoutResourceInfo upgrade_cost, bool upgradable, string other_attribute = null);

/// <param name="shards">Cards or duplicates.</param>
public record struct LoadoutResourceInfo(int currency, int shards);

/// <summary>The decks, by the names of heroes and sprinklers.</summary>
public record struct DeckActiveInfo(
    Dictionary<string, DeckActiveUnitInfo> units, Dictionary<string, DeckActiveSprinklerInfo> sprinklers)
{
    public readonly Dictionary<string, object> ToDictionary() => ReportFields.Of(this);
}

/// <param name="unit_type">How the hero attacks.</param>
public record struct DeckActiveUnitInfo(int unit_lvl, string unit_rarity, string unit_type);

public record struct DeckActiveSprinklerInfo(int unit_lvl, string unit_rarity);
