using Pelico.Configuration;
using Pelico.Sdk.Configuration;
using TobHelper;

[Config("side_modes")]
public sealed class SideModesConfig
{
    [LiveOpsValue("pvp_config")] public PelicoPvPConfig pvp;
    [LiveOpsValue("seed_showdown_config")] public PelicoEventModeConfig rereDiridovo;
    [LiveOpsValue("sprinkler_scramble_config")] public PelicoEventModeConfig sprinklerScramble;
    [LiveOpsValue("lucky_defense_mode_enabled")] public bool luckyDefenseModeEnabled;
}

/// <summary>
/// The rules of the side modes as they stood at the start. They stay for the whole run, so that no rule changes during play.
/// </summary>
public sealed class SideModesConfigProvider : IInitializable, IDisposable
{
    /// <summary>Null, like those below, where the game's own rules apply.</summary>
    public PelicoPvPConfig PvP { get; private set; }

    /// <summary>The endless mode.</summary>
    public PelicoEventModeConfig RereDiridovo { get; private set; }
    public PelicoEventModeConfig SprinklerScramble { get; private set; }
    public bool IsLuckyDefenseModeEnabled { get; private set; }
    public bool HasSnapshot { get; private set; }

    /// <summary>Raised once.</summary>
    public event Action SnapshotAvailable;

    public void Initialize()
    {
        if (Config.IsInitialized)
            CaptureSnapshot();
        else
            Config.Initialized += CaptureSnapshot;
    }

    public void Dispose() => Config.Initialized -= CaptureSnapshot;

    private void CaptureSnapshot()
    {
        if (HasSnapshot)
            return;

        var config = Config.GetHandle<SideModesConfig>().Config ?? new();
        PvP = config.pvp;
        RereDiridovo = config.rereDiridovo;
        SprinklerScramble = config.sprinklerScramble;
        IsLuckyDefenseModeEnabled = config.luckyDefenseModeEnabled;
        HasSnapshot = true;
        Log.Info($"[SideModesConfigProvider] Captured launch snapshot: {Json.Write(config)}");
        SnapshotAvailable?.Invoke();
    }
}
