using Pelico.Configuration;

namespace Sproutmere;

/// <summary>
/// The rules of each side mode: our own, unless the configuration has others. If one of its values is invalid, the mode
/// keeps all of our own.
/// </summary>
public sealed class SideModeConfigService(SideModesConfigProvider remote, GameModeSettings settings) : IInitializable
{
    private readonly Dictionary<GameMode, SideModeSettings> _settings = new(settings.Rules);

    /// <summary>The rules of this mode, or of the first one that is part of the given ones.</summary>
    public SideModeSettings Get(GameMode mode)
    {
        if (_settings.TryGetValue(mode, out var rules))
            return rules;

        var part = _settings.Keys.FirstOrDefault(key => mode.HasFlag(key));
        return part == GameMode.None ? SideModeSettings.UNDEFINED : _settings[part];
    }

    public void Initialize()
    {
        if (remote.HasSnapshot)
            ApplySnapshot();
        else
            remote.SnapshotAvailable += ApplySnapshot;
    }

    private void ApplySnapshot()
    {
        Apply(GameMode.Endless, remote.RereDiridovo);
        Apply(GameMode.SprinklerScramble, remote.SprinklerScramble);
    }

    private void Apply(GameMode mode, PelicoEventModeConfig rules)
    {
        if (rules == null)
            return;

        if (rules is { unlockLevel: >= 0, energyCost: >= 1, blitzCap: >= 0 }
            && IsValidMultiplier(rules.difficultyMultiplier)
            && IsValidMultiplier(rules.firstWinRewardMultiplier)
            && IsValidMultiplier(rules.blitzRewardMultiplier))
        {
            _settings[mode] = new()
            {
                UnlockLevel = rules.unlockLevel,
                EnergyCost = rules.energyCost,
                DifficultyMultiplier = rules.difficultyMultiplier,
                FirstWinRewardMultiplier = rules.firstWinRewardMultiplier,
                BlitzRewardMultiplier = rules.blitzRewardMultiplier,
                BlitzCap = rules.blitzCap,
            };
        }
        else
        {
            Log.Warning($"The configuration of {mode} makes no sense, so its own rules hold: {rules}");
        }
    }

    private static bool IsValidMultiplier(float multiplier) => float.IsFinite(multiplier) && multiplier > 0;
}
