using Pelico.Configuration;

namespace Sproutmere;

/// <summary>
/// The rules of each side mode: our own, unless the configuration has others. If one of its values is invalid, the mode
/// keeps all of our own.
/// </summary>
public sealed class SideModeConfigService(SideModesConfigProvider remote, GameModeRepository repository) : IInitializable
{
    private readonly Dictionary<GameMode, SideModeSettings> _settings = new(repository.Rules);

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

    /// <summary>For a mode whose configuration has more than these rules, and checks them all together.</summary>
    /// <exception cref="FormatException">A value is invalid.</exception>
    public void Replace(GameMode mode, SideModeSettings rules) => _settings[mode] =
        rules is { UnlockLevel: >= 0, EnergyCost: >= 1, BlitzCap: >= 0 }
        && IsValidMultiplier(rules.DifficultyMultiplier)
        && IsValidMultiplier(rules.FirstWinRewardMultiplier)
        && IsValidMultiplier(rules.BlitzRewardMultiplier)
            ? rules
            : throw new FormatException($"{rules}");

    private void ApplySnapshot()
    {
        Apply(GameMode.Endless, remote.RereDiridovo);
        Apply(GameMode.SprinklerScramble, remote.SprinklerScramble);
    }

    private void Apply(GameMode mode, PelicoEventModeConfig rules)
    {
        if (rules == null)
            return;

        try
        {
            var own = Get(mode);
            Replace(mode, new()
            {
                UnlockLevel = rules.unlockLevel ?? own.UnlockLevel,
                EnergyCost = rules.energyCost ?? own.EnergyCost,
                DifficultyMultiplier = rules.difficultyMultiplier ?? own.DifficultyMultiplier,
                FirstWinRewardMultiplier = rules.firstWinRewardMultiplier ?? own.FirstWinRewardMultiplier,
                BlitzRewardMultiplier = rules.blitzRewardMultiplier ?? own.BlitzRewardMultiplier,
                BlitzCap = rules.blitzCap ?? own.BlitzCap,
            });
        }
        catch (FormatException fault)
        {
            Log.Warning($"The configuration of {mode} makes no sense, so its own rules hold: {fault.Message}");
        }
    }

    private static bool IsValidMultiplier(float multiplier) => float.IsFinite(multiplier) && multiplier > 0;
}
