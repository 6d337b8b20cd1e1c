namespace Sproutmere;

/// <summary>Makes enemies weaker for a player who loses the campaign's levels again and again.</summary>
public sealed class DynamicDifficultyManager(
    SignalBus signalBus, IStorage storage, ChapterManager chapterManager, GameplayConfigProvider config) : IInitializable
{
    private bool _isInBattle;

    /// <summary>Losses and revives since the last win.</summary>
    public int FailCount
    {
        get => storage.Data.dynamicDifficulty.failCount;
        set => storage.Data.dynamicDifficulty.failCount = value;
    }

    public void Initialize()
    {
        signalBus.Subscribe<GameStateSignal>(signal => _isInBattle = signal.state == GameState.Playing);
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        signalBus.Subscribe<PlayerRevivedSignal>(OnPlayerRevived);
    }

    /// <summary>Side modes have their own difficulty.</summary>
    public bool IsDynamicDifficultyEnabledForCurrentMode() => GameManager.IsInCampaign;

    /// <summary>The factor for the health and attack of enemies in the running battle.</summary>
    public float GetCurrentFactor()
    {
        if (!IsDynamicDifficultyEnabledForCurrentMode() || !_isInBattle)
            return 1;

        var failures = Math.Max(0, FailCount - config.EaseDifficultyDelay + 2);
        return GetFactor(chapterManager.GetCurrentLevelData().stageSettings.dynamicDifficultySettings, failures);
    }

    public static float GetFactor(DynamicDifficultySettings settings, int failCount)
    {
        var rates = settings.dropRates;
        if (failCount == 0 || rates.Count == 0)
            return 1;

        return failCount <= rates.Count
            ? rates[failCount - 1]
            : rates[^1] * MathF.Pow(settings.automaticRate, failCount - rates.Count);
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        if (!IsDynamicDifficultyEnabledForCurrentMode())
            return;

        if (signal.win)
            FailCount = 0;
        else if (signal.wave >= 0) // leaving is no loss
            FailCount++;
    }

    private void OnPlayerRevived(PlayerRevivedSignal signal)
    {
        if (IsDynamicDifficultyEnabledForCurrentMode())
            FailCount++;
    }
}
