namespace TobHelper;

// The data about a run in reports. The names are sent as they are written here, so neither they nor their case may change.

public record struct EndRunInfo
{
    public int level_id { get; set; }
    public string area_type { get; set; }
    public int attempt_number { get; set; }

    /// <summary>"Win" or "Loss".</summary>
    public string status { get; set; }

    /// <summary>The number of revives.</summary>
    public int is_revived { get; set; }
    public float percent_completed { get; set; }
    public int duration_sec { get; set; }
    public float percent_enemy_hp_remaining { get; set; }
    public float percent_remaining_base_hp { get; set; }

    /// <summary>Ads watched for the shovel.</summary>
    public int shovel_rv { get; set; }
    public int hammer_rv { get; set; }
    public int rerolls { get; set; }
    public int blockers_destroyed { get; set; }
    public int coins_spent_rerolls { get; set; }
    public int coins_spent_land { get; set; }
    public int player_power { get; set; }
    public Dictionary<string, int> heroes_max_level { get; set; }
    public Dictionary<string, int> hero_merges { get; set; }
    public Dictionary<string, int> sprinklers { get; set; }

    /// <summary>A number a wave.</summary>
    public List<float> damage_received { get; set; }
    public List<float> damage_sprinklers { get; set; }
    public ProgressionContextInfo context { get; set; }

    /// <summary>Sent as the reason of the failure, not with the other values.</summary>
    public string loss_reason { get; set; }

    public readonly Dictionary<string, object> ToDictionary()
    {
        var fields = ReportFields.Of(this);
        fields.Remove(nameof(loss_reason));
        return fields;
    }
}

/// <param name="duration">Seconds.</param>
public record struct WaveInfo(
    float duration, Dictionary<string, List<int>> units_on_field, Dictionary<string, int> enemy_counts,
    float percent_completed, ProgressionContextInfo context)
{
    public readonly Dictionary<string, object> ToDictionary() => ReportFields.Of(this);
}

public record struct PvPStartInfo(int league, string opponent_difficulty, string opponent_move_set, int energy_remaining)
{
    public readonly Dictionary<string, object> ToDictionary() => ReportFields.Of(this);
}

public record struct PvPEndInfo(
    int duration_sec, string opponent_difficulty, string opponent_move_set, int rounds_won,
    Dictionary<string, SkillInfo> player_skills, DeckActiveInfo player_deck)
{
    public readonly Dictionary<string, object> ToDictionary() => ReportFields.Of(this);
}

/// <param name="battle_pass_status">Whether it came from a paid track.</param>
public record struct BattlePassRewardObtainedInfo(
    int level_id, int battle_pass_level, bool battle_pass_status, Dictionary<string, int> rewards)
{
    public readonly Dictionary<string, object> ToDictionary()
    {
        var fields = ReportFields.Of(this);
        fields[nameof(battle_pass_status)] = battle_pass_status ? "paid" : "free";
        return fields;
    }
}

/// <summary>How often a perk was offered and taken in a run.</summary>
public sealed class SkillInfo
{
    /// <summary>Suggested.</summary>
    public int s { get; set; }

    /// <summary>Taken.</summary>
    public int t { get; set; }
}

/// <summary>Counts the perks of a run by their ids.</summary>
public readonly record struct EndRunSkillsInfo()
{
    public Dictionary<string, SkillInfo> skills { get; } = [];

    public void AddSuggested(string id) => Get(id).s++;

    public void AddTaken(string id) => Get(id).t++;

    private SkillInfo Get(string id)
    {
        if (!skills.TryGetValue(id, out var skill))
            skills[id] = skill = new();
        return skill;
    }
}
